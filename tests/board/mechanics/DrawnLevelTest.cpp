/*
 * Builds a playable board from a drawn level and compares its drawing with the expected one.
 */
#include "board/model/building/PlayableBoard.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/DrawnLevel.h"

// Levels that are drawn for games must become what the drawing shows.
TEST(DrawnLevelTest, BecomesABoardWithoutMatches) {
    TestServices services;
    BoardFactories factories;
    const ItemCatalogue items;
    const DrawnLevel level(items, "...... .ixc.. .on#~. 1hs-|A _.lvg.", 3);
    LevelMemory memory;
    const GameBoard& board = *CreatePlayableBoard(level);
    std::string drawn = BoardDrawing::Write(board);
    // Beads are written as capital letters for their colours, which the level leaves open, so they
    // are blanked before comparing.
    for (char& letter : drawn)
        if (std::isupper(letter)) letter = '.';
    EXPECT_EQ(drawn, "...... .ixc.. .on##. .#?... ..l...");
}
