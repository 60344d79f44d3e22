#include "economy/view/Popup_Life.h"

#include <fmt/format.h>

#include "ads/AdvertisementPlacementsManager.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/PlayerEvents.h"
#include "economy/GameProfiler.h"
#include "economy/view/Purchase.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "social/ReferralCenter.h"
#include "ui/players/FxPresenter.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

GameProfiler& Profile() { return ServiceLocator::Find<GameProfiler>(); }

bool IsAdvertAvailable() {
    return ServiceLocator::Find<AdvertisementPlacementsManager>().IsAvailable<LifePopupAdPlacement>();
}

Ptr<FreeLifeShareSegment> ShareSegmentOfLives() {
    return ServiceLocator::Find<ReferralCenter>().GetSegment<FreeLifeShareSegment>();
}

}  // namespace

const Named<Popup_Life, GameState> named("Popup_Life");

void Popup_Life::Setup(Delegate<> newUpdateGui) {
    updateGui = std::move(newUpdateGui);
    priceText->SetText(fmt::to_string(fullHeartPrice));
}

void Popup_Life::Start() {
    ShowCount(Profile().LifeCount());
    ShowTimer(static_cast<int>(Profile().LifeRefillTimer()));
    countChanges = Profile().OnLifeCountChangeEvent.Connect(*this, &Popup_Life::ShowCount);
    timerChanges = Profile().OnLifeTimerChangeEvent.Connect(*this, &Popup_Life::ShowTimer);
}

void Popup_Life::ShowCount(int count) {
    const bool isInfinite = ServiceLocator::Find<LifeManager>().IsInInfiniteLife();
    energyCountText->GetNode().SetActive(!isInfinite);
    infiniteHeartImage->GetNode().SetActive(isInfinite);
    energyCountText->SetText(fmt::to_string(count));

    const bool isFull = count >= Profile().GetMaxLifeCount();
    fullLifeInfoSceneNode->SetActive(isFull);
    for (const Ref<Node>& node : {getLifeInfoSceneNode, addLifeCounterLabelSceneNode, purchaseButtonSceneNode})
        node->SetActive(!isFull);

    const Ptr<FreeLifeShareSegment> shareSegment = ShareSegmentOfLives();
    const bool hasAdvert = !isFull && IsAdvertAvailable();
    lifeVideoAdButtonSceneNode->SetActive(hasAdvert);
    lifeShareSegmentButtonSceneNode->SetActive(!isFull && !hasAdvert && shareSegment && shareSegment->IsAvailable());
}

void Popup_Life::ShowTimer(int remainTime) {
    addLifeCounterText->SetText(fmt::format("{:02}:{:02}", remainTime / 60, remainTime % 60));
}

void Popup_Life::OnBuyButtonClick() {
    FxPresenter::PlayClickAudio();
    const auto refill = [] { Profile().FullLifeCount(); };
    if (!Purchase::Pay(fullHeartPrice, "buy heart", refill, "map", updateGui)) return;
    AnalyticsManager::SendEvent(AnalyticsData_Heart_Refill_Coin(-fullHeartPrice));
    ShowCount(Profile().LifeCount());
    Popup_ConfirmBox::Tell(Localized("Message/LifePopup/LifesIsFull"));
    updateGui();
}

void Popup_Life::GetLifeByWatchingVideoAd() {
    FxPresenter::PlayClickAudio();
    ServiceLocator::Find<AdvertisementPlacementsManager>().Play<LifePopupAdPlacement>(
        {}, {*this, &Popup_Life::TellOfNewLives}, {});
}

void Popup_Life::GetLifeByShare() {
    ShareSegmentOfLives()->Share({*this, [this](const Reward&) { TellOfNewLives(); }}, {});
}

void Popup_Life::TellOfNewLives() { Popup_ConfirmBox::Tell(Localized("Message/LifePopup/YouGotThreeLives")); }

void Popup_Life::Back() {
    FxPresenter::PlayClickAudio();
    GameState::Back();
}

void Popup_Life::Describe(Fields& field) {
    GameState::Describe(field);
    field("fullHeartPrice", fullHeartPrice);
    field("energyCountText", energyCountText);
    field("infiniteHeartImage", infiniteHeartImage);
    field("addLifeCounterText", addLifeCounterText);
    field("addLifeCounterLabelSceneNode", addLifeCounterLabelSceneNode);
    field("fullLifeInfoSceneNode", fullLifeInfoSceneNode);
    field("getLifeInfoSceneNode", getLifeInfoSceneNode);
    field("purchaseButtonSceneNode", purchaseButtonSceneNode);
    field("priceText", priceText);
    field("lifeVideoAdButtonSceneNode", lifeVideoAdButtonSceneNode);
    field("lifeShareSegmentButtonSceneNode", lifeShareSegmentButtonSceneNode);
    field.Call("OnBuyButtonClick", &Popup_Life::OnBuyButtonClick);
    field.Call("GetLifeByWatchingVideoAd", &Popup_Life::GetLifeByWatchingVideoAd);
    field.Call("GetLifeByShare", &Popup_Life::GetLifeByShare);
}
