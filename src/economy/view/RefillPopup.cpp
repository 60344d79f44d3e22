#include "economy/view/RefillPopup.h"

#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "analytics/PlayerEvents.h"
#include "economy/view/Purchase.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

const Named<RefillPopup, GameState> named("RefillPopup");

void RefillPopup::ShowPrice() { priceText->SetText(fmt::to_string(fullPrice)); }

void RefillPopup::ShowCount(int count, bool isFull, bool hasAdvert) {
    energyCountText->SetText(fmt::to_string(count));
    fullLifeInfoSceneNode->SetActive(isFull);
    for (const Ref<Node>& node : {getLifeInfoSceneNode, addLifeCounterLabelSceneNode, purchaseButtonSceneNode})
        node->SetActive(!isFull);
    videoAdButtonSceneNode->SetActive(!isFull && hasAdvert);
}

void RefillPopup::ShowTimer(int remainTime) {
    addLifeCounterText->SetText(fmt::format("{:02}:{:02}", remainTime / 60, remainTime % 60));
}

bool RefillPopup::Buy(std::string_view reason, const std::function<void()>& refill, std::string_view page,
                      Delegate<> onShopped, std::string_view termOfSuccess) {
    // Created first, as it reports what the player had before.
    const AnalyticsData_Heart_Refill_Coin refilled(-fullPrice);
    if (!Purchase::Pay(fullPrice, reason, refill, page, std::move(onShopped))) return false;
    AnalyticsManager::SendEvent(refilled);
    Popup_ConfirmBox::Tell(Localized(termOfSuccess));
    return true;
}

void RefillPopup::Describe(Fields& field) {
    GameState::Describe(field);
    field("fullPrice", fullPrice);
    field("energyCountText", energyCountText);
    field("addLifeCounterText", addLifeCounterText);
    field("addLifeCounterLabelSceneNode", addLifeCounterLabelSceneNode);
    field("fullLifeInfoSceneNode", fullLifeInfoSceneNode);
    field("getLifeInfoSceneNode", getLifeInfoSceneNode);
    field("purchaseButtonSceneNode", purchaseButtonSceneNode);
    field("priceText", priceText);
    field("videoAdButtonSceneNode", videoAdButtonSceneNode);
}
