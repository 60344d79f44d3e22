/*
 * Puts a player into a running farm event and gives tests short calls to buy farms, take cards,
 * play levels and let time pass. The event's JSON comes from FarmData or LocalFarm, and the
 * constructor hands it over as the server's answer before it opens the main menu. Buy and TakeCard
 * go through the event's own handlers, while Own writes the stored amounts directly. Figures then
 * turns the player's holdings into one text that can be compared.
 */
#pragma once

#include <fmt/format.h>
#include <fstream>

#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/analytics/HeardFacts.h"

namespace ChickenClicker {

// A whole number of days since the Unix epoch (20167 * 86400), so it is midnight in UTC. FarmData
// repeats it as plain digits in startTime and originTime, so all three must change together. Its
// endTime lies 604800 seconds later, which is seven days, and preFinishTime takes the last 86400
// of them.
inline constexpr std::int64_t Midnight = 1742428800;

// Playing ends a day before the event does. A tap takes a third of the energy. A nest of the first level brings an egg
// a second.
inline const std::string FarmData = R"({
    "id": "9", "eventRepetitionUuId": "r1", "startTime": 1742428800, "endTime": 1743033600, "configVersion": 1,
    "clientEventType": "Zoror3.LiveOps.ChickenClicker.Data.ChickenClickerEventMetaData",
    "eventRootType": "Zoror3.LiveOps.ChickenClicker.Game.ChickenClickerEventRoot",
    "originTime": 1742428800, "preFinishTime": 86400, "maxEnergy": 3, "shopOpenWinStreak": 2,
    "eggsOverWinStreak": {"rows": [1, 2, 4]}, "wheatsOverWinStreak": {"rows": [1, 2, 4]},
    "waitTimeOverEnergyTurn": {"rows": [0, 600, 1200]}, "levelOverWinStreak": {"rows": [0, 3, 7]},
    "categoryConditions": [{"category": "Cat2", "unlockCondition": {"type": 1, "args": "nest;2"}}],
    "farms": [
        {"key": "nest", "title": {"localizedStrings": [{"languageCode": "en", "value": "nest"}]}, "priceOverLevel": {"rows": [10, 20]}, "profitOverLevel": {"rows": [0, 3600, 7200]}},
        {"key": "coop", "title": {"localizedStrings": [{"languageCode": "en", "value": "coop"}]}, "unlockCondition": {"type": 1, "args": "nest;2"},
            "priceOverLevel": {"rows": [5]}, "profitOverLevel": {"rows": [0, 36]}},
        {"key": "truck", "title": {"localizedStrings": [{"languageCode": "en", "value": "truck"}]}, "unlockCondition": {"type": 3, "args": "truck"},
            "priceOverLevel": {"rows": [5]}, "profitOverLevel": {"rows": [0, 36]}},
        {"key": "field", "title": {"localizedStrings": [{"languageCode": "en", "value": "field"}]}, "unlockCondition": {"type": 2, "args": "3"},
            "priceOverLevel": {"rows": [5]}, "profitOverLevel": {"rows": [0, 36]}},
        {"key": "silo", "title": {"localizedStrings": [{"languageCode": "en", "value": "silo"}]}, "unlockCondition": {"type": 4},
            "priceOverLevel": {"rows": [5]}, "profitOverLevel": {"rows": [0, 36]}}],
    "dailyCombo": {"reward": 3, "days": [{"farms": ["nest", "silo"]}, {"farms": ["nest"]}]},
    "dailyComboDefinition": {"dailyComboDayRewardsPrice": [9, 2, 0],
        "dailyComboDayRewardFarms": [{"farms": ["coop", "truck", "nobody", "nest"]}, {"farms": ["truck"]}]},
    "earn": {"dailyRewards": [{"reward": 5}, {"reward": 10}, {"reward": 20}],
        "tasks": [{"key": "news", "useTime": 30, "reward": 7, "link": "https://example.org/"},
                  {"key": "file", "reward": 7, "link": "file:///etc/passwd"}]},
    "prizes": [{"key": 4, "priceOverCount": {"rows": [100]}}],
    "prizeCodes": [{"key": "song", "code": "Cluck", "eggs": 3}],
    "shopPackages": [{"sku": "wheat", "wheats": 10}]})";

