/*
 * Checks the order of updates and what happens when objects come and go during a round. Each
 * object appends its letter to a shared log, so the text shows the order directly.
 */
#include <functional>
#include <gmock/gmock.h>
#include <string>

#include "foundation/base/UpdateManager.h"

namespace {

struct Named : Updatable {
    Named(std::string& log, char name) : log(log), name(name) {}
    void UpdateTime(float) override {
        log += name;
        // Emptied before it is called, so the reaction runs in the first update only.
        if (react) std::exchange(react, {})();
    }
    std::string& log;
    char name;
    std::function<void()> react;
};

TEST(UpdateManager, UpdatesChannelByChannelAndTheLatestObjectFirst) {
    UpdateManager manager;
    std::string log;
    Named a(log, 'a'), b(log, 'b'), other(log, 'o'), joins(log, 'j');
    auto dies = std::make_unique<Named>(log, 'd');
    manager.RegisterChannel(7);
    manager.RegisterUpdatable(*dies);
    manager.RegisterUpdatable(a);
    manager.RegisterUpdatable(b);
    manager.RegisterUpdatable(other, 7);
    // Runs in the middle of a round. The destroyed object must not be updated any more, and the
    // new registrations, 20 of them in new channels, wait for the next round.
    other.react = [&] {
        dies.reset();
        manager.RegisterUpdatable(joins, 7);
        for (int channel = 10; channel < 30; ++channel) manager.RegisterUpdatable(joins, channel);
    };
    manager.AdvanceTime(0.1f);
    EXPECT_EQ(log, "oba");
    log.clear();
    manager.AdvanceTime(0.1f);
    EXPECT_EQ(log, "joba" + std::string(20, 'j'));
}

}  // namespace
