/*
 * Plays levels from start to end: tiles placed at the start, lives and boosters spent, win, loss,
 * score and paid continues. LevelStage sets up the systems with a purse and boosters held in
 * memory, and tests steer it by writing into the frame data, as Move does, instead of playing real
 * swaps. What the player would see is read through View, and what was reported through the
 * recorded events. A physics lock on one tile stands for a board that is still falling and so
 * holds back its coming to rest.
 */
#include "board/engine/DoubleRainbowManager.h"
#include "board/engine/Events.h"
#include "board/engine/Gatherings.h"
#include "board/engine/HintingSystem.h"
#include "board/engine/Keys.h"
#include "board/engine/LevelContinuingSystem.h"
#include "board/engine/LevelStartResourceConsumingSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/StabilizationDetectionSystem.h"
#include "board/engine/TileRandomPlacementSystem.h"
#include "board/engine/TileRemoval.h"
#include "board/engine/UserMovementManagementSystem.h"
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/Honey.h"
#include "board/model/kinds/Markers.h"
#include "board/model/kinds/Rainbow.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/CoursePorts.h"
#include "tests/support/board/HitPorts.h"
#include "tests/support/board/MovePorts.h"

namespace {

// Explosives that are set off vanish without hitting anything.
struct Vanishing : GameplaySystem {
    using GameplaySystem::GameplaySystem;
    void Update(float dt) override {
        for (Ptr<TileStack> target : GetFrameData<InternalExplosionActivationData>().targets) Remove(*target);
        for (Ptr<TileStack> target : GetFrameData<DirectRainbowActivationRequestData>().targets) Remove(*target);
    }
    // Marks the top tile and leaves the rest of the stack alone; DestructionSystem does the
    // removal.
    void Remove(TileStack& target) { MarkToDestroy(target.Top(), GetFrameData<DestructionData>()); }
};

struct Purse : PlayerCoins {
    // Spends the whole price or nothing: with 899 coins and a price of 900 it returns false and
    // keeps the 899.
    bool TrySpend(int price, std::string_view reason) override {
        if (coins < price) return false;
        coins -= price;
        return true;
    }
    int coins = 0;
};

// One booster is selected and another is available without limit, so a test can tell the two
// sources apart. Consuming empties the selection whichever booster is named.
struct Boosters : PlayerBoosters {
    bool IsSelected(Booster booster) const override { return booster == selected; }
    void ConsumeSelected(Booster) override { selected.reset(); }
    bool IsInfiniteBoosterAvailable(Booster booster) const override { return booster == Booster::TntRainbow; }
    std::optional<Booster> selected = Booster::DoubleBomb;
};

struct LevelStage : BoardStage {
    explicit LevelStage(std::string_view drawing, int moves = 0) : BoardStage(drawing) {
        ServiceLocator::Register(purse);
        ServiceLocator::Register(boosters);
        Answer<HintingAnswers, TouchAnswers, LevelEndingAnswers, FinalScoreAnswers, WinSequenceAnswers,
               TilePlacerAnswers, DestructionAnswers, GoalGatheringAnswers>();
        // Vanishing stands before DestructionSystem in this list, so the tiles it marks can be
        // destroyed in the same frame.
        Set({Rule<StabilizationDetectionSystem>(RunsAfterWin),
             Rule<LevelWinSequenceSystem>(RunsAfterWin, GameplaySystemTag::EndOnly),
             Rule<HintingSystem>(StopsWithLevel), Rule<TileRandomPlacementSystem>(NoRole, GameplaySystemTag::StartOnly),
             Rule<Vanishing>(RunsAfterWin), Rule<DestructionSystem>(RunsAfterWin), Rule<UserMovementManagementSystem>(),
             Rule<LevelStoppingSystem>(),
             Rule<LevelFinalScoringSystem>(RunsOnceLevelStops | RunsAfterWin, GameplaySystemTag::EndOnly),
             Rule<LevelEndingSystem>(RunsOnceLevelStops | RunsAfterWin, GameplaySystemTag::EndOnly),
             Rule<LevelStartResourceConsumingSystem>(NoRole, GameplaySystemTag::StartOnly),
             Rule<LevelContinuingSystem>()});
        // The stopping system exists only after Set. With the default of 0 moves the level stops
        // once frames run: as won if it has no goal, as lost if AddGoal gave it one.
        Get<LevelStoppingSystem>().AddStopCondition(memory.New<MovementStopCondition>(Controller(), moves));
    }
    template <class Port>
    Port& View() {
        return *Controller().GetPresentationHandler<Port>();
    }
    DefaultTileRandomPlacer& Placer() {
        return *Get<TileRandomPlacementSystem>().GetTilePlacer<DefaultTileRandomPlacer>();
    }
    // A goal that cannot be reached makes the level end as lost.
    void AddGoal(int amount) { Get<LevelStoppingSystem>().AddGoal(memory.New<SimpleGoalType>(TypeOf<Nut>()), amount); }
    // Reports a swap without moving a bead. It costs a move, but the drawing stays the same.
    void Move() { Data<SuccessfulSwapsData>().data.push_back({At({0, 0}), At({1, 0})}); }

