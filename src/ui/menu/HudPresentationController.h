#pragma once

#include "foundation/base/Hears.h"
#include "foundation/platform/Base.h"
#include "ui/menu/HudElement.h"

struct UpdateGUIEvent;

// The resource counters of a screen. Rewards ask it where to fly.
class HudPresentationController : public Base {
  public:
    Ptr<HudElement> TryGetHudElement(HudType type) const;  // the first of its kind
    Ptr<HudElement> TryGetHudElement(const Type& rewardType) const;
    void UpdateHud(HudType type);  // reads the amount anew

    Ptr<Node> GetEventProgressHudParent() const { return eventProgressHudParent.Get(); }

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void UpdateAll();

    Ref<Node> hudParent;
    std::vector<Ref<HudElement>> hudElements;
    Ref<Node> eventProgressHudParent;
    Hears<UpdateGUIEvent> guiUpdated{*this, &HudPresentationController::UpdateAll};
};
