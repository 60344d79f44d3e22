#pragma once

#include "ads/view/placements/Placements.h"
#include "foundation/platform/Base.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/popups/Popup_WaitBox.h"

// A button that pays for an advert. While it rests it counts down, and while nothing can come it shows neither.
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
    bool asksFirst = false;  // whether a video is wanted, as some stores demand
    WaitingScreenController waiting;
};
