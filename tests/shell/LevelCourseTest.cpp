#include <gtest/gtest.h>

#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/PossibleMoves.h"
#include "board/model/Tile.h"
#include "board/model/components/MatchingProperties.h"
#include "board/view/CellStackPresenter.h"
#include "board/view/screen/CampaignGameplayState.h"
#include "economy/GameProfiler.h"
#include "runtime/interface/Canvas.h"
#include "shell/data/LevelManager.h"
#include "tests/support/shell/GameStage.h"
#include "ui/level/Popup_GameOver.h"
#include "ui/level/Popup_LevelInfo.h"
#include "ui/level/Popup_Win.h"
#include "ui/level/RewardLossPopups.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

// What a player owns who needs no tutorials any more.
struct ExperiencedPlayer : MemoryStore {
    ExperiencedPlayer() {
        for (int tutorial = 0; tutorial < 100; ++tutorial) SetInt(TutorialManager::TutorialShowedString(tutorial), 1);
    }
};

struct LevelCourseTest : testing::Test {
    template <class T>
    bool IsOpen() {
        return bool(game->Screens().GetPopup<T>());
    }
    Ptr<CampaignGameplayState> Level() { return As<CampaignGameplayState>(game->Screens().CurrentState()); }
    GameProfiler& Profile() { return ServiceLocator::Find<GameProfiler>(); }

    void StartLevel() {
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_LevelInfo>(); }, 3));
        game->Run(0.5f);
        game->Tap("playButton");
        ASSERT_TRUE(game->RunUntil([this] { return bool(Level()); }, 3));
        game->Run(1);
    }

    bool IsTurn() {
        return !game->Screens().CurrentPopup() && Level() &&
               Level()->Controller().GetSystem<LevelStoppingSystem>()->IsBoardStable();
    }
    // As a player would: drags a piece over its neighbour, or taps it.
    void Move() {
        PossibleMoves& possible = Level()->Controller().Shared<PossibleMoves>();
        const std::span<const PossibleMove> moves = possible.Find();
        if (moves.empty()) return;
        const PossibleMove move = *std::ranges::max_element(
            moves, {}, [&](const PossibleMove& one) { return RedOnesIn(possible.MatchedBy(one)); });
        const IntVector2 square = move.origin->Position();
        const Vector2 from = ScreenPlaceOf(square);
        game->Drag(from, (ScreenPlaceOf(square + OffsetOf(move.direction)) - from) * 0.8f, 3);
    }
    Vector2 ScreenPlaceOf(IntVector2 square) {
        const CellStack& cellStack = *Level()->Controller().GetGameBoard().GetCellStackBoard()[square];
        const Node& view = cellStack.GetComponent<CellStackPresenter>()->GetNode();
        return view.FindAbove<Canvas>()->SeenBy().WorldToScreen(view.WorldPosition());
    }
    static std::ptrdiff_t RedOnesIn(std::span<const Ptr<CellStack>> squares) {
        return std::ranges::count_if(squares, [](const Ptr<CellStack>& square) {
            if (!square->HasTileStack() || square->CurrentTileStack()->IsDepleted()) return false;
            const auto color = square->CurrentTileStack()->Top().componentCache.colorComponent;
            return color && color->color == TileColor::Red;
        });
    }
    template <class T>
    bool PlayUntilOpen(float seconds) {
        return game->RunUntil(
            [this] {
                if (IsOpen<T>()) return true;
                if (IsTurn()) Move();
                return false;
            },
            seconds);
    }

    ExperiencedPlayer store;
    std::unique_ptr<GameStage> game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
};

