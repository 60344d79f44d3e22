#include <benchmark/benchmark.h>

#include "tests/ui/rewards/RewardStage.h"
#include "ui/rewards/RewardGiving.h"

namespace {

RewardList TwelveRewards() {
    RewardList rewards;
    for (int i = 0; i < 6; ++i) {
        rewards.push_back(std::make_unique<CoinReward>(100));
        rewards.push_back(std::make_unique<HammerPowerUpReward>(1));
    }
    return rewards;
}

}  // namespace

// What handing out rewards costs, apart from drawing: the frame that opens the popup, and the mean of all frames until
// the last coin has reached its counter.
static void OpeningTwelveRewards(benchmark::State& state) {
    RewardStage stage;
    const RewardList rewards = TwelveRewards();
    for (auto _ : state) {
        Rewards::Show(rewards, {}, {.isAggregated = false});
        stage.Step();
        state.PauseTiming();
        stage.manager->ClosePopup(true);
        stage.Step();
        state.ResumeTiming();
    }
}
BENCHMARK(OpeningTwelveRewards)->Unit(benchmark::kMicrosecond);

static void FrameOfTwelveRewards(benchmark::State& state) {
    RewardStage stage;
    const RewardList rewards = TwelveRewards();
    for (auto _ : state) {
        if (!stage.manager->CurrentPopup()) Rewards::Show(rewards, {}, {.isAggregated = false});
        stage.Step();
    }
}
BENCHMARK(FrameOfTwelveRewards)->Unit(benchmark::kMicrosecond)->Iterations(2000);
