#include "economy/view/Popup_Life.h"

#include "ads/AdvertisementPlacementsManager.h"
#include "economy/GameProfiler.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "social/ReferralCenter.h"
#include "ui/menu/LifeInbox.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

bool IsAdvertAvailable() { return Adverts().IsAvailable<LifePopupAdPlacement>(); }

Ptr<FreeLifeShareSegment> ShareSegmentOfLives() { return Referrals().GetSegment<FreeLifeShareSegment>(); }

void TellOfNewLives() { Popup_ConfirmBox::Tell(Localized("Message/LifePopup/YouGotThreeLives")); }

}  // namespace

const Named<Popup_Life, GameState> named("Popup_Life");

void Popup_Life::Setup(Delegate<> newUpdateGui) {
    updateGui = std::move(newUpdateGui);
    ShowPrice();
    inboxOpenerButton->SetActive(ServiceLocator::Has<LifeInbox>() && ServiceLocator::Find<LifeInbox>().IsAvailable());
}

void Popup_Life::Start() {
    ShowLives(Profile().LifeCount());
    ShowTimer(static_cast<int>(Profile().LifeRefillTimer()));
    countChanges = Profile().OnLifeCountChangeEvent.Connect(*this, &Popup_Life::ShowLives);
    timerChanges = Profile().OnLifeTimerChangeEvent.Connect(*this, &Popup_Life::ShowTimer);
}

void Popup_Life::ShowLives(int count) {
    const bool isInfinite = ServiceLocator::Find<LifeManager>().IsInInfiniteLife();
    energyCountText->GetNode().SetActive(!isInfinite);
    infiniteHeartImage->GetNode().SetActive(isInfinite);

    const bool isFull = count >= Profile().GetMaxLifeCount();
    const bool hasAdvert = IsAdvertAvailable();
    ShowCount(count, isFull, hasAdvert);
    const Ptr<FreeLifeShareSegment> shareSegment = ShareSegmentOfLives();
    lifeShareSegmentButtonSceneNode->SetActive(!isFull && !hasAdvert && shareSegment && shareSegment->IsAvailable());
}

void Popup_Life::OnBuyButtonClick() {
    const auto refill = [] { Profile().FullLifeCount(); };
    if (!Buy("buy heart", refill, "map", updateGui, "Message/LifePopup/LifesIsFull")) return;
    ShowLives(Profile().LifeCount());
    updateGui();
}

void Popup_Life::GetLifeByWatchingVideoAd() {
    auto& adverts = Adverts();
    adverts.Play<LifePopupAdPlacement>({}, {adverts, TellOfNewLives}, {});
}

void Popup_Life::GetLifeByShare() {
    ShareSegmentOfLives()->Share({*this, [](const Reward&) { TellOfNewLives(); }}, {});
}

void Popup_Life::OpenInboxPopup() {
    Close();
    ServiceLocator::Find<LifeInbox>().OpenInbox();
}

void Popup_Life::Describe(Fields& field) {
    RefillPopup::Describe(field);
    field("infiniteHeartImage", infiniteHeartImage);
    field("lifeShareSegmentButtonSceneNode", lifeShareSegmentButtonSceneNode);
    field("inboxOpenerButton", inboxOpenerButton);
    field.Call("OnBuyButtonClick", &Popup_Life::OnBuyButtonClick);
    field.Call("GetLifeByWatchingVideoAd", &Popup_Life::GetLifeByWatchingVideoAd);
    field.Call("GetLifeByShare", &Popup_Life::GetLifeByShare);
    field.Call("OpenInboxPopup", &Popup_Life::OpenInboxPopup);
}
