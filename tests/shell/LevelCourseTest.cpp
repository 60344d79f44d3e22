#include <gtest/gtest.h>

#include "board/engine/PossibleMoves.h"
#include "board/view/CellStackPresenter.h"
#include "board/view/screen/CampaignGameplayState.h"
#include "economy/GameProfiler.h"
#include "runtime/interface/Canvas.h"
#include "tests/support/shell/GameStage.h"
#include "ui/level/Popup_GameOver.h"
#include "ui/level/Popup_LevelInfo.h"
#include "ui/level/Popup_Win.h"
#include "ui/popups/Popup_TouchDisabler.h"

namespace {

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

    // As a player would: drags a piece over its neighbour, or taps it. False when nothing can be moved now.
    bool Move() {
        const std::span<const PossibleMove> moves = Level()->Controller().Shared<PossibleMoves>().Find();
        if (moves.empty()) return false;
        const PossibleMove move = moves.front();
        const Node& view = move.origin->GetComponent<CellStackPresenter>()->GetNode();
        const Vector2 place = view.FindAbove<Canvas>()->SeenBy().WorldToScreen(view.WorldPosition());
        const IntVector2 way = move.direction == Direction::None ? IntVector2{} : OffsetOf(move.direction);
        game->Drag(place, Vector2(static_cast<float>(way.x), static_cast<float>(way.y)) * 50, 3);
        return true;
    }
    template <class T>
    bool PlayUntilOpen(float seconds) {
        return game->RunUntil(
            [this] {
                if (IsOpen<T>()) return true;
                if (!game->Screens().CurrentPopup()) Move();
                return false;
            },
            seconds);
    }

    MemoryStore store;
    std::unique_ptr<GameStage> game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
};

TEST_F(LevelCourseTest, AWinLeadsToTheNextLevel) {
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
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Win>(); }, 60));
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
}

}  // namespace
