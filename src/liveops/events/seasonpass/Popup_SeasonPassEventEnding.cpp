/*
 * Shows one of two confirm buttons, depending on whether rewards are to be handed over, and
 * reports the click to whoever set it up. Both cases share one handler, so the caller's delegate
 * decides what follows.
 */
#include "liveops/events/seasonpass/Popup_SeasonPassEventEnding.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

namespace SeasonPass {

const Named<Popup_SeasonPassEventEnding, GameState> named("Popup_SeasonPassEventEnding");

void Popup_SeasonPassEventEnding::Setup(bool shouldShowGetRewardsButton, const LanguageBasedString& seasonTitle,
                                        Delegate<> newOnConfirmClicked) {
    titleText->SetText(seasonTitle.GetValue());
    confirmButton->SetActive(!shouldShowGetRewardsButton);
    confirmAndGetRewardsButton->SetActive(shouldShowGetRewardsButton);
    onConfirmClicked = std::move(newOnConfirmClicked);
}

void Popup_SeasonPassEventEnding::OnConfirmClick() {
    // Taken out before Close, so the call below needs nothing from the closed popup, and a second
    // click cannot run it again.
    const Delegate<> confirmed = std::exchange(onConfirmClicked, {});
    Close();
    confirmed();
}

void Popup_SeasonPassEventEnding::Describe(Fields& field) {
    GameState::Describe(field);
    field("titleText", titleText);
    field("confirmButton", confirmButton);
    field("confirmAndGetRewardsButton", confirmAndGetRewardsButton);
    field.Call("OnConfirmClick", &Popup_SeasonPassEventEnding::OnConfirmClick);
}

}  // namespace SeasonPass
