/*
 * Lists the fields of the quest's configuration and throws for numbers with which a run or its
 * lobby could not work.
 */
#include "liveops/events/swampquest/SwampQuestEventMetaData.h"

#include <fmt/format.h>
#include <stdexcept>

#include "kit/ValueType.h"

namespace SwampQuest {

void SwampQuestEventCompetitionConfig::ThrowIfUnsound() const {
    constexpr int MaxShown = 100;  // in the lobby
    // With 0 steps, a new run would count as completed before any win, since step 0 already
    // reaches the count.
    if (stepsCount < 1) throw std::invalid_argument("field 'stepsCount' is below 1");
    if (totalParticipantsCount < 1 || visibleParticipantsCount < 1)
        throw std::invalid_argument("field 'totalParticipantsCount' or 'visibleParticipantsCount' is below 1");
    // The lobby makes a stone for each step and an avatar for each visible participant, so these
    // two numbers decide how much it has to build.
    if (stepsCount > MaxShown || visibleParticipantsCount > MaxShown)
        throw std::invalid_argument(
            fmt::format("field 'stepsCount' or 'visibleParticipantsCount' is above {}", MaxShown));
    // Equal limits are allowed and leave just one possible reward.
    if (minPlayerReward < 0 || maxPlayerReward < minPlayerReward)
        throw std::invalid_argument("field 'minPlayerReward' is below 0 or above 'maxPlayerReward'");
}

void SwampQuestEventCompetitionConfig::Describe(Fields& field) {
    field("totalPrize", totalPrize);
    field("minPlayerReward", minPlayerReward);
    field("maxPlayerReward", maxPlayerReward);
    field("totalParticipantsCount", totalParticipantsCount);
    field("stepsCount", stepsCount);
    field("visibleParticipantsCount", visibleParticipantsCount);
}

void SwampQuestEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("swampQuestCompetitionCompetitionConfig", swampQuestCompetitionCompetitionConfig);
}

}  // namespace SwampQuest
