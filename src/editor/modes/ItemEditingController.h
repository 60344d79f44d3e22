#pragma once

#include <vector>

#include "board/model/config/CellConfig.h"
#include "editor/EditorGameplaySystem.h"

// A group of items in the panel.
struct EditorItemCategory {
    void Describe(Fields& field);
    bool HasItem(const BaseItemConfig& item) const;

    std::string categoryName;
    bool defaultIsExpanded = true;
    std::vector<ItemReference> items;
};

// Puts the chosen item on squares with the left button, and removes it with the right one.
class ItemEditingController : public EditorGameplaySystem {
  public:
    explicit ItemEditingController(EditorController& editorController);

    // All items. Those that no category names come last.
    const std::vector<EditorItemCategory>& ItemCategories() const { return itemCategories; }

    Ptr<const BaseItemConfig> CurrentItemConfig() const { return currentItemConfig; }
    void SetConfig(const BaseItemConfig& config) { currentItemConfig = config; }

    void Update(float dt) override;

  private:
    void ProcessAdding(IntVector2 position);
    void ProcessRemoving(IntVector2 position);
    // When a portal is placed or removed, the exit of the one that was there before no longer counts.
    void ForgetPortalExit(IntVector2 position) const;
    // The layer to which the chosen item belongs.
    std::vector<ItemReference>& LayerFor(IntVector2 position) const;
    bool IsOfCurrentType(const ItemReference& item) const;

    std::vector<EditorItemCategory> itemCategories;
    Ptr<const BaseItemConfig> currentItemConfig;
};
