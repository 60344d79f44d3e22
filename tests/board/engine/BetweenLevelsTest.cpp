/*
 * Tests the help a player gets between levels: infinite lives and a stronger rainbow after a
 * series of failures, and a double rainbow after a series of wins. The tests send level events
 * through the shared test services and move the clock by hand. The managers are made and dropped
 * freely, as on a restart of the game, so whatever must last has to survive outside them. Whether
 * the player is in a campaign level, and the last unlocked level, are read through callbacks, so a
 * test can change them at any time.
 */
#include <gtest/gtest.h>

#include "board/engine/DoubleRainbowManager.h"
#include "board/engine/DynamicDifficultyManager.h"
#include "board/engine/Events.h"
#include "tests/support/TestServices.h"

namespace {

using namespace std::chrono_literals;

const LevelEndedEvent won(LevelResult::Win);
const LevelEndedEvent lost(LevelResult::Lose);

class DynamicDifficultyTest : public testing::Test {
  protected:
    using Manager = DynamicDifficultyManager;

    // Makes a new manager, as each start of the game does.
    std::unique_ptr<Manager> Start() {
        return std::make_unique<Manager>(config, Question<bool>(services.clock, [this] { return isInCampaignLevel; }));
    }
    // Uses three different events to show that each one counts as a failure. The manager lives
    // only in this function, so the failures have to outlast it.
    void FailThreeLevels() {
        const auto manager = Start();
        services.events.Propagate(LevelGaveUpEvent());
        services.events.Propagate(LevelAbortedEvent());
        services.events.Propagate(LevelRetriedEvent());
    }

