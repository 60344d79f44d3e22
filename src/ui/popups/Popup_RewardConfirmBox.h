#pragma once

#include "economy/Reward.h"
#include "ui/popups/Popup_ConfirmBox.h"

// Asks a question about a reward, and shows the reward.
class Popup_RewardConfirmBox : public Popup_ConfirmBox {
  public:
    void Setup(std::unique_ptr<Reward> newReward, const ConfirmPopupTexts& texts, bool closeOnConfirm,
               Delegate<bool> onResult);

    void Describe(Fields& field) override;

  private:
    std::unique_ptr<Reward> reward;
    Ref<Node> rewardContainer;
};
