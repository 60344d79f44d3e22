/*
 * Names the fields of a level's rules for a Fields visitor, and turns the name of a kind into a
 * goal. A visitor learns of nothing but the members named here, so the writer in LevelFile.cpp
 * leaves out a member that its Describe does not mention.
 */
#include "board/model/config/LevelConfig.h"

#include "board/model/LevelMemory.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/GoalTypes.h"
#include "kit/ValueType.h"

GoalTargetType& ExtractGoalType(const KindName& kind, TileColor color) {
    // Throws std::invalid_argument for an unknown name, before any goal is created.
    const Type& type = KindOf(kind);
    // The goal is made in the newest LevelMemory and returned by reference, so the caller does not
    // own it.
    LevelMemory& memory = LevelMemory::Newest();
    // IsA also accepts kinds derived from ColoredBead, so they get a goal with a colour too. For
    // other kinds the colour is dropped.
    if (type.IsA(TypeOf<ColoredBead>())) return memory.New<ColoredGoalType>(type, color);
    return memory.New<SimpleGoalType>(type);
}

void GoalTypeInfo::Describe(Fields& field) {
    field("goalType", goalType);
    field("color", color);
}

void GoalInfo::Describe(Fields& field) {
    // Calling the base first puts goalType and color beside goalAmount in the same object, not in
    // a nested one.
    GoalTypeInfo::Describe(field);
    field("goalAmount", goalAmount);
}

void ColorChanceInfo::Describe(Fields& field) {
    field("color", color);
    // The text is the key in the level's data, so its spelling must stay in step with existing
    // levels.
    field("wieght", wieght);
}

void TileGenerationInfo::Describe(Fields& field) {
    field("type", type);
    field("inLevelLimit", inLevelLimit);
    field("inBoardLimit", inBoardLimit);
}

void BuoyantGenerationData::Describe(Fields& field) { field("inBoardMax", inBoardMax); }

void DuckGenerationData::Describe(Fields& field) {
    field("inBoardMax", inBoardMax);
    field("inLevelMax", inLevelMax);
}

void DuckItemData::Describe(Fields& field) { field("childTilesTypes", childTilesTypes); }

void RocketBoxPriorityConfig::Describe(Fields& field) {
    field("inspectorName", inspectorName);
    field("priority", priority);
    field("targetFinder", targetFinder);
    field("gameplayCondition", gameplayCondition);
}

void LevelConfig::Describe(Fields& field) {
    field("difficultyLevel", difficultyLevel);
    field("maxMove", maxMove);
    field("maxTime", maxTime);
    field("rainbowAddValues", rainbowAddValues);
    field("goals", goals);
    field("colorChances", colorChances);
    field("colordirtinessChances", colordirtinessChances);
    field("tileGenerationLimits", tileGenerationLimits);
    field("enableLemonadeSideFalling", enableLemonadeSideFalling);
    field("rocketBoxPriorities", rocketBoxPriorities);
    field("buoyantGenerationData", buoyantGenerationData);
    // Here the nested struct is passed as a value of its own, so its limits stand in an object
    // under this key.
    field("duckGenerationData", duckGenerationData);
    field("duckItemData", duckItemData);
    field("inBoardLadyBugMax", inBoardLadyBugMax);
}
