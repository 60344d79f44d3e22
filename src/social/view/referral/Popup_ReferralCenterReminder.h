/*
 * Declares a reminder popup that is handed its way to the referral center, so it does not depend
 * on the menu.
 */
#pragma once

#include "kit/Delegate.h"
#include "shell/framework/GameState.h"

// Reminds the player that friends can be invited.
class Popup_ReferralCenterReminder : public GameState {
  public:
    void Setup(Delegate<> newOpenReferralCenter) { openReferralCenter = std::move(newOpenReferralCenter); }

    void OpenReferralCenter();
    void Back() override;

    void Describe(Fields& field) override;

  private:
    Delegate<> openReferralCenter;
};
