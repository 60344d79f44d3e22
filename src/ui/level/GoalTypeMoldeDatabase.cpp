#include "ui/level/GoalTypeMoldeDatabase.h"

#include <cstring>
#include <fmt/format.h>

#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/GoalTypes.h"
#include "foundation/base/AssetReader.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Image.h"

const Named<GoalTypeMoldeDatabase, Base> named("Zoror3.Presentation.GoalTypeMoldeDatabase");

namespace {

// Works without the memory of a level, which does not exist yet while the player chooses one.
bool IsSame(const GoalTargetType& goalType, const GoalTypeInfo& info) {
    const Type& kind = KindOf(info.goalType);
    if (kind.IsA(TypeOf<ColoredBead>())) return goalType.Is(ColoredGoalType(kind, info.color));
    return goalType.Is(SimpleGoalType(kind));
}

// The drawing that the template of a piece names, for a red piece at its weakest.
std::string DrawingOf(const Type& kind) {
    constexpr std::string_view before = "\"drawing\": \"";
    const std::string path = fmt::format("Moldes/board/tiles/{}", kind.ShortName());
    const std::string molde = ServiceLocator::Find<AssetReader>().ReadText(path).value_or("");
    const std::size_t from = molde.find(before);
    if (from == molde.npos) return {};
    std::string drawing =
        molde.substr(from + before.size(), molde.find('"', from + before.size()) - from - before.size());
    for (const auto& [state, usual] : {std::pair{"{level}", "1"}, {"{color}", "red"}})
        if (const std::size_t place = drawing.find(state); place != drawing.npos)
            drawing.replace(place, std::strlen(state), usual);
    return drawing;
}

}  // namespace

Ptr<Node> GoalTypeMoldeDatabase::MoldeFor(const GoalTargetType& goalType) const {
    for (const GoalTypeMoldeInfo& info : goalTypeMoldes)
        if (IsSame(goalType, info.goalTypeInfo)) return *info.molde;
    const std::string drawing = DrawingOf(goalType.GoalObjectType());
    if (drawing.empty()) return nullptr;
    if (const Ptr<Node> made = GetNode().FindNode(drawing)) return made;
    Node& molde = GetNode().AddChild(drawing);
    molde.SetActive(false);
    molde.SetSize({80, 80});
    molde.AddScript<Image>().SetSprite(drawing);
    return molde;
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
