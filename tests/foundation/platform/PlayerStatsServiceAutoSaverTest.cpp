/*
 * Checks that player statistics reach the store at the moments when the game may be about to end.
 * The auto saver runs as a script on a stage, and the test drives focus, pause and quit through
 * the runtime.
 */
#include <gtest/gtest.h>

#include "foundation/base/PlayerStatsService.h"
#include "foundation/platform/PlayerStatsServiceAutoSaver.h"
#include "tests/support/TestServices.h"
#include "tests/support/runtime/Stage.h"

TEST(PlayerStatsServiceAutoSaver, SavesWhenTheGameLosesFocusPausesOrQuits) {
    TestServices services;
    PlayerStatsService stats;
    ServiceLocator::Register(stats);
    stats.OpenNewSession();
    Stage stage;
    Scenes::AddEmpty("Entry").AddScript<PlayerStatsServiceAutoSaver>();
    stage.Step();
    const auto saves = [&](auto turn) {
        // Emptying the store first means that a key found afterwards was written by this turn.
        services.store.DeleteAll();
        turn(stage.GetRuntime());
        return services.store.HasKey("PlayerStats_SessionData_1");
    };
    EXPECT_TRUE(saves([](Runtime& runtime) { runtime.SetFocused(false); }));
    EXPECT_FALSE(saves([](Runtime& runtime) { runtime.SetFocused(true); }));
    EXPECT_TRUE(saves([](Runtime& runtime) { runtime.SetPaused(true); }));
    EXPECT_FALSE(saves([](Runtime& runtime) { runtime.SetPaused(false); }));
    EXPECT_TRUE(saves([](Runtime& runtime) { runtime.Quit(); }));
}
