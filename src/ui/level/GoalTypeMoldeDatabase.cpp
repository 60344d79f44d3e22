#include "ui/level/GoalTypeMoldeDatabase.h"

#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/GoalTypes.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<GoalTypeMoldeDatabase, Base> named("Zoror3.Presentation.GoalTypeMoldeDatabase");

namespace {

// Without the memory of a level, which is not there yet while the player chooses one.
bool IsSame(const GoalTargetType& goalType, const GoalTypeInfo& info) {
    const Type& kind = KindOf(info.goalType);
    if (kind.IsA(TypeOf<ColoredBead>())) return goalType.Is(ColoredGoalType(kind, info.color));
    return goalType.Is(SimpleGoalType(kind));
}

}  // namespace

Ptr<Node> GoalTypeMoldeDatabase::MoldeFor(const GoalTargetType& goalType) const {
    for (const GoalTypeMoldeInfo& info : goalTypeMoldes)
        if (IsSame(goalType, info.goalTypeInfo)) return *info.molde;
    return nullptr;
}

Ptr<Node> GoalTypeMoldeDatabase::MoldeFor(const GoalTypeInfo& goalType) const {
    const Type& kind = KindOf(goalType.goalType);
    if (kind.IsA(TypeOf<ColoredBead>())) return MoldeFor(ColoredGoalType(kind, goalType.color));
    return MoldeFor(SimpleGoalType(kind));
}

void GoalTypeMoldeDatabase::ActivateObjectFor(const GoalTargetType& goalType) {
    if (const Ptr<Node> molde = MoldeFor(goalType)) molde->SetActive(true);
}

void GoalTypeMoldeDatabase::Describe(Fields& field) {
    Base::Describe(field);
    field("goalTypeMoldes", goalTypeMoldes);
}

void GoalTypeMoldeDatabase::GoalTypeMoldeInfo::Describe(Fields& field) {
    field("goalTypeInfo", goalTypeInfo);
    field("molde", molde);
}
