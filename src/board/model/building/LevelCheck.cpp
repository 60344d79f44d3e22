/*
 * Compares a level's configuration with the board built from it and collects a list of problems,
 * each tied to a cell index or to -1 for the level as a whole. Run first looks at sizes and
 * configuration entries, then CountPieces walks the squares and fills placed, sources and colors.
 * The later steps judge tiles and goals by these three, so they depend on the count being
 * finished. Goals come last, weighed against what stands on the board, what sources bring and what
 * other pieces make.
 */
#include "board/model/building/LevelCheck.h"

#include <algorithm>
#include <map>
#include <set>

#include "board/model/GameBoard.h"
#include "board/model/attachments/Rope.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/components/PhysicalProperties.h"
#include "board/model/config/BoardConfig.h"
#include "board/model/config/ColorChances.h"
#include "board/model/config/SpecialTileGeneration.h"
#include "board/model/kinds/Animals.h"
#include "board/model/kinds/Balloon.h"
#include "board/model/kinds/Blanket.h"
#include "board/model/kinds/Buoyant.h"
#include "board/model/kinds/Buried.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColorCollectors.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Countdowns.h"
#include "board/model/kinds/Duck.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Garden.h"
#include "board/model/kinds/GrassSack.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/Growths.h"
#include "board/model/kinds/Honey.h"
#include "board/model/kinds/Hose.h"
#include "board/model/kinds/IceMaker.h"
#include "board/model/kinds/LemonadeTray.h"
#include "board/model/kinds/Mailbox.h"
#include "board/model/kinds/Obstacles.h"
#include "board/model/kinds/Rainbow.h"
#include "board/model/kinds/RockWithGem.h"
#include "board/model/kinds/StitchBox.h"
#include "board/model/kinds/TableCloth.h"
#include "board/model/kinds/TileSources.h"
#include "board/model/kinds/VacuumCleaner.h"
#include "board/model/kinds/Vase.h"
#include "kit/EnumNames.h"

namespace {

// A board of 12 by 9, or 108 cells, is the largest that passes without a report. CheckSize also
// prints both numbers in its message.
constexpr int MostColumns = 12;
constexpr int MostRows = 9;

// Whether other pieces bring this kind onto the board during play, or players make it. Kinds that spread do not count,
// as each new honey or ivy also adds to its goal.
bool IsMadeInPlay(const Type& kind, const std::map<const Type*, int>& placed) {
    struct Making {
        const Type& made;
        const Type& maker;
    };
    // Pairs a kind with the piece that makes it. A row counts only if its maker is in placed:
    // Chick is accepted when a ChickenNest was counted on the board. Makers are looked up by their
    // exact kind, so a derived maker would need a row of its own.
    static const Making makings[] = {
        {TypeOf<Chick>(), TypeOf<ChickenNest>()},
        {TypeOf<MailboxLetter>(), TypeOf<Mailbox>()},
        {TypeOf<VaseFlower>(), TypeOf<Vase>()},
        {TypeOf<SandWithGem>(), TypeOf<RockWithGem>()},
        {TypeOf<Ice>(), TypeOf<IceMakerMainTile>()},
        {TypeOf<Lemonade>(), TypeOf<LemonadeTray>()},
        {TypeOf<ArtifactMainCell>(), TypeOf<GrassSackMainTile>()},
    };
    // Explosives and rainbows, including derived kinds, need no maker on the board.
    return kind.IsA(TypeOf<ExplosiveTile>()) || kind.IsA(TypeOf<Rainbow>()) ||
           std::ranges::any_of(
               makings, [&](const Making& making) { return making.made == kind && placed.contains(&making.maker); });
}

// Searches cells, attachments and the current tiles alike, so callers need not know which of the
// three T is. HasTileStack comes first because a square may have no stack to look into.
template <class T>
bool Has(const CellStack& square) {
    const auto isT = [](auto& object) { return bool(As<T>(object)); };
    return std::ranges::any_of(square.Stack(), isT) || std::ranges::any_of(square.Attachments(), isT) ||
           (square.HasTileStack() && std::ranges::any_of(square.CurrentTileStack()->Stack(), isT));
}

class Check {
  public:
    // Keeps references, so the level and the board must outlive the object.
    Check(const BoardConfig& level, const GameBoard& board) : level(level), board(board) {}

    // CountPieces must precede the source, tile and goal checks: with colors still empty, each
    // colour that a piece waits for would be reported as missing. The list is moved out at the
    // end, so an object serves for one run.
    std::vector<BoardProblem> Run() {
        CheckSize();
        CheckRecords();
        CountPieces();
        CheckSources();
        for (CellStack& square : board.ArrbitrayCellStackArray())
            if (square.HasTileStack()) CheckTiles(*square.CurrentTileStack(), IndexOf(square));
        CheckGoals();
        return std::move(problems);
    }

