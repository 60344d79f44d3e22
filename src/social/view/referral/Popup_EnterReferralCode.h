#pragma once

#include "runtime/interface/InputField.h"
#include "shell/framework/GameState.h"
#include "social/client/ReferralCenterServerController.h"
#include "ui/TextAdapter.h"
#include "ui/popups/Popup_WaitBox.h"

// Lets the player enter a friend's code.
class Popup_EnterReferralCode : public GameState {
  public:
    // `newOnFinish` is called once the popup and all that follows it have closed, with true if a code was used.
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

// Welcomes a player who has entered a friend's code.
class Popup_UseReferralCodeReward : public GameState {
  public:
    void Setup(int rewardCount, const std::string& inviterName, Delegate<> newOnConfirm);
    void Back() override;

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> messageText;  // shows another player's name, so it does not read style tags
    Delegate<> onConfirm;
};
