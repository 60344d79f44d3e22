/*
 * Builds one group of items that can be folded away. Setup fills the shelf and then lays an option
 * over the place of each item. Whether the group is open is not stored separately: it is the
 * active state of the items node.
 */
#include "editor/view/ConfigCategory.h"

#include "board/view/BoardDimensions.h"
#include "editor/modes/ItemEditingController.h"
#include "editor/view/ItemShelf.h"
#include "kit/ValueType.h"

const Named<ConfigCategory, Base> named("Zoror3.LevelEditor.Presentation.ConfigCategory");

void ConfigCategory::Setup(const EditorItemCategory& category, Delegate<ConfigOption&> onSelected) {
    categoryNameText->SetText(category.categoryName);
    shelf->Setup(category.items, columns);
    // Rounds up: 7 items in 3 columns give (7 + 2) / 3 = 3 rows, and no items give 0. The number
    // of columns must not be 0.
    const std::size_t rows = (category.items.size() + columns - 1) / columns;
    items->SetHeight(static_cast<float>(rows) * BoardDimensions::CellSize * shelf->GetNode().Scale().y);
    // The shelf and the category share the index i, so each option lies over the picture of its
    // own item. The shelf must be filled before it is asked for places.
    for (std::size_t i = 0; i < category.items.size(); ++i) {
        Node& node = configOptionMolde->Copy(shelf->GetNode());
        node.SetPosition(shelf->PlaceOf(i));
        node.SetActive(true);
        configOptions.push_back(*node.Get<ConfigOption>());
        configOptions.back()->Setup(*category.items[i].Get(), shelf->IsSeen(i), onSelected);
    }
    // Goes through Expand, so that the mark beside the heading turns to fit the state from the
    // start.
    Expand(category.defaultIsExpanded);
}

bool ConfigCategory::IsExpanded() const { return items->IsActive(); }

void ConfigCategory::Expand(bool value) {
    items->SetActive(value);
    collapsedMark->SetAngle(value ? -90 : 0);
}

void ConfigCategory::Describe(Fields& field) {
    Base::Describe(field);
    field("categoryNameText", categoryNameText);
    field("collapsedMark", collapsedMark);
    field("items", items);
    field("shelf", shelf);
    field("configOptionMolde", configOptionMolde);
    field("columns", columns);
    field.Call("Toggle", &ConfigCategory::Toggle);
}
