#pragma once

#include "runtime/interface/InputField.h"
#include "server/cloud/gifts/GiftCodeController.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/menu/MenuTask.h"
#include "ui/popups/Popup_WaitBox.h"

// Here the player types a gift code.
class Popup_GiftCode : public GameState {
  public:
    // Called once everything that the code brought has been shown.
    void Setup(Delegate<> newOnGiftCodeRewardApplied) {
        onGiftCodeRewardApplied = std::move(newOnGiftCodeRewardApplied);
    }

    void VerifyCode();

    void Describe(Fields& field) override;

  private:
    void OnVerified(const std::shared_ptr<const GiftCodeData>& gift);
    void OnRefused(const std::string& reason);

    Ref<InputField> giftCodeInputField;
    Ref<TextAdapter> errorText;
    WaitingScreenController waiting;
    Delegate<> onGiftCodeRewardApplied;
};

// Shows what a code gave: the golden ticket, then the rewards. After that it takes the player to the code's place in
// the story. If the game ends before, this happens when the main menu next opens.
class GiftCodePresentation : public virtual Service {
  public:
    GiftCodePresentation();

    void Show(const std::shared_ptr<const GiftCodeData>& gift, Delegate<> onRewardsShown);

  private:
    void ShowRewards(const std::shared_ptr<const GiftCodeData>& gift, const Delegate<>& onRewardsShown);
    void GoToTarget();

    WaitingScreenController waiting;
    MenuTask task;
};
