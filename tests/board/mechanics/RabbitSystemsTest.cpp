/*
 * Checks when rabbits hop between hedges, when they are caught and when hedges hint at them. A
 * rabbit shows itself once its hedge is down to level 1; it then hops after a move, or is caught
 * when the hedge is gone. A hop locks its target square first, so several tests check that this
 * lock is neither shared nor left behind. The fixture starts the systems in its constructor, and
 * tests then thin hedges by hand.
 */
#include "board/mechanics/RabbitDestructionSystem.h"
#include "board/mechanics/RabbitHintSystem.h"
#include "board/mechanics/RabbitMovementSystem.h"
#include "tests/support/board/FloorPorts.h"
#include "tests/support/board/MechanicStage.h"

namespace {

// A row of hedges, given by their levels, with 0 for open ground. Some hold rabbits, and some rabbits are under ice. A
// hedge without a rabbit is drawn as a hole.
struct RabbitStage : MechanicStage {
    RabbitStage(std::string_view hedges, std::initializer_list<int> rabbits, std::initializer_list<int> frozen = {})
        : MechanicStage(std::string(hedges.size(), '.')) {
        Answer<RabbitDestructionAnswers, RabbitMovementAnswers, RabbitHintAnswers>();
        for (std::size_t x = 0; x < hedges.size(); ++x)
            if (hedges[x] != '0') At({static_cast<int>(x), 0}).Push(factories.cells.CreateHedge(hedges[x] - '0'));
        // Ice goes on after the rabbits, so that it lies on top and covers them.
        for (int x : rabbits) Put<Rabbit>({x, 0}, factories.tiles.CreateRabbitTile());
        for (int x : frozen) BoardStage::Put({x, 0}, BoardDrawing::MakeTile('i'));
        Start<RabbitDestructionSystem, RabbitMovementSystem, RabbitHintSystem>();
    }
    // Changes the hedge directly, without a hit passing through the systems, so a destroyed hedge
    // has to be popped here. There must be a hedge at x.
    void ThinHedge(int x) {
        const Ptr<HedgeCell> hedge = QueryUtilities::FindCell<HedgeCell>(At({x, 0}));
        hedge->Hit();
        if (hedge->IsDestroyed()) At({x, 0}).Pop();
    }
    std::string AfterMove() {
        CountMove();
        RunUntilRest();
        return Drawing();
    }
};

}  // namespace

TEST(RabbitSystemsTest, VisibleRabbitHopsToTheThickestHedgeInReach) {
    struct Case {
        std::string_view name, hedges;
        std::initializer_list<int> rabbits;
        std::string_view after;
    };
    for (const Case& each : {
             // The target has level 3 and is two squares away, so the rabbit passes over the level
             // 2 hedge between them.
             Case{"rabbit hops two squares to a thicker hedge", "12300", {0}, "##?.."},
             {"rabbit in a thick hedge stays", "31000", {0}, "?#..."},
             {"rabbit without a hedge in reach stays", "10100", {0}, "?.#.."},
             {"rabbit does not hop onto another rabbit", "12000", {0, 1}, "??..."},
             {"only one of two rabbits hops to the same hedge", "12100", {0, 2}, "#??.."},
         }) {
        RabbitStage stage(each.hedges, each.rabbits);
        EXPECT_EQ(stage.AfterMove(), each.after) << each.name;
    }
}

TEST(RabbitSystemsTest, RabbitLeavesTheHedgeToTheOneThatIsAlreadyHopping) {
    RabbitStage stage("132", {0, 2});
    // Both rabbits look alike in the drawing, so the address shows which of them arrived.
    const Tile& first = QueryUtilities::TopTile(stage.At({0, 0}));
    stage.CountMove();
    stage.ThinHedge(2);  // the second rabbit is visible now
    stage.AfterMove();
    EXPECT_EQ(&QueryUtilities::TopTile(stage.At({1, 0})), &first);
}

TEST(RabbitSystemsTest, RabbitWithoutAHedgeIsCaught) {
    RabbitStage stage("21300", {0});
    stage.ThinHedge(0);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "?##..") << "rabbit is visible, but hops only after a move";
    // The hedge goes from level 1 to 0 and is removed, which leaves the rabbit in the open.
    stage.ThinHedge(0);
    stage.Frame(2);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ".##..");
    EXPECT_TRUE(stage.Controller().IsDeactive<RabbitMovementSystem>());
}

TEST(RabbitSystemsTest, CoveredRabbitIsCaughtOnceUncovered) {
    for (const bool isHitTwice : {false, true}) {
        RabbitStage stage("12000", {0}, {0});
        EXPECT_EQ(stage.AfterMove(), "i#...") << "covered rabbit does not hop";
        stage.ThinHedge(0);
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), "i#...");
        isHitTwice ? stage.Hit({{0, 0}, {0, 0}}) : stage.Hit({{0, 0}});  // the second hit must not reach the rabbit
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), ".#...");
        // One ice and one rabbit make 2. A rabbit that was both hit and caught would raise the
        // count.
        EXPECT_EQ(stage.Port<DestructionAnswers>().destroyed, 2) << "ice and rabbit are each destroyed once";
    }
}

TEST(RabbitSystemsTest, RabbitDestroyedBeforeHoppingUnlocksItsTarget) {
    RabbitStage stage("12000", {0});
    stage.CountMove();
    stage.Frame();
    // This lock belongs to the square, so it outlives the rabbit. If it stayed locked, no later
    // rabbit could use the hedge.
    const LockState& target = *stage.At({1, 0}).componentCache.lockState;
    ASSERT_TRUE(target.IsLocked());
    stage.At({0, 0}).CurrentTileStack()->Destroy();
    stage.Frame(60);
    EXPECT_TRUE(target.IsFree());
}

TEST(RabbitSystemsTest, RabbitDestroyedWhileWaitingToHopUnlocksItsTarget) {
    RabbitStage stage("12010", {0, 3});
    // The rabbit at x = 3 loses its hedge and is about to be caught, which makes the one at x = 0
    // wait with its target already locked.
    stage.ThinHedge(3);
    stage.CountMove();
    const LockState& target = *stage.At({1, 0}).componentCache.lockState;
    ASSERT_TRUE(target.IsLocked());
    stage.At({0, 0}).CurrentTileStack()->Destroy();
    stage.Frame(120);
    EXPECT_TRUE(target.IsFree());
}

TEST(RabbitSystemsTest, RabbitHopsOnTimeAfterASlowFrame) {
    RabbitStage stage("12010", {0, 3});
    stage.ThinHedge(3);
    // The move is written into the shared data so that the long update below is the first to see
    // it.
    stage.Data<UserMovementData>().moves = 1;
    stage.Controller().Update(0.1f);
    stage.Frame(90);
    EXPECT_EQ(stage.Drawing(), "#?...");
}

TEST(RabbitSystemsTest, HedgeBouncesWhileNoRabbitIsVisible) {
    RabbitStage stage("23000", {0, 1});
    stage.Frame(60 * 11);
    // Hedges of level 2 and 3 hide their rabbits, so hints appear. Thinning the first to level 1
    // shows its rabbit, and the count must then stand still for just as long.
    EXPECT_EQ(stage.Port<RabbitHintAnswers>().bounces, 2);
    stage.ThinHedge(0);
    stage.Frame(60 * 11);
    EXPECT_EQ(stage.Port<RabbitHintAnswers>().bounces, 2);
}
