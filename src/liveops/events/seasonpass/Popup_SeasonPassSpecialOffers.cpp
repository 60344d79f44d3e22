#include "liveops/events/seasonpass/Popup_SeasonPassSpecialOffers.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/events/common/ShowPackages.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "ui/transitions/GameTransitionManager.h"

namespace SeasonPass {

const Named<Popup_SeasonPassSpecialOffers, GameState> named("Popup_SeasonPassSpecialOffers");

void Popup_SeasonPassSpecialOffers::Setup(SeasonPassEventController& newSeason,
                                          const SeasonPassSpecialOffer& newOffer) {
    season = newSeason;
    offer = newOffer;
    ShowPackages(*packageMolde, *packageContainer, offer.packages, {*this, &Popup_SeasonPassSpecialOffers::Buy});
}

// If there are no badges to earn any more, the popup only closes. If that is because the season is over, the menu then
// says so.
void Popup_SeasonPassSpecialOffers::Buy(const std::shared_ptr<SeasonPassSpecialOfferShopPackage>& package) {
    if (!season->specialOffers.AreBadgesWanted()) return Close();
    const int offerIndex = static_cast<int>(std::ranges::find(offer.packages, package) - offer.packages.begin());
    season->specialOffers.PurchaseSpecialOffer(offer, offerIndex);
}

void Popup_SeasonPassSpecialOffers::ShowCelebration(int badgesCount) {
    celebrationBadgeText->SetText(std::to_string(badgesCount));
    shopPanel->SetActive(false);
    celebrationPanel->SetActive(true);
}

// A payment may arrive much later, in the middle of a level. The player then stays in the level.
void Popup_SeasonPassSpecialOffers::OnContinueClick() {
    Close();
    if (Transitions().IsInMap()) season->lobby.OpenLobby();
}

void Popup_SeasonPassSpecialOffers::Describe(Fields& field) {
    GameState::Describe(field);
    field("packageContainer", packageContainer);
    field("packageMolde", packageMolde);
    field("shopPanel", shopPanel);
    field("celebrationPanel", celebrationPanel);
    field("celebrationBadgeText", celebrationBadgeText);
    field.Call("OnContinueClick", &Popup_SeasonPassSpecialOffers::OnContinueClick);
}

}  // namespace SeasonPass
