/*
 * Checks the calendar that takes the server's place in a game without one: which events it offers
 * at a given time, and what the store keeps about them. Some tests start a whole game with
 * CalendarStage, and start it again on the same store to see what the last run left behind. Others
 * ask the calendar directly and collect what its answer lists in availableToJoin. The tests move
 * the clock themselves, so weeks go by within one test.
 */
#include <gmock/gmock.h>

#include "liveops/core/LocalBrisquelLiveOpsServerCommunicationPort.h"
#include "liveops/events/journeyoffer/JourneyOfferEventController.h"
#include "tests/support/DyingStore.h"
#include "tests/support/liveops/LiveOpsStage.h"

namespace {

using JourneyOffer::JourneyOfferEventController;

struct TestHarvestData : BrisquelEventMetaData {
    std::int64_t boardEnd = 0;

    void Describe(Fields& field) override {
        BrisquelEventMetaData::Describe(field);
        field("boardEnd", boardEnd);
    }
};
// The JSON in the tests below names its type by this string, so both must stay equal.
const Named<TestHarvestData, BrisquelEventMetaData> named("TestHarvestData");

struct CalendarServices : TestServices {
    CalendarServices() { ServiceLocator::Register(time); }

    TimeManager time;
};

// Only one event takes place, so that no other event writes to the store before it.
struct JourneyAlone : TestAssets {
    std::vector<std::string> List(std::string_view) const override { return {"liveops/local/JourneyOffer"}; }
};

// A game without a server, `day` days after a Thursday.
struct CalendarStage : LiveOpsStage {
    CalendarStage(KeyValueStore& owned, int day) : LiveOpsStage(owned) {
        // The members are built by now, so the locator can refer to journeyAlone. Assets, clock
        // and level must be set before Initialize takes up the calendar's events.
        ServiceLocator::Replace<AssetReader>(journeyAlone);
        clock.Pass(std::chrono::days(day));
        (*player)->profiler.SetLastUnlockedLevel(20);
        events.Initialize({});
        OpenMainMenu();
    }
    Ptr<JourneyOfferEventController> Journey() { return liveOps.Find<JourneyOfferEventController>(); }

