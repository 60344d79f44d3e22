/*
 * Plays the daily gifts through a staged main menu and checks what the player receives on which
 * day. A generated server document gives the days known coin amounts; CoinsOfToday opens the menu,
 * takes the popup's gift and returns its coins, and CoinsOf repeats this while it moves the clock.
 * A test steers the outcome by changing the clock, the server's time, the stored counters or the
 * document before the menu opens. Replacing the controller stands for a restart, since the stage's
 * store outlives it. Two further tests ask the day-counting classes directly, without a menu.
 */
#include <gmock/gmock.h>

#include "economy/view/dailyreward/DailyRewardController.h"
#include "economy/view/dailyreward/Popup_DailyReward.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/Layout.h"
#include "tests/economy/view/shop/MenuStage.h"
#include "ui/notifications/Notification.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace {

using std::chrono::days;
using std::chrono::hours;
using testing::ElementsAre;
using testing::IsEmpty;

// The first day of the week brings 1 coin, the second 2 and so on. The second preset brings a hundred times as many.
// The tenth day of the month brings a key.
struct DailyRewardStage : MenuStage {
    // Last unlocked level 7 is just enough for minLevelRequired 8 in the document; with 6 no gift
    // comes.
    explicit DailyRewardStage(Show show = Show::Nothing) : MenuStage(show) {
        (*player)->profiler.SetLastUnlockedLevel(7);
        TakeDocument(7);
    }
    // Builds the whole server document for weeks of the given length. Doubled braces in the format
    // strings become single ones. Day indexes count from 0, so week(100) writes count 300 for
    // dayIndex 2. The player's first week uses the second preset and the next week the first,
    // which is why the tests expect 100, 200 and so on before 1, 2.
    void TakeDocument(int weekLength) {
        const auto week = [weekLength](int factor) {
            std::string entries;
            for (int day = 0; day < weekLength; ++day)
                entries += fmt::format(R"({}{{"dayIndex": {}, "rewards": [{{"reward": "CoinReward", "count": {}}}]}})",
                                       day == 0 ? "" : ",", day, factor * (day + 1));
            return fmt::format(R"({{"dayCount": {}, "rewardsData": [{}]}})", weekLength, entries);
        };
        serverConfig.Take(fmt::format(R"({{"config": {{"dailyRewardServerConfigData": {{
            "notificationHour": 18, "minLevelRequired": 8, "weeklyRewardPresets": [{}, {}],
            "monthlyRewardPresets": [{{"dayCount": 30, "rewardsData": [
                {{"dayIndex": 9, "rewards": [{{"reward": "KeyReward", "count": 1}}]}}]}}]}}}}}})",
                                      week(1), week(100)));
    }
    // The coins that today's popup gives, or -1 if there is no popup.
    int CoinsOfToday() {
        const int coins = Coins();
        OpenMenu();
        const Ptr<Popup_DailyReward> popup = manager->GetPopup<Popup_DailyReward>();
        // -1 rather than 0 keeps a missing popup apart from a popup whose day brings no coins.
        if (!popup) return -1;
        // The gift is credited while the menu opens, before the player claims it, so it is
        // measured here. The two claims that follow must not change the balance, which is compared
        // with this amount again below.
        const int given = Coins() - coins;
        for (int taps = 0; taps < 2; ++taps) popup->OnClaimClick();
        Step();
        TakeRewards();
        EXPECT_EQ(Coins() - coins, given);
        return given;
    }
    // The clock also moves on after the last opening, so a following call starts on a fresh day:
    // after CoinsOf(9) the stage stands at the tenth day.
    std::vector<int> CoinsOf(int count, TimeSpan between = days(1)) {
        std::vector<int> given;
        for (int day = 0; day < count; ++day) {
            given.push_back(CoinsOfToday());
            clock.Pass(between);
        }
        return given;
    }

    // The initializer runs before the constructor's body, so the controller exists before the test
    // document arrives and has to take it up later. emplace() destroys the old controller before
    // it builds the next.
    std::optional<DailyRewardController> gifts{std::in_place};  // replaced at each start of the game
};