    Purse purse;
    Boosters boosters;
};

}  // namespace

TEST(LevelCourseTest, WinActivatesRemainingExplosivesThenRemainingMoves) {
    LevelStage stage("Gr*B xdRB", 3);
    stage.Start();
    stage.RunUntilRest();
    stage.Frame(600);
    EXPECT_EQ(stage.services.recorded.Count<LevelEndedEvent>(), 1u);
    EXPECT_EQ(stage.services.recorded.Count<LevelScoredEvent>(), 1u);
    const std::string left = stage.Drawing();
    EXPECT_EQ(std::count(left.begin(), left.end(), '.'), 6)
        << "three special pieces and three beads turned into special pieces are gone";
    // The three pieces on the board score 1, 2 and 3. The 3 moves left become pieces worth 1 or 2
    // each, so with the base of 50 the result lies between 59 and 62.
    const int pieces = 1 + 2 + 3;
    EXPECT_GE(stage.View<LevelEndingAnswers>().finalScore, 50 + pieces + 3 * 1);
    EXPECT_LE(stage.View<LevelEndingAnswers>().finalScore, 50 + pieces + 3 * 2);
    // The score shown while the pieces go off leaves out the base of 50, but doubling the reward
    // doubles the whole sum.
    EXPECT_EQ(stage.View<FinalScoreAnswers>().shownScore, *stage.View<LevelEndingAnswers>().finalScore - 50);

    const int score = *stage.View<LevelEndingAnswers>().finalScore;
    stage.Get<LevelEndingSystem>().DoubleTheLevelReward();
    EXPECT_EQ(stage.View<LevelEndingAnswers>().finalScore, 2 * score);
}

// Another match may set it off after the board has come to rest.
TEST(LevelCourseTest, PieceThatGoesOffBeforeTheCelebrationScoresNothing) {
    LevelStage stage("GBGB BGBG");
    stage.Start();
    stage.Frame(2);  // the level stops
    LockState& falling = *stage.At({0, 0}).CurrentTileStack()->componentCache.lockState;
    // The lock keeps the board from resting, so the celebration cannot begin while the three
    // rockets are reported as destroyed. Their points must not be added to the base of 50 later.
    falling.LockBy<PhysicsKeyType>();
    for (int frame = 0; frame < 3; ++frame) {
        stage.Data<DestroyedObjectsData>().tiles.push_back(stage.factories.tiles.CreateRocketTile());
        stage.Frame();
    }
    falling.Release();
    stage.Frame(600);
    EXPECT_EQ(stage.View<LevelEndingAnswers>().finalScore, 50);
    EXPECT_EQ(stage.View<FinalScoreAnswers>().shownScore, 0) << "no coin may fly that is not paid";
}

TEST(LevelCourseTest, SkippedExplosivesScoreAtOnceAndOnlyOnce) {
    LevelStage stage("GbbB xbbB");
    stage.Start();
    stage.Frame(8);  // the celebration has begun, but nothing has gone off yet
    stage.Get<LevelWinSequenceSystem>().Skip();
    // The second call must not score the bombs again. 4 * 2 * 1.15 is 9.2, paid as 9, and the
    // bombs stay on the board because skipping does not set them off.
    stage.Get<LevelWinSequenceSystem>().Skip();
    stage.Frame(3);
    EXPECT_EQ(stage.View<LevelEndingAnswers>().finalScore, 50 + 9) << "four bombs score 4 * 2 * 1.15";
    EXPECT_EQ(stage.Drawing(), "GbbB xbbB");
}

