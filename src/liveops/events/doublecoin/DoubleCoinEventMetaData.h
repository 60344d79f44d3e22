#pragma once

#include <limits>

#include "liveops/core/BrisquelEventMetaData.h"

namespace DoubleCoin {

struct DoubleCoinSettings {
    void Describe(Fields& field);

    bool canActivate = false;  // whether players of this group may join, if their coins are within these limits
    int minCoins = 0;
    int maxCoins = std::numeric_limits<int>::max();
    int multiplier = 0;
    int usage = 0;  // how many purchases it counts for
};

struct DoubleCoinEventMetaData : BrisquelEventMetaData {
    bool InternalCanJoin() const override;
    const DoubleCoinSettings& GetSettings(bool isConverted) const { return isConverted ? converted : notConverted; }
    void Describe(Fields& field) override;

    DoubleCoinSettings converted;  // for players who have ever bought something
    DoubleCoinSettings notConverted;
};

}  // namespace DoubleCoin
