#include <fmt/format.h>
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "foundation/platform/FetchableAssets.h"
#include "kit/ValueType.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/core/EventLifeTimeManager.h"
#include "liveops/core/FetchableEventAssetManager.h"
#include "liveops/core/Leaderboards.h"
#include "server/TimeManager.h"
#include "server/client/UserProfileManager.h"
#include "shell/SplashTask.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"
#include "tests/support/economy/TestPlayer.h"
#include "tests/support/liveops/ScriptedLiveOps.h"

namespace {

using enum EventLifeTimeStage;
using testing::ElementsAre;
using testing::IsEmpty;

enum class Shelf { Upper = 1, Lower = 2 };
struct TestBazaarData : BrisquelEventMetaData {
    void Describe(Fields& field) override {
        BrisquelEventMetaData::Describe(field);
        field("shelf", shelf);
    }
    Shelf shelf{};  // stays 0, which is no shelf, if the server names none
    bool InternalCanJoin() const override { return id != "unsound" || std::vector<int>().at(0) > 0; }
};
struct TestBazaar : Living {
    explicit TestBazaar(const TestBazaarData& data) : data(data) {}
    static Standing StandingOf(const TestBazaarData&) { return Standing::Playing; }
    const TestBazaarData& data;
};
const LiveEvent<TestBazaarData, TestBazaar> testBazaar("TestBazaarData", "TestBazaar");

// Records what it is asked for, and answers when the test says so.
struct ScriptedAssets : FetchableAssets {
    std::vector<std::string> asked;
    std::vector<std::string> cleared;
    std::vector<Delegate<bool>> waiting;
    bool isFormerVersionThere = false;

    bool IsThere(std::string_view) const override { return isFormerVersionThere; }
    void UpdateCatalogue(Delegate<bool>) override {}
    void Fetch(std::string_view assetRef, Delegate<bool> onDone) override {
        asked.emplace_back(assetRef);
        waiting.push_back(std::move(onDone));
    }
    void Clear(std::string_view assetRef) override { cleared.emplace_back(assetRef); }
    void Answer(bool isThere) {
        for (const Delegate<bool>& onDone : std::exchange(waiting, {})) onDone(isThere);
    }
};

struct EventLifeTimeManagerTest : testing::Test {
    EventLifeTimeManagerTest() {
        for (Service* service : std::initializer_list<Service*>{&serverTime, &tasks, &liveOps, &profile})
            ServiceLocator::Register(*service);
        fetchable.emplace(assets);
        ServiceLocator::Register(*fetchable);
        Restart();
    }
    void Restart(float patience = 0) {
        lifeTimes.reset();
        assetManager.emplace();
        lifeTimes.emplace(server, liveOps, *assetManager,
                          EventLifeTimeManager::Settings{.keys = "Trial", .lateStageRetryDelay = patience});
    }
    // An event that starts in `start` seconds and lasts an hour.
    std::string Bazaar(std::string_view id, int start = 0, std::string_view assetNames = "") {
        const std::int64_t time = NowTimeUnix() + start;
        return fmt::format(R"({{"id": "{}", "startTime": {}, "endTime": {}, "generallyJoinable": true,
                               "clientEventType": "TestBazaarData", "eventRootType": "TestBazaar",
                               "assetReferences": [{}]}})",
                           id, time, time + 3600, assetNames);
    }
    void Poll() { lifeTimes->Initialize({}); }
    std::string Playing() {
        liveOps.Settle();
        const Ptr<TestBazaar> bazaar = liveOps.Find<TestBazaar>();
        return bazaar ? bazaar->data.id : "";
    }

    TestServices services;
    TestPlayer player;
    TimeManager serverTime;
    UserProfileManager profile;
    MainMenuTaskChainService tasks;
    ScriptedAssets assets;
    std::optional<BrisquelFetchableService> fetchable;
    BrisquelLiveOpsManager liveOps;
    ScriptedLiveOps server;
    std::optional<FetchableEventAssetManager> assetManager;
    std::optional<EventLifeTimeManager> lifeTimes;
};

TEST_F(EventLifeTimeManagerTest, UsesTheStoredEventsWhileTheServerIsUnreachable) {
    server.Offer(Bazaar("a"));
    server.isReachable = false;
    services.scheduler.AdvanceTime(0);
    Poll();
    EXPECT_EQ(Playing(), "") << "event does not run before it could be joined";
    server.isReachable = true;
    Poll();
    EXPECT_THAT(server.heard, ElementsAre("joined a_", "joined a_"));

    server.isAsked = false;
    BrisquelLiveOpsManager afterRestart;
    assetManager.emplace();
    EventLifeTimeManager offline(server, afterRestart, *assetManager, {.keys = "Trial"});
    offline.Initialize({});
    afterRestart.Settle();
    EXPECT_TRUE(afterRestart.Find<TestBazaar>());
}

