#pragma once

#include <string>

#include "kit/Delegate.h"
#include "shell/framework/GameState.h"
#include "shell/framework/LocalText.h"

// A question with two answers. Without a text for the second answer it is a message with one button.
//
//     Popup_ConfirmBox::Tell(Localized("Message/LifePopup/LifesIsFull"));
//     Popup_ConfirmBox::Ask(Localized("Message/ExitGame"), {*this, &Settings::OnExitDecided});
class Popup_ConfirmBox : public GameState {
  public:
    struct ConfirmPopupTexts {
        std::string message;
        std::string confirmText;
        std::string cancelText = {};
    };

    static void Tell(std::string message, Delegate<> onClosed = {});
    static void Ask(std::string message, Delegate<bool> onAnswer);  // yes or no
    // The same, if "yes" destroys something that the player has: "yes" is red then, and "no" green.
    static void AskBeforeLoss(std::string message, Delegate<bool> onAnswer);

    // For answers other than yes and no. Cancelling always closes the box before `onResult` is called. Confirming
    // closes it only with `closeOnConfirm`.
    void Setup(const ConfirmPopupTexts& texts, bool closeOnConfirm, Delegate<bool> onResult = {});

    void OnButtonClick(bool confirm);
    void Back() override {}

    void Describe(Fields& field) override;

  private:
    Ref<LocalText> messageText;
    Ref<LocalText> confirmText;
    Ref<LocalText> cancelText;
    Ref<Node> cancelButtonSceneNode;
    bool closesOnConfirm = false;
    Delegate<bool> OnResult;
};

// Asks whether to leave the game.
class Popup_ExitMessage : public Popup_ConfirmBox {
  public:
    void Setup(Delegate<bool> onResult);
};

// Asks whether to give something up for good; it only looks different.
class Popup_LossConfirmBox : public Popup_ConfirmBox {};

// Asks whether to watch an advert; it only looks different.
class Popup_AdsConfirmBox : public Popup_ConfirmBox {};
