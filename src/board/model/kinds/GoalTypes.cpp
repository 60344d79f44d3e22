/*
 * Decides which pieces count towards a goal and whether two goals are the same.
 */
#include "board/model/kinds/GoalTypes.h"

#include "board/model/components/MatchingProperties.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Rainbow.h"

bool SimpleGoalType::Includes(const GoalObject& goal) const {
    // The exception works one way: a goal for double rainbows does not take plain ones.
    return type.IsClassOf(goal) || (type == TypeOf<Rainbow>() && As<DoubleRainbowTile>(goal));
}

bool SimpleGoalType::Is(const GoalTargetType& other) const {
    const Ptr<const SimpleGoalType> simple = As<SimpleGoalType>(other);
    // The cast gives null for a coloured goal, so that never equals a simple one.
    return simple && simple->type == type;
}

bool ColoredGoalType::Includes(const GoalObject& goal) const {
    if (!type.IsClassOf(goal)) return false;
    const Ptr<const Tile> tile = As<Tile>(goal);
    // A tile without a colour component fits no coloured goal.
    if (!tile || !tile->componentCache.colorComponent || tile->componentCache.colorComponent->color != color)
        return false;
    const Ptr<const ColoredBead> bead = As<ColoredBead>(goal);
    // Tiles other than beads have no dirt to check, so they count at once.
    return !bead || bead->IsClean();
}

bool ColoredGoalType::Is(const GoalTargetType& other) const {
    const Ptr<const ColoredGoalType> colored = As<ColoredGoalType>(other);
    return colored && colored->type == type && colored->color == color;
}
