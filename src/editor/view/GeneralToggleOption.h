#pragma once

#include <string_view>

#include "foundation/platform/Base.h"
#include "runtime/interface/Text.h"
#include "runtime/interface/Toggle.h"

// One of several choices in the editor's panels. At most one of a group is on.
class GeneralToggleOption : public Base {
  public:
    void Setup(std::string_view name, Delegate<> onSelected, Delegate<> onUnselected = {});
    void Show(bool isOn) { GetNode().Get<Toggle>()->SetOn(isOn, Notice::Silent); }

    void Describe(Fields& field) override;

  private:
    Ref<Text> nameText;
};
