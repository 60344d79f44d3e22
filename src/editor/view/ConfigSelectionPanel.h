#pragma once

#include "editor/modes/ItemEditingController.h"
#include "editor/view/ConfigCategory.h"
#include "runtime/interface/ScrollView.h"

// All items that can be put on a board, in the order in which levels introduce them. At most one is chosen.
class ConfigSelectionPanel : public Base {
  public:
    void Setup(ItemEditingController& newItemEditing);

    // Hidden items are skipped.
    void SelectNextConfig() { Step(1); }
    void SelectPreviousConfig() { Step(-1); }

    void Describe(Fields& field) override;

  private:
    void SetConfig(ConfigOption& option);
    void Step(int direction);
    void ScrollTo(const ConfigOption& option);

    Ref<Text> configNameText;
    Ref<ScrollView> view;
    Ref<Node> container;
    Ref<Node> configCategoryMolde;
    Ref<ItemEditingController> itemEditing;
    std::vector<Ref<ConfigCategory>> categories;
};
