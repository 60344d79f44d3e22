#pragma once

#include "kit/Type.h"

// The base of everything that can count towards a goal of the level. A piece derives from one of the classes below, in
// addition to Tile or Cell.
class GoalObject {
  public:
    virtual ~GoalObject() = default;
};
class DestructionBasedGoalObject : public GoalObject {};           // counts when it is destroyed
class SpreadingGoalObject : public DestructionBasedGoalObject {};  // each new one has to be gathered, too
class HitBasedGoalObject : public GoalObject {};                   // counts when a hit on it begins

// What a goal asks for: a kind of piece, or a kind in one colour.
class GoalTargetType {
  public:
    virtual ~GoalTargetType() = default;

    virtual bool Includes(const GoalObject& goal) const = 0;
    virtual bool Is(const GoalTargetType& other) const = 0;
    virtual const Type& GoalObjectType() const = 0;
};
