/*
 * Checks the shared volley logic with a small system in which a hit garden throws two nuts. Update
 * queues a volley for each hit garden and then advances the volleys; the base class picks targets
 * and calls Throw. The port answers half a second later, once per piece and once for the end,
 * which leads to Land and OnVolleyEnded. Between the throw and the landing, the tests change tiles
 * or look at locks.
 */
#include "board/engine/CreationController.h"
#include "board/engine/Keys.h"
#include "board/mechanics/VolleySystem.h"
#include "board/model/kinds/Garden.h"
#include "tests/support/board/MechanicStage.h"

namespace {

struct ThrowingAnswers : Answering<PresentationHandler> {
    // The end is requested last, after the landings. With a count of zero there are no landings,
    // but the end is still answered, so an empty volley can finish too.
    void Throw(std::size_t count, const Delegate<int>& onTargetReached, const Delegate<>& onCompleted) {
        for (std::size_t i = 0; i < count; ++i) AnswerAfter(0.5f, onTargetReached, static_cast<int>(i));
        AnswerAfter(0.5f, onCompleted);
    }
};

// Throws two nuts at a time.
struct NutThrowingSystem : VolleySystem<Garden, GardenGenerationKeyType> {
    // ForTheEnd goes with the input lock that a test below expects while nuts are in the air.
    explicit NutThrowingSystem(GameplayController& controller) : VolleySystem(controller, PlayerWaits::ForTheEnd) {}

    void Update(float dt) override {
        ForEachHitTile<Garden>(appliedHitsData, [this](Garden& garden) { QueueVolley(garden); });
        UpdateVolleys();
    }
    bool HasWork() const override { return true; }
    int PiecesOf(const Garden&) const override { return 2; }
    void Throw(Garden&, const Targets& targets, Delegate<int> onTargetReached, Delegate<> onCompleted) override {
        gameplayController.GetPresentationHandler<ThrowingAnswers>()->Throw(targets.size(), onTargetReached,
                                                                            onCompleted);
    }
    // Replaces whatever tile the target holds at that moment, so whether the target is still valid
    // has to be settled before this call.
    void Land(Garden&, int, CellStack& target) override {
        gameplayController.Shared<CreationController>().ReplaceTileInBoard(BoardDrawing::MakeTile('n'), target);
    }
    void OnVolleyEnded(Garden&) override { ++ended; }

    int ended = 0;
};

}  // namespace

TEST(VolleySystemTest, ThrownPieceSparesTileThatFellOntoItsTarget) {
    MechanicStage stage(".RGB");
    stage.Answer<ThrowingAnswers>();
    stage.Put<Garden>({0, 0}, stage.factories.tiles.CreateGardenTile());
    stage.Start<NutThrowingSystem>();
    stage.Hit({{0, 0}});
    stage.Frame(3);
    // Squares that are not fully free here are the chosen targets. The first one found is unlocked
    // and gets an 'l', as if another tile had fallen there during the flight.
    for (int x : {1, 2, 3})
        if (!QueryUtilities::IsFullyFree(stage.At({x, 0}))) {
            ActionUtilites::FullyUnlock(stage.At({x, 0}));
            stage.Controller().Shared<CreationController>().ReplaceTileInBoard(BoardDrawing::MakeTile('l'),
                                                                               stage.At({x, 0}));
            break;
        }
    stage.RunUntilRest();
    const std::string after = stage.Drawing();
    EXPECT_EQ(std::ranges::count(after, 'l'), 1) << after;
    // Two of the three beads were targets and one of them became 'l'. Both nuts still land, so the
    // nut that lost its target must have moved to the third bead.
    EXPECT_EQ(std::ranges::count(after, 'n'), 2) << after;
}

TEST(VolleySystemTest, EachSourceThrowsOntoBeadsOfItsOwn) {
    const struct {
        const char* before;
        // Two gardens throw two nuts each, so five beads give four nuts and two beads give two. In
        // the third row only R counts as a target; '*' and 'r' do not.
        int nuts;
    } cases[] = {{"..RGBYR", 4}, {"..RxxxG", 2}, {"..Rx*xr", 1}, {"..xxxxx", 0}};
    for (const auto& [before, nuts] : cases)
        for (std::uint64_t seed = 0; seed < 5; ++seed) {
            // Runs each board with five seeds, as the result must not depend on which beads are
            // picked.
            MechanicStage stage(before, seed);
            stage.Answer<ThrowingAnswers>();
            for (int x : {0, 1}) stage.Put<Garden>({x, 0}, stage.factories.tiles.CreateGardenTile());
            stage.Start<NutThrowingSystem>();
            // The first garden is hit twice in one frame but throws one volley, so two volleys end
            // in total. That holds even for the board without beads.
            stage.Hit({{0, 0}, {1, 0}, {0, 0}});
            stage.Frame(3);
            EXPECT_EQ(stage.Data<InputControlData>().IsLocked(), nuts > 0) << before;
            stage.RunUntilRest();
            const std::string after = stage.Drawing();
            EXPECT_EQ(std::count(after.begin(), after.end(), 'n'), nuts) << after;
            EXPECT_EQ(stage.Get<NutThrowingSystem>().ended, 2);
        }
}

TEST(VolleySystemTest, ThrowsOnlyOntoUnlockedSquaresOnceTheBoardRests) {
    MechanicStage stage(".RGB");
    stage.Answer<ThrowingAnswers>();
    stage.Put<Garden>({0, 0}, stage.factories.tiles.CreateGardenTile());
    stage.Start<NutThrowingSystem>();
    // This lock is on a tile stack and the next one on a square. The first keeps the board from
    // resting, the second just rules out square 2 as a target.
    LockState& moving = *stage.At({3, 0}).CurrentTileStack()->componentCache.lockState;
    LockState& held = *stage.At({2, 0}).componentCache.lockState;
    moving.LockBy<PhysicsKeyType>();
    held.LockBy<HoneySystemKeyType>();
    LockState& own = *stage.At({0, 0}).componentCache.lockState;
    own.LockBy<PowerUpSystemKeyType>();
    stage.Frame();
    stage.Hit({{0, 0}});
    stage.Frame(60);
    EXPECT_EQ(stage.Drawing(), "?RGB");
    // The board can rest now, but the garden's own square is still locked, so the queued volley
    // keeps waiting.
    moving.Release();
    stage.Frame(60);
    EXPECT_EQ(stage.Drawing(), "?RGB");
    // The volley from the earlier hit now goes off without a new one. It takes squares 1 and 3 and
    // spares square 2, which is still held.
    own.Release();
    stage.Frame(60);
    EXPECT_EQ(stage.Drawing(), "?nGn");
}

TEST(VolleySystemTest, SparesBeadsUncoveredInTheSameFrame) {
    MechanicStage stage(".RG");
    stage.Answer<ThrowingAnswers>();
    stage.Put<Garden>({0, 0}, stage.factories.tiles.CreateGardenTile());
    stage.Put<Tile>({1, 0}, stage.factories.tiles.CreateIceTile(1));
    stage.Start<NutThrowingSystem>();
    // The ice breaks in the same frame in which the garden is hit, so R has only just come to
    // light. It is spared, and of two nuts only the one for G lands.
    stage.Hit({{0, 0}, {1, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "?Rn");
}
