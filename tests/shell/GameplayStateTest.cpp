#include "board/engine/ExplosionActivationSystem.h"
#include "board/engine/RainbowGenerationSystem.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Rainbow.h"
#include "board/view/TileStackPresenter.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "board/view/screen/PresentationController.h"
#include "server/ServerConfigManager.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/shell/PlayedGame.h"

namespace {

struct BrokenMeter : PresentationController {
    void Setup(GameplayState&) override { throw std::runtime_error("no meter"); }
};

struct GameplayStateTest : PlayedGame {
    void TryToLeave() {
        game->Tap("leaveButton");
        game->Tap("cancelButton");
    }
};

TEST_F(GameplayStateTest, InvalidLevelCostsNoLife) {
    ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig.rainbowAddValues.clear();
    ExpectError("rainbowAddValues");
    OpenLevelInfo();
    game->Tap("playButton");
    game->Run(2);
    EXPECT_FALSE(Level());
    EXPECT_TRUE(IsInMenu());
    EXPECT_EQ(Profile().LifeCount(), 5);
}

TEST_F(GameplayStateTest, LevelThatFailsToOpenGivesTheLifeBack) {
    OpenLevelInfo();
    const auto addMeter = [](GameState& screen) {
        if (As<GameplayState>(screen)) screen.GetNode().FindNode("content")->AddScript<BrokenMeter>();
    };
    game->Screens().OnOpenState.Add({game->Screens(), addMeter});
    ExpectError("no meter");
    game->Tap("playButton");
    game->Run(2);
    EXPECT_FALSE(Level());
    EXPECT_TRUE(IsInMenu());
    EXPECT_EQ(Profile().LifeCount(), 5);
}

TEST_F(GameplayStateTest, LastValidMoveLimitFromTheServerApplies) {
    ServiceLocator::Find<ServerConfigManager>().Take(
        R"({"config": {"serverLevelsConfig": [[0, 9], [0, 7], [0, 0], [1, 5]]}})");
    StartLevel();
    const auto moves =
        Level()->Controller().GetSystem<LevelStoppingSystem>()->FindStoppingCondition<MovementStopCondition>();
    EXPECT_EQ(moves->RemainingMovements(), 7);
}

TEST_F(GameplayStateTest, PiecesLandInTimeAtALowFrameRate) {
    StartLevel();
    const CellStackBoard& board = Level()->Controller().GetGameBoard().GetCellStackBoard();
    const TileStack& highest = *board[IntVector2(3, 0)]->CurrentTileStack();
    const int bottom = board.Height() - 1;
    for (int y = 1; y <= bottom; ++y) board[IntVector2(3, y)]->CurrentTileStack()->Destroy();
    const Node& view = highest.GetComponent<TileStackPresenter>()->GetNode();
    Vector3 landed;
    const auto note = [&](PhysicsState) { landed = view.Position(); };
    const Connection landing =
        highest.componentCache.tileStackPhysicalState->onPhysicalStateChanged.Connect({*Level(), note});
    for (int frame = 0; frame < 6; ++frame) {
        game->GetRuntime().Step(0.1f);
        EXPECT_EQ(view.Scale(), Vector3(1, 1, 1)) << "falling piece stays visible";
    }
    EXPECT_EQ(highest.Parent()->Position().y, bottom);
    EXPECT_EQ(landed, view.Position());
}

// The next level is made in the same frame, and late answers would reach it.
TEST_F(GameplayStateTest, ClosedLevelReceivesNoCallbacks) {
    StartLevel();
    int landed = 0;
    const Delegate<> waiting(*Level()->Controller().GetSystem<LevelStoppingSystem>(), [&landed] { ++landed; });
    waiting();
    game->Screens().CloseCurrentState();
    waiting();
    EXPECT_EQ(landed, 1);
}

TEST(GameplayStateScaleTest, AWideBoardShrinksOnANearlySquareScreen) {
    struct Case {
        int boardWidth;
        float aspect;
        float height;  // units that the screen must show
    };
    for (const Case& one : {Case{12, 1.59f, 634.5f}, {12, 1.6f, 630}, {11, 1.4f, 678}, {10, 1.3f, 687}, {8, 1.3f, 630}})
        EXPECT_NEAR(GameplayState::ScaleFor(one.boardWidth, one.aspect), 630 / one.height, 1e-4f);
}

TEST_F(GameplayStateTest, RainbowChargeSoundStopsWhenTheLevelCloses) {
    GameplaySoundManager& sounds = ServiceLocator::Find<GameplaySoundManager>();
    StartLevel();
    Rainbow rainbow;
    sounds.PlaySingleRainbowChargeEffectFor(rainbow);
    game->Run(1);
    TryToLeave();
    ASSERT_TRUE(game->RunUntil([this] { return !Level(); }, 3));
    game->Run(1);
    for (const Ref<SoundSource>& source : sounds.GetNode().FindAll<SoundSource>())
        EXPECT_FALSE(source->IsPlaying() && source->IsLooping());
    EXPECT_THROW(sounds.PlaySingleRainbowExplosionEffectFor(rainbow), std::logic_error);
}

TEST_F(GameplayStateTest, BigExplosionsShakeTheBoardForASecond) {
    Profile().SetLastUnlockedLevel(10);
    StartLevel();
    const Node& board = *Scenes::FindNode("boardPresenter");
    const Vector3 home = board.Position();
    const auto isShaking = [&] {
        game->Run(0.9f);
        return board.Position() != home;
    };
    GameplayController& level = Level()->Controller();
    TNTBarrel barrel;
    level.GetSystem<ExplosionActivationSystem>()->onTileExplosion.Raise(barrel);
    EXPECT_TRUE(isShaking());
    game->Run(0.2f);
    EXPECT_EQ(board.Position(), home);
    for (const int chained : {3, 4}) {
        level.GetSystem<RainbowGenerationSystem>()->onTileExplosion.Raise(chained);
        EXPECT_EQ(isShaking(), chained > 3) << chained << " pieces set each other off";
    }
}

TEST_F(GameplayStateTest, MatchSoundRisesWithTheComboUpToTheLastClip) {
    GameplaySoundManager& sounds = ServiceLocator::Find<GameplaySoundManager>();
    const auto lastPlayed = [&] {
        std::string clip;
        for (const Ref<SoundSource>& source : sounds.GetNode().FindAll<SoundSource>())
            if (source->IsPlaying()) clip = source->Clip();
        return clip;
    };
    for (const auto& [combo, clip] : {std::pair(-1, "sounds/match-0"), {3, "sounds/match-2"}, {50, "sounds/match-8"}}) {
        sounds.StopAll();
        sounds.PlayMatchSound(combo);
        EXPECT_EQ(lastPlayed(), clip);
    }
    const std::size_t sources = sounds.GetNode().FindAll<SoundSource>().size();
    for (int i = 0; i < 40; ++i) sounds.TryPlay("sounds/tick", true, 1);
    EXPECT_EQ(lastPlayed(), "sounds/tick");
    EXPECT_LE(sounds.GetNode().FindAll<SoundSource>().size(), sources + 1)
        << "sound that still plays restarts in its own source";
}

TEST_F(GameplayStateTest, LandingSoundDoesNotRestartInEveryFrame) {
    GameplaySoundManager& sounds = ServiceLocator::Find<GameplaySoundManager>();
    const SoundSource& landing = *sounds.GetNode().FindAll<SoundSource>().front();
    sounds.PlayTileStopSoundEffect();
    game->Run(0.05f);
    sounds.PlayTileStopSoundEffect();
    EXPECT_GT(landing.Time(), 0);
    game->Run(0.05f);
    sounds.PlayTileStopSoundEffect();
    EXPECT_EQ(landing.Time(), 0) << "landing sound restarts after a short pause";
}

}  // namespace
