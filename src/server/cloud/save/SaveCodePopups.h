#pragma once

#include "runtime/interface/InputField.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/popups/Popup_WaitBox.h"

// Here the player types the save code of the game that he wants to restore.
class Popup_SaveCodeInput : public GameState {
  public:
    void Setup(Delegate<const std::string&> newOnConfirmed) { onConfirmed = std::move(newOnConfirmed); }
    void Confirm();

    void Describe(Fields& field) override;

  private:
    Ref<InputField> codeInput;
    Delegate<const std::string&> onConfirmed;
};

// Helps the player to keep his save code: as a screenshot, as copied text or by e-mail.
class Popup_SaveCode : public GameState {
  public:
    void TakeScreenshot();
    void CopyCode();
    void SendEmail();

    static void ForgetFormerCode();  // the player has a new code, which he has not kept yet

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
