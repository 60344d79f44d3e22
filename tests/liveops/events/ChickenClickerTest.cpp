#include <fmt/format.h>
#include <gmock/gmock.h>

#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "tests/liveops/events/SeasonPassStage.h"

namespace {

using namespace ChickenClicker;
using enum EventLifeTimeStage;

std::string LocalFarm() {
    std::string authored = *ServiceLocator::Find<AssetReader>().ReadText("liveops/local/ChickenClicker");
    const std::string data = authored.substr(authored.find("\"metaData\": {") + 13);
    return R"({"id": "9", "eventRepetitionUuId": "r1", "startTime": 1742428800, "originTime": 1742428800,
        "endTime": 1743033600, )" +
           data.substr(0, data.rfind('}'));
}

TEST(ChickenClickerTest, Simulation) {
    MemoryStore store;
    SeasonPassStage stage(store);
    auto settings = Load<AuthoredConfiguration>("configurations/ChickenClicker");
    settings->RegisterSelf(stage.configurations);
    (*stage.player)->profiler.SetLastUnlockedLevel(2);
    stage.clock.now = DateTime::FromUnixSeconds(1742428800 + 8 * 3600);
    std::string data = LocalFarm();
    data.replace(data.find("\"minLevelRequired\": 10"), 22, "\"minLevelRequired\": 0");
    stage.Answer(Activated, data);
    stage.OpenMainMenu();
    auto farm = stage.liveOps.Find<ChickenClickerEventController>();
    ASSERT_TRUE(farm);
    auto& main = farm->Main();
    for (int day = 0; day < 7; ++day) {
        std::int64_t tapped = 0;
        int taken = 0;
        for (int session = 0; session < 4; ++session) {
            main.Evaluate(true);
            main.TakePassiveEggs();
            if (farm->EarnPanel().CanClaimDailyReward()) farm->EarnPanel().ClaimDailyReward();
            for (int i = 0; i < 3; ++i) stage.Win();
            while (const auto eggs = main.Tap()) tapped += eggs;
            // the day's combination first, then what pays back soonest
            for (const auto& item : farm->MinePanel().GetDailyComboItems())
                if (!item.isFound) farm->MinePanel().PurchaseFarm(item.farm);
            for (bool bought = true; bought;) {
                bought = false;
                const ChickenClickerFarm* best = nullptr;
                double bestTime = 1e18;
                for (const auto& one : farm->Data().farms) {
                    if (farm->MinePanel().IsHidden(one)) continue;
                    const double time = double(farm->MinePanel().PriceOf(one)) / double(std::max<std::int64_t>(farm->MinePanel().ProfitGainOf(one), 1));
                    const auto check = farm->MinePanel().EvaluateUnlockCondition(one.unlockCondition);
                    if (farm->MinePanel().LevelOf(one) == 0 && one.unlockCondition.type == UnlockConditionType::ReachLevel && !check.Check) continue;
                    if (time < bestTime) best = &one, bestTime = time;
                }
                if (best) bought = farm->MinePanel().PurchaseFarm(*best).isBought;
            }
            for (int i = 0; i < 3; ++i) {
                const auto cards = farm->DailyCombo().GetRemainingCards();
                if (cards.empty() || !farm->DailyCombo().CanClaimDailyCombo()) break;
                farm->DailyCombo().UnlockCard();
                taken += farm->DailyCombo().TakeCard(*cards.front());
            }
            stage.clock.Pass(std::chrono::hours(session < 3 ? 4 : 12));
            stage.Run(1.1f);
        }
        fmt::print("day {} tapped {} eggs {} profit {} wheat {} cards {}:", day, tapped, main.Eggs(), main.Profit(),
                   main.Stored().wheats.Get(), taken);
        for (const auto& one : farm->Data().farms) fmt::print(" {}", farm->MinePanel().LevelOf(one));
        fmt::print("\n");
    }
}

}  // namespace
