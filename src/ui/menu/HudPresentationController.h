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
    bool IsCovered() const { return bool(cover); }  // by that of a screen which opened later

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void OnDestroyed() override;

  private:
    void UpdateAll();
    void SetAlpha(float alpha);

    Ref<Node> hudParent;
    std::vector<Ref<HudElement>> hudElements;
    Ref<Node> eventProgressHudParent;
    std::vector<Ref<HudPresentationController>> covered;  // those of the screens below, which would shine through
    Ref<HudPresentationController> cover;
    Hears<UpdateGUIEvent> guiUpdated{*this, &HudPresentationController::UpdateAll};
};
