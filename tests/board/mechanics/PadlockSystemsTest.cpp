/*
 * Checks that open padlocks leave the board together, once no closed one remains, and that one
 * covered by ice goes only after the ice is broken. The fixture places its padlocks from x = 0 to
 * the right and starts the systems in its constructor, so a test only has to send hits and wait
 * for the board to rest.
 */
#include "board/mechanics/PadlockRemovingSystem.h"
#include "board/mechanics/PadlockUnlockingDetectionSystem.h"
#include "tests/support/board/MechanicStage.h"

namespace {

struct PadlockStage : MechanicStage {
    explicit PadlockStage(std::initializer_list<PadlockStatus> padlocks, bool isLastFrozen = false)
        : MechanicStage("....R") {
        int x = 0;
        for (PadlockStatus status : padlocks) BoardStage::Put({x++, 0}, factories.tiles.CreatePadlock(status));
        // After the loop x is one past the last padlock, so freezing needs at least one padlock in
        // the list.
        if (isLastFrozen) BoardStage::Put({x - 1, 0}, BoardDrawing::MakeTile('i'));
        BoardStage::Start<PadlockRemovingSystem, HitGenerationSystem, HitApplyingSystem,
                          PadlockUnlockingDetectionSystem, DestructionSystem>();
    }
};

}  // namespace

TEST(PadlockSystemsTest, PadlocksAreRemovedTogetherOnceAllAreOpen) {
    using enum PadlockStatus;
    PadlockStage stage({Closed, Opened, Closed});
    stage.Hit({{0, 0}, {1, 0}});
    stage.RunUntilRest();
    stage.Hit({{0, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "???.R") << "open padlocks take no hits";
    stage.Hit({{2, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "....R");
    EXPECT_TRUE(stage.Controller().IsDeactive<PadlockRemovingSystem>());
}

TEST(PadlockSystemsTest, PadlocksAreRemovedAtOnceIfAllStartOpen) {
    PadlockStage stage({PadlockStatus::Opened, PadlockStatus::Opened});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "....R");
}

TEST(PadlockSystemsTest, CoveredPadlockIsRemovedOnceUncovered) {
    for (PadlockStatus frozen : {PadlockStatus::Opened, PadlockStatus::Closed}) {
        PadlockStage stage({PadlockStatus::Opened, frozen}, true);
        stage.RunUntilRest();
        // An open padlock under ice stays behind while the uncovered one goes. A closed one under
        // ice holds back both.
        EXPECT_EQ(stage.Drawing(), frozen == PadlockStatus::Opened ? ".i..R" : "?i..R");
        // A closed padlock needs the first hit for its ice and the second to open. For an open
        // one, breaking the ice is enough.
        for (int hit = 0; hit < 2; ++hit) {
            stage.Hit({{1, 0}});
            stage.RunUntilRest();
        }
        EXPECT_EQ(stage.Drawing(), "....R");
    }
}

TEST(PadlockSystemsTest, PadlockOpenedAsLevelIsLostCountsAfterContinuing) {
    PadlockStage stage({PadlockStatus::Closed});
    stage.Hit({{0, 0}});
    // The padlock has just been hit when the systems stop. They must still take it into account
    // when the game resumes, as no further hit comes.
    stage.Controller().DeactiveAllSystems();
    stage.Frame(3);  // the view shows it opening
    stage.Controller().ResetGame();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "....R");
}
