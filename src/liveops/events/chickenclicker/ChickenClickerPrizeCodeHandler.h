#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"

namespace ChickenClicker {

enum class PrizeCodeUseResultStatus { Success = 0, Invalid = 1, Repetitive = 2 };

struct PrizeCodeUseResult {
    PrizeCodeUseResultStatus Status = PrizeCodeUseResultStatus::Invalid;
    Ptr<const ChickenClickerPrizeCode> PrizeCode = {};  // only with Success
};

// Code words that are worth eggs, once each. Capitals and the digits of other scripts make no difference.
class ChickenClickerPrizeCodeHandler : public Living {
  public:
    ChickenClickerPrizeCodeHandler(const ChickenClickerEventMetaData& data, ChickenClickerMainHandler& main)
        : data(data), main(main) {}

    PrizeCodeUseResult Predict(std::string_view code) const;
    PrizeCodeUseResult Use(std::string_view code);

  private:
    const ChickenClickerEventMetaData& data;
    ChickenClickerMainHandler& main;
};

}  // namespace ChickenClicker
