#pragma once

class Fields;
class GameplayCondition;
class TargetFinder;

// The two parts of a targeting rule, as levels store them. The objects that they create belong to the newest open
// LevelMemory.

class TargetFinderConfig {
  public:
    virtual ~TargetFinderConfig() = default;

    virtual TargetFinder& CreateTargetFinder() const = 0;
    virtual void Describe(Fields& field) {}
};

class GameplayConditionConfig {
  public:
    virtual ~GameplayConditionConfig() = default;

    virtual GameplayCondition& CreateCondition() const = 0;
    virtual void Describe(Fields& field) {}
};
