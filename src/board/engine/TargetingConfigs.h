/*
 * Declares config classes that each stand for one kind of target search or gameplay condition.
 * Their fields are filled in through Describe, and a const factory method then builds the matching
 * object. The finder configs share a base class that holds the exclusions, so those with fields of
 * their own extend Describe and the rest inherit it.
 */
#pragma once

#include <vector>

#include "board/model/TileColor.h"
#include "board/model/config/LevelConfig.h"

class TypeExclusionChecker;

// How levels describe the targets of seeking rockets.

// Names of unknown kinds are ignored.
struct TileExclusionConfig {
    void Describe(Fields& field);
    // Builds a new checker at each call and leaves the names untouched, so one config can serve
    // several finders.
    TypeExclusionChecker Create() const;

    std::vector<KindName> exclusions;
};

// Each finder below throws std::invalid_argument if it is to look for an unknown kind.

class ExcludingTargetFinderConfig : public TargetFinderConfig {
  public:
    void Describe(Fields& field) override;

  protected:
    TileExclusionConfig excludedTopTiles;
};

class BelowLadyBugFinderConfig : public ExcludingTargetFinderConfig {
  public:
    TargetFinder& CreateTargetFinder() const override;
};

class BelowLemonadeFinderConfig : public ExcludingTargetFinderConfig {
  public:
    TargetFinder& CreateTargetFinder() const override;
};

class BottomAndTopOfButterflyFinderConfig : public ExcludingTargetFinderConfig {
  public:
    TargetFinder& CreateTargetFinder() const override;
};

class SpecificCellTypeFinderConfig : public ExcludingTargetFinderConfig {
  public:
    void Describe(Fields& field) override;
    TargetFinder& CreateTargetFinder() const override;

  private:
    KindName cellType;
};

// Also the base of the coloured variant, which reads tileType directly and adds a colour to the
// same search.
class SpecificTileTypeFinderConfig : public ExcludingTargetFinderConfig {
  public:
    void Describe(Fields& field) override;
    TargetFinder& CreateTargetFinder() const override;

  protected:
    KindName tileType;
};

class SpecificColoredTileTypeFinderConfig : public SpecificTileTypeFinderConfig {
  public:
    void Describe(Fields& field) override;
    TargetFinder& CreateTargetFinder() const override;

  private:
    TileColor tileColor = TileColor::None;
};

// Has no fields, so it does not override Describe.
class AlwaysTrueGameplayConditionConfig : public GameplayConditionConfig {
  public:
    GameplayCondition& CreateCondition() const override;
};

class GoalNotReachedGameplayConditionConfig : public GameplayConditionConfig {
  public:
    void Describe(Fields& field) override;
    GameplayCondition& CreateCondition() const override;

  private:
    GoalTypeInfo goalInfo;
};
