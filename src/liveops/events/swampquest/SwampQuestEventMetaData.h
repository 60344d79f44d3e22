#pragma once

#include "liveops/core/BrisquelEventMetaData.h"

namespace SwampQuest {

// How many participants cross the swamp, and for which prize.
struct SwampQuestEventCompetitionConfig {
    int totalPrize = 0;  // in coins, shared by those who get across
    int minPlayerReward = 0;
    int maxPlayerReward = 0;
    int totalParticipantsCount = 0;  // this and the last one include the player
    int stepsCount = 0;              // wins in a row that take him across
    int visibleParticipantsCount = 0;

    void ThrowIfUnsound() const;
    void Describe(Fields& field);
};

struct SwampQuestEventMetaData : BrisquelEventMetaData {
    void Describe(Fields& field) override;

    SwampQuestEventCompetitionConfig swampQuestCompetitionCompetitionConfig;
};

}  // namespace SwampQuest
