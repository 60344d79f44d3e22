/*
 * Flattens the configured stages into one list of steps, pairs each step with its joker chance,
 * and draws what the boxes hold. The constructor refuses settings that the later draws could not
 * work with, so those draws need no checks of their own. Everything drawn depends on the active
 * step, which moves only through the count of passed steps.
 */
#include "liveops/events/joker/JokerStageHandler.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "foundation/base/Authored.h"
#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace Joker {

namespace {

struct JokerStepConfig {
    void Describe(Fields& field) { field("rewards", rewards); }

    std::vector<SelectableReward> rewards;
};

struct JokerStageConfig {
    void Describe(Fields& field) {
        field("backGroundColor", backGroundColor);
        field("stepConfigs", stepConfigs);
    }

    Color backGroundColor;
    std::vector<JokerStepConfig> stepConfigs;
};

struct JokerStagesSettings {
    void Describe(Fields& field) { field("stagesConfigs", stagesConfigs); }

    std::vector<JokerStageConfig> stagesConfigs;
};

const Named<SettingsConfigurer<JokerStagesSettings>, AuthoredConfiguration> named("JokerStagesConfigurer");

// Counts different reward names, since a step may list the same one more than once.
std::size_t CountKinds(const std::vector<SelectableReward>& rewards) {
    std::set<std::string_view> kinds;
    for (const SelectableReward& reward : rewards) kinds.insert(reward.reward);
    return kinds.size();
}

}  // namespace

JokerStageHandler::JokerStageHandler(const JokerEventMetaData& data) {
    for (int stageIndex = 0; const JokerStageConfig& stage : Authored<JokerStagesSettings>().stagesConfigs) {
        for (const JokerStepConfig& step : stage.stepConfigs) {
            // With fewer kinds than this, the loop in DrawOffer would never end.
            if (CountKinds(step.rewards) < OfferSize)
                throw std::invalid_argument("There is not enough Reward variation, please Add more type of Rewards.");
            if (steps.size() >= data.possibilityConfigs.size())
                throw std::invalid_argument(
                    "field 'possibilityConfigs' has fewer chances than there are steps in configurations/JokerStages");
            // Chances are counted across stages. If the first stage has 3 steps, the first step of
            // the second takes possibilityConfigs[3]. Surplus chances are ignored.
            steps.push_back({stageIndex, stage.backGroundColor, step.rewards, data.possibilityConfigs[steps.size()]});
        }
        ++stageIndex;
    }
    if (steps.empty()) throw std::invalid_argument("configurations/JokerStages has no steps");
}

// With 5 steps, all of them passed, this gives 4. The constructor rules out an empty list, so the
// result is not negative.
int JokerStageHandler::ActiveStepIndex() const { return std::min(passed, static_cast<int>(steps.size()) - 1); }

RewardList JokerStageHandler::DrawOffer() const {
    const std::vector<SelectableReward>& rewards = ActiveStep().rewards;
    std::set<std::string_view> kinds;
    RewardList offer;
    // Draws again when a kind comes up twice. A kind that is listed twice is therefore likelier to
    // be offered.
    while (offer.size() < OfferSize) {
        const SelectableReward& drawn = rewards[Random::Shared().Index(rewards.size())];
        if (kinds.insert(drawn.reward).second) offer.push_back(drawn.GetReward());
    }
    return offer;
}

bool JokerStageHandler::DrawJoker(bool isFirstTry) const {
    const JokerChance& chance = ActiveStep().chance;
    // With a chance of 0.25, a draw of 0.2 brings the joker and one of 0.25 does not.
    return Random::Shared().Unit() <
           (isFirstTry ? chance.firstTimePossibilityChance : chance.noneFirstTimePossibilityChance);
}

}  // namespace Joker
