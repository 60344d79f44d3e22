#include "economy/view/LevelReachedRewardController.h"

#include <algorithm>
#include <fmt/format.h>

#include "analytics/ResourcePlace.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "economy/RewardConversionUtility.h"
#include "kit/Numbers.h"
#include "kit/Text.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/rewards/RewardGiving.h"

LevelReachedRewardController::LevelReachedRewardController()
    : wins(Profile().OnCampaignWin.Connect(*this, [this](int opened, int) { AddPending(opened); })),
      task(MainMenuTasksPriorities::LevelReachedRewardTask, {*this, [this] { return NextDue().has_value(); }},
           {*this, &LevelReachedRewardController::GiveAll}, "LevelReachedReward") {}

void LevelReachedRewardController::AddPending(int levelIndex) {
    std::vector<int> levels = PendingLevels();
    if (!Find(levelIndex) || std::ranges::find(levels, levelIndex) != levels.end()) return;
    levels.push_back(levelIndex);
    WithPendingLevels(levels).Write();
}

void LevelReachedRewardController::GiveAll(MenuTurn turn) {
    const std::optional<LevelRewardConfig> next = NextDue();
    if (!next) return turn.GoOn();
    std::vector<int> others = PendingLevels();
    others.erase(std::ranges::find(others, next->levelIndex));

    const ResourcePlace from({"Misc", "LevelReachedReward"});
    Rewards::Give(RewardConversionUtility::GetRewards(next->rewards), {WithPendingLevels(others)},
                  {*this, [this, turn] { GiveAll(turn); }}, {.subtitle = next->title, .needsConfirmation = true});
}

std::optional<LevelReachedRewardController::LevelRewardConfig> LevelReachedRewardController::Find(int levelIndex) {
    const auto listed = ServerConfig::Block<Config>("levelReachedRewardConfig").levelReachedRewardConfigs;
    const auto found = std::ranges::find(listed, levelIndex, &LevelRewardConfig::levelIndex);
    return found == listed.end() ? std::nullopt : std::optional(*found);
}

std::optional<LevelReachedRewardController::LevelRewardConfig> LevelReachedRewardController::NextDue() const {
    for (const int level : PendingLevels())
        if (auto found = Find(level)) return found;
    return {};
}

// Stored as "12,30,". A number without a comma behind it may be cut off, so it does not count.
std::vector<int> LevelReachedRewardController::PendingLevels() const {
    std::vector<int> levels;
    const std::string text = pendingLevelReachedRewards.Get();
    for (const std::string& number : Split(text.substr(0, text.rfind(',') + 1), ","))
        if (const auto level = ToNumber<int>(number)) levels.push_back(*level);
    return levels;
}

StoredValue LevelReachedRewardController::WithPendingLevels(const std::vector<int>& levels) const {
    std::string text;
    for (const int level : levels) text += fmt::format("{},", level);
    return pendingLevelReachedRewards.To(text);
}

void LevelReachedRewardController::LevelRewardConfig::Describe(Fields& field) {
    field("levelIndex", levelIndex);
    field("title", title);
    field("rewards", rewards);
}

void LevelReachedRewardController::Config::Describe(Fields& field) {
    field("levelReachedRewardConfigs", levelReachedRewardConfigs);
}

class LevelReachedRewardDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Level Reached Reward", 0);
        option("Force Reward", [] {
            auto& profile = Profile();
            auto& rewards = ServiceLocator::Find<LevelReachedRewardController>();
            profile.SetLastUnlockedLevel(999);
            Events().Propagate(UpdateGUIEvent());
            rewards.AddPending(profile.LastUnlockedLevel() + 1);
            rewards.GiveAll({});
        });
    }
};
const Named<LevelReachedRewardDevOptions, DevelopmentOptionsDefinition> named("LevelReachedRewardDevOptions");
