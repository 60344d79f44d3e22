/*
 * Turns the descriptions of target searches and conditions into working objects. Describe ties
 * each field to its name, and the Create methods build a finder or condition from the field
 * values. Those objects are placed in the newest LevelMemory, so a level's memory must exist
 * before they are created. Every finder config also passes on its list of protecting top tiles.
 */
#include "board/engine/TargetingConfigs.h"

#include "board/engine/GameplayCondition.h"
#include "board/engine/TargetFinders.h"
#include "board/model/LevelMemory.h"
#include "board/model/kinds/Collectables.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

// The names in these definitions are plain strings, so renaming a class does not change the name
// it is registered with.
const Named<BelowLadyBugFinderConfig, TargetFinderConfig> namedBelowLadyBugFinderConfig("BelowLadyBugFinderConfig");
const Named<BelowLemonadeFinderConfig, TargetFinderConfig> namedBelowLemonadeFinderConfig("BelowLemonadeFinderConfig");
const Named<BottomAndTopOfButterflyFinderConfig, TargetFinderConfig> namedBottomAndTopOfButterflyFinderConfig(
    "BottomAndTopOfButterflyFinderConfig");
const Named<SpecificCellTypeFinderConfig, TargetFinderConfig> namedSpecificCellTypeFinderConfig(
    "SpecificCellTypeFinderConfig");
const Named<SpecificColoredTileTypeFinderConfig, TargetFinderConfig> namedSpecificColoredTileTypeFinderConfig(
    "SpecificColoredTileTypeFinderConfig");
const Named<SpecificTileTypeFinderConfig, TargetFinderConfig> namedSpecificTileTypeFinderConfig(
    "SpecificTileTypeFinderConfig");
const Named<AlwaysTrueGameplayConditionConfig, GameplayConditionConfig> namedAlwaysTrueGameplayConditionConfig(
    "AlwaysTrueGameplayConditionConfig");
const Named<GoalNotReachedGameplayConditionConfig, GameplayConditionConfig> namedGoalNotReachedGameplayConditionConfig(
    "GoalNotReachedGameplayConditionConfig");

namespace {

template <class T, class... Args>
T& Make(Args&&... args) {
    // Newest is asked at every call, so the object goes into whichever level memory is the newest
    // at that moment. Callers get a reference and do not delete it.
    return LevelMemory::Newest().New<T>(std::forward<Args>(args)...);
}

}  // namespace

void TileExclusionConfig::Describe(Fields& field) { field("exclusions", exclusions); }

TypeExclusionChecker TileExclusionConfig::Create() const {
    std::vector<const Type*> types;
    // An unknown name gives a null result and is left out: three names, one of them unknown, make
    // a checker with two types.
    for (const KindName& name : exclusions)
        if (const Ptr<const Type> kind = FindKind(name)) types.push_back(kind.Get());
    return TypeExclusionChecker(std::move(types));
}

void ExcludingTargetFinderConfig::Describe(Fields& field) { field("excludedTopTiles", excludedTopTiles); }

TargetFinder& BelowLadyBugFinderConfig::CreateTargetFinder() const {
    // Ladybugs and lemonades share one finder class and differ only in the type handed to it.
    return Make<BelowTileFinder>(TypeOf<LadyBug>(), excludedTopTiles.Create());
}

TargetFinder& BelowLemonadeFinderConfig::CreateTargetFinder() const {
    return Make<BelowTileFinder>(TypeOf<Lemonade>(), excludedTopTiles.Create());
}

TargetFinder& BottomAndTopOfButterflyFinderConfig::CreateTargetFinder() const {
    return Make<BottomAndTopOfButterflyFinder>(excludedTopTiles.Create());
}

void SpecificCellTypeFinderConfig::Describe(Fields& field) {
    // The base must be called too, or excludedTopTiles would never be described and would stay
    // empty.
    ExcludingTargetFinderConfig::Describe(field);
    field("cellType", cellType);
}

TargetFinder& SpecificCellTypeFinderConfig::CreateTargetFinder() const {
    // KindOf is evaluated before Make is entered, so an unknown kind throws before any finder is
    // built.
    return Make<SpecificCellTypeFinder>(KindOf(cellType), excludedTopTiles.Create());
}

void SpecificTileTypeFinderConfig::Describe(Fields& field) {
    ExcludingTargetFinderConfig::Describe(field);
    field("tileType", tileType);
}

TargetFinder& SpecificTileTypeFinderConfig::CreateTargetFinder() const {
    // The false is checkTopOnly, so the wanted tile may lie beneath others. Leaving out the colour
    // accepts all colours.
    return Make<SpecificTileTypeFinder>(KindOf(tileType), false, excludedTopTiles.Create());
}

void SpecificColoredTileTypeFinderConfig::Describe(Fields& field) {
    // Goes up the whole chain, so that the exclusions and the tile type are described before the
    // colour.
    SpecificTileTypeFinderConfig::Describe(field);
    field("tileColor", tileColor);
}

TargetFinder& SpecificColoredTileTypeFinderConfig::CreateTargetFinder() const {
    // The optional colour is always filled here. TileColor::None therefore asks for tiles whose
    // colour component holds None; it does not mean any colour.
    return Make<SpecificTileTypeFinder>(KindOf(tileType), false, excludedTopTiles.Create(), tileColor);
}

GameplayCondition& AlwaysTrueGameplayConditionConfig::CreateCondition() const {
    return Make<AlwaysTrueGamepleplayCondition>();
}

void GoalNotReachedGameplayConditionConfig::Describe(Fields& field) { field("goalInfo", goalInfo); }

GameplayCondition& GoalNotReachedGameplayConditionConfig::CreateCondition() const {
    // The goal type is extracted once, when the condition is created.
    return Make<GoalNotReachedGameplayCondition>(goalInfo.ExtractGoalType());
}
