/*
 * Builds the item categories for the panel and edits the item layers of squares. The constructor
 * loads the authored categories, links their items to the catalogue and gathers the rest under one
 * last category. After that, Update applies clicks with the chosen item: LayerFor picks the list
 * in the square's config, which is changed in place, and UpdateBoardFor then brings the board in
 * line.
 */
#include "editor/modes/ItemEditingController.h"

#include <algorithm>
#include <fmt/format.h>

#include "board/engine/QueryUtilities.h"
#include "board/model/config/AttachmentItems.h"
#include "board/model/config/FloorItems.h"
#include "board/model/config/LevelCatalogue.h"
#include "board/model/kinds/Buried.h"
#include "editor/EditorController.h"
#include "foundation/base/AssetReader.h"
#include "kit/Log.h"

namespace {

// Read from assets/editor/items.json.
struct AuthoredCategories {
    void Describe(Fields& field) { field("itemCategories", itemCategories); }

    std::vector<EditorItemCategory> itemCategories;
};

bool GrowsOnGround(const ItemReference& item) {
    // A reference without an item is treated as type None and so gives false.
    switch (item.Get() ? item.Get()->GetItemType() : ItemType::None) {
        case ItemType::GrassItem:
        case ItemType::Hedge:
        case ItemType::IvyRoot:
            return true;
        default:
            return false;
    }
}

}  // namespace

void EditorItemCategory::Describe(Fields& field) {
    field("categoryName", categoryName);
    field("defaultIsExpanded", defaultIsExpanded);
    field("items", items);
}

bool EditorItemCategory::HasItem(const BaseItemConfig& item) const {
    // Compares ids, so it does not matter whether the references have been resolved.
    return std::ranges::find(items, item.id, &ItemReference::Id) != items.end();
}

ItemEditingController::ItemEditingController(EditorController& editorController)
    : EditorGameplaySystem(editorController) {
    const ItemCatalogue& catalogue = ServiceLocator::Find<LevelCatalogue>().Items();
    // If nothing can be loaded, the list stays empty and the catalogue's items all end up in
    // "Others", except the type left out below.
    if (const auto authored = Load<AuthoredCategories>("editor/items"))
        itemCategories = std::move(authored->itemCategories);
    for (EditorItemCategory& category : itemCategories) {
        for (ItemReference& item : category.items) {
            item.Resolve(catalogue.Find(item.Id()));
            if (!item.Get()) LogError(fmt::format("editor/items: there is no item \"{}\"", item.Id()));
        }
        // Runs after the loop, as erasing inside it would upset the iteration. Later code can then
        // rely on each listed item being present.
        std::erase_if(category.items, [](const ItemReference& item) { return !item.Get(); });
    }
    EditorItemCategory others;
    others.categoryName = "Others";
    // "Others" joins itemCategories only after this loop, so the search covers just the authored
    // categories.
    for (const auto& item : catalogue.All())
        if (item->GetItemType() != ItemType::MugEnterItem &&  // no board needs it
            std::ranges::none_of(itemCategories, [&](const auto& category) { return category.HasItem(*item); }))
            others.items.emplace_back(*item);
    itemCategories.push_back(std::move(others));
    // Also drops an authored category whose items were all unknown, and "Others" if nothing was
    // left for it.
    std::erase_if(itemCategories, [](const EditorItemCategory& category) { return category.items.empty(); });
}

void ItemEditingController::Update(float) {
    // LayerFor and IsOfCurrentType use the chosen item without a test, so no click may be handled
    // before there is one.
    if (!currentItemConfig) return;
    for (const IntVector2 position : Clicks().leftClickedCellStacks) ProcessAdding(position);
    for (const IntVector2 position : Clicks().rightClickedCellStacks) ProcessRemoving(position);
}

void ItemEditingController::ForgetPortalExit(IntVector2 position) const {
    // Only a chosen portal entrance resets the exit; other items leave it as it is.
    if (As<const PortalEnterItemConfig>(currentItemConfig)) editorController.ConfigFor(position).portalExitIndex = -1;
}

std::vector<ItemReference>& ItemEditingController::LayerFor(IntVector2 position) const {
    CellConfig& cell = editorController.ConfigFor(position);
    return IsCellLayer(currentItemConfig->GetItemType()) ? cell.cItemsArr : cell.itemsArr;
}

bool ItemEditingController::IsOfCurrentType(const ItemReference& item) const {
    return item.Get() && item.Get()->GetItemType() == currentItemConfig->GetItemType();
}

// Replaces the top item if it is of the same type.
void ItemEditingController::ProcessAdding(IntVector2 position) {
    ForgetPortalExit(position);
    std::vector<ItemReference>& layer = LayerFor(position);
    // Only the top item is compared, and by type, not id. With A and B of different types, adding
    // A to [B, A] leaves [B, A], but adding it to [A, B] gives [A, B, A].
    if (!layer.empty() && IsOfCurrentType(layer.back())) layer.pop_back();
    layer.emplace_back(*currentItemConfig);
    editorController.UpdateBoardFor(position);
}

// Removes the lowest one. Ground stays if something grows on it, as nothing could lie there once that is cleared.
// Ground under a cat's path stays if something is buried in it, as that would remain in the level without being seen.
void ItemEditingController::ProcessRemoving(IntVector2 position) {
    ForgetPortalExit(position);
    std::vector<ItemReference>& layer = LayerFor(position);
    // Items before this point are out of reach of the removal.
    auto from = layer.begin();
    if (currentItemConfig->GetItemType() == ItemType::PrimaryItem) {
        const bool isAnyBuried =
            QueryUtilities::FindCell<BuriedCell>(At(position)) || QueryUtilities::FindCell<SlaveCell>(At(position));
        // Searches from the top for the highest item that holds the ground below it; base() then
        // points just above that item. In [ground, hedge, ground] the search starts at index 2 and
        // the upper ground goes, while in [ground, hedge] it starts at the end and nothing goes.
        // If no item matches, base() is the beginning and the whole layer is searched.
        from = std::find_if(layer.rbegin(), layer.rend(), [isAnyBuried](const ItemReference& item) {
                   return GrowsOnGround(item) || (isAnyBuried && As<const CatPathCellConfig>(item.Get()));
               }).base();
    }
    const auto lowest =
        std::find_if(from, layer.end(), [this](const ItemReference& item) { return IsOfCurrentType(item); });
    // Nothing of this type is within reach, so the layer stays unchanged and the board needs no
    // update.
    if (lowest == layer.end()) return;
    layer.erase(lowest);
    editorController.UpdateBoardFor(position);
}
