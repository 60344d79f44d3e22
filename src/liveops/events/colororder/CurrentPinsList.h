#pragma once

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/interface/Image.h"

namespace ColorOrder {

// A pin in the tray.
class PinListItem : public Base {
  public:
    void Setup(int newColor, Delegate<int> newOnClick);
    void PopIn(float delay);
    int Color() const { return color; }
    Node& Pin() const { return pin->GetNode(); }
    void Place(Vector3 place);    // can be touched there at once
    void GlideTo(Vector3 place);  // and is seen to come there

    void OnClick() { onClick(color); }
    void Describe(Fields& field) override;

  private:
    int color = 0;
    Delegate<int> onClick;
    Ref<Node> contents;
    Ref<Image> pin;
};

// The tray: the pins that the row lacks. They close up when one is taken.
class CurrentPinsList : public Base {
  public:
    void Setup(Delegate<int> newOnClick) { onClick = std::move(newOnClick); }
    void Show(const std::vector<int>& colors);  // those that are new pop in, one after another
    Vector3 Take(int color);                    // tells where in the world it was
    PinListItem& Add(int color);

    void Describe(Fields& field) override;

  private:
    void CloseUp();

    Delegate<int> onClick;
    std::vector<Ref<PinListItem>> items;
    Ref<PinListItem> pinMolde;
    float pitch = 92;
};

}  // namespace ColorOrder