TEST(LevelCourseTest, LostLevelContinuesForCoins) {
    LevelStage stage("GBGBG BGBGB", 1);
    stage.AddGoal(1);
    stage.Start();
    stage.Move();
    stage.Frame(10);
    auto& moves = *stage.Get<LevelStoppingSystem>().FindStoppingCondition<MovementStopCondition>();
    // The level has used its one move with the goal still open, so the move condition is named as
    // the cause of the loss.
    ASSERT_EQ(stage.View<LevelEndingAnswers>().losingCause, Ptr<StopConditinon>(moves));
    EXPECT_FALSE(stage.View<HintingAnswers>().hint) << "no hint is shown once the level is lost";
    EXPECT_EQ(stage.View<LevelEndingAnswers>().finalScore, std::nullopt);

    auto& continuing = stage.Get<LevelContinuingSystem>();
    // One coin short of the first price: the attempt fails and leaves the moves at 0.
    stage.purse.coins = 899;
    EXPECT_FALSE(continuing.TryContinueLevel());
    EXPECT_EQ(moves.RemainingMovements(), 0);
    // Exactly enough for the first two continues, whose prices are 900 and 1900. Together they
    // bring ten moves and two special pieces.
    stage.purse.coins = 900 + 1900;
    EXPECT_TRUE(continuing.TryContinueLevel());
    EXPECT_TRUE(continuing.TryContinueLevel());
    EXPECT_EQ(stage.purse.coins, 0);
    EXPECT_EQ(moves.RemainingMovements(), 10);
    stage.RunUntilRest();
    EXPECT_EQ(stage.services.recorded.Count<LevelResumeWithExtraMoveEvent>(), 2u);
    const std::string board = stage.Drawing();
    EXPECT_EQ(std::count(board.begin(), board.end(), 'r') + std::count(board.begin(), board.end(), 'b'), 2);

    // This way of going on takes no coins: the purse is empty, yet the moves rise from 10 to 13.
    continuing.ContinueLevelWithExtraMoves(3);
    EXPECT_EQ(moves.RemainingMovements(), 13);
    // Each entry costs a move even though all 13 are reported in one frame. The level is then lost
    // a second time, and each loss sends its own event.
    for (int i = 0; i < 13; ++i) stage.Move();
    stage.Frame(10);
    EXPECT_EQ(stage.services.recorded.Count<LevelEndedEvent>(), 2u);
}

TEST(LevelCourseTest, DoubleRainbowThatComesBackCountsForTheGift) {
    LevelStage stage("GBGBG BGBGB");
    stage.services.store.SetInt("Is_DoubleRainbow_Active", 1);
    DoubleRainbowManager rainbows({.isEnabled = true, .winsRequiredToUnlock = 3}, {});
    // The factory asks the manager whether the double rainbow is active, and it has to be in place
    // before the continues create their tiles.
    MainTileFactory tiles({rainbows, &DoubleRainbowManager::IsDoubleRainbowActive});
    ServiceLocator::Replace(tiles);
    stage.AddGoal(1);
    stage.Start();
    // Pays for three continues. The third comes after the reset, and a double rainbow must be on
    // the board once it has been placed.
    stage.purse.coins = 900 + 1900 + 2900;
    auto& continuing = stage.Get<LevelContinuingSystem>();
    for (int i = 0; i < 2; ++i) continuing.TryContinueLevel();
    stage.RunUntilRest();
    rainbows.ResetDoubleRainbowAfterLevelRetry();
    continuing.TryContinueLevel();
    stage.RunUntilRest();
    EXPECT_TRUE(QueryUtilities::FindFirstTileInBoard<DoubleRainbowTile>(stage.board));
}

