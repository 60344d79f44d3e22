/*
 * Fills the popups that open and close the event. The intro shows the multiplier, the purchases
 * left and the remaining time, and can lead on to the shop. The two end popups share one base and
 * its single text, and differ in the template that the controller picks.
 */
#include "liveops/events/doublecoin/DoubleCoinPopups.h"

#include "kit/ValueType.h"
#include "liveops/events/doublecoin/DoubleCoinEventController.h"
#include "shell/framework/Localization.h"

namespace DoubleCoin {

const Named<Popup_DoubleCoinIntro, GameState> namedIntro("Popup_DoubleCoinIntro");
const Named<Popup_DoubleCoinUsed, GameState> namedUsed("Popup_DoubleCoinUsed");
const Named<Popup_DoubleCoinFinish, GameState> namedFinish("Popup_DoubleCoinFinish");

void Popup_DoubleCoinIntro::Setup(const DoubleCoinEventController& event, Delegate<> newOpenShop) {
    openShop = std::move(newOpenShop);
    multiplierText->SetText(Localized("DoubleCoin/Multiplier", event.Multiplier()));
    // The number is taken once, when the popup is set up, whereas the timer below keeps running.
    messageText->SetText(Localized("DoubleCoin/Intro/Message", event.LeftUsage()));
    remainedTime->StartTimer({event.Data(), &BrisquelEventMetaData::GetRemainedTime});
}

void Popup_DoubleCoinIntro::OnOpenClick() {
    // This popup closes first, so that the shop does not open on top of it.
    Close();
    openShop();
}

void Popup_DoubleCoinIntro::Describe(Fields& field) {
    GameState::Describe(field);
    field("multiplierText", multiplierText);
    field("messageText", messageText);
    field("remainedTime", remainedTime);
    field.Call("OnOpenClick", &Popup_DoubleCoinIntro::OnOpenClick);
}

void Popup_DoubleCoinEnd::Setup(int multiplier) {
    multiplierText->SetText(Localized("DoubleCoin/Multiplier", multiplier));
}

void Popup_DoubleCoinEnd::Describe(Fields& field) {
    GameState::Describe(field);
    field("multiplierText", multiplierText);
}

}  // namespace DoubleCoin