TEST(DailyRewardTest, EachDayGivesItsRewardOnce) {
    DailyRewardStage stage;
    EXPECT_THAT(stage.CoinsOf(9), ElementsAre(100, 200, 300, 400, 500, 600, 700, 1, 2));
    const int keys = (*stage.player)->profiler.KeyCount();
    // The tenth day is the third of the second week and brings 3 coins. The next three openings,
    // an hour apart, fall on the same day and find no popup.
    EXPECT_THAT(stage.CoinsOf(4, hours(1)), ElementsAre(3, -1, -1, -1));
    EXPECT_EQ((*stage.player)->profiler.KeyCount(), keys + 1);
    // Ten days of coins and the key of the tenth day make eleven claims. The second tap on each
    // popup and the three later openings add none.
    EXPECT_EQ(stage.recorded.Count<OnDailyRewardClaimRewardEvent>(), 11);
}

TEST(DailyRewardTest, MissedDayStartsTheNextWeekButKeepsTheMonth) {
    DailyRewardStage stage;
    // With one day left out between visits, each visit is the first day of another week, and the
    // two presets take turns: 100, 1, 100, 1.
    EXPECT_THAT(stage.CoinsOf(4, days(2)), ElementsAre(100, 1, 100, 1));
    // The month counts the days on which the player came, so four visits spread over seven days
    // make 4.
    EXPECT_EQ(stage.store.GetInt("DailyReward_TotalLoginDayNumber"), 4);
}

TEST(DailyRewardTest, CorrectingAFastClockCostsAtMostOneDay) {
    for (const auto& [ahead, isOnline] : {std::pair(days(5), true), {days(5), false}, {days(2), true}}) {
        DailyRewardStage stage;
        EXPECT_EQ(stage.CoinsOfToday(), 100);
        // The gift was taken on a date that now lies in the future again, and the corrected day
        // must not pay a second time.
        stage.clock.Pass(-ahead);
        EXPECT_EQ(stage.CoinsOfToday(), -1);
        if (isOnline) stage.time.RefreshTimeSyncWithServer(NowTimeUnix());
        // The first opening is still on the corrected day. The streak goes on with 200 the day
        // after, instead of waiting until the clock reaches the date of the first gift.
        EXPECT_THAT(stage.CoinsOf(3), ElementsAre(-1, 200, 300))
            << ahead.count() << " days of a fast clock cost at most one day";
    }
}

TEST(DailyRewardTest, WeekContinuesAfterTheClockWasBrieflyBehind) {
    DailyRewardStage stage;
    EXPECT_THAT(stage.CoinsOf(2), ElementsAre(100, 200));
    const DateTime now = stage.clock.now;
    // Noon of 1 January 1970 in UTC, far before the last gift. Opening the menu at that time must
    // neither pay nor overwrite the streak, or the 300 below would not come.
    stage.clock.now = DateTime::FromUnixSeconds(0) + hours(12);
    EXPECT_EQ(stage.CoinsOfToday(), -1);
    stage.clock.now = now;
    EXPECT_EQ(stage.CoinsOfToday(), 300);
}

// Only every third start of the game has a connection.
TEST(DailyRewardTest, WeekContinuesWhileTheClockIsWrongByDays) {
    for (const days ahead : {days(3), days(-3), days(-1)})
        for (const bool isSetRight : {false, true}) {
            DailyRewardStage stage;
            // Two starts make a day: an even start brings the gift, the odd one an hour later
            // nothing, and 23 hours after that the next day begins. Start 4 thus expects 100 * (4
            // / 2 + 1) = 300.
            for (int start = 0; start < 10; ++start) {
                const bool isOnline = start % 3 == 0, isWrong = start < 2 || !isSetRight;
                // The correction falls on start 2, which is offline and is also the first start of
                // the second day, so the handler has to accept 200 without help from the server.
                if (start == 2 && isSetRight) stage.clock.Pass(-ahead);
                // Offset of the server's time from the device's in seconds. A clock three days
                // ahead gives -259200, one that is three days behind gives 259200, and a corrected
                // clock gives 0.
                const auto behind = (isOnline && isWrong ? -ahead : days(0)) / std::chrono::seconds(1);
                stage.time.RefreshTimeSyncWithServer(NowTimeUnix() + behind);
                // The mark has to follow the refresh, because a refresh makes the time count as
                // synced.
                if (!isOnline) stage.time.MarkTimeNotSyncedWithServer();
                EXPECT_EQ(stage.CoinsOfToday(), start % 2 ? -1 : 100 * (start / 2 + 1))
                    << ahead.count() << " days of clock error, start " << start;
                stage.clock.Pass(start % 2 ? hours(23) : hours(1));
            }
        }
}

