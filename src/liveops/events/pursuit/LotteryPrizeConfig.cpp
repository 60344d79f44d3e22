/*
 * Finds the picture for a lottery prize in a config asset, which has separate lists for reached
 * and locked prizes.
 */
#include "liveops/events/pursuit/LotteryPrizeConfig.h"

#include <algorithm>

#include "foundation/base/AssetReader.h"
#include "kit/ValueType.h"

namespace MissionPursuit {

std::string LotteryPrizeConfig::PictureOf(int prize, bool isReached) {
    const auto config = Load<LotteryPrizeConfig>("liveops/pursuit/LotteryPrizeConfig");
    const std::vector<std::string>& pictures = isReached ? config->prizes : config->lockedPrizes;
    // With 4 pictures, prize 6 gives the one at index 3, and prize -1 the one at index 0.
    return pictures.at(std::clamp(prize, 0, static_cast<int>(pictures.size()) - 1));
}

void LotteryPrizeConfig::Describe(Fields& field) {
    field("prizes", prizes);
    field("lockedPrizes", lockedPrizes);
}

}  // namespace MissionPursuit
