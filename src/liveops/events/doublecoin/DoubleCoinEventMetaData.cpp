/*
 * Decides whether a player may join the event, by the settings of his group and his coins, and
 * lists the fields of the event's data.
 */
#include "liveops/events/doublecoin/DoubleCoinEventMetaData.h"

#include "economy/GameProfiler.h"
#include "kit/ValueType.h"

namespace DoubleCoin {

bool DoubleCoinEventMetaData::InternalCanJoin() const {
    const GameProfiler& player = Profile();
    // Judged by the purchases so far, as the group is stored only once the event begins.
    const DoubleCoinSettings& settings = GetSettings(player.PurchaseCount() > 0);
    const int coins = player.CoinCount();
    // Both limits are included: with 100 and 500, a player with 500 coins may join, one with 501
    // may not.
    return settings.canActivate && coins >= settings.minCoins && coins <= settings.maxCoins;
}

void DoubleCoinEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("converted", converted);
    field("notConverted", notConverted);
}

void DoubleCoinSettings::Describe(Fields& field) {
    field("canActivate", canActivate);
    field("multiplier", multiplier);
    field("usage", usage);
    field("minCoins", minCoins);
    field("maxCoins", maxCoins);
}

}  // namespace DoubleCoin
