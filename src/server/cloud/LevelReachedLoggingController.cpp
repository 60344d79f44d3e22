/*
 * Waits for a won level and, if the server has named it, sends one POST with the player's coins,
 * stars, lives and boosters. The structs describe the JSON body, and their field names are what
 * the server reads. StatisticsAfter collects the values, and TryLoggingData decides whether to
 * send them.
 */
#include "server/cloud/LevelReachedLoggingController.h"

#include <algorithm>

#include "economy/BoostersManager.h"
#include "economy/GameProfiler.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "server/client/BrisquelServerCommunicationService.h"

namespace {

struct LevelReachedLoggingServerConfig {
    std::vector<int> levels;

    void Describe(Fields& field) { field("levels", levels); }
};

// Serves twice: as numbers of boosters, and as the seconds left of infinite ones.
struct BoostersStatisticsData {
    int bombs = 0;
    int rainbows = 0;
    int tntRainbows = 0;

    void Describe(Fields& field) {
        field("Bombs", bombs);
        field("Rainbows", rainbows);
        field("TntRainbows", tntRainbows);
    }
};

struct PlayerStatisticsData {
    int coins = 0;
    int stars = 0;
    int lives = 0;
    int infiniteLives = 0;  // seconds, like the infinite boosters
    BoostersStatisticsData boosters;
    BoostersStatisticsData infiniteBoosters;

    void Describe(Fields& field) {
        field("Coins", coins);
        field("Stars", stars);
        field("Lives", lives);
        field("InfiniteLives", infiniteLives);
        field("Boosters", boosters);
        field("InfiniteBoosters", infiniteBoosters);
    }
};

struct SendPlayerStatisticsRequestBody {
    int level = 0;
    PlayerStatisticsData statistics;

    void Describe(Fields& field) {
        field("level", level);
        field("statistics", statistics);
    }
};

// Calls `count` for each booster and turns negative results into 0, so 3, -1 and 2 are sent as 3,
// 0 and 2. The order must match the fields of BoostersStatisticsData.
template <class Count>
BoostersStatisticsData OfEachBooster(Count count) {
    return {std::max(0, count(Booster::DoubleBomb)), std::max(0, count(Booster::Rainbow)),
            std::max(0, count(Booster::TntRainbow))};
}

// The profile still has the values from before the level.
PlayerStatisticsData StatisticsAfter(const GameProfiler& profile, const LevelScoredEvent& levelScored) {
    // Hence the reward is added by hand: 500 coins and 12 stars with a score of 40 are sent as 540
    // and 13. Lives and boosters are sent as they stand.
    const auto& lives = ServiceLocator::Find<LifeManager>();
    const auto& boosters = Boosters();
    return {profile.CoinCount() + levelScored.score,
            profile.StarCount() + 1,
            lives.StoredLife(),
            lives.GetInInfiniteLifeRemainingTime(),
            OfEachBooster([&](Booster booster) { return boosters.GetBoosterCount(booster); }),
            OfEachBooster([&](Booster booster) { return boosters.GetRemainingInfinityBoosterTime(booster); })};
}

}  // namespace

// The list is read once, so a config that arrives later counts only for the next controller. An
// empty list means that nothing is sent.
LevelReachedLoggingController::LevelReachedLoggingController()
    : levels(ServerConfig::Block<LevelReachedLoggingServerConfig>("levelReachedLoggingServerConfig").levels) {}

void LevelReachedLoggingController::TryLoggingData(const LevelScoredEvent& levelScored) {
    const auto& profile = Profile();
    // The profile has not moved on yet, so if its last unlocked level is 9, this is level 10.
    const int level = profile.LastUnlockedLevel() + 1;
    if (std::ranges::find(levels, level) == levels.end()) return;
    ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().Send(
        BrisquelJWTRequest("player/update/statistics/", "POST",
                           SendPlayerStatisticsRequestBody{level, StatisticsAfter(profile, levelScored)}),
        {});
}