TEST_F(EventLifeTimeManagerTest, EventRunsSoonIfOnlyTheAnswerToJoiningItWasLost) {
    server.Offer(Bazaar("a"));
    server.isReachable = false;
    Poll();
    server.Say(Activated, Bazaar("a"));  // the server has joined him
    services.scheduler.AdvanceTime(11);
    EXPECT_EQ(Playing(), "a");
    server.Offer(Bazaar("b"));
    Poll();
    for (int minutes = 0; minutes < 5; ++minutes) services.scheduler.AdvanceTime(60);
    EXPECT_THAT(server.heard, ElementsAre("joined a_", "joined b_"))
        << "a server that fails is not asked to join again";
}

TEST_F(EventLifeTimeManagerTest, EventKeepsItsStoredDataWhenNewDataAreUnreadable) {
    server.Say(Activated, Bazaar("a"));
    Poll();
    const std::string standIn = R"({"id": "a", "clientEventType": "Zoror3.LiveOps.Foundation.EmptyEventMetaData"})";
    for (const EventLifeTimeStage stage : {Activated, Activated, Finished}) {
        server.Say(stage, standIn);
        Poll();
        if (stage == Activated) EXPECT_EQ(Playing(), "a");
    }
    Playing();
    EXPECT_THAT(server.heard, ElementsAre("claimed a_"))
        << "event with unreadable data still follows the server's stage";
}

TEST_F(EventLifeTimeManagerTest, FailingJoinConditionDoesNotBlockOtherEvents) {
    server.Say(Activated, Bazaar("a"));
    server.Offer(Bazaar("unsound"));
    ExpectError("Cannot check whether this event may be joined");
    Poll();
    EXPECT_EQ(Playing(), "a");
    EXPECT_THAT(server.heard, IsEmpty());
}

TEST_F(EventLifeTimeManagerTest, SignalsEachServerAnswerOnce) {
    for (int answers = 1; answers < 4; ++answers) {
        Poll();
        EXPECT_EQ(services.recorded.Count<LiveOpsAnsweredEvent>(), answers);
        server.Say(Activated, Bazaar(std::to_string(answers)));
    }
}

// The game starts with the last answer that it has stored, and a late answer still counts.
TEST_F(EventLifeTimeManagerTest, DoesNotWaitForAServerThatDoesNotAnswer) {
    server.Say(Activated, Bazaar("a"));
    Poll();
    struct SilentServer : ScriptedLiveOps {
        void RequestEventStages(Delegate<LifeTimes> onAnswer) override { answer = std::move(onAnswer); }
        Delegate<LifeTimes> answer;
    } silent;
    BrisquelLiveOpsManager afterRestart;
    EventLifeTimeManager slow(silent, afterRestart, *assetManager, {.keys = "Trial"});
    int completed = 0;
    slow.Initialize({slow, [&completed] { ++completed; }});
    services.scheduler.AdvanceTime(SplashTask::Patience / 2);
    EXPECT_EQ(completed, 1);
    afterRestart.Settle();
    EXPECT_TRUE(afterRestart.Find<TestBazaar>());
    silent.answer(EventLifeTimesMetaData());
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(services.store.GetString("Trial_Activated"), "");
}

TEST_F(EventLifeTimeManagerTest, DevOptionClearsFinishedEvents) {
    const KeepstoreBasedEventLifeTimePersistentDataPort store("EventsLifeTime");
    LiveEvents events;
    for (const EventLifeTimeStage stage : {Activated, Finished}) {
        events.push_back(std::make_unique<TestBazaarData>());
        events.back()->id = NameOf(stage);
        events.back()->stage = stage;
    }
    store.Save(events);
    DevOptions::Run("User Cache", "Reset LiveOps Finished Data");
    events = store.Load();
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[0]->GetId(), "Activated_");
    EXPECT_EQ(events[1]->GetId(), "_");
}

TEST_F(EventLifeTimeManagerTest, AsksTheServerAgainWhenAnEventBeginsOrEnds) {
    const struct {
        EventLifeTimeStage stage;
        int start;
        float patience, due;  // 0: it does not ask again
    } cases[] = {{PreActivated, 30, 0, 31}, {Activated, -3590, 0, 11},    {PreActivated, 7300, 0, 0},
                 {Activated, -4000, 0, 0},  {Activated, -4000, 600, 600}, {Finished, -4000, 600, 0}};
    for (const auto& [stage, start, patience, due] : cases) {
        Restart(patience);
        server.Say(stage, Bazaar("a", start));
        Poll();
        server.isReachable = true;
        server.heard.clear();
        server.Offer(Bazaar("b"));  // joined when the game asks the next time
        services.scheduler.AdvanceTime(due - 0.5f);
        EXPECT_THAT(server.heard, IsEmpty()) << start;
        services.scheduler.AdvanceTime(1);
        EXPECT_EQ(server.heard.size(), due > 0) << start;
        services.scheduler.AdvanceTime(0);
    }
}