// The board can come to rest before the piece arrives.
TEST(LevelCourseTest, PieceFlyingToItsGoalPreventsLoss) {
    LevelStage stage("GBGBG BGBGB", 0);
    stage.AddGoal(1);
    stage.Start();
    stage.Frame();
    // The level has 0 moves and an open goal, so it would be lost. As long as the returned
    // delegate has not been called, a piece counts as on its way and the end is put off.
    const Delegate<> arrive = stage.Controller().Shared<Gatherings>().Await({});
    stage.Frame(10);
    EXPECT_EQ(stage.services.recorded.Count<LevelEndedEvent>(), 0u);
    arrive();
    // The nut is reported before the next frame runs, so when the level is checked again the goal
    // is already reached and it ends without a losing cause.
    stage.Data<DestroyedObjectsData>().tiles.push_back(stage.factories.tiles.CreateNutTile(1));
    stage.Frame(10);
    EXPECT_EQ(stage.services.recorded.Count<LevelEndedEvent>(), 1u);
    EXPECT_FALSE(stage.View<LevelEndingAnswers>().losingCause);
}

TEST(LevelCourseTest, WinReportedWhileTilesFallIsReportedOnlyOnce) {
    LevelStage stage("GBGBG BGBGB", 3);
    stage.AddGoal(1);
    stage.Start();
    auto& ending = stage.Get<LevelEndingSystem>();
    // The goal is still open, so the win is not certain and the call reports nothing.
    ending.ReportCertainWin();
    EXPECT_EQ(stage.services.recorded.Count<LevelEndedEvent>(), 0u);

    LockState& falling = *stage.At({0, 0}).CurrentTileStack()->componentCache.lockState;
    falling.LockBy<PhysicsKeyType>();
    // The nut reaches the goal while the lock keeps the board from resting. The win is certain
    // now, but the level has not ended by itself, so the next call reports it.
    stage.Data<DestroyedObjectsData>().tiles.push_back(stage.factories.tiles.CreateNutTile(1));
    stage.Frame();
    ending.ReportCertainWin();
    EXPECT_EQ(stage.services.recorded.Count<LevelEndedEvent>(), 1u);
    stage.Move();
    stage.Frame();
    EXPECT_EQ(stage.services.recorded.Count<LevelStartResourceConsumingEvent>(), 0u)
        << "first move after a reported win would end a winning streak";
    falling.Release();
    // Long enough for the level to run through its normal end, which must score the win but not
    // report it a second time.
    stage.Frame(1000);
    EXPECT_EQ(stage.services.recorded.Count<LevelEndedEvent>(), 1u);
    EXPECT_EQ(stage.services.recorded.Count<LevelScoredEvent>(), 1u);
}

TEST(LevelCourseTest, ReportedWinStaysAWinAfterHoneySpreads) {
    LevelStage stage("GBGBG BGBGB", 3);
    stage.Get<LevelStoppingSystem>().AddGoal(stage.memory.New<SimpleGoalType>(TypeOf<Honey>()), 1);
    stage.Start();
    LockState& falling = *stage.At({0, 0}).CurrentTileStack()->componentCache.lockState;
    falling.LockBy<PhysicsKeyType>();
    Tile& honey = stage.factories.tiles.CreateHoneyTile();
    // Destroying one honey reaches the goal, and the win is reported while a tile still falls.
    stage.Data<DestroyedObjectsData>().tiles.push_back(honey);
    stage.Frame();
    stage.Get<LevelEndingSystem>().ReportCertainWin();
    EXPECT_EQ(stage.services.recorded.Count<LevelEndedEvent>(), 1u);

    // New honey counts against a goal that was already reached. The reported win has to stand all
    // the same: the level is scored, and no second end is reported.
    stage.Data<GeneratedObjectsData>().tiles.push_back(honey);
    stage.Frame();
    falling.Release();
    stage.Frame(1000);
    EXPECT_EQ(stage.services.recorded.Count<LevelEndedEvent>(), 1u);
    EXPECT_EQ(stage.services.recorded.Count<LevelScoredEvent>(), 1u);
}

TEST(LevelCourseTest, WinIsSavedCompletelyIfThePhoneDiesMeanwhile) {
    LevelStage stage("GBGBG BGBGB");
    // The handler writes two keys, as separate parts of the game would when a level ends. Finding
    // one of them without the other on the disk would mean a win saved by half.
    stage.services.recorded.On<LevelEndedEvent>([](const auto&) {
        for (const char* part : {"level", "mission"}) KeyValues().SetInt(part, 1);
    });
    DyingStore phone(stage.services.store, 1);
    // Has to happen before Start, so that the handler, which asks for KeyValues at the time of the
    // event, writes to this store.
    ServiceLocator::Replace<KeyValueStore>(phone);
    stage.Start();
    stage.Frame(10);
    EXPECT_EQ(phone.disk.GetInt("level"), 1);
    EXPECT_EQ(phone.disk.GetInt("mission"), 1);
}