// 26 hours is the largest difference between two time zones. After such a journey the last day comes once more.
TEST(DailyRewardTest, ChangingTimeZonesGivesNoSecondReward) {
    DailyRewardStage stage;
    stage.time.RefreshTimeSyncWithServer(NowTimeUnix());
    EXPECT_EQ(stage.CoinsOfToday(), 100);
    // The hours add up to zero: 26 back, then 2 hours before the first gift, then its very moment.
    // None of these may count as a new day.
    for (const int passed : {-26, 24, 2}) {
        stage.clock.Pass(hours(passed));
        EXPECT_EQ(stage.CoinsOfToday(), -1);
    }
}

TEST(DailyRewardTest, StartsAtItsRequiredLevel) {
    DailyRewardStage stage;
    (*stage.player)->profiler.SetLastUnlockedLevel(6);
    EXPECT_EQ(stage.CoinsOfToday(), -1);
    (*stage.player)->profiler.SetLastUnlockedLevel(7);
    // The opening below the required level has not used up the first day, so its gift still comes
    // on the same date.
    EXPECT_EQ(stage.CoinsOfToday(), 100);
}

TEST(DailyRewardTest, ServerCanSwitchItOff) {
    DailyRewardStage stage;
    stage.serverConfig.Take(R"({"config": {"dailyRewardServerConfigData": {}}})");
    EXPECT_EQ(stage.CoinsOfToday(), -1);
    // Even a forced next day opens no popup as long as the server's document holds no presets.
    stage.gifts->Debug_ActivateNextDay();
    EXPECT_FALSE(stage.manager->GetPopup<Popup_DailyReward>());
}

// Another feature uses the menu first, so the gift comes when the menu opens the next time.
TEST(DailyRewardTest, DelayedRewardIsFullyShown) {
    DailyRewardStage stage;
    bool isInTheWay = true;
    // The condition is true the first time it is asked and false from then on. In the first round
    // this task takes the turn and ends it, so the gift's popup does not open; in the second it
    // stands aside.
    const MenuTask earlier(0, {stage.shops, [&isInTheWay] { return std::exchange(isInTheWay, false); }},
                           {stage.shops, [](MenuTurn turn) { turn.End(); }});
    EXPECT_EQ(stage.CoinsOfToday(), -1);
    stage.OpenMenu();
    ASSERT_TRUE(stage.manager->GetPopup<Popup_DailyReward>());
    stage.Run(5);
    EXPECT_GT(Scenes::FindNode("rewardPresenters")->ChildAt(0).FindNode("rewardParent")->Scale().x, 0);
    // One day fills one part of 31, although the preset has 30 days. The tolerance is narrow
    // enough to tell 1/31 (0.0323) from 1/30 (0.0333).
    EXPECT_NEAR(Scenes::FindNode("progressBar")->Get<Image>()->FillAmount(), 1 / 31.0f, 0.001f);
}

TEST(DailyRewardTest, MonthsBarStartsEmptyEvenIfTheLastMonthsEndWasNotShown) {
    DailyRewardStage stage;
    // Thirty days are counted, so today opens a new month. The last index shown was 28, which
    // means that the thirtieth day's progress was not seen; the bar must not start from there.
    stage.store.SetInt("DailyReward_TotalLoginDayNumber", 30);
    stage.store.SetInt("DailyReward_LastShowedDayIndex", 28);
    stage.OpenMenu();
    ASSERT_TRUE(stage.manager->GetPopup<Popup_DailyReward>());
    EXPECT_EQ(Scenes::FindNode("progressBar")->Get<Image>()->FillAmount(), 0);
}

