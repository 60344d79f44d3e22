#include <fmt/format.h>

#include "tests/support/shell/PlayedGame.h"

// Saves a picture of every level as the player first sees it: build/pictures/level-01.png and so on.
TEST_F(PlayedGame, SavesPicturesOfEveryLevel) {
    LevelManager& levels = ServiceLocator::Find<LevelManager>();
    game->Run(0.5f);
    for (int index = 0; index < levels.LastPublishedLevelIndex(); ++index) {
        SCOPED_TRACE(fmt::format("level {}", index + 1));
        Profile().SetLastUnlockedLevel(index);
        ServiceLocator::Find<GameTransitionManager>().GoToLevel(*levels.GetLevelConfig(index), index);
        game->Run(2);
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 15));
        game->SavePicture(fmt::format("level-{:02}", index + 1));
    }
}
