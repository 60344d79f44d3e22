#include "liveops/events/swampquest/SwampQuestEventMetaData.h"

#include <stdexcept>

#include "kit/ValueType.h"

namespace SwampQuest {

void SwampQuestEventCompetitionConfig::ThrowIfUnsound() const {
    constexpr int most = 100;  // that the lobby can show
    if (stepsCount < 1) throw std::invalid_argument("there are no stones");
    if (totalParticipantsCount < 1 || visibleParticipantsCount < 1) throw std::invalid_argument("nobody takes part");
    if (stepsCount > most || visibleParticipantsCount > most) throw std::invalid_argument("its lobby is too small");
    if (minPlayerReward < 0 || maxPlayerReward < minPlayerReward)
        throw std::invalid_argument("the reward has no sound bounds");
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
