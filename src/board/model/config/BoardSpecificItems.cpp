/*
 * Creates the tiles whose setup can differ from square to square or depends on the whole level.
 * The shared item supplies what its squares have in common, such as a colour, and RecordOf fetches
 * the square's own record from the BoardConfig; CreateTile combines the two in one call to the
 * TileFactory. Gas cylinders and ducks take level-wide values instead of a record. Since squares
 * share an item, CreateTile is const and whatever differs between squares must come from the site.
 */
#include "board/model/config/BoardSpecificItems.h"

#include "board/model/LevelMemory.h"
#include "board/model/building/BoardProblems.h"
#include "board/model/config/BoardConfig.h"
#include "board/model/config/ColorChances.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/GrassSack.h"
#include "kit/Ordered.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<VacuumCleanerConfig, BaseItemConfig> namedVacuumCleanerConfig("Zoror3.VacuumCleanerConfig");
const Named<GasCylinderConfig, BaseItemConfig> namedGasCylinderConfig("Zoror3.GasCylinderConfig");
const Named<EightBallConfig, BaseItemConfig> namedEightBallConfig("Zoror3.EightBallConfig");
const Named<StitchBoxConfig, BaseItemConfig> namedStitchBoxConfig("Zoror3.StitchBoxConfig");
const Named<TableClothConfig, BaseItemConfig> namedTableClothConfig("Zoror3.TableClothConfig");
const Named<GrassSackConfig, BaseItemConfig> namedGrassSackConfig("Zoror3.GrassSackConfig");
const Named<BalloonMainTileItemConfig, BaseItemConfig> namedBalloonMainTileItemConfig("BalloonMainTileItemConfig");
const Named<DuckConfig, BaseItemConfig> namedDuckConfig("Zoror3.DuckConfig");
const Named<LemonadeTrayConfig, BaseItemConfig> namedLemonadeTrayConfig("Zoror3.LemonadeTrayConfig");
const Named<BlanketConfig, BaseItemConfig> namedBlanketConfig("Zoror3.BlanketConfig");
const Named<VaseConfig, BaseItemConfig> namedVaseConfig("Zoror3.VaseConfig");

namespace {

// The member pointer selects the list, and the record type follows from it. The result is a copy,
// so changing it doesn't alter the level. If several records name the square, the first one
// counts; if none does, the defaults apply, which for a vacuum cleaner means amount 1, direction
// Up and priority 1.
template <class Record>
Record RecordOf(const BuildingSite& site, std::vector<Record> BoardConfig::* records) {
    return BoardSpecificConfigFor(site.boardConfig.*records, site.cellIndex);
}

// Replaces flowers whose colour the level does not generate. It works on its own copy of the list,
// keeps length and order, and leaves flowers with an available colour alone. If Green is the only
// colour with a positive weight, every flower ends up Green.
std::vector<TileColor> ValidFlowers(const BoardConfig& boardConfig, std::vector<TileColor> flowers) {
    std::vector<TileColor> available;
    for (const auto& [color, weight] : ExtractGenerationChancesFrom(boardConfig))
        if (weight > 0) available.push_back(color);
    // Without an available colour there is nothing to choose from, and picking from the empty list
    // below would be out of range. The flowers then stay as the level gives them.
    if (available.empty()) return flowers;
    for (TileColor& flower : flowers)
        if (std::ranges::find(available, flower) == available.end())
            flower = available[LevelMemory::Newest().random.Index(available.size())];
    return flowers;
}

}  // namespace

void VacuumCleanerConfig::Describe(Fields& field) { field("targetColor", targetColor); }
Ptr<Tile> VacuumCleanerConfig::CreateTile(const BuildingSite& site) const {
    const auto record = RecordOf(site, &BoardConfig::vacuumCleanerBoardSpecificConfigs);
    return site.tileFactory.CreateVacuumCleaner(targetColor, record.targetAmount, record.direction, record.priority);
}

void GasCylinderConfig::Describe(Fields& field) { field("color", color); }
Ptr<Tile> GasCylinderConfig::CreateTile(const BuildingSite& site) const {
    // Uses the countdown of the whole level, so cylinders placed on different squares start with
    // the same number.
    return site.tileFactory.CreateGasCylinder(color, site.boardConfig.TEMPORARY_InBoardGasCylinderStartCountdown);
}

