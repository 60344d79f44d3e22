/*
 * Checks that each tutorial named for a level has its file. Levels count from 0 in code and from 1
 * in file names, and the first gap ends the search.
 */
#include <filesystem>
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "board/view/hud/GameplayTutorialManager.h"

TEST(GameplayTutorialManagerTest, TutorialsOfAllLevelsExist) {
    int shown = 0;
    for (int level = 0; std::filesystem::exists(fmt::format("assets/levels/level{}.json", level + 1)); ++level)
        for (const int tutorial : GameplayTutorialManager::TutorialsOf(level)) {
            const std::string file = fmt::format("assets/tutorials/{}.json", tutorial);
            EXPECT_TRUE(std::filesystem::exists(file))
                << file << " is missing: GameplayTutorialManager.cpp shows it in level " << level + 1;
            ++shown;
        }
    // Fails if the loop met no level with a tutorial, as when the assets are elsewhere.
    EXPECT_GT(shown, 0);
}
