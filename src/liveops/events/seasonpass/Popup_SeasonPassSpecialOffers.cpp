#include "liveops/events/seasonpass/Popup_SeasonPassSpecialOffers.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/events/common/ForRunning.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "ui/transitions/GameTransitionManager.h"
#include "ui/widgets/ShrinkToWidth.h"

namespace SeasonPass {

const Named<Popup_SeasonPassSpecialOffers, GameState> named("Popup_SeasonPassSpecialOffers");

void Popup_SeasonPassSpecialOffers::Setup(SeasonPassEventController& newSeason,
                                          const SeasonPassSpecialOffer& newOffer) {
    season = newSeason;
    offer = newOffer;
    for (int index = 0; const auto& package : offer.packages) {
        Node& card = packageMolde->GetNode().Copy(*packageContainer);
        card.SetActive(true);
        const auto presenter = card.Get<SeasonPassSpecialOfferShopPackagePresenter>();
        presenter->Setup(package, {*this, [this, index](const auto&) { Buy(index); }});
        presenter->PlayAppearAnimation();
        ++index;
    }
    ShrinkToWidth(*packageContainer, packageContainer->Size().x);
}

// Once the season is over this leads to the menu, which says so.
void Popup_SeasonPassSpecialOffers::Buy(int offerIndex) {
    if (!season->specialOffers.AreBadgesWanted()) return Close();
    const int badges = offer.packages.at(offerIndex)->badgeCountAwarded;
    const auto celebrate = [badges](SeasonPassEventController& running) { running.specialOffers.Celebrate(badges); };
    season->specialOffers.PurchaseSpecialOffer(offer, offerIndex, ForRunning<SeasonPassEventController>(celebrate));
}

void Popup_SeasonPassSpecialOffers::ShowCelebration(int badgesCount) {
    celebrationBadgeText->SetText(std::to_string(badgesCount));
    shopPanel->SetActive(false);
    celebrationPanel->SetActive(true);
}

// Badges may be paid for long after, in the middle of a level, which goes on.
void Popup_SeasonPassSpecialOffers::OnContinueClick() {
    ServiceLocator::Find<GameTransitionManager>().IsInMap() ? season->lobby.OpenLobby() : Close();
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
