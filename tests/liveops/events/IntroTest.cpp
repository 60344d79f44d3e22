/*
 * Checks that switching introductions off lasts only until the next start, and that opening one
 * repeatedly leaves its stored flag readable.
 */
#include "liveops/events/common/Intro.h"
#include "tests/support/liveops/LiveOpsStage.h"

namespace {

TEST(IntroTest, DisabledIntrosReturnAfterARestart) {
    // The order matters: the second round builds a new stage after the first has disabled
    // everything, and there the introduction must show once.
    for (const bool isDisabled : {true, false}) {
        MemoryStore store;
        LiveOpsStage stage(store);
        int shownTimes = 0;
        const Intro intro(1, Often::Once("Shown"), {*stage.manager, [&shownTimes](const MenuTurn& turn) {
                                                        ++shownTimes;
                                                        turn.End();
                                                    }});
        if (isDisabled) Intro::DisableAll();
        stage.OpenMainMenu();
        EXPECT_EQ(shownTimes, !isDisabled);
    }
}

// Whoever reads the stored number as a flag takes only 1 as set.
TEST(IntroTest, FlagStaysSetIfThePlayerOpensTheIntroAgain) {
    MemoryStore store;
    LiveOpsStage stage(store);
    Intro intro(1, Often::Once("Shown"), {*stage.manager, [](const MenuTurn& turn) { turn.End(); }});
    // If the second opening raised the stored number to 2, the flag would read as not set.
    for (int times = 0; times < 2; ++times) intro.Open();
    EXPECT_TRUE(PersistentBool("Shown").Get());
}

}  // namespace
