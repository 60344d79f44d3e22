/*
 * Lets the player enter a friend's referral code and, if it brings rewards, opens a second popup
 * that welcomes him. SubmitCode puts up the waiting display, fetches the referral data if needed
 * and sends the code; OnSucceed or OnFailed takes the display down again. The callback from Setup
 * is moved out before it is used, so it is told the result no more than once, even though the
 * popup closes around that time.
 */
#include "social/view/referral/Popup_EnterReferralCode.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/ReferralEvents.h"
#include "economy/GameProfiler.h"
#include "foundation/platform/TextEx.h"
#include "kit/Text.h"
#include "kit/ValueType.h"
#include "server/client/UserProfileManager.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

const Named<Popup_EnterReferralCode, GameState> named("Popup_EnterReferralCode");
const Named<Popup_UseReferralCodeReward, GameState> namedReward("Popup_UseReferralCodeReward");

namespace {

// Inclusive: a player whose last unlocked level is 10 still counts as referred, one at 11 doesn't,
// though the code works for both.
constexpr int MaximumCurrentLevelToConsiderReferredPlayer = 10;

const char* TermOf(UseReferralCodeFailureReason reason) {
    switch (reason) {
        case UseReferralCodeFailureReason::IncorrectCode:
            return "Message/ReferralMarketing/WrongReferralCode";
        case UseReferralCodeFailureReason::AlreadyReferred:
            return "Message/ReferralMarketing/AlreadyUsedReferralCode";
        case UseReferralCodeFailureReason::UsingOwnCode:
            return "Message/ReferralMarketing/DontTryOwnReferralCode";
        case UseReferralCodeFailureReason::NetworkConnectionError:
            return "Message/Network/InternetConnectionFailedTryLater";
        case UseReferralCodeFailureReason::ServerIssue:
            return "Message/Network/ServerError";
    }
    // Reached by a value outside the listed reasons, which is then reported as a server error.
    return "Message/Network/ServerError";
}

}  // namespace

void Popup_EnterReferralCode::Setup(Delegate<bool> newOnFinish) {
    onFinish = std::move(newOnFinish);
    const auto show = [this](const std::string& text) { submitButton->SetInteractable(!text.empty()); };
    inputField->Changed.Add({*this, show});
    // Called once by hand, because Changed reports only later edits and the button must match the
    // text that is there at the start.
    show(inputField->GetText());
}

// Only the server knows whether the player has used a code before, or owns this one, so its data is fetched first.
void Popup_EnterReferralCode::SubmitCode() {
    waiting.BegingWaiting();
    if (Referrals().IsInitialized()) return Submit();
    // The reason is dropped: whatever kept the data from loading, the player is told to check the
    // connection.
    const auto fail = [this](InitializeFailureReason) {
        OnFailed(UseReferralCodeFailureReason::NetworkConnectionError);
    };
    ReferralServer().Refresh({*this, &Popup_EnterReferralCode::Submit}, {*this, fail});
}

void Popup_EnterReferralCode::Submit() {
    ReferralServer().UseReferralCode(inputField->GetText(), {*this, &Popup_EnterReferralCode::OnSucceed},
                                     {*this, &Popup_EnterReferralCode::OnFailed});
}

void Popup_EnterReferralCode::OnSucceed(const RewardList& rewards, const std::string& inviterName) {
    waiting.CloseWaiting();
    const std::string segment = Referrals().GetSegmentNameByTag(Uppered(segmentTag));
    AnalyticsManager::SendEvent(AnalyticsData_Referral_UseCode(segment));
    if (Profile().LastUnlockedLevel() <= MaximumCurrentLevelToConsiderReferredPlayer) {
        User().SetReferredPlayer(true);
        AnalyticsManager::SendEvent(AnalyticsData_Referral_NewUserUsedCode(segment));
    }
    Events().Propagate(UpdateGUIEvent(), this);
    // Without a reward there is nothing to show, and front() below needs at least one entry.
    if (rewards.empty()) return Finish(true);
    // The callback leaves with the lambda, and the delegate below is bound to the referrals
    // instead of this popup, because this one is closed before the reward popup is confirmed.
    const auto finish = [onFinish = std::exchange(onFinish, {})] { onFinish(true); };
    Close();
    GameManager::Instance()->OpenPopup<Popup_UseReferralCodeReward>(rewards.front()->count, inviterName,
                                                                    Delegate<>(Referrals(), finish));
}

void Popup_EnterReferralCode::OnFailed(UseReferralCodeFailureReason reason) {
    waiting.CloseWaiting();
    const auto leave = [this, reason] {
        // Another code wouldn't help a player who has already been referred, so the popup ends
        // with false. After other failures it stays open for another try.
        if (reason == UseReferralCodeFailureReason::AlreadyReferred) Finish(false);
    };
    Popup_ConfirmBox::Tell(Localized(TermOf(reason)), {*this, leave});
}

void Popup_EnterReferralCode::Finish(bool isUsed) {
    // Taken into a local first, so that the call after Back no longer needs this popup's members.
    const Delegate<bool> tell = std::exchange(onFinish, {});
    GameState::Back();
    tell(isUsed);
}

void Popup_EnterReferralCode::Describe(Fields& field) {
    GameState::Describe(field);
    field("submitButton", submitButton);
    field("inputField", inputField);
    field("segmentTag", segmentTag);
    field.Call("SubmitCode", &Popup_EnterReferralCode::SubmitCode);
}

void Popup_UseReferralCodeReward::Setup(int rewardCount, const std::string& inviterName, Delegate<> newOnConfirm) {
    onConfirm = std::move(newOnConfirm);
    // An inviter without a name is called by the general word for a friend, so the sentence has no
    // gap.
    const std::string inviter =
        inviterName.empty() ? Localized("UI/ReferralMarketing/Friend") : TextEx::AsWritten(inviterName);
    messageText->SetText(Localized("Message/ReferralMarketing/Welcome", rewardCount, inviter));
}

void Popup_UseReferralCodeReward::Back() {
    // Leaving by Back counts as confirming, so whoever opened the first popup gets his answer this
    // way too.
    onConfirm();
    GameState::Back();
}

void Popup_UseReferralCodeReward::Describe(Fields& field) {
    GameState::Describe(field);
    field("messageText", messageText);
}