    TestServices services;
    bool isInCampaignLevel = true;
    // Help is detected after 3 failures. Each entry holds a pause in seconds, the seconds of
    // infinite lives and the rainbow factor. The last entry repeats the pause of the first, and
    // the expected values show that the first one wins.
    DynamicDifficultyConfig config{3, {{3'600, 60, 1.5f}, {86'400, 600, 2}, {3'600, 70, 3}}};
};

class DoubleRainbowTest : public testing::Test {
  protected:
    // What the player does, one letter each: (w)in, (l)ose, back to the main (m)enu.
    void Play(std::string_view course) {
        for (char step : course) {
            if (step == 'm') {
                services.events.Propagate(MainMenuOpenEvent());
            } else {
                services.events.Propagate(LevelStartedEvent(nullptr));
                services.events.Propagate(step == 'w' ? won : lost);
            }
        }
    }

    TestServices services;
    int lastUnlockedLevel = 10;
};

}  // namespace

TEST_F(DynamicDifficultyTest, HelpGrowsWithThePauseAfterFailures) {
    const struct {
        std::chrono::hours pause;
        std::chrono::seconds lives;
        float factor;
    } cases[] = {{0h, 0s, 1}, {2h, 60s, 1.5f}, {48h, 600s, 2}};
    for (const auto& [pause, lives, factor] : cases) {
        services.store.DeleteAll();
        FailThreeLevels();
        services.clock.Pass(pause);
        Start();  // the game ends before its menu opens
        const auto manager = Start();
        EXPECT_EQ(manager->infiniteLifeToGive.Get(), lives.count());
        // Setting the offer to zero marks the lives as handed out. The check after the loop relies
        // on this.
        manager->infiniteLifeToGive.Set(0);
        EXPECT_EQ(manager->EffectiveRainbowAddValueFactor(), factor);
    }

    services.clock.Pass(48h);
    const auto manager = Start();
    EXPECT_EQ(manager->infiniteLifeToGive.Get(), 0) << "infinite lives are given only once for the same failures";
    isInCampaignLevel = false;
    EXPECT_EQ(manager->EffectiveRainbowAddValueFactor(), 1);
    // A win outside the campaign must not end the help, so the factor is 2 again once the player
    // is back in a campaign level. The next win, inside the campaign, ends it.
    services.events.Propagate(won);
    isInCampaignLevel = true;
    EXPECT_EQ(manager->EffectiveRainbowAddValueFactor(), 2);
    services.events.Propagate(won);
    EXPECT_EQ(manager->EffectiveRainbowAddValueFactor(), 1);
}

TEST_F(DynamicDifficultyTest, StoredRainbowFactorIsClamped) {
    // Stored values are limited to the range from 0 to 100, and a value inside it, such as 1.3, is
    // left alone.
    for (const auto& [stored, felt] : {std::pair(1e9f, 100.f), std::pair(-2.f, 0.f), std::pair(1.3f, 1.3f)}) {
        services.store.SetFloat("DynamicDifficulty_RainBowAddValueFactor", stored);
        EXPECT_EQ(Start()->EffectiveRainbowAddValueFactor(), felt);
    }
}

TEST_F(DynamicDifficultyTest, CountsConsecutiveFailuresInTheCampaign) {
    DifficultyDetector detector(3, {services.clock, [this] { return isInCampaignLevel; }});
    const auto fail = [this](int count) {
        for (int i = 0; i < count; ++i) services.events.Propagate(LevelGaveUpEvent());
    };
    fail(2);
    services.events.Propagate(lost);  // the player may still continue the level
    EXPECT_EQ(detector.LooseCount(), 2);
    services.events.Propagate(won);
    isInCampaignLevel = false;
    fail(3);
    // Zero proves two things: the win cleared the earlier 2, and the three failures outside the
    // campaign were not counted.
    EXPECT_EQ(detector.LooseCount(), 0);
    isInCampaignLevel = true;
    fail(3);
    EXPECT_EQ(detector.State(), DifficultyDetector::DetectionState::Detected);
    services.clock.Pass(5min);
    // A further failure after detection must not restart the measured time.
    fail(1);
    EXPECT_EQ(detector.GetPassedTimeFromDetection(), 5min);
    services.clock.Pass(-24h);  // the player sets the clock back
    // The passed time never turns negative. It starts again from the earlier clock, so two more
    // minutes give 2 and not a wait of a day.
    EXPECT_EQ(detector.GetPassedTimeFromDetection(), 0min);
    services.clock.Pass(2min);
    EXPECT_EQ(detector.GetPassedTimeFromDetection(), 2min);
    services.events.Propagate(won);
    EXPECT_EQ(detector.State(), DifficultyDetector::DetectionState::NotDetected);
}

TEST_F(DoubleRainbowTest, ActivatesAfterEnoughWinsAndEndsAfterALoss) {
    const struct {
        const char* course;
        int wins;
        // The last number of the configuration is the wins needed, here 3. A loss before that
        // leaves the count alone, so "wmlmwmwm" still reaches 3, and a fourth win does not raise
        // it. Once active, a loss clears the count only when the menu opens.
        bool isActive;
    } cases[] = {
        {"wmwm", 2, false},     {"wmlmwmwm", 3, true}, {"wwww", 3, true},
        {"wwwlm", 0, false},    {"wwwl", 3, true},  // not back in the menu yet
        {"wwwlmwwwm", 3, true},
    };
    for (const auto& [course, wins, isActive] : cases) {
        services.store.DeleteAll();
        const DoubleRainbowManager manager({true, 5, 3, 3}, {services.clock, [this] { return lastUnlockedLevel; }});
        Play(course);
        EXPECT_EQ(manager.GetCurrentConsecutiveWins(), wins) << course;
        EXPECT_EQ(manager.IsDoubleRainbowActive(), isActive) << course;
    }
}

TEST_F(DoubleRainbowTest, NeedsUnlockedLevelAndServerPermission) {
    // Activation needs level 5 and one win, while showing the feature needs only level 3. At level
    // 4 it is therefore shown but not active.
    DoubleRainbowManager manager({true, 5, 3, 1}, {services.clock, [this] { return lastUnlockedLevel; }});
    lastUnlockedLevel = 4;
    Play("w");
    EXPECT_FALSE(manager.IsDoubleRainbowActive());
    EXPECT_TRUE(manager.IsDoubleRainbowMinLevelToShowReached());
    lastUnlockedLevel = 5;
    Play("w");
    EXPECT_TRUE(manager.IsDoubleRainbowActive());

    DoubleRainbowManager disabled({false, 0, 0, 1}, {services.clock, [this] { return lastUnlockedLevel; }});
    // A reset through the disabled manager must leave the progress of the enabled one untouched.
    disabled.ResetDoubleRainbowAfterLevelRetry();
    EXPECT_FALSE(disabled.IsDoubleRainbowActive());
    EXPECT_TRUE(manager.IsDoubleRainbowActive());
    manager.ResetDoubleRainbowAfterLevelRetry();
    EXPECT_FALSE(manager.IsDoubleRainbowActive());
}
