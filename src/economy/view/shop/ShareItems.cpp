/*
 * Shows the two places where the player can share for a reward: a tile in the shop, which only
 * passes its click to the delegate given in Setup, and a popup that runs the share itself and
 * closes afterwards. The popup needs Setup before ShareClick, as the click uses the segment stored
 * there.
 */
#include "economy/view/shop/ShareItems.h"

#include <fmt/format.h>

#include "economy/Events.h"
#include "economy/Rewards.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "ui/rewards/RewardGiving.h"

const Named<ShopShareSegmentItemController, Base> namedShopShareSegmentItemController(
    "Zoror3.Referral.ShopShareSegmentItemController");
const Named<Popup_ShopActiveShareSegment, GameState> namedPopup_ShopActiveShareSegment("Popup_ShopActiveShareSegment");

void ShopShareSegmentItemController::Setup(const Reward& reward, Delegate<> newOnShareButtonPressed) {
    // Just the number, such as 50, without a name or sign for the reward.
    rewardCountText->SetText(fmt::to_string(reward.count));
    onShareButtonPressed = std::move(newOnShareButtonPressed);
}

// The term is a localization key, taken from one of the two described strings, and not the text
// itself.
void ShopShareSegmentItemController::SetMode(bool isActive, std::string_view term) {
    shareButton->SetInteractable(isActive);
    shareButtonText->SetText(Localized(term));
}

void ShopShareSegmentItemController::Describe(Fields& field) {
    Base::Describe(field);
    field("shareString", shareString);
    field("comebackTomorrowString", comebackTomorrowString);
    field("shareButton", shareButton);
    field("shareButtonText", shareButtonText);
    field("rewardCountText", rewardCountText);
    field.Call("OnClick", &ShopShareSegmentItemController::OnClick);
}

void Popup_ShopActiveShareSegment::Setup(ShareSegment& newShareSegment) {
    shareSegment = newShareSegment;
    messageText->SetText(Localized("UI/Shop/ShareOffer", shareSegment->reward.GetReward()->count));
}

// What the player was paying for may have arrived meanwhile. Then the offer is over.
void Popup_ShopActiveShareSegment::ShareClick() {
    if (!shareSegment->IsAvailable()) return Close();
    shareSegment->Share({*this,
                         [this](const Reward& reward) {
                             // An EmptyReward brings nothing to show, so the coins are not
                             // refreshed and no reward appears, but the popup closes all the same.
                             if (!As<EmptyReward>(reward)) {
                                 Events().Propagate(UpdateGUIEvent(), this);
                                 Rewards::Show(reward);
                             }
                             Close();
                         }},
                        {});
}

void Popup_ShopActiveShareSegment::Describe(Fields& field) {
    GameState::Describe(field);
    field("messageText", messageText);
    field.Call("ShareClick", &Popup_ShopActiveShareSegment::ShareClick);
}
