/*
 * Switches controls on and off and lets a group keep at most one of them on. Clicks and code both
 * use SetOn, which shows the mark, has the group switch the others off and then tells the
 * listeners. A toggle enters its group through SetGroup, which OnCreated calls too, and leaves it
 * when destroyed.
 */
#include "runtime/interface/Toggle.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<Toggle, Control> namedToggle("Runtime.Toggle");
const Named<ToggleGroup, Script> namedToggleGroup("Runtime.ToggleGroup");

void Toggle::SetOn(bool value, Notice notice) {
    if (value == on) return;
    on = value;
    ShowMark();
    // Comes before this toggle's own signal, so the others have been switched off when its
    // listeners are told.
    if (on && group) group->SwitchedOn(*this, notice);
    if (notice == Notice::Silent) return;
    Changed.Raise(on);
    changed(on);
}

void Toggle::SetGroup(Ptr<ToggleGroup> value) {
    // OnCreated passes the group that is already set, so leaving first keeps the toggle from being
    // listed twice.
    if (group) group->Remove(*this);
    group = value.Get();
    if (!group) return;
    group->toggles.push_back(*this);
    // A toggle that joins while on takes over from the one chosen before.
    if (on) group->SwitchedOn(*this, Notice::Tell);
}

void Toggle::OnClick(const PointerEvent&) {
    if (!IsInteractable() || (on && group && !group->mayBeOff)) return;
    SetOn(!on);
}

void Toggle::OnCreated() {
    if (!group) group = GetNode().FindAbove<ToggleGroup>().Get();
    SetGroup(group.Get());
    ShowMark();
}

void Toggle::OnDestroyed() {
    if (group) group->Remove(*this);
}

void Toggle::ShowMark() {
    if (mark) mark->SetActive(on);
}

void Toggle::Describe(Fields& field) {
    Control::Describe(field);
    field("on", on);
    field("mark", mark, {.optional = true});
    field("group", group, {.optional = true});
    field("changed", changed);
}

Ptr<Toggle> ToggleGroup::Chosen() const {
    for (const Ref<Toggle>& toggle : toggles)
        if (toggle && toggle->IsOn()) return toggle.Get();
    return nullptr;
}

void ToggleGroup::SwitchedOn(Toggle& toggle, Notice notice) {
    // Goes through a copy, because listeners told by SetOn may add or remove toggles.
    for (const Ref<Toggle>& other : std::vector(toggles))
        if (other && other.Get() != &toggle) other->SetOn(false, notice);
}

void ToggleGroup::Remove(const Toggle& toggle) {
    std::erase_if(toggles, [&toggle](const Ref<Toggle>& own) { return !own || own.Get() == &toggle; });
}

void ToggleGroup::Describe(Fields& field) {
    Script::Describe(field);
    field("mayBeOff", mayBeOff);
}