    JourneyAlone journeyAlone;
    LocalBrisquelLiveOpsServerCommunicationPort calendar;
    // Declared after the calendar because it is built with it. The store keys that the tests read,
    // such as EventsLifeTime_Finished, begin with this prefix.
    EventLifeTimeManager events{calendar, liveOps, *assetManager, {.keys = "EventsLifeTime"}};
};

// Wherever the game is killed, each journey must take place and leave nothing behind.
TEST(LocalEventsTest, EachJourneyTakesPlaceIfTheGameIsKilled) {
    for (int writes = 0; writes < 12; ++writes) {
        MemoryStore disk;
        std::string first;
        // Day 0 is a Thursday, so its journey runs from the Monday before, day -3, until day 4.
        // Steps of four weeks lead to days 25 and 53.
        for (const int day : {0, 25, 53}) {  // each new journey begins four weeks after the last one
            DyingStore dying(disk, writes);
            {
                // This game must be gone before the next one starts, as both use the same service
                // locator.
                CalendarStage killed(dying, day);
            }
            disk = dying.disk;
            CalendarStage stage(disk, day);
            ASSERT_TRUE(stage.Journey()) << day;
            const std::string id = stage.Journey()->Data().GetId();
            if (day == 0) first = id;
            EXPECT_EQ(id == first, day < 4) << "journey on day " << day << ", game killed at write " << writes;
        }
        EXPECT_EQ(disk.GetString("EventsLifeTime_Finished").find("JourneyOffer"), std::string::npos);
        EXPECT_EQ(disk.GetString("EventsLifeTime_Terminated"), "");
    }
}

TEST(LocalEventsTest, BoughtJourneyStaysAwayUntilTheNextOneBegins) {
    MemoryStore disk;
    {
        CalendarStage stage(disk, 0);
        stage.Journey()->Stored().isBought.Set(true);
        stage.OpenMainMenu();
    }
    // Days 1 and 3 still lie in the week of the bought journey, day 25 opens the next one. The
    // stored list of activated events must agree with what the player sees.
    for (const int day : {1, 3, 25}) {
        CalendarStage stage(disk, day);
        EXPECT_EQ(bool(stage.Journey()), day == 25);
        EXPECT_EQ(disk.GetString("EventsLifeTime_Activated").find("JourneyOffer") == std::string::npos, day < 4);
    }
}

TEST(LocalEventsTest, JourneyReturnsAfterDeviceClockIsCorrected) {
    MemoryStore disk;
    // Each day is a new start on the same store. Days 10 and 20 lie past the journey's end on day
    // 4, but that must not be stored for good, or day 1 would bring nothing back.
    for (const int day : {0, 10, 1, 20, 1}) EXPECT_EQ(bool(CalendarStage(disk, day).Journey()), day < 4) << day;
}

TEST(LocalEventsTest, JourneyReturnsInAnOpenGameAfterClockIsCorrected) {
    MemoryStore disk;
    CalendarStage stage(disk, 0);
    // The second step takes the clock back to day 0. The game stays open, so Initialize is called
    // again in place of a restart.
    for (const int days : {20, -20}) {
        stage.clock.Pass(std::chrono::days(days));
        stage.events.Initialize({});
        stage.OpenMainMenu();
        EXPECT_EQ(bool(stage.Journey()), days < 0);
    }
}

// Another server, such as the one for friends, may have told the time.
TEST(LocalEventsTest, CalendarFollowsTheServerTimeIfKnown) {
    MemoryStore disk;
    CalendarStage stage(disk, 0);
    const std::int64_t now = stage.time.GetCurrentServerUnixTime();
    stage.clock.Pass(std::chrono::days(20));
    // The device now says day 20, when the journey is over, but the server time taken on day 0
    // wins.
    stage.time.RefreshTimeSyncWithServer(now);
    stage.events.Initialize({});
    stage.OpenMainMenu();
    EXPECT_TRUE(stage.Journey());
}

TEST(LocalEventsTest, EventsTakeTurns) {
    CalendarServices services;
    // A turn of [2, 4] is the second week of every four. Week 0 is the first one here, so the
    // event comes in weeks 1 and 5.
    services.assets.texts["liveops/local/Harvest"] = R"({"comesRound": "Weekly", "turn": [2, 4],
        "fromStart": {"boardEnd": 600}, "metaData": {"clientEventType": "TestHarvestData"}})";
    LocalBrisquelLiveOpsServerCommunicationPort calendar;
    std::vector<int> weeks;
    for (int week = 0; week < 8; ++week, services.clock.Pass(std::chrono::weeks(1))) {
        const auto look = [&](EventLifeTimeCommunicationPort::LifeTimes lifeTimes) {
            for (const auto& event : lifeTimes->availableToJoin)
                if (const auto harvest = As<TestHarvestData>(*event)) {
                    weeks.push_back(week);
                    EXPECT_EQ(harvest->boardEnd, harvest->startTime + 600);
                }
        };
        calendar.RequestEventStages({calendar, look});
    }
    EXPECT_THAT(weeks, testing::ElementsAre(1, 5));
}

// This event lasts from Thursday, which is today, to the next Thursday.
TEST(LocalEventsTest, EventCanBeginLaterInTheWeek) {
    CalendarServices services;
    // Day 4 is Thursday, counted from Monday as 1. The event covers days 0 to 6 and is gone on day
    // 7; the other three weeks of the round have none.
    services.assets.texts["liveops/local/Harvest"] = R"({"comesRound": "Weekly", "turn": [1, 4], "firstDay": 4,
        "metaData": {"clientEventType": "TestHarvestData"}})";
    LocalBrisquelLiveOpsServerCommunicationPort calendar;
    std::vector<int> days;
    for (int day = 0; day < 28; ++day, services.clock.Pass(std::chrono::days(1))) {
        const auto look = [&](EventLifeTimeCommunicationPort::LifeTimes lifeTimes) {
            for (const auto& event : lifeTimes->availableToJoin)
                if (As<TestHarvestData>(*event)) days.push_back(day);
        };
        calendar.RequestEventStages({calendar, look});
    }
    EXPECT_THAT(days, testing::ElementsAre(0, 1, 2, 3, 4, 5, 6));
}

TEST(LocalEventsTest, GameKnowsEachLocalEvent) {
    CalendarServices services;
    LocalBrisquelLiveOpsServerCommunicationPort calendar;
    std::set<std::string> known;
    const auto look = [&known](EventLifeTimeCommunicationPort::LifeTimes lifeTimes) {
        for (const auto& event : lifeTimes->availableToJoin)
            if (LiveEventKind::Find(*event)) known.insert("liveops/local/" + event->id);
    };
    // Twelve weeks must give each event file at least one turn. The set is sorted, so the list of
    // files must be sorted too.
    for (int week = 0; week < 12; ++week, services.clock.Pass(std::chrono::weeks(1)))
        calendar.RequestEventStages({calendar, look});
    EXPECT_THAT(known, testing::ElementsAreArray(services.assets.List("liveops/local")));
}

}  // namespace
