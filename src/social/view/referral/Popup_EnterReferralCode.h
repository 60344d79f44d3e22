#pragma once

#include "runtime/interface/InputField.h"
#include "shell/framework/GameState.h"
#include "social/client/ReferralCenterServerController.h"
#include "ui/TextAdapter.h"
#include "ui/popups/Popup_WaitBox.h"

// Where a friend's code is entered.
class Popup_EnterReferralCode : public GameState {
  public:
    // Told once the popup and what follows it have closed: true when a code was used.
    void Setup(Delegate<bool> newOnFinish);

    void SubmitCode();
    void Back() override { Finish(false); }

    void Describe(Fields& field) override;

  private:
    void Submit();
    void OnSucceed(const RewardList& rewards, const std::string& inviterName);
    void OnFailed(UseReferralCodeFailureReason reason);
    void Finish(bool isUsed);

    Ref<Control> submitButton;
    Ref<InputField> inputField;
    std::string segmentTag;
    Delegate<bool> onFinish;
    WaitingScreenController waiting;
};

// Welcomes whoever came with a friend's code.
class Popup_UseReferralCodeReward : public GameState {
  public:
    void Setup(int rewardCount, const std::string& inviterName, Delegate<> newOnConfirm);
    void Back() override;

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> messageText;  // shows another player's name, and so no marks
    Delegate<> onConfirm;
};
