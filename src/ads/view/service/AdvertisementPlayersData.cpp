/*
 * Decides in which order the enabled advert players are tried, by a policy that the server names.
 * Create looks the name up among the registered types and makes the policy. Resort then takes a
 * list of players by value and returns it reordered or shortened, and the daily policy also has to
 * be told of each successful use.
 */
#include "ads/view/service/AdvertisementPlayersData.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/DeviceClock.h"
#include "foundation/base/MathExtra.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Random.h"
#include "kit/ValueType.h"

namespace {

using Players = EnabledAdvertisementPlayers;

// The smallest number comes first: priorities 3, 1 and 2 give 1, 2, 3. Players of equal priority
// come in no fixed order, as this sort isn't stable.
struct PriorityBasedAdvertisementPlayerPolicy : AdvertisementPlayerChoosingPolicy {
    Players Resort(Players players) const override {
        std::ranges::sort(players, {}, [](const auto& one) { return one.data.priority; });
        return players;
    }
};

// Draws one player after another without putting him back, so each appears exactly once and even
// an unlikely one remains as a later choice.
struct ChancedBasedAdvertisementPlayerPolicy : AdvertisementPlayerChoosingPolicy {
    Players Resort(Players players) const override {
        Players drawn;
        while (!players.empty()) {
            std::vector<float> chances;
            for (const auto& one : players) chances.push_back(static_cast<float>(one.data.chance));
            // Checked anew in each round. With chances 70, 30 and 0, weights decide as long as a
            // positive one is left. When only zeros remain, they can't be weighed against each
            // other, so each is equally likely.
            const bool isAnyLikely = std::ranges::any_of(chances, [](float chance) { return chance > 0; });
            const std::size_t next = isAnyLikely ? MathExtra::WeightedRandomIndex(chances, Random::Shared())
                                                 : Random::Shared().Index(players.size());
            drawn.push_back(players[next]);
            // Chances are built again from the remaining players in the next round, so indexes
            // keep matching.
            players.erase(players.begin() + static_cast<std::ptrdiff_t>(next));
        }
        return drawn;
    }
};

// Keeps the given order and drops players who have reached their limit for today. With a limit of
// 2, a player goes after his second use; a limit of 0 shuts him out entirely. The result may be
// empty.
struct DailyBasedAdvertisementPlayerPolicy : AdvertisementPlayerChoosingPolicy {
    Players Resort(Players players) const override {
        std::erase_if(players,
                      [](const auto& one) { return TodayUsedCount(*one.player).Get() >= one.data.dailyMaxPlaysCount; });
        return players;
    }
    void HandleAdvertisementPlayerUsedSuccessfully(const AdvertisementPlayer& player) const override {
        const PersistentInt count = TodayUsedCount(player);
        count.Set(count.Get() + 1);
    }
    // The date is part of the key, so a new day counts under a new key and needs no reset. The day
    // changes at local midnight, unlike that of the placements, which goes by UTC.
    static PersistentInt TodayUsedCount(const AdvertisementPlayer& player) {
        return PersistentInt(fmt::format("ADVERTISEMENT_PLAYER_{}_DAILY_USE_COUNT_{}", TypeOf(player).FullName(),
                                         UtcNow().ToLocal().DateText()));
    }
};

const Named<PriorityBasedAdvertisementPlayerPolicy, AdvertisementPlayerChoosingPolicy> namedPriority(
    "Zoror3.Overlay.Advertisement.Service.ChoosingPolicy.PriorityBasedAdvertisementPlayerPolicy");
const Named<ChancedBasedAdvertisementPlayerPolicy, AdvertisementPlayerChoosingPolicy> namedChance(
    "Zoror3.Overlay.Advertisement.Service.ChoosingPolicy.ChancedBasedAdvertisementPlayerPolicy");
const Named<DailyBasedAdvertisementPlayerPolicy, AdvertisementPlayerChoosingPolicy> namedDaily(
    "Zoror3.Overlay.Advertisement.Service.ChoosingPolicy.DailyBasedAdvertisementPlayerPolicy");

}  // namespace

std::unique_ptr<AdvertisementPlayerChoosingPolicy> AdvertisementPlayerChoosingPolicy::Create(
    const std::string& policyType) {
    const Type* type = Types::All().Find(policyType);
    // The name comes from outside and might belong to a registered type that is no policy, so
    // finding it isn't enough.
    if (type && type->IsA(TypeOf<AdvertisementPlayerChoosingPolicy>()))
        return type->Make<AdvertisementPlayerChoosingPolicy>();
    DebugPro::LogWarning<AdvertisementLogTag>(fmt::format(
        "Creating Advertisement choosing policy failed, falling back to  {}. Exception: there is no policy \"{}\"",
        "PriorityBasedAdvertisementPlayerPolicy", policyType));
    return std::make_unique<PriorityBasedAdvertisementPlayerPolicy>();
}

// The strings are the keys of the server's data and have to match it.
void AdvertisementPlayerData::Describe(Fields& field) {
    field("playerType", playerType);
    field("isEnable", isEnable);
    field("shouldInitializeOnApplicationStart", shouldInitializeOnApplicationStart);
    field("chance", chance);
    field("priority", priority);
    field("dailyMaxPlaysCount", dailyMaxPlaysCount);
    field("platformData", platformData);
}

void AdvertisementPlayersDataContainer::Describe(Fields& field) {
    field("choosingPolicyType", choosingPolicyType);
    field("adPlayers", adPlayers);
}
