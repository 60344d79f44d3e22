/*
 * Judges a typed code word and lets the player claim it. Predict is asked at each change of the
 * text, to switch the claim button, and on the use click, to show a mark and the eggs. Only the
 * claim click calls Use, with the text that is in the field at that moment.
 */
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerPrizeCode.h"

#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/NumberUtility.h"

namespace ChickenClicker {

const Named<Popup_ChickenClickerPrizeCode, GameState> named("Popup_ChickenClickerPrizeCode");

void Popup_ChickenClickerPrizeCode::Setup(ChickenClickerPrizeCodeHandler& newCodes) {
    codes = newCodes;
    inputField->Changed.Add({*this, [this](const std::string&) { OnTyped(); }});
    // Called once by hand, so that the marks and the button fit the text before anything is typed.
    OnTyped();
}

void Popup_ChickenClickerPrizeCode::OnTyped() {
    // A mark belongs to the text it was shown for, so it goes as soon as the text changes.
    HideMarks();
    const PrizeCodeUseResult result = codes->Predict(inputField->GetText());
    claimButton->SetInteractable(result.Status == PrizeCodeUseResultStatus::Success);
}

void Popup_ChickenClickerPrizeCode::HideMarks() {
    for (const Ref<Node>& mark : {invalidCode, repetitiveCode, successCode}) mark->SetActive(false);
}

void Popup_ChickenClickerPrizeCode::OnUseClick() {
    HideMarks();
    const PrizeCodeUseResult result = codes->Predict(inputField->GetText());
    invalidCode->SetActive(result.Status == PrizeCodeUseResultStatus::Invalid);
    repetitiveCode->SetActive(result.Status == PrizeCodeUseResultStatus::Repetitive);
    successCode->SetActive(result.Status == PrizeCodeUseResultStatus::Success);
    // Without a PrizeCode in the result the eggs text keeps its old value.
    if (result.PrizeCode) eggsText->SetText("+" + NumberUtility::Simplify(result.PrizeCode->eggs));
}

void Popup_ChickenClickerPrizeCode::OnClaimClick() {
    codes->Use(inputField->GetText());
    Close();
}

void Popup_ChickenClickerPrizeCode::Describe(Fields& field) {
    GameState::Describe(field);
    field("inputField", inputField);
    field("claimButton", claimButton);
    field("eggsText", eggsText);
    field("invalidCode", invalidCode);
    field("repetitiveCode", repetitiveCode);
    field("successCode", successCode);
    field.Call("OnUseClick", &Popup_ChickenClickerPrizeCode::OnUseClick);
    field.Call("OnClaimClick", &Popup_ChickenClickerPrizeCode::OnClaimClick);
}

}  // namespace ChickenClicker