void EightBallConfig::Describe(Fields& field) { field("color", color); }
Ptr<Tile> EightBallConfig::CreateTile(const BuildingSite& site) const {
    const auto record = RecordOf(site, &BoardConfig::eightBallBoardSpecificConfigs);
    return site.tileFactory.CreateEightBall(color, record.counter);
}

void StitchBoxConfig::Describe(Fields& field) {
    field("color", color);
    field("level", level);
}
Ptr<Tile> StitchBoxConfig::CreateTile(const BuildingSite& site) const {
    // Only the shared colour and level go into the tile; the square's list of connected neighbours
    // is not read here.
    return site.tileFactory.CreateStitchBoxTile(color, level);
}

Ptr<Tile> TableClothConfig::CreateTile(const BuildingSite& site) const {
    const auto record = RecordOf(site, &BoardConfig::tableClothBoardSpecificConfigs);
    // Both handlers are created, even if the second target is inactive, as it is by default. C++
    // leaves the order of evaluating the arguments open, so neither ToLogical call may rely on the
    // other having run.
    return site.tileFactory.CreateTableClothMainTile(
        Size(record.size.x, record.size.y), record.firstTargetData.ToLogical(), record.secondTargetData.ToLogical());
}

Ptr<Tile> GrassSackConfig::CreateTile(const BuildingSite& site) const {
    Tile& tile = site.tileFactory.CreateGrassSack();
    // The loop refers to a member of the temporary record, which keeps the entire record alive
    // until the loop ends. The artifacts are added one at a time after creation, in the order of
    // the record; a square without a record gets a sack without added artifacts.
    for (const GrassSackArtifactData& artifact :
         RecordOf(site, &BoardConfig::grassSackBoardSpecificConfigs).artifactsData)
        As<GrassSackMainTile>(tile)->AddArtifactData(artifact);
    return tile;
}

Ptr<Tile> BalloonMainTileItemConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateBalloonMainTile();
}

// The contents come from the level's duckItemData, so all ducks of a level get the same list, in
// its order and with repeated kinds kept. An unknown name is reported and left out: three names
// with one unknown give two items and one problem. Every square with a duck reports it again under
// its own index.
Ptr<Tile> DuckConfig::CreateTile(const BuildingSite& site) const {
    std::vector<const Type*> items;
    for (const KindName& name : site.boardConfig.levelConfig.duckItemData.childTilesTypes) {
        if (const Ptr<const Type> kind = FindKind(name))
            items.push_back(kind.Get());
        else
            site.problems.Add(site.cellIndex, "duckItemData: no kind of piece is called \"{}\"", name);
    }
    return site.tileFactory.CreateDuckTile(items);
}

Ptr<Tile> LemonadeTrayConfig::CreateTile(const BuildingSite& site) const {
    const auto record = RecordOf(site, &BoardConfig::lemonadeTrayBoardSpecificConfigs);
    // The braces copy the positions into the container that the factory takes. Without a record,
    // the count is 0 and there are no positions.
    return site.tileFactory.CreateLemonadeTrayTile(
        record.count, {record.targetTilesPositions.begin(), record.targetTilesPositions.end()});
}

Ptr<Tile> BlanketConfig::CreateTile(const BuildingSite& site) const {
    const auto record = RecordOf(site, &BoardConfig::blanketBoardSpecificConfigs);
    // Passes the ropes by side, with repeated sides already merged. A square without a record
    // yields an empty map, thus a blanket without ropes.
    return site.tileFactory.CreateBlanketTile(record.GetRopeHitsByDirection());
}

Ptr<Tile> VaseConfig::CreateTile(const BuildingSite& site) const {
    const auto record = RecordOf(site, &BoardConfig::vaseBoardSpecificConfigs);
    // The flowers are checked only here, when the tile is made, so the level's record keeps its
    // original colours and a later build may draw other replacements. An empty list stays empty.
    return site.tileFactory.CreateVaseTile(ValidFlowers(site.boardConfig, record.Flowers),
                                           Size(record.Size.x, record.Size.y));
}
