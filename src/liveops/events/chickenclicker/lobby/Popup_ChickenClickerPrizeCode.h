#pragma once

#include "liveops/events/chickenclicker/ChickenClickerPrizeCodeHandler.h"
#include "runtime/interface/InputField.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace ChickenClicker {

// Here the player types a code word that is worth eggs.
class Popup_ChickenClickerPrizeCode : public GameState {
  public:
    void Setup(ChickenClickerPrizeCodeHandler& newCodes);
    void OnUseClick();    // says what it is worth
    void OnClaimClick();  // takes it

    void Describe(Fields& field) override;

  private:
    void OnTyped();
    void HideMarks();

    Ptr<ChickenClickerPrizeCodeHandler> codes;
    Ref<InputField> inputField;
    Ref<Button> claimButton;
    Ref<TextAdapter> eggsText;
    Ref<Node> invalidCode;
    Ref<Node> repetitiveCode;
    Ref<Node> successCode;
};

}  // namespace ChickenClicker
