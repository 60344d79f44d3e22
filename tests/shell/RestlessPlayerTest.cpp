#include "tests/support/shell/RestlessPlayer.h"

namespace {

using RestlessPlayerTest = RestlessPlayer;

// RESTLESS_PLAYERS=50 RESTLESS_TOUCHES=2000 in the environment plays longer, RESTLESS_PLAYER=50 begins with another
// player.
TEST_F(RestlessPlayerTest, AlwaysFindsBackToTheMenu) {
    const int first = Setting("RESTLESS_PLAYER", 0), players = Setting("RESTLESS_PLAYERS", 3);
    const int touches = Setting("RESTLESS_TOUCHES", 100);
    for (int player = first; player < first + players && !HasFailure(); ++player) {
        Begin(player);
        for (int touch = 1; touch <= touches && !HasFailure(); ++touch) {
            TouchSomething();
            if (touch % 100 == 0)
                EXPECT_TRUE(FindsHome()) << "player " << player << " is stuck in " << WhatIsOpen() << " after"
                                         << Story();
        }
    }
}

// Each week has its own live events, which begin and end while the player is away.
TEST_F(RestlessPlayerTest, FindsBackToTheMenuDuringEachWeeksEvents) {
    const int weeks = Setting("RESTLESS_WEEKS", 8), touches = Setting("RESTLESS_TOUCHES", 60);
    Begin(Setting("RESTLESS_PLAYER", 0));
    store.SetInt("LastUnlockedLevel", 30);
    for (; week < weeks && !HasFailure(); ++week) {
        StartGame();
        Note("week " + std::to_string(week + 1) + " begins");
        for (int touch = 0; touch < touches && !HasFailure(); ++touch) TouchSomething();
        EXPECT_TRUE(ComesToRest()) << "in week " << week + 1 << " the player is stuck in " << WhatIsOpen() << " after"
                                   << Story();
    }
}

// A phone tells the game when it goes to the background, and may then end it at any time.
TEST_F(RestlessPlayerTest, WinCountsWheneverThePhoneEndsTheGame) {
    const int first = Setting("RESTLESS_PLAYER", 0), players = Setting("RESTLESS_PLAYERS", 4);
    for (int player = first; player < first + players && !HasFailure(); ++player) {
        random = Random(static_cast<std::uint64_t>(player));
        game.reset();
        store.DeleteAll();
        static_cast<MemoryStore&>(store) = ExperiencedPlayer();
        game = std::make_unique<GameStage>(store);
        LevelConfig& level = ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig;
        level.goals[0].goalAmount = 1 + static_cast<int>(random.Index(12));
        level.maxMove = 2 + static_cast<int>(random.Index(6));
        const int stars = Profile().StarCount(), coins = Profile().CoinCount();
        StartLevel();
        bool isWon = false;
        for (std::size_t frames = 30 + random.Index(900); frames > 0 && Level(); --frames) {
            if (IsTurn()) Move();
            game->Step();
            isWon |= Level() && Level()->Controller().GetSystem<LevelStoppingSystem>()->GoalsAreReached();
        }
        game->GetRuntime().SetPaused(true);
        for (int start = 0; start < 2; ++start) {
            game.reset();
            game = std::make_unique<GameStage>(store);
            EXPECT_EQ(Profile().LastUnlockedLevel(), isWon) << "player " << player;
            EXPECT_EQ(Profile().StarCount(), stars + isWon) << "player " << player;
            EXPECT_EQ(Profile().LifeCount(), isWon ? 5 : 4) << "player " << player;
            EXPECT_EQ(Profile().CoinCount() > coins, isWon) << "player " << player;
        }
    }
}

}  // namespace