// The test uses the last day of a week, after which the next week begins.
TEST(DailyRewardTest, UnopenedRewardIsGivenAtTheNextStart) {
    DailyRewardStage stage;
    stage.CoinsOf(6);
    // Only the event is sent and the menu's tasks do not run, so the seventh day is noticed but
    // its popup stays closed.
    stage.events.Propagate(MainMenuOpenEvent());
    // The first restart must still bring 700 and not 1, the first gift of the following week. The
    // second restart finds the day settled.
    for (const int coins : {700, -1}) {
        stage.gifts.emplace();
        EXPECT_EQ(stage.CoinsOfToday(), coins);
    }
}

TEST(DailyRewardTest, DayWithoutABoxIsStillPaid) {
    DailyRewardStage stage;
    // Replaces the constructor's document. The length of the week comes from dayCount, so the
    // eighth and ninth day continue with 800 and 900 instead of starting the next preset.
    stage.TakeDocument(9);
    EXPECT_THAT(stage.CoinsOf(9), ElementsAre(100, 200, 300, 400, 500, 600, 700, 800, 900));
}

TEST(DailyRewardTest, AllGiftsOfADayFitIntoItsBox) {
    DailyRewardStage stage;
    stage.serverConfig.Take(R"({"config": {"dailyRewardServerConfigData": {
        "monthlyRewardPresets": [{"dayCount": 30}], "weeklyRewardPresets": [
        {"dayCount": 7, "rewardsData": [{"dayIndex": 0, "rewards": [{"reward": "CoinReward", "count": 5},
            {"reward": "KeyReward", "count": 1}, {"reward": "HammerPowerUpReward", "count": 1}]}]}]}}})");
    stage.OpenMenu();
    stage.Run(5);
    const Node& box = *Scenes::FindNode("rewardPresenters")->FindNode("0");
    const Node& gifts = *box.FindNode("rewardParent");
    EXPECT_EQ(gifts.ChildCount(), 5u) << "three gifts have two plus signs between them";
    // Both widths are brought to world units before they are compared, since the gifts may be
    // scaled down inside the box. The 1 allows for rounding.
    EXPECT_LE(Layout::PreferredSizeOf(gifts).x * gifts.WorldScale().x, box.Size().x * box.WorldScale().x + 1);
}

TEST(DailyRewardTest, RewardsCanBeClaimedWhileAGiftShowsWhatIsInIt) {
    DailyRewardStage stage;
    stage.OpenMenu();
    stage.Run(3);
    stage.TapButtonOf(Scenes::FindNode("giftParent")->ChildAt(3), "giftBoxButton");
    stage.Run(0.5f);
    ASSERT_TRUE(stage.manager->GetPopup<Popup_RewardBubble>());
    // CoinsOfToday calls OnClaimClick directly, but here the claim is a tap, which the open bubble
    // could otherwise take.
    stage.Tap("claimButton");
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ClaimReward>());
}

TEST(DailyRewardTest, RemindsTheNextDayAtTheConfiguredHour) {
    DailyRewardStage stage;
    const auto reminder = Types::All().Find("DailyRewardNotification")->Make<::Notification>();
    // GetScheduleTime is a delay from now, so the date and hour can be checked only after it is
    // added to the local time.
    const DateTime now = stage.time.GetCurrentLocalTimeTime(), due = now + reminder->GetScheduleTime();
    EXPECT_EQ(due.DateText(), (now + days(1)).DateText());
    EXPECT_EQ(due.TimeOfDay(), hours(18));
    EXPECT_TRUE(reminder->CheckEvent(DailyRewardNotificationEvent()));
}

// --- Counting days

TEST(DailyRewardTest, EarlierDaysStayDueUntilCollected) {
    TestServices services;
    DailyRewardRewardHandler month("MonthlyReward");
    // The days are deliberately out of order; the handler returns them in ascending order.
    const std::vector<DailyRewardServerConfigData::RewardPreset> presets = {{30, {{13, {}}, {6, {}}, {2, {}}}}};
    const auto pendingOn = [&](int day) {
        month.Setup(presets, day);
        return month.PendingRewardsToCollectDaysIndexes();
    };
    EXPECT_THAT(pendingOn(10), ElementsAre(2, 6));
    services.store.SetString("DailyReward_MonthlyReward_CollectedRewardsDays", "2,6");
    EXPECT_THAT(pendingOn(10), ElementsAre(6)) << "stored day without a comma behind it does not count";
    services.store.SetString("DailyReward_MonthlyReward_CollectedRewardsDays", "2,6,");
    EXPECT_THAT(pendingOn(10), IsEmpty());
    EXPECT_THAT(pendingOn(30), IsEmpty());
    // The day counts from 0 and wraps at 30, so 43 is index 13 of the next month, and the current
    // index is itself included. The stored "2,6," belonged to the month before and no longer
    // counts.
    EXPECT_THAT(pendingOn(43), ElementsAre(2, 6, 13)) << "all earlier days of a new month are due";
}

