/*
 * Plays taps and swaps on drawn boards through the chain of systems from input to destruction and
 * compares the final drawing. Rows of a drawing are separated by spaces, a dot is an empty square,
 * and positions are given as x and y. Explosions write their hits into frame data, the hit systems
 * apply them, and matches can leave a new explosive behind. ExplosionNotes copies the explosion
 * records during the frame, so that tests can ask for frames, delays and distances afterwards.
 */
#include "board/engine/ActionUtilites.h"
#include "board/engine/DestructionSystem.h"
#include "board/engine/Events.h"
#include "board/engine/ExplosionActivationGatheringSystem.h"
#include "board/engine/ExplosionActivationSystem.h"
#include "board/engine/ExplosionCreationSystem.h"
#include "board/engine/HitApplyingSystem.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/Keys.h"
#include "board/engine/MatchDetectionSystem.h"
#include "board/engine/SwapExecutionSystem.h"
#include "board/engine/SwapRestorationSystem.h"
#include "board/engine/UserMovementManagementSystem.h"
#include "board/model/kinds/Explosives.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/HitPorts.h"
#include "tests/support/board/MovePorts.h"

namespace {

// Records when the explosives went off and what they reached.
struct ExplosionNotes : GameplaySystem {
    explicit ExplosionNotes(GameplayController& gameplayController)
        : GameplaySystem(gameplayController), data(GetFrameData<ExplosionActivationData>()) {}
    // The counter rises first, so the first frame is 1. Explosions of one chain share a frame and
    // add the same number again. The values are copied because the records belong to the current
    // frame.
    void Update(float dt) override {
        ++frame;
        for (const SingleExplosionHitData& explosion : data.explosionsHitData) {
            frames.push_back(frame);
            explosions.push_back(explosion.hitsData);
        }
        for (const ExplosionProcessingData& processed : data.processedExplosives)
            distances.push_back(processed.distanceToFirstCause);
    }
    // Gives -1 for a square the explosion did not reach, which cannot be mistaken for a delay of 0
    // at its centre.
    float DelayAt(std::size_t explosion, IntVector2 position) const {
        for (const auto& [cellStack, delay] : explosions.at(explosion))
            if (cellStack->Position() == position) return delay;
        return -1;
    }

    ExplosionActivationData& data;
    int frame = 0;
    std::vector<int> frames;
    std::vector<std::vector<DelayedCellHitData>> explosions;
    std::vector<int> distances;
};

struct ExplosionStage : BoardStage {
    explicit ExplosionStage(std::string_view drawing) : BoardStage(drawing) {
        Answer<SwappingAnswers, TileHitAnswers, CellHitAnswers, AttachmentHitAnswers, DestructionAnswers,
               GoalGatheringAnswers, TouchAnswers>();
    }
    void Start() {
        // The order lets one frame carry an explosion through: activation writes the hits, the
        // notes copy them, and the hit systems follow. New explosives are handled before
        // DestructionSystem, and the level's stop conditions are looked at last.
        BoardStage::Start<ExplosionActivationGatheringSystem, InputSystem, SwapExecutionSystem, MatchDetectionSystem,
                          SwapRestorationSystem, ExplosionActivationSystem, ExplosionNotes, HitGenerationSystem,
                          HitApplyingSystem, ExplosionCreationSystem, DestructionSystem, UserMovementManagementSystem,
                          LevelStoppingSystem>();
    }
    ExplosionNotes& Notes() { return Get<ExplosionNotes>(); }
    // Needs a square that holds a tile stack. The reference follows the stack and not the square,
    // so it stays with a tile that is swapped away.
    TileStack& TilesAt(IntVector2 position) { return *At(position).CurrentTileStack(); }
};

// Locks the tiles as soon as their swap has made a match.
struct SwappedTileLocker : EventListener {
    // Looks up the event manager of the running stage, so the stage has to be built first.
    explicit SwappedTileLocker(TileStack& tileStack) : tileStack(tileStack) {
        ServiceLocator::Find<EventManager>().Register(*this);
    }
    void OnEvent(const GameEvent& event, Ptr<Living>) override {
        if (As<SwapSuccessfulEvent>(event)) ActionUtilites::Lock<PowerUpSystemKeyType>(tileStack);
    }

    TileStack& tileStack;
};

}  // namespace

