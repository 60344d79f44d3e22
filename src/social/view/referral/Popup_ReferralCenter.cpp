/*
 * Runs the popup where the player sees their own code, shares it, enters a friend's code and
 * claims goal prizes. Setup() places one balloon for a goal and hands it GoalBalloonsClick() as
 * its callback, so a tap travels from the balloon to the popup with the goal's id. Claiming goes
 * through the server controller, with a waiting screen up until success or failure is reported.
 * UpdatePopup() redraws the state from Referrals(), which stays the source of truth; the popup
 * itself keeps no copy of progress or claims.
 */
#include "social/view/referral/Popup_ReferralCenter.h"

#include <algorithm>

#include "analytics/AnalyticsManager.h"
#include "analytics/ReferralEvents.h"
#include "economy/Rewards.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "social/view/referral/Popup_EnterReferralCode.h"
#include "social/view/referral/Popup_ShareMenu.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/RewardGiving.h"

const Named<ReferralCenterGoalBalloonController, Base> namedBalloon("ReferralCenterGoalBalloonController");
const Named<Popup_ReferralCenter, GameState> named("Popup_ReferralCenter");

void ReferralCenterGoalBalloonController::Init(const ReferralPrizeAuthoredData& prize,
                                               Delegate<int> newOnBalloonClick) {
    // The id and the callback are kept for OnClick(), which passes this id back to the popup.
    goalId = prize.goalId;
    onBalloonClick = std::move(newOnBalloonClick);
    numberText->SetText(std::to_string(prize.referredPlayerRequire));
    rewardIconImage->SetSprite(prize.rewardIcon);
}

// A NotClaimed prize gets the shine and a Claimed one gets the mark and a half transparent icon.
// Any other status shows the plain icon with neither.
void ReferralCenterGoalBalloonController::Show(ReferralGoalPrizeStatus status) {
    const bool isClaimed = status == ReferralGoalPrizeStatus::Claimed;
    shinyIconObject->SetActive(status == ReferralGoalPrizeStatus::NotClaimed);
    claimedMark->SetActive(isClaimed);
    rewardIconImage->SetColor(isClaimed ? Color(1, 1, 1, 0.5f) : Color::White);
}

void ReferralCenterGoalBalloonController::Describe(Fields& field) {
    Base::Describe(field);
    field("numberText", numberText);
    field("rewardIconImage", rewardIconImage);
    field("shinyIconObject", shinyIconObject);
    field("claimedMark", claimedMark);
    field.Call("OnClick", &ReferralCenterGoalBalloonController::OnClick);
}

void Popup_ReferralCenter::Setup(Delegate<> onInView) {
    inviteCodeText->SetText(Referrals().ReferralCode());
    const Ptr<const Template> molde = Template::Find("Moldes/referral/GoalBalloon");
    const std::vector<ReferralPrizeAuthoredData>& prizes = Referrals().Settings().authoredPrizes;
    for (const ReferralPrizeAuthoredData& prize : prizes) {
        const auto balloon = molde ? molde->Place<ReferralCenterGoalBalloonController>(*goalBalloons) : nullptr;
        if (!balloon) continue;
        balloon->Init(prize, {*this, &Popup_ReferralCenter::GoalBalloonsClick});
        balloons.push_back(*balloon);
    }
    // Has to come after the loop, since it sets the look of the balloons collected there.
    UpdatePopup();
    prizeWaits = ReferralServer().OnHasUnclaimedReward.Connect(*this, &Popup_ReferralCenter::UpdatePopup);
    // The description starts at the first goal, in authored order, whose prize is not claimed yet.
    // With goals 1 and 2 claimed and 3 open, it explains 3. If all are claimed, no description is
    // set here.
    const auto next = std::ranges::find_if(prizes, [](const ReferralPrizeAuthoredData& prize) {
        return Referrals().GetReferralGoalPrizeStatus(prize.goalId) != ReferralGoalPrizeStatus::Claimed;
    });
    if (next != prizes.end()) Explain(next->goalId);

    const int newFriends = Referrals().NewReferredPlayersCount();
    // Without new friends there is no message to wait for, so the caller is told at once.
    // Otherwise onInView waits for the message box to be answered.
    if (newFriends <= 0) return onInView();
    // Marked as checked before the message opens, after the count has been read into newFriends
    // for the text.
    Referrals().SetNewReferredPlayersChecked();
    const Popup_ConfirmBox::ConfirmPopupTexts texts{
        newFriends == 1 ? Localized("Message/ReferralMarketing/HasNewReferredPlayer")
                        : Localized("Message/ReferralMarketing/HasNewReferredPlayers", newFriends),
        Localized("UI/General/Nice")};
    // The answer is ignored: either value leads to onInView.
    GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true,
                                                         Delegate<bool>(*this, [onInView](bool) { onInView(); }));
}

