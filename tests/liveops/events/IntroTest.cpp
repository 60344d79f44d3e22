#include "liveops/events/common/Intro.h"
#include "tests/support/liveops/LiveOpsStage.h"

namespace {

TEST(IntroTest, DisabledIntrosReturnAfterARestart) {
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

}  // namespace