TEST(ExplosionTest, ExplosivesClearTheirArea) {
    // The checkerboards contain no matches and cleared squares are not refilled, so the dots show
    // the exact reach. A rocket clears its square and the four neighbours. A bomb clears 5x5
    // squares without the corners, 25 - 4 = 21. The board's edge cuts the shape off, and other
    // explosives within reach go off too.
    const struct {
        const char* name;
        const char* before;
        IntVector2 position;
        const char* after;
    } cases[] = {
        {"a rocket", "RGRGR GRGRG RGrGR GRGRG RGRGR", {2, 2}, "RGRGR GR.RG R...R GR.RG RGRGR"},
        {"a bomb", "RGRGR GRGRG RGbGR GRGRG RGRGR", {2, 2}, "R...R ..... ..... ..... R...R"},
        {"a bomb in a corner", "bGRG GRGR RGRG GRGR", {0, 0}, "...G ...R ..RG GRGR"},
        {"a dynamite",
         "RGRGRGR GRGRGRG RGRGRGR GRGdGRG RGRGRGR GRGRGRG RGRGRGR",
         {3, 3},
         "RG...GR G.....G ....... ....... ....... G.....G RG...GR"},
        {"a TNT barrel",
         "RGRGRGR GRGRGRG tGRGRGR GRGRGRG RGRGRGR GRGRGRG RGRGRGR GRGRGRG",
         {0, 2},
         "....RGR .....RG .....GR .....RG ....RGR ...RGRG ..RGRGR GRGRGRG"},
        {"a chain of rockets", "RGRGRG GrrRGR RGRGRr", {1, 1}, "R..GRG ....GR R..GRr"},
        {"a chain of bombs", "RGRGRGRGR bRbRGRGrG RGRGRGRGR", {0, 1}, ".....GRGR .....RGrG .....GRGR"},
        {"a bead, which does not explode", "RGRG GRGR", {1, 0}, "RGRG GRGR"},
    };
    for (const auto& [name, before, position, after] : cases) {
        SCOPED_TRACE(name);
        ExplosionStage stage(before);
        stage.Start();
        stage.Tap(position);
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), after);
    }
}

TEST(ExplosionTest, ChainExplodesInOneFrameAndHitsFarSquaresLater) {
    ExplosionStage stage("RGRGRGRGR RGRGRGRGR RGbGdGRGR RGRGRGRGR RGRGRGRGR");
    stage.Start();
    stage.Tap({2, 2});
    stage.Frame();
    const ExplosionNotes& notes = stage.Notes();
    EXPECT_EQ(notes.frames, (std::vector{1, 1}));
    // The tapped bomb is the first cause, at distance 0. The dynamite stands two squares to its
    // right, at distance 2.
    EXPECT_EQ(notes.distances, (std::vector{0, 2}));
    EXPECT_EQ(notes.explosions[0].size(), 21u);
    EXPECT_FLOAT_EQ(notes.DelayAt(0, {2, 2}), 0);
    // The expected delays grow by 0.06 per step along rows and columns. Square (3, 4) is 1 + 2
    // steps from the bomb, hence 0.18. The dynamite's squares count from the first cause as well:
    // (7, 1) is 5 + 1 steps from the bomb, hence 0.36.
    EXPECT_FLOAT_EQ(notes.DelayAt(0, {3, 4}), 0.18f);
    EXPECT_FLOAT_EQ(notes.DelayAt(1, {4, 2}), 0.12f);
    EXPECT_FLOAT_EQ(notes.DelayAt(1, {7, 1}), 0.36f);
    EXPECT_EQ(stage.services.recorded.Count<ExplosiveActivatedEvent>(), 2u);
}

TEST(ExplosionTest, TappingAgainInTheSameFrameCostsNoSecondMove) {
    ExplosionStage stage("RrG");
    stage.Start();
    auto& moves = stage.memory.New<MovementStopCondition>(stage.Controller(), 5);
    stage.Get<LevelStoppingSystem>().AddStopCondition(moves);
    stage.Tap({1, 0});
    stage.Tap({1, 0});
    stage.Frame();
    // Two taps in one frame set off the rocket once and cost one move, 5 - 1 = 4.
    EXPECT_EQ(moves.RemainingMovements(), 4);
}

TEST(ExplosionTest, SkipsLockedTiles) {
    ExplosionStage stage("RrrG");
    stage.Start();
    // The locked rocket lies within reach of the tapped one but must neither explode nor vanish.
    // The lock is not released, so the test runs a fixed number of frames.
    ActionUtilites::Lock<WinSequenceKeyType>(stage.TilesAt({2, 0}));
    stage.Tap({1, 0});
    stage.Frame(60);
    EXPECT_EQ(stage.Drawing(), "..rG");
}

TEST(ExplosionTest, DelayedExplosiveExplodesAfterItsDelay) {
    ExplosionStage stage("rGRbG");
    stage.Start();
    auto& requests = stage.Data<InternalExplosionActivationData>();
    // The half frames keep the delays away from a frame boundary, where rounding could shift the
    // result. The rocket goes off in frame 4.
    requests.delayedTargets.push_back({stage.TilesAt({0, 0}), nullptr, 2.5f / 60});
    requests.delayedTargets.push_back({stage.TilesAt({1, 0}), nullptr, 0});  // has no explosive
    requests.delayedTargets.push_back({stage.TilesAt({3, 0}), nullptr, 1.5f / 60});
    stage.Frame();
    // The bomb disappears while its request is still waiting. The request must lapse, so the notes
    // hold only the rocket's explosion.
    stage.TilesAt({3, 0}).Destroy();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Notes().frames, std::vector{4});
    EXPECT_EQ(stage.Drawing(), "..R.G");
}

