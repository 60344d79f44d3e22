/*
 * Keeps one competition in persistent values whose names start with the given key.
 * CreateCompetition draws the reward and resets everything, ApplyPlayerStep moves the count and
 * the visible bots on as the player advances, and GetVisibleBots reports who is there and at which
 * step each fell. The methods can be const although they write, because they change stored values
 * and not the list of bots.
 */
#include "liveops/events/swampquest/SwampQuestCompetitionHandler.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Random.h"
#include "liveops/events/swampquest/SwampQuestCompetitionCalculator.h"
#include "server/profile/UserAvatarsManager.h"

namespace SwampQuest {

using namespace SwampQuestCompetitionCalculator;

SwampQuestCompetitionHandler::SwampQuestCompetitionHandler(const std::string& key,
                                                           const SwampQuestEventCompetitionConfig& config)
    : config(config),
      hasCompetition(key + "_Competition_Has_Competition"),
      currentPlayerStep(key + "_Competition_Current_Player_Step"),
      selectedReward(key + "_Competition_Selected_Reward"),
      finalSurvivorsCount(key + "_Competition_Final_Survivors_Count"),
      remainingParticipantsCount(key + "_Competition_Remaining_Participants_Count") {
    // The player is one of the visible participants, so 6 of them make 5 bots, numbered 0 to 4.
    // The number is part of the stored name, so another numbering would no longer find the saved
    // values.
    for (int bot = 0; bot < config.visibleParticipantsCount - 1; ++bot)
        bots.push_back({PersistentString(fmt::format("{}_Competition_Visible_Bot_{}_Avatar_Id", key, bot)),
                        PersistentInt(fmt::format("{}_Competition_Visible_Bot_{}_Eliminated_At_Step", key, bot))});
}

void SwampQuestCompetitionHandler::CreateCompetition() const {
    const int reward = CalculateReward(config.minPlayerReward, config.maxPlayerReward);
    selectedReward.Set(reward);
    // Uses the reward just drawn, so that the number of survivors fits the prize and what each of
    // them gets.
    finalSurvivorsCount.Set(CalculateFinalSurvivorsCount(config.totalPrize, reward, config.totalParticipantsCount));
    remainingParticipantsCount.Set(config.totalParticipantsCount);
    currentPlayerStep.Set(0);
    const auto avatars = ServiceLocator::Find<UserAvatarsManager>().GetAllAvailableUserAvatars();
    for (const Bot& bot : bots) {
        bot.avatarId.Set(avatars.at(Random::Shared().Index(avatars.size()))->Id());
        bot.eliminatedAtStep.Set(0);
    }
    // Set last, when all the other values belong to the new competition.
    hasCompetition.Set(true);
}

void SwampQuestCompetitionHandler::ApplyPlayerStep(int step) const {
    if (!HasCompetition()) return;
    const int target = std::clamp(step, 1, config.stepsCount), final = finalSurvivorsCount.Get();
    // Steps already applied are passed over, so a repeated call changes nothing, and missed steps
    // are made up one by one, each with its own draw. From a stored 2 to a target of 4, steps 3
    // and 4 are applied.
    for (int next = GetCurrentPlayerStep() + 1; next <= target; ++next) {
        const int remaining = GetRemainingParticipantsCount();
        const int fallen = CalculateEliminatedParticipantsCountForStep(next, config.stepsCount, remaining, final);
        currentPlayerStep.Set(next);
        remainingParticipantsCount.Set(std::max(remaining - fallen, final));
        // The lobby loses bots just in steps in which the overall number falls too.
        if (fallen > 0) ApplyVisibleBotEliminations(next);
    }
}

void SwampQuestCompetitionHandler::ApplyVisibleBotEliminations(int step) const {
    std::vector<const Bot*> standing;
    // Zero marks a bot that still stands, which works because steps count from 1.
    for (const Bot& bot : bots)
        if (bot.eliminatedAtStep.Get() == 0) standing.push_back(&bot);
    const int visible = static_cast<int>(bots.size()), alreadyFallen = visible - static_cast<int>(standing.size());
    // At most as many as are standing, so the draws below do not run out of bots.
    const int falling =
        CalculateVisibleBotsToEliminate(step, config.stepsCount, finalSurvivorsCount.Get(), visible, alreadyFallen);
    for (int i = 0; i < falling; ++i) {
        const auto drawn = standing.begin() + std::ptrdiff_t(Random::Shared().Index(standing.size()));
        (*drawn)->eliminatedAtStep.Set(step);
        // Taken out at once, so that the same bot is not drawn twice.
        standing.erase(drawn);
    }
}

std::vector<SwampQuestParticipant> SwampQuestCompetitionHandler::GetVisibleBots() const {
    std::vector<SwampQuestParticipant> participants;
    if (!HasCompetition()) return participants;
    for (int id = 0; const Bot& bot : bots) {
        const std::string avatar = bot.avatarId.Get();  // empty if newer data show more people than at the start
        if (!avatar.empty()) participants.push_back({id, avatar, bot.eliminatedAtStep.Get()});
        // Goes up for a bot that is left out too, so an id remains the bot's place in the list.
        ++id;
    }
    return participants;
}

}  // namespace SwampQuest
