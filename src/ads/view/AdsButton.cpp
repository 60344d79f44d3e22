#include "ads/view/AdsButton.h"

#include <cmath>

#include "ads/AdvertisementPlacementsManager.h"
#include "economy/Events.h"
#include "foundation/platform/DeviceService.h"
#include "kit/ValueType.h"
#include "server/ITimeManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/RewardGiving.h"

namespace {

bool IsOnline() { return ServiceLocator::Find<Device>().IsOnline(); }

std::string RemainingTimeMessage(TimeSpan left) {
    const double seconds = std::ceil(std::chrono::duration<double>(left).count());
    const double hours = seconds / 3600;
    if (hours > 1)
        return Localized("Message/MainMenuAd/HoursLeftToAvailability", static_cast<int>(std::nearbyint(hours)));
    const int minutes = static_cast<int>(std::nearbyint(seconds / 60));
    return Localized("Message/MainMenuAd/MinutesLeftToAvailability", std::max(minutes, 1));
}

template <class Placement>
class AdsButtonFor : public AdsButton {
  protected:
    Ptr<TimeBasedAdPlacement> AdPlacement() const override { return Adverts().Find<Placement>(); }
    void Play(Delegate<> onSuccess) override { Adverts().Play<Placement>({}, std::move(onSuccess), {}); }
};

class AdsMainMenuButton : public AdsButtonFor<MainMenuAdPlacement> {};

// Removes itself if there is no advert.
class TaskPopupAdsButtonPresenter : public AdsButtonFor<TaskPopupAdPlacement> {
  protected:
    void OnCreated() override {
        const bool hasAdverts = ServiceLocator::Has<AdvertisementPlacementsManager>();
        if (!hasAdverts || !Adverts().IsAvailable<TaskPopupAdPlacement>()) GetNode().Destroy();
    }
    void OnAdsShownSuccessfully() override { GetNode().Destroy(); }
};

const Named<AdsMainMenuButton, Base> namedMenuButton("AdsMainMenuButton");
const Named<TaskPopupAdsButtonPresenter, Base> namedTaskButton("TaskPopupAdsButtonPresenter");

}  // namespace

Routine AdsButton::UpdateDisplay() {
    for (;; co_await Seconds(1)) {
        const Ptr<TimeBasedAdPlacement> placement = IsOnline() ? AdPlacement() : nullptr;
        const bool isReady = placement && placement->IsAvailable();
        const bool isResting = placement && !isReady && placement->AreConditionsElseThanTimeSatisfied();
        visualForIsReady->SetActive(isReady);
        if (isResting && !remainedTimePresenter->IsTimerStarted())
            remainedTimePresenter->StartTimer({*this, [this] {
                                                   const Ptr<TimeBasedAdPlacement> resting = AdPlacement();
                                                   return resting
                                                              ? resting->GetRemainingTimeTillNextPossibleAvailability()
                                                              : TimeSpan();
                                               }});
        else if (!isResting)
            remainedTimePresenter->Stop();
    }
}

// The server's clock decides whether an advert is available, so it is synchronized first.
void AdsButton::OnClick() {
    if (!IsOnline()) return Popup_ConfirmBox::Tell(Localized("Message/Network/AskForInternet"));
    waiting.BegingWaiting();
    ServerTime().TrySyncTimeWithServer({*this, &AdsButton::HandleAdsShowRequested});
}

void AdsButton::HandleAdsShowRequested() {
    waiting.CloseWaiting();
    const Ptr<TimeBasedAdPlacement> placement = AdPlacement();
    if (placement && placement->IsAvailable()) {
        if (!asksFirst) return Watch(true);
        return Popup_ConfirmBox::Ask(Localized("Message/Advertisement/AskToWatchVideo"), {*this, &AdsButton::Watch});
    }
    Popup_ConfirmBox::Tell(placement && placement->AreConditionsElseThanTimeSatisfied()
                               ? RemainingTimeMessage(placement->GetRemainingTimeTillNextPossibleAvailability())
                               : Localized("Message/MainMenuAd/AdPlacementNonTimeBasedConditionsAreNotSatisfied"));
}

void AdsButton::Watch(bool isWanted) {
    const Ptr<TimeBasedAdPlacement> placement = isWanted ? AdPlacement() : nullptr;
    if (!placement) return;
    Play({Adverts(), [button = Ref(*this), rewards = placement->Rewards()] {
              if (button) button->OnAdsShownSuccessfully();
              Rewards::Show(rewards, {}, {.delayBeforeClosing = 1});
          }});
}

void AdsButton::Describe(Fields& field) {
    Base::Describe(field);
    field("visualForIsReady", visualForIsReady);
    field("remainedTimePresenter", remainedTimePresenter);
    field("asksFirst", asksFirst);
    field.Call("OnClick", &AdsButton::OnClick);
}
