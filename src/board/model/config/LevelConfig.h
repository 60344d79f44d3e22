#pragma once

#include <memory>
#include <string>
#include <vector>

#include "board/model/DifficultyLevel.h"
#include "board/model/TileColor.h"
#include "board/model/config/KindName.h"
#include "board/model/config/RocketBoxConfigs.h"

class GoalTargetType;

// Creates a goal for this kind of piece. Only goals for beads use the colour.
GoalTargetType& ExtractGoalType(const KindName& kind, TileColor color);

struct GoalTypeInfo {
    void Describe(Fields& field);
    GoalTargetType& ExtractGoalType() const { return ::ExtractGoalType(goalType, color); }

    KindName goalType;
    TileColor color = TileColor::None;  // only used for beads
};

struct GoalInfo : GoalTypeInfo {
    void Describe(Fields& field);

    int goalAmount = 0;
};

struct ColorChanceInfo {
    void Describe(Fields& field);

    TileColor color = TileColor::None;
    float wieght = 0;
};

// How many of a special tile the sources may make.
struct TileGenerationInfo {
    void Describe(Fields& field);

    KindName type;
    int inLevelLimit = 0;
    int inBoardLimit = 0;  // at once
};

struct BuoyantGenerationData {
    void Describe(Fields& field);

    int inBoardMax = 0;
};

struct DuckGenerationData {
    void Describe(Fields& field);

    int inBoardMax = 0;
    int inLevelMax = 0;  // 0 for a level without ducks
};

struct DuckItemData {
    void Describe(Fields& field);

    std::vector<KindName> childTilesTypes;  // what each duck carries
};

// Where the rockets of rocket boxes fly: rules with a lower priority come first.
struct RocketBoxPriorityConfig {
    void Describe(Fields& field);

    std::string inspectorName;  // for designers
    int priority = 0;
    std::unique_ptr<TargetFinderConfig> targetFinder;
    std::unique_ptr<GameplayConditionConfig> gameplayCondition;
};

// The rules of a level.
struct LevelConfig {
    void Describe(Fields& field);

    DifficultyLevel difficultyLevel = DifficultyLevel::Normal;
    int maxMove = 30;
    int maxTime = 0;                      // has no effect
    std::vector<float> rainbowAddValues;  // of a rocket, a bomb, a dynamite and a TNT barrel; 1 fills the meter
    std::vector<GoalInfo> goals;
    std::vector<ColorChanceInfo> colorChances;           // for colours whose weight is not 1
    std::vector<ColorChanceInfo> colordirtinessChances;  // that a new bead of the colour is dirty
    std::vector<TileGenerationInfo> tileGenerationLimits;
    bool enableLemonadeSideFalling = false;
    std::vector<RocketBoxPriorityConfig> rocketBoxPriorities;
    BuoyantGenerationData buoyantGenerationData;
    DuckGenerationData duckGenerationData;
    DuckItemData duckItemData;
    int inBoardLadyBugMax = 0;
};
