/*
 * Ties an item to a toggle: Setup names the node after the item, shows that name if there is no
 * picture, and reports the option whenever its toggle goes on.
 */
#include "editor/view/ConfigOption.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<ConfigOption, Base> named("Zoror3.LevelEditor.Presentation.ConfigOption");

void ConfigOption::Setup(const BaseItemConfig& newConfig, bool isSeen, Delegate<ConfigOption&> onSelected) {
    config = newConfig;
    GetNode().SetName(newConfig.id);
    text->SetText(isSeen ? "" : newConfig.id);
    GetNode().Get<Toggle>()->Changed.Add({*this, [this, onSelected](bool isOn) {
                                              // Going off is not reported, so when the choice
                                              // moves on, just the newly chosen option calls back.
                                              if (isOn) onSelected(*this);
                                          }});
}

void ConfigOption::Describe(Fields& field) {
    Base::Describe(field);
    field("text", text);
}
