#pragma once

#include "kit/Delegate.h"
#include "shell/framework/GameState.h"
#include "ui/menu/MainMenuTask.h"

// Where the privacy policy can be read. Before the first game it must be accepted; later it is only shown.
class Popup_PrivacyPolicy : public GameState {
  public:
    void Setup(bool confirmMode, Delegate<bool> newOnResult);

    void Accept();
    void Discard() { onResult(false); }
    void OpenPrivacyPolicyLink();
    void CloseFromSettings();
    void Back() override {}

    void Describe(Fields& field) override;

  private:
    Ref<Node> confirmBtn;  // together with the button that declines
    Ref<Node> closeBtn;
    Delegate<bool> onResult;
};

// Before the map opens, a player has to accept the privacy policy once. If he declines, the game quits.
class CheckPrivacyPolicyMapTask : public ScenorConditionalTask {
  protected:
    bool IsConditionSatisfied() override;
    void InternalExecution(Delegate<> onComplete, Delegate<> onAbort) override;
};
