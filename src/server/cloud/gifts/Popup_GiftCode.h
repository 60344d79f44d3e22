#pragma once

#include "runtime/interface/InputField.h"
#include "server/cloud/gifts/GiftCodeController.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/menu/MenuTask.h"
#include "ui/popups/Popup_WaitBox.h"

// Where the player types a gift code.
class Popup_GiftCode : public GameState {
  public:
    // Called when what the code brought has been shown.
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

// Shows what a code has given: the golden ticket, the rewards, then the place in the story that it leads to. Should the
// game end before, the player gets there from the next main menu.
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