// Scheduled calls do not run while the game is in the background. If the server's answer is late, the game must not ask
// again with every menu.
TEST_F(EventLifeTimeManagerTest, MainMenuAsksForEventsAgainWhenTheyAreOutdated) {
    const auto asksAfter = [this](TimeSpan away) {
        services.clock.Pass(away);
        const int answers = services.recorded.Count<LiveOpsAnsweredEvent>();
        for (int menus = 0; menus < 2; ++menus) services.events.Propagate(MainMenuInFrontEvent());
        return services.recorded.Count<LiveOpsAnsweredEvent>() - answers;
    };
    server.Say(Activated, Bazaar("a", 7200));  // ends in three hours
    Poll();
    EXPECT_EQ(asksAfter(std::chrono::hours(2)), 0);
    EXPECT_EQ(asksAfter(std::chrono::hours(2)), 1);
    EXPECT_EQ(asksAfter(std::chrono::minutes(5)), 0);
    EXPECT_EQ(asksAfter(std::chrono::minutes(6)), 1);
    server.isAsked = false;
    EXPECT_EQ(asksAfter(std::chrono::minutes(11)), 1);
    server.isAsked = true;
    server.Say(Finished, Bazaar("a", -3600));
    EXPECT_EQ(asksAfter(std::chrono::seconds(11)), 1) << "failed request is repeated after ten seconds";
    EXPECT_EQ(asksAfter(std::chrono::hours(9)), 0);
    server.isAsked = false;
    EXPECT_EQ(asksAfter(std::chrono::hours(16)), 1) << "game that is never closed asks for events once a day";
    EXPECT_EQ(asksAfter(std::chrono::minutes(11)), 1);
    server.isAsked = true;
    server.isReachable = false;
    server.Offer(Bazaar("b"));
    for (int tries = 0; tries < 2; ++tries)
        EXPECT_EQ(asksAfter(std::chrono::minutes(11)), 1) << "events are asked for again after a failed join";
    EXPECT_EQ(asksAfter(-std::chrono::days(300)), 1)
        << "events are asked for again after the phone's clock was set back";
}

// The event had ended, but players did not get their prizes until the clock of their phone said so, too.
TEST_F(EventLifeTimeManagerTest, AsksAgainByServerTimeWhenThePhoneClockIsBehind) {
    constexpr int Behind = 20 * 3600;
    serverTime.RefreshTimeSyncWithServer(NowTimeUnix() + Behind);
    server.Say(Activated, Bazaar("a", Behind));
    Poll();
    server.Say(Finished, Bazaar("a", Behind));
    services.clock.Pass(std::chrono::minutes(61));
    const int answers = services.recorded.Count<LiveOpsAnsweredEvent>();
    services.events.Propagate(MainMenuInFrontEvent());
    EXPECT_EQ(services.recorded.Count<LiveOpsAnsweredEvent>(), answers + 1);
}

TEST_F(EventLifeTimeManagerTest, EventUsesItsFormerAssetsWhenNewOnesDownloadTooSlowly) {
    assets.isFormerVersionThere = true;
    server.Say(Activated, Bazaar("a", 0, R"({"m_AssetGUID": "x/1"}, {"m_AssetGUID": "x/2"})"));
    Poll();
    services.scheduler.AdvanceTime(61);
    services.scheduler.AdvanceTime(0);
    EXPECT_EQ(Playing(), "a");
}

// This must also work if the game is never closed.
TEST_F(EventLifeTimeManagerTest, RetriesAnEventAfterItsAssetsFailedToDownload) {
    server.Say(Activated, Bazaar("a", 0, R"({"m_AssetGUID": "x/1"})"));
    ExpectError("Download task encounters an exception: x/1");
    ExpectError("This event wont be created");
    Poll();
    assets.Answer(false);
    services.clock.Pass(std::chrono::minutes(11));
    services.events.Propagate(MainMenuInFrontEvent());
    assets.Answer(true);
    EXPECT_EQ(Playing(), "a");
}

TEST_F(EventLifeTimeManagerTest, WaitsForEventAssetsAndClearsOnlyUnusedOnes) {
    const std::string one = R"({"m_AssetGUID": "x/1"})";
    const std::string both = R"({"m_AssetGUID": "x/2"}, {"m_AssetGUID": "y/2"})";
    server.Say(Activated, Bazaar("a", 0, both));
    Poll();
    EXPECT_THAT(assets.asked, ElementsAre("x/2"));
    assets.Answer(true);
    ExpectError("TIMEOUT. Download time reaches the timeOut(60000). y/2");
    ExpectError("This event wont be created");
    services.scheduler.AdvanceTime(61);
    EXPECT_EQ(Playing(), "");

    Poll();
    for (int answers = 0; answers < 2; ++answers) assets.Answer(true);
    EXPECT_EQ(Playing(), "a");
    server.Say(Activated, Bazaar("b", 0, one));
    Poll();
    for (int answers = 0; answers < 2; ++answers) assets.Answer(true);
    server.Say(Finished, Bazaar("a", 0, both));
    Poll();
    for (int answers = 0; answers < 2; ++answers) assets.Answer(true);
    Playing();
    EXPECT_THAT(server.heard, ElementsAre("claimed a_"));
    EXPECT_THAT(assets.cleared, ElementsAre("y/2")) << "folder x is kept, as event b still needs it";
    FetchableEventAssetManager().CleanUpEventAssets("b_");
    EXPECT_THAT(assets.cleared, ElementsAre("y/2", "x/1")) << "new manager still knows which assets event b has used";
}

}  // namespace
