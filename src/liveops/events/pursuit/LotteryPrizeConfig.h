#pragma once

#include <string>
#include <vector>

#include "kit/Describe.h"

namespace MissionPursuit {

// The pictures of the lottery's prizes, by their number.
struct LotteryPrizeConfig {
    static std::string PictureOf(int prize, bool isReached);  // higher numbers use the last picture

    std::vector<std::string> prizes;
    std::vector<std::string> lockedPrizes;

    void Describe(Fields& field);
};

}  // namespace MissionPursuit
