#pragma once

#include <vector>

#include "board/model/Direction.h"
#include "board/model/TileColor.h"
#include "board/model/TileStates.h"
#include "board/model/config/KindName.h"
#include "board/model/kinds/GrassSackArtifactData.h"
#include "kit/Ordered.h"

class GoalTargetType;
class TableClothTargetHandler;

// What the piece on a single square needs in addition to its shared item. A level has a list of records for each of
// these kinds. A square without a record gets one with the default values below.
struct BoardSpecificItemConfig {
    BoardSpecificItemConfig() = default;
    explicit BoardSpecificItemConfig(int cellIndex) : cellIndex(cellIndex) {}
    void Describe(Fields& field);

    int cellIndex = 0;
};

// The square's own record, or a fresh one.
template <class Record>
Record BoardSpecificConfigFor(const std::vector<Record>& records, int cellIndex) {
    for (const Record& record : records)
        if (record.cellIndex == cellIndex) return record;
    return Record(cellIndex);
}

struct VacuumCleanerBoardSpecificConfig : BoardSpecificItemConfig {
    using BoardSpecificItemConfig::BoardSpecificItemConfig;
    void Describe(Fields& field);

    int targetAmount = 1;
    Direction direction = Direction::Up;
    int priority = 1;  // the cleaner with the lowest priority is filled first
};

struct TableClothBoardSpecificConfig : BoardSpecificItemConfig {
    struct TargetData {
        void Describe(Fields& field);
        GoalTargetType& ExtractTargetType() const;
        TableClothTargetHandler& ToLogical() const;

        bool isActive = false;
        KindName tileType = "Zoror3.Game.Gameplay.Tiles.ColoredBead";
        TileColor tileColor = TileColor::Green;
        int targetAmount = 0;
    };

    using BoardSpecificItemConfig::BoardSpecificItemConfig;
    void Describe(Fields& field);

    TargetData firstTargetData{.isActive = true, .targetAmount = 1};
    TargetData secondTargetData;
    IntVector2 size = {1, 1};
};

struct BalloonBoardSpecificConfig : BoardSpecificItemConfig {
    using BoardSpecificItemConfig::BoardSpecificItemConfig;
    void Describe(Fields& field);

    std::vector<IntVector2> tiedTilesPositions;
};

struct GrassSackBoardSpecificConfig : BoardSpecificItemConfig {
    using BoardSpecificItemConfig::BoardSpecificItemConfig;
    void Describe(Fields& field);

    std::vector<GrassSackArtifactData> artifactsData;
};

// Levels may contain it, but it has no effect: all cylinders that the level places share one countdown.
struct GasCylinderBoardSpecificConfig : BoardSpecificItemConfig {
    using BoardSpecificItemConfig::BoardSpecificItemConfig;
    void Describe(Fields& field);

    int startCountdown = 1;
};

// The square to which a path leads from this one; -1 for none.
struct PathBoardSpecificConfig : BoardSpecificItemConfig {
    using BoardSpecificItemConfig::BoardSpecificItemConfig;
    void Describe(Fields& field);

    int nextCellIndex = -1;
};
struct CatPathCellBoardSpecificConfig : PathBoardSpecificConfig {
    using PathBoardSpecificConfig::PathBoardSpecificConfig;
};
struct HosePathBoardSpecificConfig : PathBoardSpecificConfig {
    using PathBoardSpecificConfig::PathBoardSpecificConfig;
};

// The neighbours with which a piece is sewn together. Each end names the other in its own record.
struct ConnectedBoardSpecificConfig : BoardSpecificItemConfig {
    using BoardSpecificItemConfig::BoardSpecificItemConfig;
    void Describe(Fields& field);

    bool TryAddConnectedTilePosition(IntVector2 position);
    bool TryRemoveConnectedTilePosition(IntVector2 position);

    std::vector<IntVector2> ConnectedTilesPositions;
};
struct StitchBoxBoardSpecificConfig : ConnectedBoardSpecificConfig {
    using ConnectedBoardSpecificConfig::ConnectedBoardSpecificConfig;
};

struct BlanketBoardSpecificConfig : ConnectedBoardSpecificConfig {
    struct BlanketRopeConfig {
        void Describe(Fields& field);

        BlanketRopeDirection ropeDirection = BlanketRopeDirection::None;
        int ropeHits = 0;
    };

    using ConnectedBoardSpecificConfig::ConnectedBoardSpecificConfig;
    void Describe(Fields& field);

    OrderedMap<BlanketRopeDirection, int> GetRopeHitsByDirection() const;  // the last one given for a side counts
    void SetRopeConfigs(const OrderedMap<BlanketRopeDirection, int>& hits);

    std::vector<BlanketRopeConfig> RopeConfigs;
};

struct TileSourceCreatorSpecificConfig : BoardSpecificItemConfig {
    using BoardSpecificItemConfig::BoardSpecificItemConfig;
    void Describe(Fields& field);

    bool ContainsTileSourceCreatorOfType(const Type& kind) const;

    std::vector<KindName> sourceTypes;
};

struct EightBallBoardSpecificConfig : BoardSpecificItemConfig {
    using BoardSpecificItemConfig::BoardSpecificItemConfig;
    void Describe(Fields& field);

    int counter = 1;
};

struct LemonadeTrayBoardSpecificConfig : BoardSpecificItemConfig {
    using BoardSpecificItemConfig::BoardSpecificItemConfig;
    void Describe(Fields& field);

    std::vector<IntVector2> targetTilesPositions;  // where the lemonades may land
    int count = 0;
};

struct VaseBoardSpecificConfig : BoardSpecificItemConfig {
    using BoardSpecificItemConfig::BoardSpecificItemConfig;
    void Describe(Fields& field);

    std::vector<TileColor> Flowers;
    IntVector2 Size = {1, 1};
};