TEST(ExplosionTest, BothSwappedExplosivesExplode) {
    ExplosionStage stage("RGRGRG RGrrRG GRGRGR");
    stage.Start();
    stage.Swap({2, 1}, Direction::Right);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "RG..RG R....G GR..GR");
    // Both are first causes, so neither counts as set off by the other.
    EXPECT_EQ(stage.Notes().distances, (std::vector{0, 0}));
}

// Three tiles leave nothing, four a rocket, five a bomb, six a dynamite and seven a barrel. Where
// a row and a column cross, the shared tile counts once: 3 + 3 - 1 = 5 and 5 + 3 - 1 = 7. The
// explosive appears where the matching tile landed, even if the player dragged the other tile.
TEST(ExplosionTest, MatchOfFourOrMoreLeavesExplosiveAtMovedTile) {
    const struct {
        const char* name;
        const char* before;
        IntVector2 position;
        Direction direction;
        const char* after;
    } cases[] = {
        {"match of three", "RRGB GBRB", {2, 1}, Direction::Up, "...B GBGB"},
        {"match of four", "RGRR BRGB", {1, 1}, Direction::Up, ".r.. BGGB"},
        {"match of four, dragged the other way", "RGRR BRGB", {1, 0}, Direction::Down, ".r.. BGGB"},
        {"match of five", "RRGRR BGRBG", {2, 1}, Direction::Up, "..b.. BGGBG"},
        {"match of five around a corner", "RGRR BRGB GRBG", {0, 0}, Direction::Right, "Gb.. B.GB G.BG"},
        {"match of six", "GBRB RRGR BGRG GBRB", {2, 0}, Direction::Down, "GBGB ..d. BG.G GB.B"},
        {"match of seven", "GBRBG RRGRR BGRGB GBRBG", {2, 0}, Direction::Down, "GBGBG ..t.. BG.GB GB.BG"},
    };
    for (const auto& [name, before, position, direction, after] : cases) {
        SCOPED_TRACE(name);
        ExplosionStage stage(before);
        stage.Start();
        stage.Swap(position, direction);
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), after);
    }
}

TEST(ExplosionTest, MatchesThatDestroyNothingLeaveNoExplosive) {
    ExplosionStage stage("RRRR");
    // The upper layer takes the hit of the match, so all four beads remain and no square becomes
    // free for a rocket.
    for (int x = 0; x < 4; ++x) stage.Put({x, 0}, BoardDrawing::MakeTile('i'));
    stage.Start();
    stage.Frame();
    EXPECT_EQ(stage.Drawing(), "RRRR");
    EXPECT_EQ(stage.services.recorded.Count<ExplosiveNotCreatedFromMatchEvent>(), 1u);
}

// The bomb reaches the square that the match has just cleared.
TEST(ExplosionTest, MatchLeavesItsExplosiveWhereABombExplodes) {
    ExplosionStage stage("RRGRB GBRGb");
    stage.Start();
    stage.Swap({2, 1}, Direction::Up);
    stage.Frame(2);
    // The rocket's square (2, 0) is two columns and one row away from this bomb and thus within
    // its reach. The rocket must still stand there at the end.
    stage.Tap({4, 1});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "..r.. GB...");
}

// A broom may sweep the match in the very frame in which it is made.
TEST(ExplosionTest, ExplosiveWaitsUntilItsSquareIsUnlocked) {
    ExplosionStage stage("RRGRB GBRGb");
    stage.Start();
    // The red tile at (2, 1) moves up into the match, and the lock travels with its stack to (2,
    // 0), exactly where the rocket is due.
    SwappedTileLocker locker(stage.TilesAt({2, 1}));
    stage.Swap({2, 1}, Direction::Up);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "..r.B GBGGb");
}

// Another system locks the square of the match. While the rocket waits, a new tile comes there.
TEST(ExplosionTest, ExplosiveDoesNotReplaceTileThatTookItsPlace) {
    ExplosionStage stage("RRGRB GBRGb");
    stage.Start();
    SwappedTileLocker locker(stage.TilesAt({2, 1}));
    stage.Swap({2, 1}, Direction::Up);
    stage.Frame(4);
    // The drawing starts with the top row, so index 2 is square (2, 0). It has to be empty before
    // a new tile can be put there.
    ASSERT_EQ(stage.Drawing()[2], '.');
    stage.Put({2, 0}, BoardDrawing::MakeTile('Y'));
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "..Y.B GBGGb");
    // Put raises no such event, so a count of 0 shows that the waiting rocket was dropped and not
    // created somewhere else.
    EXPECT_EQ(stage.services.recorded.Count<TileGeneratedEvent>(), 0u);
}
