#include "ui/rewards/RewardPresentations.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/Counts.h"
#include "economy/Rewards.h"
#include "foundation/base/DebugPro.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "shell/framework/Utilities.h"
#include "ui/menu/HudElement.h"
#include "ui/rewards/RewardPresentationFactory.h"

const Named<CountableRewardPresentation, BaseRewardPresentation> namedCountableRewardPresentation(
    "Zoror3.Presentation.CountableRewardPresentation");
const Named<InfiniteRewardPresentation, BaseRewardPresentation> namedInfiniteRewardPresentation(
    "Zoror3.Presentation.InfiniteRewardPresentation");
const Named<ComplexRewardPresentation, BaseRewardPresentation> namedComplexRewardPresentation(
    "Zoror3.Presentation.ComplexRewardPresentation");
const Named<CharacterSkinRewardPresenter, BaseRewardPresentation> namedCharacterSkinRewardPresenter(
    "Zoror3.Presentation.CharacterSkinRewardPresenter");
const Named<MapItemStateRewardPresenter, BaseRewardPresentation> namedMapItemStateRewardPresenter(
    "Zoror3.Presentation.MapItemStateRewardPresenter");
const Named<UserAvatarRewardPresenter, BaseRewardPresentation> namedUserAvatarRewardPresenter(
    "Zoror3.Presentation.UserAvatarRewardPresenter");

// --- What is counted

namespace {

constexpr int MostUnits = 5;
constexpr float UnitInterval = 0.1f;  // seconds

// If the presentation is destroyed early, pieces that were not sent yet reach the counter at once.
struct Unsent {
    Unsent(Ref<HudElement> counter, int amount) : counter(counter), amount(amount) {}
    ~Unsent() {
        if (counter && amount > 0) counter->Counter().AddDelta(amount);
    }

    Ref<HudElement> counter;
    int amount;
};

}  // namespace

int CountableRewardPresentation::Total() const { return AddClamped(presentingReward->count, addtiveRewardAmount); }

void CountableRewardPresentation::SetValueText() {
    if (!rewardValuePresenterText) return;
    const std::string number = fmt::to_string(Total());
    rewardValuePresenterText->SetText(unitName.empty() ? number : Localized(unitName, number));
}

void CountableRewardPresentation::StartCollectingRewardEffectInternal(HudElement& hudElement) {
    StartRoutine(SendUnits(hudElement));
}

Routine CountableRewardPresentation::SendUnits(Ref<HudElement> hudElement) {
    Unsent left(hudElement, Total());
    const int each = left.amount / MostUnits + (left.amount % MostUnits > 0);
    int units = std::min(left.amount, MostUnits);
    ScaleTo(GetNode(), 0, static_cast<float>(units) * UnitInterval).SetEase(Ease::InQuad);
    for (; units > 0 && hudElement; --units) {
        const int value = std::min(each, left.amount);
        left.amount -= value;
        SendRewardUnit(*hudElement, value);
        co_await Seconds(UnitInterval);
    }
    GetNode().Destroy();
}

void CountableRewardPresentation::InternalAddToPresentingAmount(const Reward& additiveReward) {
    addtiveRewardAmount = AddClamped(addtiveRewardAmount, additiveReward.count);
    SetValueText();
}

void CountableRewardPresentation::Describe(Fields& field) {
    BaseRewardPresentation::Describe(field);
    field("unitName", unitName);
}

// --- What lasts a while

void InfiniteRewardPresentation::SetValueText() {
    const Ptr<const InfiniteReward> reward = As<InfiniteReward>(*presentingReward);
    if (!reward)
        return DebugPro::Log(LogType::ErrorLog,
                             "Wrong reward (not infinite type) passed into Long Infinity Reward Presentation");
    if (rewardValuePresenterText)
        rewardValuePresenterText->SetText(
            Quorvix::Utilities::GetLocalizedFormattedTime(reward->DurationTime() + addtiveRewardAmount));
}

void InfiniteRewardPresentation::StartCollectingRewardEffectInternal(HudElement& hudElement) {
    ScaleTo(GetNode(), 0.5f, 0.4f).SetEase(Ease::InQuad);  // about as large as the piece that flies on
    DelayCall(Seconds(0.4f), [this, hud = Ref(hudElement)] {
        if (hud) SendRewardUnit(*hud, 0);  // the counter shows no minutes
        GetNode().Destroy();
    });
}

void InfiniteRewardPresentation::InternalAddToPresentingAmount(const Reward& additiveReward) {
    addtiveRewardAmount += As<InfiniteReward>(additiveReward)->DurationTime();
    SetValueText();
}

// --- Several

bool ComplexRewardPresentation::IsDecomposable() const { return bool(As<ComplexReward>(*presentingReward)); }

std::vector<Ref<BaseRewardPresentation>> ComplexRewardPresentation::DecomposeRewardPresentation(
    RewardPresentationType type) {
    std::vector<Ref<BaseRewardPresentation>> members;
    const RewardPresentationFactory factory;
    for (const std::shared_ptr<Reward>& reward : As<ComplexReward>(*presentingReward)->rewards)
        if (const auto member = factory.GenerateRewardPresentation(type, *reward, *GetNode().Parent())) {
            member->GetNode().SetScale(GetNode().Scale());
            members.push_back(*member);
        }
    GetNode().Destroy();
    return members;
}

void ComplexRewardPresentation::StartCollectingRewardEffectInternal(HudElement&) {
    DebugPro::Log(LogType::ErrorLog, "You should decompose this reward first!");
}

// --- What the player keeps elsewhere

std::vector<Ref<BaseRewardPresentation>> KeepsakeRewardPresentation::DecomposeRewardPresentation(
    RewardPresentationType) {
    DebugPro::Log(LogType::ErrorLog, fmt::format("{} is not decomposable", Name()));
    return {*this};
}

void KeepsakeRewardPresentation::StartCollectingRewardEffectInternal(HudElement&) {
    DelayCall(Seconds(0.4f), [this] { StartDisappearingEffect(); });
}
