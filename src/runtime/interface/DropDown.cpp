/*
 * Lets the user choose one string from a list that is filled when it opens and emptied when it
 * closes. Open copies a template row for each option; a click on a copy closes the list and hands
 * its index to SetValue, which updates the label and tells the listeners. Whether the control is
 * open is not stored on its own: it is the active state of the list node.
 */
#include "runtime/interface/DropDown.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<DropDown, Control> named("Runtime.DropDown");

void DropDown::SetOptions(std::vector<std::string> newOptions) {
    options = std::move(newOptions);
    Close();
    // Keeps the choice within the new options, without telling listeners: value 4 with 3 options
    // becomes 2. Without options it becomes 0, which ShowValue does not look up.
    value = std::clamp(value, 0, std::max(0, static_cast<int>(options.size()) - 1));
    ShowValue();
}

void DropDown::SetValue(int index, Notice notice) {
    if (index < 0 || index >= static_cast<int>(options.size()) || index == value) return;
    value = index;
    ShowValue();
    // A silent change still reaches the label; only the listeners are left out.
    if (notice == Notice::Silent) return;
    Changed.Raise(value);
    changed(value);
}

void DropDown::ShowValue() {
    if (label) label->SetText(options.empty() ? "" : options.at(value));
}

bool DropDown::IsOpen() const { return list->IsActive(); }

void DropDown::Open() {
    if (IsOpen() || !IsInteractable()) return;
    for (int i = 0; i < static_cast<int>(options.size()); ++i) {
        Node& option = row->Copy(*row->Parent());
        // The template is inactive, so its copy has to be switched on.
        option.SetActive(true);
        if (const Ptr<Text> text = option.Find<Text>()) text->SetText(options[i]);
        option.Find<Button>()->Clicked.Add({*this, [this, i] {
                                                Close();
                                                SetValue(i);
                                            }});
        rows.push_back(option);
    }
    list->SetActive(true);
}

void DropDown::Close() {
    if (!list) return;
    for (const Ref<Node>& option : rows)
        if (option) option->DestroyNow();
    rows.clear();
    list->SetActive(false);
}

void DropDown::OnClick(const PointerEvent&) { IsOpen() ? Close() : Open(); }

void DropDown::OnCreated() {
    row->SetActive(false);
    list->SetActive(false);
    ShowValue();
}

void DropDown::OnDisabled() {
    Control::OnDisabled();
    // Removes the copied rows, so the control is closed when it is enabled again.
    Close();
}

void DropDown::Describe(Fields& field) {
    Control::Describe(field);
    field("options", options);
    field("value", value);
    field("label", label);
    field("list", list);
    field("row", row);
    field("changed", changed);
}