TEST(DailyRewardTest, StreakContinuesAcrossTheEndOfTheYear) {
    struct Case {
        DateTime last, now;
        int streak;  // 0: not a new day
    };
    using std::chrono::year;
    // Each case starts with a stored streak of 5: the next date makes 6, a date left out makes 1,
    // and the same or an earlier date is no new day. From 30 December 2024 to 1 January 2025 the
    // 31st is missing, hence 1.
    for (const Case& one :
         {Case{{year(2025) / 12 / 31}, {year(2026) / 1 / 1}, 6}, Case{{year(2024) / 12 / 30}, {year(2025) / 1 / 1}, 1},
          Case{{year(2024) / 12 / 31}, {year(2025) / 1 / 1}, 6}, Case{{year(2025) / 5 / 4}, {year(2025) / 5 / 5}, 6},
          Case{{year(2025) / 5 / 4}, {year(2025) / 5 / 6}, 1}, Case{{year(2025) / 5 / 4}, {year(2025) / 5 / 4}, 0},
          Case{{year(2025) / 5 / 4}, {year(2024) / 5 / 1}, 0}, Case{{year(2026) / 1 / 1}, {year(2025) / 12 / 31}, 0}}) {
        TestServices services;
        TimeManager time;
        ServiceLocator::Register(time);
        services.clock.now = one.now + hours(12);
        // Built before the values are stored, so it has to read them when asked. Noon leaves room
        // for the change to local time without moving the date.
        const DailyRewardDayStreakHandler days;
        PersistentInt("DailyReward_ContinuouslyLoginDayNumber").Set(5);
        PersistantDateTime("DailyReward_LastLoginDate").Set((one.last + hours(12)).ToLocal());
        EXPECT_EQ(days.IsADayPassed(), one.streak != 0) << one.now.ToText();
        if (!days.IsADayPassed()) continue;
        days.CountDay();
        EXPECT_EQ(days.ContinuouslyLoginDayNumber(), one.streak) << one.now.ToText();
        EXPECT_FALSE(days.IsADayPassed());
    }
}

// Shows the fifth day.
TEST(DailyRewardTest, SavesPictures) {
    for (const std::string language : {"en", "fa"}) {
        DailyRewardStage stage(DailyRewardStage::Show::Pictures);
        stage.localization.SetCurrentLanguageCode(language);
        stage.serverConfig.RestoreBuiltIn();
        for (const char* count : {"DailyReward_ContinuouslyLoginDayNumber", "DailyReward_TotalLoginDayNumber"})
            stage.store.SetInt(count, 4);
        PersistantDateTime("DailyReward_LastLoginDate").Set(stage.time.GetCurrentLocalTimeTime() - days(1));
        // The comma at the end is needed, or day 3 would count as not collected.
        stage.store.SetString("DailyReward_WeeklyReward_CollectedRewardsDays", "0,1,2,3,");
        stage.store.SetInt("DailyReward_LastShowedDayIndex", 3);
        stage.OpenMenu();
        const auto save = [&](const std::string& name, int steps) {
            // Steps of a tenth of a second: "opening" shows the popup after one second, "opened"
            // four seconds later.
            for (int step = 0; step < steps; ++step) stage.GetRuntime().Step(0.1f);
            stage.SavePicture("daily-reward-" + name + "-" + language);
        };
        save("opening", 10);
        save("opened", 40);
        stage.TapButtonOf(Scenes::FindNode("giftParent")->ChildAt(4), "giftBoxButton");
        save("gift", 4);
    }
}

}  // namespace