// The farm that players without a server get, in its first week.
inline std::string LocalFarm() {
    // The path is relative, so the tests must run from the directory that holds assets. If the
    // file cannot be read, the text stays empty and the first substr below throws.
    std::ifstream file("assets/liveops/local/ChickenClicker.json");
    std::string week(std::istreambuf_iterator<char>(file), {});
    // The searched text is 13 characters long, so this keeps what follows the opening brace of
    // metaData. The spacing in the file must match exactly.
    week = week.substr(week.find("\"metaData\": {") + 13);
    // The double brace prints a single one, which opens a new object with the test's own id and
    // times. Cutting at the last brace drops the one that closes the whole file, so the brace of
    // metaData closes the new object. This needs metaData to be the last member.
    return fmt::format(
        R"({{"id": "9", "eventRepetitionUuId": "r1", "startTime": {0}, "endTime": {1}, "originTime": {0}, {2})",
        Midnight, Midnight + 7 * 24 * 3600, week.substr(0, week.rfind('}')));
}

// A player at noon of the farm's first day.
struct FarmStage : SeasonPassStage {
    // Prices, configuration, analytics and the clock are all set before Answer, so the event finds
    // them when it starts. The price is for "wheat", the sku of the shop package in FarmData.
    explicit FarmStage(KeyValueStore& owned, Show show = Show::Nothing, const std::string& data = FarmData)
        : SeasonPassStage(owned, show) {
        refillPrices->RegisterSelf(configurations);
        market.prices.emplace("wheat", Money(50, "IRR"));
        AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(facts, "ChickenClicker:"));
        AnalyticsManager::SetInitialized({shop, [] { return true; }});
        clock.now = DateTime::FromUnixSeconds(Midnight) + std::chrono::hours(12);
        Answer(EventLifeTimeStage::Activated, data);
        OpenMainMenu();
    }
    // Dereferences the result of Find, so the event must be running.
    ChickenClickerEventController& Farm() { return *liveOps.Find<ChickenClickerEventController>(); }
    ChickenClickerMainHandler& Main() { return Farm().Main(); }
    // The key must belong to a farm in the event's data, since the pointer is not checked.
    const ChickenClickerFarm& Of(std::string_view key) { return *Farm().Data().FindFarm(key); }
    FarmPurchase Buy(std::string_view key) { return Farm().MinePanel().PurchaseFarm(Of(key)); }
    bool TakeCard(std::string_view key) { return Farm().DailyCombo().TakeCard(Of(key)); }
    // Sets both amounts, so Own(5) also leaves the player without wheat. Eggs that the farms have
    // brought in are kept apart as passiveEggs and stay as they are.
    void Own(double eggs, std::int64_t wheats = 0) {
        Main().Stored().eggs.Set(eggs);
        Main().Stored().wheats.Set(wheats);
    }
    // The clock moves first, so whatever the scheduler then runs sees the new time. The scheduler
    // itself advances by 1, however long the passed time is.
    void Pass(TimeSpan time) {
        clock.Pass(time);
        scheduler.AdvanceTime(1);
    }
    // A lost level is also given up, and that event comes after the end of the level.
    void Play(LevelResult result) {
        Events().Propagate(LevelStartResourceConsumingEvent());
        Events().Propagate(LevelEndedEvent(result));
        if (result == LevelResult::Lose) Events().Propagate(LevelGaveUpEvent());
    }
    // Everything that the player owns on the farm, as it is stored.
    std::string Figures() {
        const ChickenClickerMainProfiler& stored = Main().Stored();
        const ChickenClickerDailyComboHandler& cards = Farm().DailyCombo();
        const ChickenClickerEarnPanelHandler& earn = Farm().EarnPanel();
        // Reads the first earn task and the code "song", so other data needs at least one task
        // too.
        std::string text =
            fmt::format("{} eggs and {}, {} wheat, energy {}, {} cards{}, gift {}, link {}, word {}, {} for a purchase",
                        stored.eggs.Get(), stored.passiveEggs.Get(), stored.wheats.Get(), stored.energy.Get(),
                        cards.GetRemainingCards().size(), cards.ShouldClaimCardByWheats() ? " locked" : "",
                        earn.CanClaimDailyReward(), earn.IsTaskClaimed(Farm().Data().earn.tasks[0]),
                        IsCodeUsed(Farm().Data(), "song").Get(), Farm().Purchase().EarnedEggs());
        // Levels follow in the order of the data. With a nest on level 1 and a coop on level 0,
        // the text goes on with ", nest 1, coop 0".
        for (const ChickenClickerFarm& farm : Farm().Data().farms)
            text += fmt::format(", {} {}", farm.key, Farm().MinePanel().LevelOf(farm));
        return text;
    }

    std::unique_ptr<AuthoredConfiguration> refillPrices = Load<AuthoredConfiguration>("configurations/ChickenClicker");
    std::vector<std::string> facts;
};

}  // namespace ChickenClicker
