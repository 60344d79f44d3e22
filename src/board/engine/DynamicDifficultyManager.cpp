#include "board/engine/DynamicDifficultyManager.h"

#include <algorithm>
#include <utility>

#include "foundation/base/KeyValueStore.h"
#include "kit/ValueType.h"

namespace {

constexpr std::string_view factorKey = "DynamicDifficulty_RainBowAddValueFactor";

}  // namespace

void DynamicDifficultyReward::Describe(Fields& field) {
    field("neededPassedTimeSeconds", neededPassedTimeSeconds);
    field("infiniteLifeRewardDuration", infiniteLifeRewardDuration);
    field("rainbowFactorCoefficient", rainbowFactorCoefficient);
}

void DynamicDifficultyConfig::Describe(Fields& field) {
    field("neededLooseCount", neededLooseCount);
    field("rewards", rewards);
}

DynamicDifficultyManager::DynamicDifficultyManager(const DynamicDifficultyConfig& config,
                                                   Question<bool> isInCampaignLevel)
    : isInCampaignLevel(std::move(isInCampaignLevel)),
      difficultyDetector(config.neededLooseCount, this->isInCampaignLevel) {
    TryActivating(config.rewards);
}

void DynamicDifficultyManager::OnLevelEnded(const LevelEndedEvent& ended) {
    if (ended.result == LevelResult::Win && isInCampaignLevel()) KeyValues().SetFloat(factorKey, 1);
}

float DynamicDifficultyManager::EffectiveRainbowAddValueFactor() const {
    // A much larger factor would keep the board busy with rainbows for minutes.
    constexpr float largestFactor = 100;
    return isInCampaignLevel() ? std::clamp(KeyValues().GetFloat(factorKey, 1), 0.f, largestFactor) : 1;
}

void DynamicDifficultyManager::TryActivating(const std::vector<DynamicDifficultyReward>& rewards) {
    const TimeSpan passed = difficultyDetector.GetPassedTimeFromDetection();
    Ptr<const DynamicDifficultyReward> chosen;
    for (const DynamicDifficultyReward& reward : rewards)
        if (std::chrono::seconds(reward.neededPassedTimeSeconds) <= passed &&
            (!chosen || reward.neededPassedTimeSeconds > chosen->neededPassedTimeSeconds))
            chosen = reward;
    if (!chosen) return;
    KeyValueStore& store = KeyValues();
    store.Together([&] {
        infiniteLifeToGive.Set(infiniteLifeToGive.Get() + chosen->infiniteLifeRewardDuration);
        store.SetFloat(factorKey, chosen->rainbowFactorCoefficient);
        difficultyDetector.Restart();
    });
}
