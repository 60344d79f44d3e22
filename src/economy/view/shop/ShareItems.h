#pragma once

#include "economy/Reward.h"
#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "social/ReferralCenter.h"
#include "ui/TextAdapter.h"

// The tile of the shop that gives something for sharing the player's code.
class ShopShareSegmentItemController : public Base {
  public:
    void Setup(const Reward& reward, Delegate<> newOnShareButtonPressed);
    void SetActiveMode() { SetMode(true, shareString); }
    void SetOutOfQuotaMode() { SetMode(false, comebackTomorrowString); }
    void OnClick() { onShareButtonPressed(); }

    void Describe(Fields& field) override;

  private:
    void SetMode(bool isActive, std::string_view term);

    std::string shareString;
    std::string comebackTomorrowString;
    Ref<Button> shareButton;
    Ref<TextAdapter> shareButtonText;
    Ref<TextAdapter> rewardCountText;
    Delegate<> onShareButtonPressed;
};

// Offers the same to a player who leaves the shop short of coins and without a purchase.
class Popup_ShopActiveShareSegment : public GameState {
  public:
    void Setup(ShareSegment& newShareSegment);
    void ShareClick();

    void Describe(Fields& field) override;

  private:
    Ref<ShareSegment> shareSegment;
    Ref<TextAdapter> messageText;
};
