#pragma once

#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace Joker {

class JokerEventController;

// Shows what the player loses if he leaves now.
class Popup_JokerLoseWarning : public GameState {
  public:
    void Setup(JokerEventController& newJoker);
    void GiveUp();

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ptr<JokerEventController> joker;
    Ref<TextAdapter> messageText;
    Ref<TextAdapter> prizeAmountText;
    Ref<Node> coin;  // beside the amount
    Ref<Node> shinyBackground;
    Ref<Node> loseSign;
    Ref<Image> prize;
    Ref<Node> prizeHolder;  // with its amount
};

}  // namespace Joker
