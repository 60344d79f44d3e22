/*
 * Previews the premium rewards up to the current step and connects the package to the purchase of
 * the simple ticket. The result does not come back to this popup directly: it goes to the running
 * season's purchasingOffer. ShowCelebration then swaps the shop for the celebration, whose close
 * button leads to the lobby.
 */
#include "liveops/events/seasonpass/Popup_SeasonPassGoldenTicketPurchasingOffer.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/events/common/ForRunning.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "ui/rewards/RewardPresentationFactory.h"

namespace SeasonPass {

const Named<Popup_SeasonPassGoldenTicketPurchasingOffer, GameState> named(
    "Popup_SeasonPassGoldenTicketPurchasingOffer");

void Popup_SeasonPassGoldenTicketPurchasingOffer::Setup(SeasonPassEventController& newSeason) {
    // SetupRewards and the purchase both read season, so it is set first.
    season = newSeason;
    SetupRewards();
    const auto buy = [this](const auto&) {
        // The callback receives the running controller and captures nothing, so it does not depend
        // on this popup still being open.
        season->ticket.PurchaseSimpleGoldenTicket(
            "SeasonPass_GoldenTicketPurchasingOffer",
            ForRunning<SeasonPassEventController>([](auto& running) { running.purchasingOffer.OnPurchased(); }));
    };
    simplePackage->Setup(season->ticket.Simple(), {*this, buy});
    simplePackage->PlayAppearAnimation();
}

void Popup_SeasonPassGoldenTicketPurchasingOffer::SetupRewards() {
    const RewardPresentationFactory factory;
    bool isFirst = true;
    for (const Ptr<const SeasonPassRewardBundle> bundle : season->steps.GetAllPremiumRewardsUntilCurrentStep()) {
        Node& place = rewardMolde->Copy(*rewardParent);
        place.SetActive(true);
        // The first bundle's place shows the ticket's own picture, whatever the bundle holds. An
        // empty bundle later on still takes up a place: of three with the second empty, the row
        // shows the ticket, a gap and the third reward.
        if (std::exchange(isFirst, false))
            firstRewardMolde->Copy(place).SetActive(true);
        else if (!bundle->IsEmpty())
            factory.GenerateRewardPresentation(RewardPresentationType::BottomValue, bundle->GetReward(), place);
    }
}

void Popup_SeasonPassGoldenTicketPurchasingOffer::ShowCelebration() {
    shopPanel->SetActive(false);
    celebrationPanel->SetActive(true);
}

void Popup_SeasonPassGoldenTicketPurchasingOffer::OnCelebrationCloseClick() {
    Close();
    season->lobby.OpenLobby();
}

void Popup_SeasonPassGoldenTicketPurchasingOffer::Describe(Fields& field) {
    GameState::Describe(field);
    field("simplePackage", simplePackage);
    field("rewardParent", rewardParent);
    field("rewardMolde", rewardMolde);
    field("firstRewardMolde", firstRewardMolde);
    field("shopPanel", shopPanel);
    field("celebrationPanel", celebrationPanel);
    field.Call("OnCelebrationCloseClick", &Popup_SeasonPassGoldenTicketPurchasingOffer::OnCelebrationCloseClick);
}

}  // namespace SeasonPass
