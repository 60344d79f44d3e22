#pragma once

#include "liveops/core/BrisquelEventMetaData.h"

namespace WinStreak {

struct JoinConditionsData {
    int minLevel = 0;  // counted from 1, as players do

    void Describe(Fields& field);
};

struct WinStreakEventMetaData : BrisquelEventMetaData {
    bool InternalCanJoin() const override;
    void Describe(Fields& field) override;

    std::string winStreakFactoryType;  // names the look
    JoinConditionsData joinConditions;
};

}  // namespace WinStreak
