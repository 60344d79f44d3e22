/*
 * Shows the participants and the gift code of a season and brings them up to date whenever the
 * info popup or the ticket shop closes. The number of participants comes through a callback, and
 * the first answer replaces the `refreshing` node with the number.
 */
#include "liveops/events/seasonpass/lobby/SeasonPassLobbyBannersPresentation.h"

#include "liveops/events/seasonpass/Popup_SeasonPassGoldenTicketShop.h"
#include "liveops/events/seasonpass/Popup_SeasonPassInfo.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"

namespace SeasonPass {

const Named<SeasonPassLobbyBannersPresentation, Base> named("SeasonPassLobbyBannersPresentation");

void SeasonPassLobbyBannersPresentation::Setup(SeasonPassEventController& newSeason) {
    season = newSeason;
    participants->SetActive(season->data.statisticsCondition.whenAllPremiumRewardsPassed);
    giftCode->SetActive(!season->data.giftCode.GetValue().empty());
    closed = GameManager::Instance()->OnCloseState.Connect(*this, &SeasonPassLobbyBannersPresentation::OnPopupClosed);
    Refresh();
}

void SeasonPassLobbyBannersPresentation::OnPopupClosed(GameState& popup) {
    if (As<Popup_SeasonPassInfo>(popup) || As<Popup_SeasonPassGoldenTicketShop>(popup)) Refresh();
}

void SeasonPassLobbyBannersPresentation::Refresh() {
    // Set only with the ticket, which may have been bought in the shop that has just closed.
    if (season->IsGoldenTicketPurchased()) giftCodeText->SetText(season->data.giftCode.GetValue());
    season->statistics.GetParticipants({*this, &SeasonPassLobbyBannersPresentation::SetupParticipantsSection});
}

void SeasonPassLobbyBannersPresentation::SetupParticipantsSection(int count) {
    // Refresh does not turn this back on, so during later requests the old number stays visible.
    refreshing->SetActive(false);
    participantsText->GetNode().SetActive(true);
    participantsText->SetText(std::to_string(count));
}

void SeasonPassLobbyBannersPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("participants", participants);
    field("giftCode", giftCode);
    field("giftCodeText", giftCodeText);
    field("participantsText", participantsText);
    field("refreshing", refreshing);
}

}  // namespace SeasonPass
