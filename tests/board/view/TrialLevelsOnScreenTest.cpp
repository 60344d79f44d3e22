#include <gtest/gtest.h>

#include "tests/board/view/PlayedLevel.h"
#include "tests/support/board/GameLevels.h"
#include "tests/support/board/TrialLevels.h"

// Every kind of piece is seen somewhere in them: build/pictures/trial-*.png.
TEST(TrialLevelsOnScreenTest, AreSeenAndPlayed) {
    for (const std::string& name : TrialLevelNames()) {
        SCOPED_TRACE(name);
        PlayedLevel game(Stage::Show::Pictures);
        game.Play(ReadTrialLevel(name, game.level.items));
        game.SavePicture(name);
    }
}
