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
    void Place(Vector3 place);    // moves it there at once
    void GlideTo(Vector3 place);  // the same, but the player sees it move

    void OnClick() { onClick(color); }
    void Describe(Fields& field) override;

  private:
    int color = 0;
    Delegate<int> onClick;
    Ref<Node> contents;
    Ref<Image> pin;
};

// The tray with the pins that the row lacks. When one is taken, the others close the gap.
class CurrentPinsList : public Base {
  public:
    void Setup(Delegate<int> newOnClick) { onClick = std::move(newOnClick); }
    void Show(const std::vector<int>& colors);  // new ones pop in, one after another
    Vector3 Take(int color);                    // returns its world position
    PinListItem& Add(int color);

    void Describe(Fields& field) override;

  private:
    void CloseGaps();

    Delegate<int> onClick;
    std::vector<Ref<PinListItem>> items;
    Ref<PinListItem> pinMolde;
    float pitch = 92;
};

}  // namespace ColorOrder
