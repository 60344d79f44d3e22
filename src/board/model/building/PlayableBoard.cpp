/*
 * Decides whether a level's rules allow a board at all, and builds and repairs that board if they
 * do. CreatePlayableBoard first has FindBadRules collect the reasons against the level; a single
 * one stops it before anything is built. Otherwise the board passes through GameBoardCreator and
 * then RepairBoard.
 */
#include "board/model/building/PlayableBoard.h"

#include <algorithm>

#include "board/model/CoreGameplayLogTag.h"
#include "board/model/building/BoardRepair.h"
#include "board/model/building/GameBoardCreator.h"
#include "board/model/config/SpecialTileGeneration.h"
#include "kit/Type.h"

// Goes on after each finding, so one call lists all reasons; an empty result means the level is
// accepted.
std::vector<std::string> FindBadRules(const BoardConfig& boardConfig) {
    std::vector<std::string> bad;
    const LevelConfig& rules = boardConfig.levelConfig;
    // Adds the reason itself and returns null for an unknown name. Callers that only need the name
    // checked ignore the result.
    const auto checkKind = [&](std::string_view field, const KindName& name) {
        const Ptr<const Type> kind = FindKind(name);
        if (!kind) bad.push_back(fmt::format("{}: no kind of piece is called \"{}\"", field, name));
        return kind;
    };

    if (boardConfig.boardWidth < 1) bad.push_back("boardWidth: a board has at least one column");
    if (boardConfig.Height() < 1) bad.push_back("cells: the board has no row");
    if (rules.rainbowAddValues.size() < 4)
        bad.push_back("rainbowAddValues: a rocket, a bomb, a dynamite and a TNT barrel need a value each");
    for (const GoalInfo& goal : rules.goals) checkKind("goals", goal.goalType);
    for (const TileGenerationInfo& limit : rules.tileGenerationLimits) {
        const Ptr<const Type> kind = checkKind("tileGenerationLimits", limit.type);
        // Testing kind first keeps an unknown name from being reported twice. A known kind must
        // also appear in SpecialTiles.
        if (kind &&
            std::ranges::find(SpecialTiles(), kind.Get(), &SpecialTileGenerationInfo::tileType) == SpecialTiles().end())
            bad.push_back(fmt::format("tileGenerationLimits: {} is not made by tile sources", limit.type));
    }
    for (const RocketBoxPriorityConfig& priority : rules.rocketBoxPriorities)
        if (!priority.targetFinder || !priority.gameplayCondition)
            bad.push_back(
                fmt::format("rocketBoxPriorities: \"{}\" needs a finder and a condition", priority.inspectorName));
    for (const KindName& item : rules.duckItemData.childTilesTypes) checkKind("duckItemData", item);
    // Both targets are checked, so one cloth can add two reasons.
    for (const TableClothBoardSpecificConfig& cloth : boardConfig.tableClothBoardSpecificConfigs)
        for (const auto* target : {&cloth.firstTargetData, &cloth.secondTargetData})
            checkKind("tableClothBoardSpecificConfigs", target->tileType);
    for (const TileSourceCreatorSpecificConfig& creator : boardConfig.tileSourceCreatorSpecificConfigs)
        for (const KindName& source : creator.sourceTypes) checkKind("tileSourceCreatorSpecificConfigs", source);
    return bad;
}

Ptr<GameBoard> CreatePlayableBoard(const BoardConfig& boardConfig) {
    const std::vector<std::string> bad = FindBadRules(boardConfig);
    for (const std::string& reason : bad)
        DebugPro::LogError<CoreGameplayLogTag>(fmt::format("Level {} is refused: {}", boardConfig.name, reason));
    if (!bad.empty()) return nullptr;

    GameBoardCreator creator(boardConfig);
    GameBoard& board = creator.Create();
    BoardProblems repaired;
    // Must follow Create, as it works on the finished board. The board is returned by reference
    // into a Ptr and outlives the local creator, which builds it in the level's memory.
    RepairBoard(board, repaired);
    return board;
}
