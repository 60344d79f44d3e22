#include <deque>
#include <gtest/gtest.h>

#include "tests/support/board/TrialLevels.h"
#include "tests/support/shell/PlayedGame.h"

// Plays every mechanic on the complete screen, with its counters, flying pieces and power-ups.
TEST_F(PlayedGame, BoardSettlesAfterEachMoveInTrialLevels) {
    const ItemCatalogue items;
    std::deque<BoardConfig> levels;  // the game refers to the level that it shows
    for (const std::string& name : TrialLevelNames()) {
        SCOPED_TRACE(name);
        levels.push_back(ReadTrialLevel(name, items));
        ServiceLocator::Find<GameTransitionManager>().GoToLevel(levels.back(), 30);
        game->Run(2);
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 15));
        for (int move = 0; move < 20 && Level() && !game->Screens().CurrentPopup(); ++move) {
            Move();
            if (!game->RunUntil([this] { return IsTurn() || game->Screens().CurrentPopup(); }, 30))
                FAIL() << "board does not settle after move " << move;
        }
        game->SavePicture("game-" + name);
        ASSERT_FALSE(HasFailure());
    }
}
