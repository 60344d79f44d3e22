/*
 * Looks up a typed code among the event's codes and pays its eggs once. Predict() changes nothing,
 * so it can be asked beforehand; Use() relies on its result and pays only on success.
 */
#include "liveops/events/chickenclicker/ChickenClickerPrizeCodeHandler.h"

#include <algorithm>

#include "analytics/AnalyticsManager.h"
#include "foundation/base/ScenorEx.h"

namespace ChickenClicker {

PrizeCodeUseResult ChickenClickerPrizeCodeHandler::Predict(std::string_view code) const {
    const auto isTyped = [typed = ScenorEx::TypedCode(code)](const ChickenClickerPrizeCode& known) {
        // Both sides are normalised in the same way, so the authored code may be written in any
        // form too.
        return ScenorEx::TypedCode(known.code) == typed;
    };
    const auto found = std::ranges::find_if(data.prizeCodes, isTyped);
    if (found == data.prizeCodes.end()) return {};
    if (IsCodeUsed(data, found->key).Get()) return {PrizeCodeUseResultStatus::Repetitive};
    return {PrizeCodeUseResultStatus::Success, &*found};
}

PrizeCodeUseResult ChickenClickerPrizeCodeHandler::Use(std::string_view code) {
    const PrizeCodeUseResult result = Predict(code);
    if (result.Status != PrizeCodeUseResultStatus::Success) return result;
    const std::string& key = result.PrizeCode->key;
    // The code is marked as used in the write that adds the eggs, so neither is stored without the
    // other.
    main.GiveReward(static_cast<double>(result.PrizeCode->eggs), [this, &key] { IsCodeUsed(data, key).Set(true); });
    AnalyticsManager::SendEvent(Fact("ChickenClicker:PrizeCodeClaim:" + key));
    return result;
}

}  // namespace ChickenClicker
