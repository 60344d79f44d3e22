#pragma once

#include "ads/view/placements/Placements.h"
#include "foundation/platform/Base.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/popups/Popup_WaitBox.h"

// A button that rewards the player for watching an advert. After that it counts down to the next one. While no advert
// can come, it shows neither.
class AdsButton : public Base {
  public:
    void OnClick();

    void Describe(Fields& field) override;

  protected:
    void Start() override { StartRoutine(UpdateDisplay()); }

    virtual Ptr<TimeBasedAdPlacement> AdPlacement() const = 0;
    virtual void Play(Delegate<> onSuccess) = 0;
    virtual void OnAdsShownSuccessfully() {}

  private:
    Routine UpdateDisplay();
    void HandleAdsShowRequested();
    void Watch(bool isWanted);

    Ref<Node> visualForIsReady;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    bool asksFirst = false;  // asks whether the player wants a video, as some stores demand
    WaitingScreenController waiting;
};
