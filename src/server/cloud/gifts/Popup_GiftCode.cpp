#include "server/cloud/gifts/Popup_GiftCode.h"

#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/story/ScenarioManager.h"
#include "server/cloud/RunningSeason.h"
#include "shell/framework/Localization.h"
#include "ui/rewards/RewardGiving.h"

const Named<Popup_GiftCode, GameState> named("Popup_GiftCode");

void Popup_GiftCode::VerifyCode() {
    errorText->SetText("");
    const std::string& code = giftCodeInputField->GetText();
    if (code.empty()) return errorText->SetText(Localized("Message/GiftCode/FirstEnterYourCode"));
    waiting.BegingWaiting();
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
    ServiceLocator::Find<EventManager>().Propagate(UpdateGUIEvent(), this);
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

void GiftCodePresentation::Show(const std::shared_ptr<const GiftCodeData>& gift, Delegate<> onRewardsShown) {
    const auto showRewards = [this, gift, onRewardsShown] { ShowRewards(gift, onRewardsShown); };
    if (gift->shouldMarkGoldenTicketAsPurchased && RunningSeason::LacksGoldenTicket())
        RunningSeason::GiveGoldenTicket({*this, showRewards});
    else
        showRewards();
}

void GiftCodePresentation::ShowRewards(const std::shared_ptr<const GiftCodeData>& gift,
                                       const Delegate<>& onRewardsShown) {
    constexpr float LongerThanUsual = 1.4f;
    const auto goOn = [this, target = gift->targetScenarioIndex] {
        if (target != 0) SkipScenario(target);
    };
    if (gift->rewards.empty())
        goOn();
    else
        Rewards::Show(gift->rewards, {*this, goOn}, {.delayBeforeClosing = LongerThanUsual});
    onRewardsShown();
}

// To restore so much of the town takes a moment, so the wait box is drawn first.
void GiftCodePresentation::SkipScenario(int targetScenarioIndex) {
    waiting.BegingWaiting();
    const auto skip = [this, targetScenarioIndex] {
        waiting.CloseWaiting();
        ScenarioManager& story = ServiceLocator::Find<ScenarioManager>();
        story.ResetUserStateForGetReadyToSetScenario();
        story.SkipScenario(targetScenarioIndex);
        ServiceLocator::Find<GameProfiler>().SetStarCount(0);
    };
    ServiceLocator::Find<TimeScheduler>().Schedule(0.01f, {*this, skip});
}
