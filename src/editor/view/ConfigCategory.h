#pragma once

#include <vector>

#include "editor/view/ConfigOption.h"

struct EditorItemCategory;
class ItemShelf;

// Items that belong together, below a heading that shows or hides them.
class ConfigCategory : public Base {
  public:
    void Setup(const EditorItemCategory& category, Delegate<ConfigOption&> onSelected);

    bool IsExpanded() const;
    void Expand(bool value);
    const std::vector<Ref<ConfigOption>>& Options() const { return configOptions; }

    void Describe(Fields& field) override;

  private:
    void Toggle() { Expand(!IsExpanded()); }

    Ref<Text> categoryNameText;
    Ref<Node> collapsedMark;
    Ref<Node> items;  // as high as their rows
    Ref<ItemShelf> shelf;
    Ref<Node> configOptionMolde;
    int columns = 1;
    std::vector<Ref<ConfigOption>> configOptions;
};
