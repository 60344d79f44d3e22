#pragma once

#include <algorithm>
#include <gtest/gtest.h>

#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/PossibleMoves.h"
#include "board/model/Tile.h"
#include "board/model/components/MatchingProperties.h"
#include "board/view/CellStackPresenter.h"
#include "board/view/screen/CampaignGameplayState.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/GameProfiler.h"
#include "economy/view/piggybank/Popup_PiggyBankReward.h"
#include "map/story/Popup_Tasks.h"
#include "runtime/interface/Canvas.h"
#include "shell/data/LevelManager.h"
#include "tests/support/shell/GameStage.h"
#include "ui/level/Popup_LevelInfo.h"
#include "ui/level/Popup_Win.h"
#include "ui/mainmenu/Popup_MainMenu.h"
#include "ui/tutorial/TutorialManager.h"

// The store of a player who has seen all tutorials.
struct ExperiencedPlayer : MemoryStore {
    ExperiencedPlayer() {
        for (int tutorial = 0; tutorial < 100; ++tutorial) SetInt(TutorialManager::TutorialShowedString(tutorial), 1);
    }
};

// The whole game, played by an experienced player.
//
//     TEST_F(PlayedGame, …) {
//         StartLevel();
//         ASSERT_TRUE(PlayUntilOpen<Popup_Win>(60));
struct PlayedGame : testing::Test {
    template <class T>
    bool IsOpen() {
        return bool(game->Screens().GetPopup<T>());
    }
    Ptr<CampaignGameplayState> Level() { return As<CampaignGameplayState>(game->Screens().CurrentState()); }
    // Also finds levels that are played from an event's lobby.
    Ptr<GameplayState> AnyLevel() { return As<GameplayState>(game->Screens().CurrentState()); }
    GameProfiler& Profile() { return ServiceLocator::Find<GameProfiler>(); }

    bool IsInMenu() { return bool(As<Popup_MainMenu>(game->Screens().CurrentPopup())); }
    bool ComesToTheMenu(float seconds = 3) {
        return game->RunUntil([this] { return LeavesTasks() && IsInMenu(); }, seconds);
    }
    // The first stars take the player to the town's tasks.
    bool LeavesTasks() {
        if (const Ptr<Popup_Tasks> tasks = game->Screens().GetPopup<Popup_Tasks>()) tasks->Back();
        return true;
    }

    void OpenLevelInfo() {
        ASSERT_TRUE(ComesToTheMenu());
        game->Run(0.5f);
        game->Tap("mapPlayButton");
        game->Run(0.5f);
    }
    void StartLevel() {
        if (!IsOpen<Popup_LevelInfo>()) OpenLevelInfo();
        game->Tap("playButton");
        ASSERT_TRUE(game->RunUntil([this] { return bool(Level()); }, 3));
        game->Run(1);
    }

    bool IsTurn() {
        return !game->Screens().CurrentPopup() && AnyLevel() &&
               AnyLevel()->Controller().GetSystem<LevelStoppingSystem>()->IsBoardStable();
    }
    // Drags a piece over its neighbour or taps it, as a player would.
    void Move() {
        PossibleMoves& possible = AnyLevel()->Controller().Shared<PossibleMoves>();
        const std::span<const PossibleMove> moves = possible.Find();
        if (moves.empty()) return;
        const PossibleMove move = *std::ranges::max_element(
            moves, {}, [&](const PossibleMove& one) { return RedOnesIn(possible.MatchedBy(one)); });
        const IntVector2 square = move.origin->Position();
        const Vector2 from = ScreenPlaceOf(square);
        game->Drag(from, (ScreenPlaceOf(square + OffsetOf(move.direction)) - from) * 0.8f, 3);
    }
    Vector2 ScreenPlaceOf(IntVector2 square) {
        const CellStack& cellStack = *AnyLevel()->Controller().GetGameBoard().GetCellStackBoard()[square];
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
    // Wins with the developer's option. A message of the piggy bank may come before the win.
    void ForceWin() {
        DevOptions::Run("Gameplay", "Force Win");
        const auto isWinShown = [this] {
            if (const auto piggyBank = game->Screens().GetPopup<Popup_PiggyBankReward>()) piggyBank->Back();
            return IsOpen<Popup_Win>();
        };
        ASSERT_TRUE(game->RunUntil(isWinShown, 60));
    }

    ExperiencedPlayer store;
    std::unique_ptr<GameStage> game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
};
