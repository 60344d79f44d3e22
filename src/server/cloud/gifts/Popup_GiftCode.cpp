/*
 * Takes a typed gift code, has it checked and then shows what it gave. The popup handles the input
 * and the refusals, and closes itself on success. From there GiftCodePresentation carries on:
 * golden ticket, rewards, then the jump to the stored place in the story. That jump depends on
 * giftCodeTarget alone, so the menu task can also make it later, without the gift at hand.
 */
#include "server/cloud/gifts/Popup_GiftCode.h"

#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/story/ScenarioManager.h"
#include "server/cloud/RunningSeason.h"
#include "shell/framework/Localization.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/rewards/RewardGiving.h"

const Named<Popup_GiftCode, GameState> named("Popup_GiftCode");

void Popup_GiftCode::VerifyCode() {
    errorText->SetText("");
    const std::string& code = giftCodeInputField->GetText();
    if (code.empty()) return errorText->SetText(Localized("Message/GiftCode/FirstEnterYourCode"));
    waiting.BegingWaiting();
    // The wait box and the lock come before the request, because a refusal can arrive while the
    // request call is still running. OnRefused undoes both.
    giftCodeInputField->SetInteractable(false);
    ServiceLocator::Find<GiftCodeController>().RequestVerifyGiftCode(code, {*this, &Popup_GiftCode::OnVerified},
                                                                     {*this, &Popup_GiftCode::OnRefused});
}

void Popup_GiftCode::OnRefused(const std::string& reason) {
    waiting.CloseWaiting();
    giftCodeInputField->SetInteractable(true);
    errorText->SetText(reason);
}

void Popup_GiftCode::OnVerified(const std::shared_ptr<const GiftCodeData>& gift) {
    // The gift is already applied by now, so listeners to this event can read the new amounts.
    Events().Propagate(UpdateGUIEvent(), this);
    waiting.CloseWaiting();
    Close();
    ServiceLocator::Find<GiftCodePresentation>().Show(gift, onGiftCodeRewardApplied);
}

void Popup_GiftCode::Describe(Fields& field) {
    GameState::Describe(field);
    field("giftCodeInputField", giftCodeInputField);
    field("errorText", errorText);
    field.Call("VerifyCode", &Popup_GiftCode::VerifyCode);
}

// The task wants a turn as long as a target is stored. It ends its turn before the jump, which
// GoToTarget merely schedules.
GiftCodePresentation::GiftCodePresentation()
    : task(MainMenuTasksPriorities::NotificationGiftTask, {*this, [] { return giftCodeTarget.Get() > 0; }},
           {*this, [this](const MenuTurn& turn) {
                turn.End();
                GoToTarget();
            }}) {}

void GiftCodePresentation::Show(const std::shared_ptr<const GiftCodeData>& gift, Delegate<> onRewardsShown) {
    // The lambda shares ownership of the gift, which must live until the celebration is over.
    const auto showRewards = [this, gift, onRewardsShown] { ShowRewards(gift, onRewardsShown); };
    if (gift->hasGoldenTicket)
        RunningSeason::CelebrateGoldenTicket({*this, showRewards});
    else
        showRewards();
}

void GiftCodePresentation::ShowRewards(const std::shared_ptr<const GiftCodeData>& gift,
                                       const Delegate<>& onRewardsShown) {
    constexpr float DelayBeforeClosing = 1.4f;
    // A code may bring nothing but a place in the story. Then there is no reward screen whose end
    // could start the jump, so it starts here.
    if (gift->rewards.empty())
        GoToTarget();
    else
        Rewards::Show(gift->rewards, {*this, &GiftCodePresentation::GoToTarget},
                      {.delayBeforeClosing = DelayBeforeClosing});
    onRewardsShown();
}

// Restoring so much of the town takes a moment, so the wait box is drawn first.
void GiftCodePresentation::GoToTarget() {
    if (giftCodeTarget.Get() <= 0) return;
    waiting.BegingWaiting();
    const auto skip = [this] {
        waiting.CloseWaiting();
        // The target is read again after the delay, since both the menu task and the reward screen
        // can start a jump. Whichever comes second finds 0 and just closes its wait box.
        const int target = giftCodeTarget.Get();
        if (target <= 0) return;  // he is already there
        // The target is cleared along with the skip. If it stayed above 0, the menu task would
        // reset the story and skip again.
        KeyValues().Together([target] {
            ScenarioManager& story = ServiceLocator::Find<ScenarioManager>();
            story.ResetUserStateForGetReadyToSetScenario();
            story.SkipScenario(target);
            Profile().SetStarCount(0);
            giftCodeTarget.Set(0);
        });
    };
    ServiceLocator::Find<TimeScheduler>().Schedule(0.01f, {*this, skip});
}
