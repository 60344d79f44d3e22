#pragma once

#include "runtime/interface/InputField.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/popups/Popup_WaitBox.h"

// Where the player types the save code of a game that he wants back.
class Popup_SaveCodeInput : public GameState {
  public:
    void Setup(Delegate<const std::string&> newOnConfirmed) { onConfirmed = std::move(newOnConfirmed); }
    void Confirm();

    void Describe(Fields& field) override;

  private:
    Ref<InputField> codeInput;
    Delegate<const std::string&> onConfirmed;
};

// Helps the player to keep his save code: as a picture, a copied text or a mail.
class Popup_SaveCode : public GameState {
  public:
    void TakeScreenshot();
    void CopyCode();
    void SendEmail();

    static void ForgetFormerCode();  // another one is the player's, and has not been kept

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void OnMailSent(const std::string& address);

    Ref<TextAdapter> codeText;
    Ref<InputField> emailInput;
    Ref<Node> screenshotCheckMark;
    Ref<Node> copyCheckMark;
    Ref<Node> emailCheckMark;
    WaitingScreenController waiting;
};
