/*
 * Fills the list of items and passes the chosen one to the item editing controller. Step works
 * through the option's toggle, as a click does; the toggle's change then leads to SetConfig, which
 * stores the item, shows its name and scrolls to it. The controller holds the current choice, so
 * Step looks it up there each time.
 */
#include "editor/view/ConfigSelectionPanel.h"

#include <algorithm>

#include "kit/ValueType.h"

const Named<ConfigSelectionPanel, Base> named("Zoror3.LevelEditor.Presentation.ConfigSelectionPanel");

void ConfigSelectionPanel::Setup(ItemEditingController& newItemEditing) {
    itemEditing = newItemEditing;
    for (const EditorItemCategory& category : itemEditing->ItemCategories()) {
        Node& node = configCategoryMolde->Copy(*container);
        node.SetActive(true);
        categories.push_back(*node.Get<ConfigCategory>());
        categories.back()->Setup(category, {*this, &ConfigSelectionPanel::SetConfig});
    }
}

void ConfigSelectionPanel::SetConfig(ConfigOption& option) {
    itemEditing->SetConfig(option.Config());
    configNameText->SetText(option.Config().id);
    ScrollTo(option);
}

void ConfigSelectionPanel::Step(int direction) {
    std::vector<Ref<ConfigOption>> shown;
    int current = -1;  // the chosen option, or the last shown one before it
    bool isChosenShown = false;
    for (const Ref<ConfigCategory>& category : categories)
        for (const Ref<ConfigOption>& option : category->Options()) {
            if (category->IsExpanded()) shown.push_back(option);
            // Compares addresses: the chosen config has to be the very object that the option
            // holds.
            if (itemEditing->CurrentItemConfig().Get() != &option->Config()) continue;
            isChosenShown = category->IsExpanded();
            // A hidden option is not in the list, so this is the shown one before it, or -1 if
            // there is none.
            current = static_cast<int>(shown.size()) - 1;
        }
    // Say A, B and D are shown and a hidden C between B and D is chosen: current is 1, for B.
    // Forwards gives 2, for D. Backwards must stay at 1, as a step would skip B.
    const int next = current + (direction < 0 && !isChosenShown ? 0 : direction);
    // There is no wrapping at either end. With nothing chosen, forwards takes the first shown
    // option and backwards does nothing.
    if (next >= 0 && next < static_cast<int>(shown.size())) shown[next]->Select();
}

void ConfigSelectionPanel::ScrollTo(const ConfigOption& option) {
    const float visibleHeight = view->GetNode().Size().y;
    const float hiddenHeight = container->Size().y - visibleHeight;
    // Everything fits, so there is nothing to scroll, and the division below would have no valid
    // divisor.
    if (hiddenHeight <= 0) return;
    const Vector3 place = container->World().Inverse() * option.GetNode().WorldPosition();  // y is 0 at the top
    const float margin = option.GetNode().Size().y;
    const float hiddenAbove = (1 - view->Position().y) * hiddenHeight;
    // Moves no further than needed to keep the option a margin away from both edges. At 500 below
    // the top, with a margin of 40 and a view 300 high, the range is 240 to 460, so 0 becomes 240.
    // The view must be at least two margins high, or the bounds would be reversed.
    const float wanted = std::clamp(hiddenAbove, -place.y + margin - visibleHeight, -place.y - margin);
    // The view's position is 1 at the top and 0 at the bottom. Near the ends of the list the
    // wanted value can lie outside the range, hence the second clamp.
    if (wanted != hiddenAbove) view->SetPosition({0, 1 - std::clamp(wanted / hiddenHeight, 0.f, 1.f)});
}

void ConfigSelectionPanel::Describe(Fields& field) {
    Base::Describe(field);
    field("configNameText", configNameText);
    field("view", view);
    field("container", container);
    field("configCategoryMolde", configCategoryMolde);
    field.Call("SelectNextConfig", &ConfigSelectionPanel::SelectNextConfig);
    field.Call("SelectPreviousConfig", &ConfigSelectionPanel::SelectPreviousConfig);
}
