/*
 * Reads the per-square records of a level and converts some of them into the forms that the
 * running game uses. A derived record describes the shared cellIndex first and then its own
 * fields; cellIndex is what BoardSpecificConfigFor later compares to find the record of a square.
 * Table cloth targets become handlers in the newest LevelMemory, and blanket ropes are turned from
 * a list into a map by side and back.
 */
#include "board/model/config/BoardSpecificConfigs.h"

#include <algorithm>

#include "board/model/LevelMemory.h"
#include "board/model/config/LevelConfig.h"
#include "board/model/kinds/TableCloth.h"
#include "kit/ValueType.h"

void GrassSackArtifactData::Describe(Fields& field) {
    field("positionIndex", positionIndex);
    field("size", size);
    field("direction", direction);
}

// Describe is not virtual, and a derived record's version hides this one. A new record type with
// its own Describe must call this explicitly; otherwise its cellIndex stays at the default 0, and
// the record is taken for that of the first square.
void BoardSpecificItemConfig::Describe(Fields& field) { field("cellIndex", cellIndex); }

void VacuumCleanerBoardSpecificConfig::Describe(Fields& field) {
    BoardSpecificItemConfig::Describe(field);
    field("targetAmount", targetAmount);
    field("direction", direction);
    field("priority", priority);
}

void TableClothBoardSpecificConfig::Describe(Fields& field) {
    BoardSpecificItemConfig::Describe(field);
    field("firstTargetData", firstTargetData);
    field("secondTargetData", secondTargetData);
    field("size", size);
}
void TableClothBoardSpecificConfig::TargetData::Describe(Fields& field) {
    field("isActive", isActive);
    field("tileType", tileType);
    field("tileColor", tileColor);
    field("targetAmount", targetAmount);
}
GoalTargetType& TableClothBoardSpecificConfig::TargetData::ExtractTargetType() const {
    return ExtractGoalType(tileType, tileColor);
}
// Each call creates another handler in the newest LevelMemory, so the memory of the level being
// built must already be the newest one. The goal type is looked up even for a target that is not
// active.
TableClothTargetHandler& TableClothBoardSpecificConfig::TargetData::ToLogical() const {
    return LevelMemory::Newest().New<TableClothTargetHandler>(isActive, ExtractTargetType(), targetAmount);
}

void BalloonBoardSpecificConfig::Describe(Fields& field) {
    BoardSpecificItemConfig::Describe(field);
    field("tiedTilesPositions", tiedTilesPositions);
}

void GrassSackBoardSpecificConfig::Describe(Fields& field) {
    BoardSpecificItemConfig::Describe(field);
    field("artifactsData", artifactsData);
}

void GasCylinderBoardSpecificConfig::Describe(Fields& field) {
    BoardSpecificItemConfig::Describe(field);
    field("startCountdown", startCountdown);
}

void PathBoardSpecificConfig::Describe(Fields& field) {
    BoardSpecificItemConfig::Describe(field);
    field("nextCellIndex", nextCellIndex);
}

void ConnectedBoardSpecificConfig::Describe(Fields& field) {
    BoardSpecificItemConfig::Describe(field);
    field("ConnectedTilesPositions", ConnectedTilesPositions);
}
// Keeps the positions free of duplicates and tells whether the list changed. It edits this end
// only; the caller has to update the neighbour's record as well.
bool ConnectedBoardSpecificConfig::TryAddConnectedTilePosition(IntVector2 position) {
    if (std::ranges::find(ConnectedTilesPositions, position) != ConnectedTilesPositions.end()) return false;
    ConnectedTilesPositions.push_back(position);
    return true;
}
bool ConnectedBoardSpecificConfig::TryRemoveConnectedTilePosition(IntVector2 position) {
    // Erases every equal entry, so duplicates that came in through Describe go too. The result is
    // false if there was none.
    return std::erase(ConnectedTilesPositions, position) > 0;
}

// Calls the root version rather than that of ConnectedBoardSpecificConfig and lists
// ConnectedTilesPositions itself, which puts the ropes before the positions. A field added to the
// connected record's Describe would have to be repeated here.
void BlanketBoardSpecificConfig::Describe(Fields& field) {
    BoardSpecificItemConfig::Describe(field);
    field("RopeConfigs", RopeConfigs);
    field("ConnectedTilesPositions", ConnectedTilesPositions);
}
void BlanketBoardSpecificConfig::BlanketRopeConfig::Describe(Fields& field) {
    field("ropeDirection", ropeDirection);
    field("ropeHits", ropeHits);
}
OrderedMap<BlanketRopeDirection, int> BlanketBoardSpecificConfig::GetRopeHitsByDirection() const {
    OrderedMap<BlanketRopeDirection, int> hits;
    // Later entries overwrite earlier ones: two ropes for the same side with 1 and 3 hits give 3.
    // Sides without an entry are absent from the map.
    for (const BlanketRopeConfig& rope : RopeConfigs) hits[rope.ropeDirection] = rope.ropeHits;
    return hits;
}
// Replaces the whole list, with one entry for each side in the map. Passing the result of
// GetRopeHitsByDirection back in thus removes repeated sides.
void BlanketBoardSpecificConfig::SetRopeConfigs(const OrderedMap<BlanketRopeDirection, int>& hits) {
    RopeConfigs.clear();
    for (const auto& [direction, count] : hits) RopeConfigs.push_back({direction, count});
}

void TileSourceCreatorSpecificConfig::Describe(Fields& field) {
    BoardSpecificItemConfig::Describe(field);
    field("sourceTypes", sourceTypes);
}
bool TileSourceCreatorSpecificConfig::ContainsTileSourceCreatorOfType(const Type& kind) const {
    // Kinds are compared by address, not by name. A name that FindKind does not know gives null,
    // which never equals the address of `kind`, so it simply doesn't match.
    return std::ranges::any_of(sourceTypes, [&](const KindName& name) { return FindKind(name).Get() == &kind; });
}

void EightBallBoardSpecificConfig::Describe(Fields& field) {
    BoardSpecificItemConfig::Describe(field);
    field("counter", counter);
}

void LemonadeTrayBoardSpecificConfig::Describe(Fields& field) {
    BoardSpecificItemConfig::Describe(field);
    field("targetTilesPositions", targetTilesPositions);
    field("count", count);
}

void VaseBoardSpecificConfig::Describe(Fields& field) {
    BoardSpecificItemConfig::Describe(field);
    field("Flowers", Flowers);
    field("Size", Size);
}
