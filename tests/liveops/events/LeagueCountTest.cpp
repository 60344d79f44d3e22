#include <gtest/gtest.h>

#include "board/model/components/MatchingProperties.h"
#include "liveops/events/league/LeagueCount.h"
#include "tests/support/board/Bot.h"
#include "tests/support/board/GameLevels.h"

namespace {

using namespace ObjectiveLeague;

// A bot plays whole levels. Each league's count is compared with the level's own events.
struct LeagueCountTest : testing::Test, Living {
    void PlayLevels(const Delegate<>& onLevelPlayed) {
        for (const auto& level : MakeGameLevels(items)) {
            HeadlessGame game(*level, 1);
            Bot bot(Bot::Manner::PlaysForGoals, 1);
            while (!game.result && bot.PlayMove(game)) continue;
            onLevelPlayed();
        }
    }

    GameServices services;
    const ItemCatalogue items;
};

TEST_F(LeagueCountTest, CountsSquaresHitByARainbow) {
    const std::unique_ptr<LeagueCount> count = CountRainbowHits();
    int struck = 0, total = 0;
    count->Counted.Add({*this, [&struck](const Tile&, int hits) { struck += hits; }});
    struct Targets : Living {
        void OnActivated(const SingleRainbowActivatedEvent& rainbow) { count += int(rainbow.targets.size()); }
        int count = 0;
        Hears<SingleRainbowActivatedEvent> activated{*this, &Targets::OnActivated};
    } targets;
    PlayLevels({*this, [&] {
                    EXPECT_EQ(count->Get(), std::exchange(struck, 0));
                    total += count->Get();
                }});
    EXPECT_GT(total, 5);
    EXPECT_EQ(total, targets.count);
}

TEST_F(LeagueCountTest, CountsBeadsOfTheCropColor) {
    const std::unique_ptr<LeagueCount> count = CountCrop();
    int total = 0;
    count->Counted.Add({*this, [&total](const Tile& tile, int beads) {
                            EXPECT_EQ(tile.componentCache.colorComponent->color, CropColor());
                            total += beads;
                        }});
    PlayLevels({*this, [&] { EXPECT_EQ(count->Get(), std::exchange(total, 0)); }});
    EXPECT_GT(count->Get(), 5);
}

TEST_F(LeagueCountTest, CountsCreatedExplosives) {
    const std::unique_ptr<LeagueCount> count = CountExplosives();
    int made = 0, total = 0;
    count->Counted.Add({*this, [&made](const Tile&, int worth) { made += worth; }});
    PlayLevels({*this, [&] {
                    EXPECT_EQ(count->Get(), std::exchange(made, 0));
                    total += count->Get();
                }});
    EXPECT_GT(total, 20);
}

}  // namespace
