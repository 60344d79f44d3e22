#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

namespace Clan {

// A page of the clan's main popup.
class ClanTabPage : public Base {
  public:
    virtual void RefreshVisual() {}  // called each time the page is chosen
};

// One of several buttons that choose a page.
class ClanTabButton : public Base {
  public:
    void Setup(std::string_view label, Delegate<> newOnClick);
    void SetOnClick(Delegate<> newOnClick) { onClick = std::move(newOnClick); }
    void SetHighlightState(bool shouldHighlight);
    void OnClick() { onClick(); }

    void Describe(Fields& field) override;

  private:
    Ref<Image> background;
    Ref<TextAdapter> text;
    std::string normalSprite, highlightedSprite;
    Delegate<> onClick;
};

}  // namespace Clan
