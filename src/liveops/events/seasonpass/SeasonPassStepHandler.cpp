/*
 * Builds the season's track once from its data and then answers questions about it. Progress is
 * read from the bundles and from `stored` on each call, so no cached result has to be refreshed
 * when badges arrive. Normal steps come first in `steps` and final steps after them, and the
 * methods that work with an index rely on that order. After a change, UpdateSteps hands out the
 * automatic rewards and then announces the steps to the views.
 */
#include "liveops/events/seasonpass/SeasonPassStepHandler.h"

#include <algorithm>
#include <stdexcept>

#include "liveops/events/seasonpass/Events.h"

namespace SeasonPass {

namespace {

using For = SeasonPassRewardBundle::For;

SeasonPassStep MakeStep(const SeasonPassProfiler& stored, std::size_t index, SeasonPassStepType type, int neededBadges,
                        const SelectableRewardBundle& free, const SelectableRewardBundle& premium) {
    const std::string place = std::to_string(index);
    return {type,
            neededBadges,
            {stored, free.GetReward(), "FREE_", place, neededBadges, For::Everybody},
            {stored, premium.GetReward(), "PREMIUM_", place, neededBadges, For::TicketHolders}};
}

std::vector<SeasonPassStep> MakeSteps(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored) {
    std::vector<SeasonPassStep> steps;
    for (const auto& [neededBadges, rewards] : data.steps)
        steps.push_back(MakeStep(stored, steps.size(), SeasonPassStepType::NormalStep, neededBadges,
                                 rewards.freeRewardBundle, rewards.premiumRewardBundle));
    // The index runs on from the normal steps: after 30 of them the first final step gets place
    // "30", so no two steps share a place. A final step has one reward, which goes to the premium
    // side, and its free side gets a default bundle.
    for (const auto& [neededBadges, reward] : data.finalPrize.steps)
        steps.push_back(MakeStep(stored, steps.size(), SeasonPassStepType::FinalStep, neededBadges, {}, reward));
    return steps;
}

// The final prize counts as reached once all normal steps are passed. It consists of the rewards of the final steps,
// which need more badges.
SeasonPassRewardBundle MakeFinalPrize(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored) {
    RewardList rewards;
    for (const SeasonPassFinalStepRewardsData& step : data.finalPrize.steps)
        rewards.push_back(step.rewardBundle.GetReward());
    int neededBadges = 0;
    // Takes the highest count and so does not depend on the order of the steps: 5, 20 and 12 give
    // 20.
    for (const SeasonPassStepData& step : data.steps) neededBadges = std::max(neededBadges, step.neededBadgeCount);
    return {stored,        std::make_unique<ComplexReward>(std::move(rewards)),
            "FINAL_PRIZE", "",
            neededBadges,  For::TicketHolders};
}

std::vector<std::string> SkinsIn(const SeasonPassRewardBundle& bundle) {
    std::vector<std::string> ids;
    for (const std::unique_ptr<Reward>& part : bundle.GetReward().Decompose())
        if (const Ptr<const CharacterSkinReward> skin = As<CharacterSkinReward>(*part))
            ids.push_back(skin->characterSkinId);
    return ids;
}

}  // namespace

SeasonPassStepHandler::SeasonPassStepHandler(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored)
    : steps(MakeSteps(data, stored)),
      normalStepsCount(static_cast<int>(data.steps.size())),
      finalPrize(MakeFinalPrize(data, stored)),
      stored(stored) {
    // MaximumEarningBadgesCount and TryClaimFinalRewardStepUntil call steps.back(), which needs at
    // least one step.
    if (data.steps.empty()) throw std::invalid_argument("field 'steps' is empty");
}

int SeasonPassStepHandler::MaximumEarningBadgesCount() const {
    const bool hasTicket = stored.isGoldenTicketPurchased.Get();
    // Without the ticket the first final step is the limit. If the final steps need 120 and 140
    // badges, the result is 120 without the ticket and 140 with it. A season without final steps
    // ends at its last normal step.
    const auto finalStep = std::ranges::find(steps, SeasonPassStepType::FinalStep, &SeasonPassStep::Type);
    return (hasTicket || finalStep == steps.end() ? steps.back() : *finalStep).NeededBadgesCount;
}

// Counts the unbroken run of passed steps from the start: with steps 0 to 2 passed, `next` is step
// 3 and the result is 2. The free bundle can speak for the whole step, because MakeStep gives both
// bundles the same badge count.
int SeasonPassStepHandler::GetLastPassedStepIndex() const {
    const auto next =
        std::ranges::find_if_not(steps, [](const SeasonPassStep& step) { return step.FreeRewardBundle.IsPassed(); });
    return static_cast<int>(next - steps.begin()) - 1;
}

bool SeasonPassStepHandler::AreAllStepsPassed() const { return GetLastPassedStepIndex() + 1 == std::ssize(steps); }

// The index runs on into the final steps, hence `>=` rather than `==`.
bool SeasonPassStepHandler::AreAllNormalStepsPassed() const { return GetLastPassedStepIndex() + 1 >= normalStepsCount; }

RewardBundles SeasonPassStepHandler::GetAllPremiumRewardsUntilCurrentStep() const {
    RewardBundles bundles;
    for (int i = 0; i <= GetLastPassedStepIndex(); ++i) bundles.push_back(steps[i].PremiumRewardBundle);
    return bundles;
}

RewardBundles SeasonPassStepHandler::GetAllAvailableRewards() const {
    RewardBundles bundles;
    for (const SeasonPassStep& step : steps)
        for (const SeasonPassRewardBundle* bundle : {&step.FreeRewardBundle, &step.PremiumRewardBundle})
            if (bundle->IsClaimable() && !bundle->IsEmpty()) bundles.push_back(bundle);
    return bundles;
}

std::vector<std::string> SeasonPassStepHandler::GetCharacterSkinIds() const {
    std::vector<std::string> ids;
    for (int i = 0; i < normalStepsCount; ++i)
        for (const SeasonPassRewardBundle* bundle : {&steps[i].FreeRewardBundle, &steps[i].PremiumRewardBundle})
            std::ranges::copy(SkinsIn(*bundle), std::back_inserter(ids));
    return ids;
}

std::optional<SeasonPassStepLocation> SeasonPassStepHandler::FindSkinRewardIndex(
    std::string_view characterSkinId) const {
    const auto isIn = [characterSkinId](const SeasonPassRewardBundle& bundle) {
        return std::ranges::count(SkinsIn(bundle), characterSkinId) > 0;
    };
    for (int index = 0; const SeasonPassStep& step : steps) {
        // The premium side is searched first, so it wins if a skin is in both rewards of a step.
        if (isIn(step.PremiumRewardBundle)) return SeasonPassStepLocation{index, true};
        if (isIn(step.FreeRewardBundle)) return SeasonPassStepLocation{index, false};
        ++index;
    }
    return {};
}

// The rewards are given before the event goes out, so that listeners see the state that results
// from it.
void SeasonPassStepHandler::UpdateSteps() const {
    for (const SeasonPassStep& step : steps)
        for (const SeasonPassRewardBundle* bundle : {&step.FreeRewardBundle, &step.PremiumRewardBundle})
            if (bundle->IsAutoClaim() && bundle->IsClaimable()) bundle->Give();
    Events().Propagate(OnSeasonPassStepsUpdatedEvent(steps));
}

void SeasonPassStepHandler::HandleStepRewardBundleClaimRequest(const SeasonPassRewardBundle& bundle,
                                                               Delegate<> onShown) const {
    SeasonPassRewardBundleClaimer::TryClaim({bundle}, std::move(onShown), false);
    UpdateSteps();
}

// `step` must be an element of GetSteps(), not a copy. It is found by its address, and with a copy
// the loop would run on to the end of the track and collect later final steps as well.
void SeasonPassStepHandler::TryClaimFinalRewardStepUntil(const SeasonPassStep& step) const {
    RewardBundles reached;
    for (const SeasonPassStep& one : steps) {
        if (one.Type == SeasonPassStepType::FinalStep && one.PremiumRewardBundle.IsClaimable())
            reached.push_back(one.PremiumRewardBundle);
        if (&one == &step) break;
    }
    SeasonPassRewardBundleClaimer::TryClaim(reached, {}, false);
    const bool isLast = &step == &steps.back();
    // Asked after TryClaim, so the prize is marked only if the last step's reward has been
    // claimed. The prize gives nothing itself here, as its rewards come from the final steps.
    if (isLast && step.PremiumRewardBundle.IsClaimed()) finalPrize.MarkAsClaimed();
}

void SeasonPassStepHandler::Reset() const {
    for (const SeasonPassStep& step : steps) {
        step.FreeRewardBundle.Reset();
        step.PremiumRewardBundle.Reset();
    }
    finalPrize.Reset();
}

}  // namespace SeasonPass
