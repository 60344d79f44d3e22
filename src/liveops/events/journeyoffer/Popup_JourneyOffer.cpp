#include "liveops/events/journeyoffer/Popup_JourneyOffer.h"

#include <algorithm>
#include <cmath>

#include "economy/GameProfiler.h"
#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/journeyoffer/JourneyOfferEventController.h"
#include "runtime/interface/Layout.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"
#include "ui/MoneyStringFormatting.h"

namespace JourneyOffer {

const Named<Popup_JourneyOffer, GameState> named("Popup_JourneyOffer");

namespace {

constexpr int LastInFirstView = 2;  // the last step, counted from 0, that is in view without scrolling

std::string PriceOf(const JourneyOfferEventPackage& package) {
    return MoneyUtilities::IsValid(package.price) ? MoneyStringFormatting::FormatMoneyToString(package.price)
                                                  : package.offlinePrice.GetValue();
}

}  // namespace

void Popup_JourneyOffer::Setup(JourneyOfferEventController& newOffer) {
    offer = newOffer;
    remainedTimePresenter->OnTimerFinished = {*this, [this] { purchaseButton->SetInteractable(offer->CanBuy()); }};
    remainedTimePresenter->OnTimerResumed = remainedTimePresenter->OnTimerFinished;
    remainedTimePresenter->StartTimer({offer->Data(), &BrisquelEventMetaData::GetRemainedTime});
    ShowPackage();
    ServiceLocator::Find<BrisquelShopCenter>().QueryPrices({*this, &Popup_JourneyOffer::ShowPackage}, {});
    AddItems();
    scrolled = rewardPlacement->Moved.Connect(*this, [this](Vector2) { HideBubble(); });
}

void Popup_JourneyOffer::ShowPackage() {
    refillSceneNode->SetActive(offer->RefillsLives());
    refillText->SetText(std::to_string(Profile().GetMaxLifeCount()));
    const std::string tag = offer->Package().tag.GetValue();
    discount->SetActive(!tag.empty());
    discountText->SetText(tag);
    const std::int64_t all = offer->CoinsOf(static_cast<int>(offer->Steps().size()));
    const std::int64_t now = offer->CoinsOf(offer->ReachedSteps());
    totalRewardText->SetText(Localized("JourneyOffer/Popup/Message", GroupedText(all), GroupedText(now)));
    totalPriceText->SetText(PriceOf(offer->Package()));
    purchaseButton->SetInteractable(offer->CanBuy());
}

void Popup_JourneyOffer::AddItems() {
    const JourneyOfferItem::Wins wins{offer->Stored().shownWins.Get(), offer->Stored().wins.Get()};
    int newsCount = 0;
    for (int index = 0; const JourneyOfferRewardBundleSteps& step : offer->Steps()) {
        JourneyOfferItem& item = *itemMolde->GetNode().Copy(*rewardPlacement->Content()).Get<JourneyOfferItem>();
        item.SetVisible(true);
        item.Setup(step, wins);
        if (item.HasNews()) item.SetDelay(visualUpdateDelayStep * newsCount++);
        item.Tapped = {*this, [this, &item] { ShowBubble(item); }};
        item.Reached = {*this, [this, index] { OnReached(index); }};
        if (step.winCount <= wins.shown)
            lastShown = index;
        else if (step.winCount <= wins.now)
            lastReached = index;
        items.push_back(item);
        ++index;
    }
    Layout::Rebuild(*rewardPlacement->Content());
}

void Popup_JourneyOffer::Start() {
    if (lastShown > LastInFirstView) rewardPlacement->Content()->SetAnchoredPosition({0, ScrollPlaceOf(lastShown)});
}

// Scrolls to each step that is reached, except the last one: the player should see it grow where it is.
void Popup_JourneyOffer::OnReached(int index) {
    const int end = static_cast<int>(items.size()) - autoScrollIgnoredItemCountFromEnd;
    if (index >= LastInFirstView && index < end && index != lastReached) ScrollTo(index);
}

float Popup_JourneyOffer::ScrollPlaceOf(int index) const {
    const Node& content = *rewardPlacement->Content();
    const float hidden = content.Size().y - rewardPlacement->GetNode().Size().y;
    const float first = items.front()->GetNode().AnchoredPosition().y;
    return std::clamp(first - items.at(index)->GetNode().AnchoredPosition().y, 0.f, std::max(hidden, 0.f));
}

// The player cannot drag the list meanwhile. Its ClipArea goes on clipping it.
void Popup_JourneyOffer::ScrollTo(int index) {
    Node& content = *rewardPlacement->Content();
    const float place = ScrollPlaceOf(index);
    if (std::abs(place - content.AnchoredPosition().y) <= 1) return;
    StopMotion(content);
    rewardPlacement->SetEnabled(false);
    const auto release = [this] { rewardPlacement->SetEnabled(true); };
    MoveTo(content, {0, place}, scrollMoveDuration, Space::Anchored).SetEase(Ease::Linear).OnComplete({*this, release});
}

void Popup_JourneyOffer::ShowBubble(const JourneyOfferItem& item) {
    bubbleText->SetText(item.BubbleText());
    bubble->SetWorldPosition(item.GetNode().WorldPosition());
    bubble->SetActive(true);
}

void Popup_JourneyOffer::OnPurchaseClick() { offer->Buy(); }

void Popup_JourneyOffer::Describe(Fields& field) {
    GameState::Describe(field);
    field("remainedTimePresenter", remainedTimePresenter);
    field("refillSceneNode", refillSceneNode);
    field("refillText", refillText);
    field("discount", discount);
    field("discountText", discountText);
    field("totalRewardText", totalRewardText);
    field("totalPriceText", totalPriceText);
    field("purchaseButton", purchaseButton);
    field("rewardPlacement", rewardPlacement);
    field("itemMolde", itemMolde);
    field("bubble", bubble);
    field("bubbleText", bubbleText);
    field("visualUpdateDelayStep", visualUpdateDelayStep);
    field("scrollMoveDuration", scrollMoveDuration);
    field("autoScrollIgnoredItemCountFromEnd", autoScrollIgnoredItemCountFromEnd);
    field.Call("OnPurchaseClick", &Popup_JourneyOffer::OnPurchaseClick);
}

}  // namespace JourneyOffer
