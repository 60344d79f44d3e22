/*
 * Puts every shipped level through the same stages as the game and lists what is wrong, so that a
 * level's author gets file, line and square. Reading comes first, then the rules, building, the
 * check of the finished board and finally the repair. The faults are joined into one text in that
 * order, and an empty text means a good level. The last test feeds in a level full of mistakes to
 * prove that the stages do find them.
 */
#include "board/model/building/BoardRepair.h"
#include "board/model/building/LevelCheck.h"
#include "board/model/building/PlayableBoard.h"
#include "board/model/config/LevelFile.h"
#include "foundation/base/AssetReader.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/board/LevelTest.h"

namespace {

class LevelFilesTest : public LevelTest {
  protected:
    // What is wrong with a level, one fault per line: file, line, square and reason.
    std::string Faults(const std::string& path) {
        const RecordedLog quiet;
        // A file that cannot be read counts as empty text and goes through the same stages.
        const std::string text = services.assets.ReadText(path).value_or("");
        std::string faults;
        const auto add = [&](int line, int cellIndex, std::string_view reason) {
            faults += fmt::format("{}.json:{}: ", path, line);
            // Rows and columns are shown from 1: cell 4 on a width of 3 is row 2, column 2. The
            // width is tested first, since a bad file may leave it at 0 and the division would
            // fail.
            if (cellIndex >= 0 && level.boardWidth > 0)
                faults += fmt::format("row {}, column {}: ", cellIndex / level.boardWidth + 1,
                                      cellIndex % level.boardWidth + 1);
            faults += fmt::format("{}\n", reason);
        };
        const auto addAll = [&](const std::vector<BoardProblem>& problems) {
            for (const BoardProblem& problem : problems) {
                const std::string field = problem.cellIndex < 0 ? "" : fmt::format("cells[{}]", problem.cellIndex);
                add(std::max(JsonLineOf(text, field), 1), problem.cellIndex, problem.message);
            }
        };

        // One test runs many files through the same `level`, so nothing may be left over from the
        // previous one.
        level = BoardConfig();
        for (const JsonProblem& problem : ReadLevel(text, catalogue, level).problems) {
            int cellIndex = -1;
            // Takes 4 from "cells[4].itemsArr[2]". For a field outside the cells nothing matches
            // and the index stays -1.
            std::sscanf(problem.field.c_str(), "cells[%d]", &cellIndex);
            add(problem.line, cellIndex, problem.field + ": " + problem.message);
        }
        const std::vector<std::string> badRules = FindBadRules(level);
        for (const std::string& reason : badRules) add(1, -1, reason);
        // A level with bad rules is refused in play, so its board is not built and the later
        // stages are skipped.
        if (!badRules.empty()) return faults;

        // Kept in a variable because its problems are read after building.
        GameBoardCreator creator(level);
        const GameBoard& board = creator.Create();
        addAll(creator.Problems().All());
        // Must come before the repair, which changes the board and would hide the state the level
        // really describes.
        addAll(CheckLevel(level, board));
        BoardProblems repaired;
        RepairBoard(board, repaired);
        addAll(repaired.All());
        return faults;
    }
};

}  // namespace

TEST_F(LevelFilesTest, EveryLevelIsFreeOfFaults) {
    // Comparing with "" makes a failure print the whole list of faults.
    for (const char* folder : {"levels", "../tests/data/levels"})
        for (const std::string& path : services.assets.List(folder)) EXPECT_EQ(Faults(path), "");
}

TEST_F(LevelFilesTest, EveryLevelIsPublished) {
    const std::string published = services.assets.ReadText("configurations/LevelsAndTask").value_or("");
    const std::vector<std::string> levels = services.assets.List("levels");
    for (const std::string& path : levels)
        EXPECT_TRUE(published.find('"' + path + '"') != std::string::npos)
            << path << " is not in assets/configurations/LevelsAndTask.json";
    // The comma ends the number, so 12 is not found in 120. It also means that another entry has
    // to follow this one in the file.
    EXPECT_TRUE(published.find(fmt::format("\"lastPublishedLevelIndex\": {},", levels.size())) != std::string::npos)
        << "lastPublishedLevelIndex is not " << levels.size() << " in assets/configurations/LevelsAndTask.json";
}

// The rules themselves are in order, with four rainbow values and known goal types, because
// otherwise the run would stop before the board is built.
TEST_F(LevelFilesTest, FindsTheFaultsOfABadLevel) {
    services.assets.texts["levels/bad"] = R"({
        "levelConfig": {"rainbowAddValues": [1, 1, 1, 1],
                        "colorChances": [{"color": "Red", "wieght": 0}],
                        "goals": [{"goalType": "Zoror3.Game.Gameplay.Tiles.Nut", "goalAmount": 2},
                                  {"goalType": "Zoror3.Game.Gameplay.Tiles.Honey", "goalAmount": 1},
                                  {"goalType": "Zoror3.Game.Gameplay.Tiles.ColoredBead", "color": "Red", "goalAmount": 2}]},
        "boardWidth": 3, "eightBallBoardSpecificConfigs": [{"cellIndex": 2}], "mushrooms": [{"index": 9}],
        "cells": [
            {"cItemsArr": ["Ground", "EntranceButterfly"], "itemsArr": ["HoneyJar"]}, {}, {"cItemsArr": ["Ground"], "itemsArr": ["GasCylinderBlue"]},
            {"cItemsArr": ["Grass1", "Entrance"], "itemsArr": ["Duck"]}, {"cItemsArr": ["Ground"], "itemsArr": ["Cat", "Nut1", "Typo"]}, {"cItemsArr": ["Ground"], "itemsArr": ["ColoredBoxRed1"]}
        ]})";
    EXPECT_EQ(Faults("levels/bad"),
              R"(levels/bad.json:10: row 2, column 2: cells[4].itemsArr[2]: there is no item "Typo"
levels/bad.json:10: row 2, column 2: Tile Typo in 4 Not Supported
levels/bad.json:1: eightBallBoardSpecificConfigs: cell 2 has no piece that uses this entry
levels/bad.json:1: A mushroom is in cell 9, outside the board
levels/bad.json:1: Butterfly has a source but no entry in tileGenerationLimits, so none ever comes
levels/bad.json:1: duckGenerationData.inLevelMax is 0, so the ducks on the board never open
levels/bad.json:9: row 1, column 3: GasCylinder has a countdown of 0
levels/bad.json:10: row 2, column 2: Cat should stay in place, but falls together with the tile on it
levels/bad.json:10: row 2, column 3: A piece waits for Red beads, but none ever come
levels/bad.json:1: The goal asks for 2 Nut, but the level has 1
levels/bad.json:1: The goal asks for 1 Honey, but the level has 0
levels/bad.json:1: The goal asks for Red beads, but none ever come
levels/bad.json:9: row 1, column 2: The cell 1 has no floor and becomes a hole
levels/bad.json:10: row 2, column 1: The cell 3 has no ground below its floor and gets some
)");
}