TEST_F(LevelCourseTest, AWinLeadsToTheNextLevel) {
    LevelConfig& level = ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig;
    level.goals[0].goalAmount = 6;  // so that moves are left
    level.maxMove = 8;
    game->Run(1);
    game->SavePicture("course-1-level-info");
    StartLevel();
    EXPECT_EQ(Profile().LifeCount(), 4);
    game->SavePicture("course-2-level");
    ASSERT_TRUE(PlayUntilOpen<Popup_WinCeleberation>(90));
    game->Run(0.6f);
    game->SavePicture("course-3-all-done");
    game->Run(2.5f);
    game->SavePicture("course-4-win-sequence");
    game->Run(2.5f);
    game->SavePicture("course-4-moves-become-pieces");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Win>(); }, 60));
    const int coins = Profile().CoinCount();
    EXPECT_GT(coins, 1050);  // what the level is worth, and something for each special piece
    EXPECT_EQ(Profile().LastUnlockedLevel(), 1);
    EXPECT_EQ(Profile().LifeCount(), 5);
    game->Run(1.5f);
    game->SavePicture("course-5-win");
    game->Tap("continueButton");
    game->Run(1);
    game->SavePicture("course-6-rewards");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_LevelInfo>(); }, 10));
    game->Run(1);
    game->SavePicture("course-7-next-level-info");

    game.reset();
    game = std::make_unique<GameStage>(store);
    EXPECT_EQ(Profile().CoinCount(), coins);
    StartLevel();
    EXPECT_EQ(Level()->CurrentLevelIndex(), 1);
    EXPECT_EQ(Profile().LifeCount(), 4);
}

TEST_F(LevelCourseTest, ALevelIsLeftOnlyWithConsent) {
    StartLevel();
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->SavePicture("course-10-leave");
    game->Tap("confirmButton");
    EXPECT_TRUE(Level());

    game->Tap("leaveButton");
    Level()->HandlePreWin();
    game->Tap("cancelButton");
    game->Run(2);
    EXPECT_TRUE(Level()) << "a level that is won was thrown away";
    game->Tap("leaveButton");
    EXPECT_FALSE(game->Screens().CurrentPopup());
}

TEST_F(LevelCourseTest, LeavesForTheNextGo) {
    StartLevel();
    game->Tap("leaveButton");
    game->Tap("cancelButton");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_LevelInfo>(); }, 3));
    EXPECT_FALSE(Level());
    EXPECT_EQ(Profile().LifeCount(), 4);
}

TEST_F(LevelCourseTest, AChallengeIsPlayedOnceAndWarnsOfItsLoss) {
    BoardConfig& level = *ServiceLocator::Find<LevelManager>().GetLevelConfig(0);
    level.challengeLevelConfig.challengeMoveCount = 1;
    level.levelConfig.goals[0].goalAmount = 99;
    game->Tap("closeButton");
    game->Tap("mapPlayButton");
    game->Run(1);
    EXPECT_TRUE(IsOpen<Popup_LevelInfo_ChallengeLevel>());
    game->SavePicture("course-11-challenge");
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(30));
    EXPECT_FALSE(level.HasChallengeLevel());
    game->Run(0.5f);
    game->Tap("exitButton");
    game->Run(0.5f);
    EXPECT_TRUE(IsOpen<Popup_ChallengeLevelRewardLosing_GameOver>());
    game->SavePicture("course-12-challenge-at-stake");
    game->Tap("exitButton");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_LevelInfo>(); }, 3));
}

TEST_F(LevelCourseTest, ALossCanBeContinuedReplayedOrLeft) {
    LevelConfig& level = ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig;
    level.maxMove = 1;
    level.goals[0].goalAmount = 99;
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(30));
    game->Run(1);
    game->SavePicture("course-8-game-over");

    game->Tap("resumeButton");  // for 900 of the 1000 coins
    game->Run(1);
    EXPECT_EQ(Profile().CoinCount(), 100);
    EXPECT_FALSE(game->Screens().CurrentPopup());
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(60));
    game->Run(0.5f);
    game->Tap("resumeButton");
    game->Run(0.5f);
    game->SavePicture("course-9-too-few-coins");
    EXPECT_EQ(Profile().CoinCount(), 100);
    game->Tap("confirmButton");
    EXPECT_TRUE(IsOpen<Popup_GameOver>());

    game->Tap("retryButton");
    game->Run(0.5f);
    const Ref<CampaignGameplayState> lost = Level().Get();
    game->Tap("playButton");
    game->Tap("playButton");  // impatiently
    ASSERT_TRUE(game->RunUntil([&] { return Level() && Level() != Ptr(lost.Get()); }, 3));
    EXPECT_EQ(Profile().LifeCount(), 3);

    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(30));
    game->Run(0.5f);
    game->Tap("exitButton");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_LevelInfo>(); }, 3));
    EXPECT_EQ(Profile().LastUnlockedLevel(), 0);
}

}  // namespace
