#include "liveops/events/squidgame/SquidGamePopups.h"

#include "kit/Type.h"
#include "runtime/device/Device.h"

namespace SquidGame {

// Fills the event's small popups with texts and numbers, and opens web pages from two of them.
// Setup has to run before a click can be handled, since it supplies the controller or the address
// that OnOpenClick uses. The Describe methods tie the nodes and click handlers to the names by
// which the layouts refer to them.
const Named<Popup_SquidGamePreStep, GameState> namedPreStep("Popup_SquidGamePreStep");
const Named<Popup_SquidGameInfo, GameState> namedInfo("Popup_SquidGameInfo");
const Named<Popup_SquidGameGrandPrize, GameState> namedGrandPrize("Popup_SquidGameGrandPrize");
const Named<Popup_SquidGameParticipants, GameState> namedParticipants("Popup_SquidGameParticipants");

void Popup_SquidGamePreStep::Setup(SquidGameEventController& newSurvival) {
    survival = newSurvival;
    text->SetText(survival->Data().preStep.popupDescription);
    // OnOpenClick does not check the address again, so hiding the button is what keeps a missing
    // page from being opened.
    openButton->SetActive(Device::IsLink(survival->Data().preStep.popupUrl));
    // No time is left once the event has begun. If a step already runs by the clock but HasBegun
    // is still false, one second is given, so that the countdown does not end and close the popup
    // too early.
    const auto timeToWait = [this]() -> TimeSpan {
        if (survival->HasBegun()) return {};
        return survival->State().IsStep() ? std::chrono::seconds(1) : survival->GetRemainedTime();
    };
    // Set before the timer starts, so that the handler is in place even if no time is left.
    remainedTime->OnTimerFinished = {*this, &Popup_SquidGamePreStep::Close};
    remainedTime->StartTimer({*survival, timeToWait});
}

void Popup_SquidGamePreStep::OnOpenClick() {
    ServiceLocator::Find<Device>().OpenLink(survival->Data().preStep.popupUrl);
    survival->SendAnalytics("OpenPreStepLink");
    Close();
}

void Popup_SquidGamePreStep::Describe(Fields& field) {
    GameState::Describe(field);
    field("text", text);
    field("openButton", openButton);
    field("remainedTime", remainedTime);
    field.Call("OnOpenClick", &Popup_SquidGamePreStep::OnOpenClick);
}

void Popup_SquidGameInfo::Setup(const std::string& newUrl) {
    // Kept as a copy, because the click comes long after this call.
    url = newUrl;
    openButton->SetActive(Device::IsLink(url));
}

void Popup_SquidGameInfo::OnOpenClick() { ServiceLocator::Find<Device>().OpenLink(url); }

void Popup_SquidGameInfo::Describe(Fields& field) {
    GameState::Describe(field);
    field("openButton", openButton);
    field.Call("OnOpenClick", &Popup_SquidGameInfo::OnOpenClick);
}

void Popup_SquidGameGrandPrize::Setup(int grandPrize, std::string_view lotteryReward) {
    grandPrizeText->SetText(std::to_string(grandPrize));
    lotteryRewardText->SetText(lotteryReward);
}

void Popup_SquidGameGrandPrize::Describe(Fields& field) {
    GameState::Describe(field);
    field("grandPrizeText", grandPrizeText);
    field("lotteryRewardText", lotteryRewardText);
}

void Popup_SquidGameParticipants::Setup(int participants) { participantsText->SetText(std::to_string(participants)); }

void Popup_SquidGameParticipants::Describe(Fields& field) {
    GameState::Describe(field);
    field("participantsText", participantsText);
}

}  // namespace SquidGame
