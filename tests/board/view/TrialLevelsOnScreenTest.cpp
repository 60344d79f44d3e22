/*
 * Plays the trial levels with their view: one test draws each level once, the other makes up to 25
 * moves in each and compares view and model whenever the board has come to rest.
 */
#include <gtest/gtest.h>

#include "tests/board/view/PlayedLevel.h"
#include "tests/support/board/TrialLevels.h"

// Every kind of piece is in one of the trial levels.

TEST(TrialLevelsOnScreenTest, SavesPictures) {
    for (const std::string& name : TrialLevelNames()) {
        PlayedLevel game(Stage::Show::Pictures);
        game.Play(ReadTrialLevel(name, game.level.items));
        game.SavePicture(name);
    }
}

TEST(TrialLevelsOnScreenTest, ViewMatchesModelAfterEachMove) {
    for (const std::string& name : TrialLevelNames()) {
        SCOPED_TRACE(name);
        PlayedLevel game;
        game.Play(ReadTrialLevel(name, game.level.items));
        for (int move = 0; move < 25 && game.recorded.Count<LevelEndedEvent>() == 0; ++move) {
            game.PlayAnyMove();
            ASSERT_TRUE(game.WaitForTurn()) << "board comes to rest after move " << move;
            game.ExpectAllIsShown();
            // Ends the whole test at the first mismatch, remaining levels included.
            ASSERT_FALSE(HasFailure()) << "board is shown correctly after move " << move;
        }
    }
}
