#pragma once

#include "board/model/config/CellConfig.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Text.h"
#include "runtime/interface/Toggle.h"

// An item that can be chosen. Its picture lies behind it. An item that is invisible on a board shows its name instead.
class ConfigOption : public Base {
  public:
    void Setup(const BaseItemConfig& newConfig, bool isSeen, Delegate<ConfigOption&> onSelected);

    const BaseItemConfig& Config() const { return *config; }
    void Select() { GetNode().Get<Toggle>()->SetOn(true); }

    void Describe(Fields& field) override;

  private:
    Ref<Text> text;
    Ptr<const BaseItemConfig> config;
};
