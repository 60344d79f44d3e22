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
    void UpdateHud(HudType type);  // reads the amount again

    Ptr<Node> GetEventProgressHudParent() const { return eventProgressHudParent.Get(); }
    bool IsCovered() const { return isCovered; }  // by the counters of a screen that opened later

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void OnDestroyed() override { ShowNewest(); }

  private:
    static void ShowNewest();
    void UpdateAll();
    void SetAlpha(float alpha);

    Ref<Node> hudParent;
    std::vector<Ref<HudElement>> hudElements;
    Ref<Node> eventProgressHudParent;
    int layer = 0;  // higher than those of all that were there before
    bool isCovered = false;
    Hears<UpdateGUIEvent> guiUpdated{*this, &HudPresentationController::UpdateAll};
};