TEST(LevelCourseTest, ContinueSkipsTilesThatItCannotPlace) {
    LevelStage stage("GB", 1);
    ExpectError("Box");
    auto& continuing = stage.Get<LevelContinuingSystem>();
    // Each of the three stages names Box, which cannot be placed, and Rocket, which can. Three
    // errors are expected, and the stages go on with Rocket alone.
    for (int i = 0; i < 3; ++i) continuing.AddStage({0, 1, {&TypeOf<Box>(), &TypeOf<Rocket>()}});
    ExpectError("Box");
    ExpectError("Box");
    stage.purse.coins = 10'000;
    // The first three continues cost 900, 1900 and 2900. The next three use the added stages,
    // which cost nothing, and the last three repeat the final one.
    for (int i = 0; i < 9; ++i) continuing.TryContinueLevel();
    EXPECT_EQ(continuing.CurrentStage().tilesToCreate, std::vector{&TypeOf<Rocket>()});
    EXPECT_EQ(stage.purse.coins, 10'000 - 900 - 1900 - 2900) << "last stage applies to all further continues";
}

TEST(LevelCourseTest, StartTilesReplaceBeadsBeforeThePlayerCanMove) {
    LevelStage stage("GxBi", 9);
    stage.AddGoal(1);
    // G and B are the two beads that can be replaced, and this keeps rainbows away from G. One
    // rainbow thus goes to 2,0 and one dynamite to 0,0; the second of each kind finds no place and
    // is dropped.
    stage.At({0, 0}).Attach(stage.factories.attachments.CreateRainbowPreventer());
    for (int i = 0; i < 2; ++i) stage.Placer().AddTilesToPlace<Rainbow>();
    for (int i = 0; i < 2; ++i) stage.Placer().AddTilesToPlace<Dynamite>();
    stage.Start();
    // No frame has run yet: the input and the chosen squares must be locked as soon as Start
    // returns, or the player could move a bead that is about to be replaced.
    EXPECT_TRUE(stage.Data<InputControlData>().IsLocked());
    for (int x : {0, 2})
        EXPECT_TRUE(QueryUtilities::IsLockedBy<TileRandomPlacementKeyType>(*stage.At({x, 0}).CurrentTileStack()))
            << "square stays locked until its tile is placed";
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "dx*i") << "tiles without a free bead are dropped";
    EXPECT_FALSE(stage.Placer().AnyTileToPlace());
}

TEST(LevelCourseTest, LifeIsSpentAtStartAndBoostersOnFirstMove) {
    LevelStage stage("GB", 9);
    stage.AddGoal(1);
    std::optional<LevelStartedWithBoosters> started;
    stage.services.recorded.On<LevelStartedWithBoosters>([&](const auto& event) { started.emplace(event); });
    stage.Start();
    stage.Frame(2);
    EXPECT_EQ(stage.consumedLives, 1);
    EXPECT_FALSE(started);
    stage.Move();
    // A swap and a tap in the same frame cost two moves but send a single UserMovedEvent.
    stage.Data<SuccessfulUserActivationData>().targets.push_back(stage.At({0, 0}).CurrentTileStack());
    stage.Frame();
    EXPECT_FALSE(stage.boosters.selected);
    // DoubleBomb comes from the selection and TntRainbow from the unlimited booster. The selection
    // is empty by now, so the event must have been filled before the booster was consumed.
    EXPECT_TRUE(started->HasDoubleBomb && !started->HasRainbow && started->HasTntRainbow);
    EXPECT_EQ(stage.services.recorded.Count<UserMovedEvent>(), 1u);
    stage.Move();
    stage.Frame();
    EXPECT_EQ(stage.services.recorded.Count<LevelStartedWithBoosters>(), 1u);
    // Of 9 moves the first swap, the tap and the second swap took one each, which leaves 6.
    EXPECT_EQ(stage.Get<LevelStoppingSystem>().FindStoppingCondition<MovementStopCondition>()->RemainingMovements(), 6);
}
