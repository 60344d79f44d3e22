#pragma once

#include "economy/Events.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "social/client/ReferralCenterServerController.h"
#include "ui/TextAdapter.h"
#include "ui/menu/HudPresentationController.h"
#include "ui/popups/Popup_WaitBox.h"

// A goal on the progress bar, with its prize.
class ReferralCenterGoalBalloonController : public Base {
  public:
    void Init(const ReferralPrizeAuthoredData& prize, Delegate<int> newOnBalloonClick);
    void Show(ReferralGoalPrizeStatus status);
    void OnClick() { onBalloonClick(goalId); }

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> numberText;
    Ref<Image> rewardIconImage;
    Ref<Node> shinyIconObject;  // behind a prize that can be claimed
    Ref<Node> claimedMark;
    int goalId = 0;
    Delegate<int> onBalloonClick;
};

// The player's own code, the friends invited with it, and the prizes for that.
class Popup_ReferralCenter : public GameState {
  public:
    void Setup(Delegate<> onInView);  // called as soon as no message covers the popup

    void Share();
    void OpenEnterCodePanel();

    void Describe(Fields& field) override;

  private:
    void UpdatePopup();
    void GoalBalloonsClick(int goalId);
    void Explain(int goalId);
    void ClaimReward(int goalId);
    void OnClaimFailed(ClaimRewardFailureReason reason);

    Ref<Node> referralCenterPanel;
    Ref<HudPresentationController> hudPresentationController;
    Ref<TextAdapter> inviteCodeText;
    Ref<TextAdapter> goalDescriptionText;
    Ref<Image> progressionBar;
    Ref<Node> goalBalloons;
    Ref<Node> enterReferralCodeButtonObject;
    std::vector<Ref<ReferralCenterGoalBalloonController>> balloons;  // one for each goal
    WaitingScreenController waiting;
    Hears<UpdateGUIEvent> guiUpdated{*this, &Popup_ReferralCenter::UpdatePopup};
    Connection prizeWaits;
};