  private:
    // Problems of the whole level use -1 as cellIndex. The format string type lets fmt match the
    // placeholders with the arguments when the code is compiled.
    template <class... Args>
    void Report(int cellIndex, fmt::format_string<Args...> text, Args&&... args) {
        problems.push_back({cellIndex, fmt::format(text, std::forward<Args>(args)...)});
    }
    int IndexOf(const CellStack& square) const { return level.IndexOf(square.Position()); }

    void CheckSize();
    void CheckRecords();
    template <class T, class Record>
    void CheckRecords(std::string_view name, const std::vector<Record>& records);
    void CountPieces();
    void CheckSources();
    void CheckTiles(const TileStack& tileStack, int cellIndex);
    void CheckTile(const Tile& tile, int cellIndex);
    void CheckColor(TileColor color, int cellIndex);
    void CheckGoals();
    void CheckGoal(const GoalInfo& goal, const Type& kind);

    const BoardConfig& level;
    const GameBoard& board;
    std::vector<BoardProblem> problems;
    // Number of cells and tiles at the start, by exact kind. Kinds that were not found have no
    // entry, so contains means at least one; read it with operator[] only after contains, or an
    // entry of 0 appears.
    std::map<const Type*, int> placed;
    // Kinds of tile that the sources on the board bring during play.
    std::set<const Type*> sources;
    std::set<TileColor> colors;  // in which there can be beads
};

void Check::CheckSize() {
    if (level.Width() > MostColumns || level.Height() > MostRows)
        Report(-1, "{} columns and {} rows do not fit the screen: at most {} and {}", level.Width(), level.Height(),
               MostColumns, MostRows);
    // The width is the divisor, so it must not be 0. With 50 cells in 9 columns, 5 cells are left
    // over and the level is reported.
    if (level.cells.size() % level.Width() != 0)
        Report(-1, "The last row is not whole: {} cells in {} columns", level.cells.size(), level.Width());
    if (level.levelConfig.maxMove < 1) Report(-1, "maxMove is {}", level.levelConfig.maxMove);
}

// If no piece reads a record, the record's index is usually wrong.
void Check::CheckRecords() {
    // The template argument is the kind that has to stand in the entry's cell; the string serves
    // only the message. A new list of entries with a cellIndex needs a line here to be checked.
    CheckRecords<VacuumCleaner>("vacuumCleanerBoardSpecificConfigs", level.vacuumCleanerBoardSpecificConfigs);
    CheckRecords<TableClothMainTile>("tableClothBoardSpecificConfigs", level.tableClothBoardSpecificConfigs);
    CheckRecords<GrassSackMainTile>("grassSackBoardSpecificConfigs", level.grassSackBoardSpecificConfigs);
    CheckRecords<CatPathCell>("catPathBoardSpecificConfigs", level.catPathBoardSpecificConfigs);
    CheckRecords<Hose>("hosePathBoardSpecificConfigs", level.hosePathBoardSpecificConfigs);
    CheckRecords<StitchBox>("stitchBoxBoardSpecificConfigs", level.stitchBoxBoardSpecificConfigs);
    CheckRecords<TileSourceCreator>("tileSourceCreatorSpecificConfigs", level.tileSourceCreatorSpecificConfigs);
    CheckRecords<BalloonMainTile>("balloonBoardSpecificConfigs", level.balloonBoardSpecificConfigs);
    CheckRecords<EightBall>("eightBallBoardSpecificConfigs", level.eightBallBoardSpecificConfigs);
    CheckRecords<LemonadeTray>("lemonadeTrayBoardSpecificConfigs", level.lemonadeTrayBoardSpecificConfigs);
    CheckRecords<Blanket>("blanketBoardSpecificConfigs", level.blanketBoardSpecificConfigs);
    CheckRecords<Vase>("vaseBoardSpecificConfigs", level.vaseBoardSpecificConfigs);
    // These entries hold their cell in index instead of cellIndex, so the template cannot read
    // them, and only their place is checked.
    for (const auto* statues : {&level.statues, &level.statuesWithRocket})
        for (const StatueConfig& statue : *statues)
            if (!level.IsOnBoard(statue.index))
                Report(-1, "An artifact is in cell {}, outside the board", statue.index);
    for (const MushroomConfig& mushroom : level.mushrooms)
        if (!level.IsOnBoard(mushroom.index)) Report(-1, "A mushroom is in cell {}, outside the board", mushroom.index);
}

template <class T, class Record>
void Check::CheckRecords(std::string_view name, const std::vector<Record>& records) {
    std::set<int> seen;
    for (const Record& record : records) {
        // insert returns false for a cell already seen, so cells 5, 7, 5 give one such report, at
        // the third entry.
        if (!seen.insert(record.cellIndex).second) Report(-1, "{}: cell {} is listed twice", name, record.cellIndex);
        // IsOnBoard has to be asked first, as the index is then turned into a position and used to
        // look up a square.
        if (!level.IsOnBoard(record.cellIndex) ||
            !Has<T>(*board.GetCellStackBoard()[level.PositionOf(record.cellIndex)]))
            Report(-1, "{}: cell {} has no piece that uses this entry", name, record.cellIndex);
    }
}

void Check::CountPieces() {
    for (CellStack& square : board.ArrbitrayCellStackArray()) {
        for (Cell& cell : square.Stack()) ++placed[&TypeOf(cell)];
        // Attachments do not go into placed. They are only searched for tile sources and for ropes
        // that count as destroyed from the start.
        for (CellAttachment& attachment : square.Attachments())
            if (const Ptr<TileSource> source = As<TileSource>(attachment))
                sources.insert(&source->TileType());
            else if (const Ptr<Rope> rope = As<Rope>(attachment); rope && rope->IsDestroyed())
                Report(IndexOf(square), "Rope has a level of {}, so no hit ever tears it", rope->CurrentLevel());
        if (!square.HasTileStack()) continue;
        for (Tile& tile : square.CurrentTileStack()->Stack()) {
            ++placed[&TypeOf(tile)];
            // The colour component is read without a null check, so a ColoredBead must have one.
            if (As<ColoredBead>(tile)) colors.insert(tile.componentCache.colorComponent->color);
        }
    }
    // The generation weights matter only if a source makes beads. Of two colours with weights 3
    // and 0, only the first is added.
    if (sources.contains(&TypeOf<ColoredBead>()))
        for (const auto& [color, weight] : ExtractGenerationChancesFrom(level))
            if (weight > 0) colors.insert(color);
    // A garden on the board makes Pink count as available, whatever the weights say.
    if (placed.contains(&TypeOf<Garden>())) colors.insert(TileColor::Pink);
}

void Check::CheckSources() {
    const std::vector<SpecialTileGenerationInfo> limits = ExtractSpecialTileLimitsFrom(level);
    // Beads are exempt because their supply is governed by the colour weights, not by a limit
    // entry.
    for (const Type* kind : sources)
        if (kind != &TypeOf<ColoredBead>() &&
            std::ranges::find(limits, kind, &SpecialTileGenerationInfo::tileType) == limits.end())
            Report(-1, "{} has a source but no entry in tileGenerationLimits, so none ever comes", kind->ShortName());
    if (placed.contains(&TypeOf<Duck>()) && level.levelConfig.duckGenerationData.inLevelMax < 1)
        Report(-1, "duckGenerationData.inLevelMax is {}, so the ducks on the board never open",
               level.levelConfig.duckGenerationData.inLevelMax);
    // This start value and the one below matter only for pieces from sources, so they are not
    // checked if no source makes the kind.
    if (sources.contains(&TypeOf<GasCylinder>()) && level.generationGasCylinderStartCountdown < 1)
        Report(-1, "generationGasCylinderStartCountdown is {}, but gas cylinders come during play",
               level.generationGasCylinderStartCountdown);
    if (sources.contains(&TypeOf<EightBall>()) && level.generationEightBallStartCounter < 1)
        Report(-1, "generationEightBallStartCounter is {}, but eight balls come during play",
               level.generationEightBallStartCounter);
}

void Check::CheckTiles(const TileStack& tileStack, int cellIndex) {
    const auto falls = [](const Tile& tile) { return tile.componentCache.tilePhysicalProperties->isAffectedByGravity; };
    for (const Tile& tile : tileStack.Stack()) {
        CheckTile(tile, cellIndex);
        // The top tile decides for the stack. A tile that does not fall is reported if the top one
        // does; the top tile compared with itself is never a mismatch.
        if (!falls(tile) && falls(tileStack.Top()) && !As<Mole>(tile))  // moles hide under anything
            Report(cellIndex, "{} should stay in place, but falls together with the tile on it",
                   TypeOf(tile).ShortName());
    }
}

void Check::CheckTile(const Tile& tile, int cellIndex) {
    // As gives null if the tile is of another kind, so each pointer is tested before use in the
    // conditions below.
    const auto cylinder = As<GasCylinder>(tile);
    const auto cleaner = As<VacuumCleaner>(tile);
    const auto cloth = As<TableClothMainTile>(tile);
    const auto vase = As<Vase>(tile);
    const auto balloon = As<BalloonMainTile>(tile);
    const auto beachBall = As<BeachBallMainTile>(tile);
    // Kinds that finish by being filled, emptied or readied are tested in addition to the level,
    // since a level of 1 or more does not reveal that state.
    if (tile.CurrentLevel() < 1 || tile.IsDestroyed() || (cleaner && cleaner->IsFilled()) ||
        (cloth && cloth->IsFilled()) || (vase && vase->IsEmpty()) || (balloon && balloon->IsReadyToFly()) ||
        (beachBall && beachBall->IsReadyToBeDestoryed()))
        Report(cellIndex, "{} is gone before the first move", TypeOf(tile).ShortName());
    if (cylinder && cylinder->CurrentCountdown() < 1)
        Report(cellIndex, "GasCylinder has a countdown of {}", cylinder->CurrentCountdown());

    // Tiles without a colour component are fine; one that has the component must have a colour
    // other than None.
    if (const Ptr<TileColorComponent> component = tile.componentCache.colorComponent)
        if (component->color == TileColor::None) Report(cellIndex, "{} has no colour", TypeOf(tile).ShortName());
    if (const auto box = As<ColoredBox>(tile)) CheckColor(box->color, cellIndex);
    if (const auto buoyant = As<Buoyant>(tile)) CheckColor(buoyant->Color(), cellIndex);
    if (cleaner) CheckColor(cleaner->targetColor, cellIndex);
    // Each remaining colour is checked by itself, so one ball can give several reports.
    if (beachBall)
        for (TileColor color : beachBall->RemainingColors()) CheckColor(color, cellIndex);
    if (vase)
        for (TileColor color : vase->GetFlowers()) CheckColor(color, cellIndex);
}

void Check::CheckColor(TileColor color, int cellIndex) {
    if (!colors.contains(color)) Report(cellIndex, "A piece waits for {} beads, but none ever come", NameOf(color));
}

void Check::CheckGoals() {
    if (level.levelConfig.goals.empty()) Report(-1, "The level has no goal");
    for (const GoalInfo& goal : level.levelConfig.goals) CheckGoal(goal, KindOf(goal.goalType));
}

void Check::CheckGoal(const GoalInfo& goal, const Type& kind) {
    // Each return ends the check of this goal, so a goal gets at most one report.
    if (goal.goalAmount < 1)
        return Report(-1, "The goal for {} has a goalAmount of {}", kind.ShortName(), goal.goalAmount);
    if (!kind.IsA(TypeOf<DestructionBasedGoalObject>()) && !kind.IsA(TypeOf<HitBasedGoalObject>()))
        return Report(-1, "{} cannot be a goal", kind.ShortName());
    // For beads only the colour counts; the amount is not compared, and kinds derived from
    // ColoredBead are treated alike.
    if (kind.IsA(TypeOf<ColoredBead>())) {
        if (!colors.contains(goal.color))
            Report(-1, "The goal asks for {} beads, but none ever come", NameOf(goal.color));
        return;
    }
    const LevelConfig& rules = level.levelConfig;
    // Ducks on the board or ducks still to come are enough for the items they carry to count as
    // available.
    const bool hasDucks = placed.contains(&TypeOf<Duck>()) || rules.duckGenerationData.inLevelMax > 0;
    const bool comesWithDucks =
        hasDucks && std::ranges::any_of(rules.duckItemData.childTilesTypes,
                                        [&](const auto& name) { return &KindOf(name) == &kind; });
    const bool comesByItself = (&kind == &TypeOf<LadyBug>() && rules.inBoardLadyBugMax > 0) ||
                               (&kind == &TypeOf<Buoyant>() && rules.buoyantGenerationData.inBoardMax > 0);
    // From here on the number matters only for kinds that nothing else supplies during play.
    if (comesByItself || comesWithDucks || IsMadeInPlay(kind, placed)) return;
    int available = placed.contains(&kind) ? placed[&kind] : 0;
    if (available > 0 && kind.IsA(TypeOf<HitBasedGoalObject>())) return;  // one piece takes several hits
    // Takes the larger of the placed number and the limit, not their sum. With 3 placed and a
    // limit of 5, available is 5: a goal of 5 passes and one of 6 is reported.
    if (sources.contains(&kind))
        for (const SpecialTileGenerationInfo& limit : ExtractSpecialTileLimitsFrom(level))
            if (limit.tileType == &kind) available = std::max(available, limit.inLevelLimit);
    if (available < goal.goalAmount)
        Report(-1, "The goal asks for {} {}, but the level has {}", goal.goalAmount, kind.ShortName(), available);
}

}  // namespace

// The Check lives until the end of this expression, and its list has been moved into the result by
// then.
std::vector<BoardProblem> CheckLevel(const BoardConfig& boardConfig, const GameBoard& board) {
    return Check(boardConfig, board).Run();
}