// Runs from Setup(), after a claim, on UpdateGUIEvent and when the server controller signals an
// unclaimed reward. It can be repeated freely, as it sets absolute values. Before Setup() has
// placed balloons, the loop does nothing.
void Popup_ReferralCenter::UpdatePopup() {
    hudPresentationController->UpdateHud(HudType::Coin);
    // The fill amount is kept within 0 and 1, so a progress of 1.2 still draws a full bar.
    progressionBar->SetFillAmount(std::clamp(Referrals().Progress(), 0.f, 1.f));
    enterReferralCodeButtonObject->SetActive(!Referrals().IsReferralCodeUsed());
    for (std::size_t i = 0; i < balloons.size(); ++i)
        balloons[i]->Show(Referrals().GetReferralGoalPrizeStatus(Referrals().Settings().authoredPrizes.at(i).goalId));
}

void Popup_ReferralCenter::Share() {
    // The `false` keeps the reward hint hidden, as sharing from here is not rewarded, and the
    // empty delegate means that the result is not needed.
    GameManager::Instance()->OpenPopup<Popup_ShareMenu>(Referrals().ReferralCode(), "ReferralCenterShareSegment", false,
                                                        Delegate<bool>());
}

void Popup_ReferralCenter::OpenEnterCodePanel() {
    GameManager::Instance()->OpenPopup<Popup_EnterReferralCode>(Delegate<bool>());
}

// --- Prizes

void Popup_ReferralCenter::GoalBalloonsClick(int goalId) {
    // A tap explains the goal whatever its status; the claim follows only for a prize that is
    // still NotClaimed.
    Explain(goalId);
    if (Referrals().GetReferralGoalPrizeStatus(goalId) == ReferralGoalPrizeStatus::NotClaimed) ClaimReward(goalId);
}

void Popup_ReferralCenter::Explain(int goalId) {
    const auto& prizes = Referrals().Settings().authoredPrizes;
    const auto prize = std::ranges::find(prizes, goalId, &ReferralPrizeAuthoredData::goalId);
    // An unknown goal id leaves the previous description in place.
    if (prize == prizes.end()) return;
    std::vector<int> counts;
    // Other kinds of reward give no number to the text. The order of the rewards decides which
    // place each count fills.
    for (const auto& reward : Referrals().GetGoalReferralReward(goalId))
        if (As<CoinReward>(*reward) || As<AllBoostersReward>(*reward)) counts.push_back(reward->count);
    // Makes the three reads below valid for any number of rewards: 100 coins and 2 boosters give
    // 100, 2, 0, and a fourth count would be dropped.
    counts.resize(3);  // a description names up to three
    goalDescriptionText->SetText(Localized(prize->description, counts[0], counts[1], counts[2]));
}

void Popup_ReferralCenter::ClaimReward(int goalId) {
    // Both callbacks given to the server close this waiting screen again, so a new way out of the
    // claim has to do so too.
    waiting.BegingWaiting();
    const auto show = [this, goalId](const RewardList& rewards) {
        waiting.CloseWaiting();
        AnalyticsManager::SendEvent(AnalyticsData_Referral_ClaimReward(goalId));
        UpdatePopup();
        // The panel is hidden while the rewards are shown and comes back through comeBack. The
        // popup itself stays open, and its HUD is lent to the reward display.
        referralCenterPanel->SetActive(false);
        const auto comeBack = [this] { referralCenterPanel->SetActive(true); };
        Rewards::Show(rewards, {*this, comeBack}, {.hud = hudPresentationController});
    };
    ReferralServer().ClaimReward(goalId, {*this, show}, {*this, &Popup_ReferralCenter::OnClaimFailed});
}

void Popup_ReferralCenter::OnClaimFailed(ClaimRewardFailureReason reason) {
    waiting.CloseWaiting();
    // A lost connection gets its own message; the other reasons share the general server error.
    const bool isOffline = reason == ClaimRewardFailureReason::NetworkConnectionError;
    Popup_ConfirmBox::Tell(
        Localized(isOffline ? "Message/Network/InternetConnectionFailedTryLater" : "Message/Network/ServerError"));
}

void Popup_ReferralCenter::Describe(Fields& field) {
    GameState::Describe(field);
    field("referralCenterPanel", referralCenterPanel);
    field("hudPresentationController", hudPresentationController);
    field("inviteCodeText", inviteCodeText);
    field("goalDescriptionText", goalDescriptionText);
    field("progressionBar", progressionBar);
    field("goalBalloons", goalBalloons);
    field("enterReferralCodeButtonObject", enterReferralCodeButtonObject);
    field.Call("Share", &Popup_ReferralCenter::Share);
    field.Call("OpenEnterCodePanel", &Popup_ReferralCenter::OpenEnterCodePanel);
}
