#include <fmt/format.h>
#include <gmock/gmock.h>

#include "economy/Rewards.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/common/LevelFate.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/liveops/LiveOpsStage.h"
#include "ui/menu/MenuTask.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/RewardGiving.h"

namespace {

using enum EventLifeTimeStage;
using testing::ElementsAre;
using testing::IsEmpty;

struct TestRaceData : BrisquelEventMetaData {
    int neededWins = 0;
    int prize = 0;

    void Describe(Fields& field) override {
        BrisquelEventMetaData::Describe(field);
        field("neededWins", neededWins);
        field("prize", prize);
    }
};

struct TestRaceProfiler {
    explicit TestRaceProfiler(const TestRaceData& data) : key("TestRace_" + data.GetId()) {}

    const std::string key;
    const PersistentInt wins{key + "_Wins"};
    const PersistentBool isClaimed{key + "_IsClaimed"};
};

// A run of wins brings a prize. It waits in the main menu, even after the event has ended.
class TestRace : public Living {
  public:
    explicit TestRace(const TestRaceData& data) : data(data) {
        if (data.neededWins < 1) throw std::invalid_argument("it needs no wins");
    }
    static Standing StandingOf(const TestRaceData& data) {
        const TestRaceProfiler stored(data);
        if (stored.isClaimed.Get()) return Standing::Done;
        return stored.wins.Get() >= data.neededWins ? Standing::Owed : Standing::Playing;
    }
    int Prize() const { return data.prize; }

  private:
    bool IsPrizeDue() const { return StandingOf(data) == Standing::Owed; }
    void CountWin() { stored.wins.Set(stored.wins.Get() + 1); }
    void Lose() {
        if (!IsPrizeDue()) stored.wins.Set(0);
    }
    void GivePrize(MenuTurn turn) {
        CoinReward coins(data.prize);
        Rewards::Give(coins, {stored.isClaimed.To(true)}, {*this, [turn] { turn.GoOn(); }});
    }

    const TestRaceData& data;
    const TestRaceProfiler stored{data};
    LevelFate level{{.won = {*this, &TestRace::CountWin}, .givenUp = {*this, &TestRace::Lose}}};
    MenuTask prize{33, {*this, &TestRace::IsPrizeDue}, {*this, &TestRace::GivePrize}};
};

const LiveEvent<TestRaceData, TestRace> testRace("TestRaceData", "TestRace", {.onlyOneOf = "Racing"});

std::string Race(std::string_view id, int startTime, int version = 1, int neededWins = 2, int prize = 50) {
    return fmt::format(R"({{"id": "{}", "startTime": {}, "endTime": 1743000000, "configVersion": {}, "neededWins": {},
                           "prize": {}, "clientEventType": "TestRaceData", "eventRootType": "TestRace"}})",
                       id, startTime, version, neededWins, prize);
}

struct LiveEventLifeTest : testing::Test {
    bool IsRunning() { return bool(stage->liveOps.Find<TestRace>()); }

    MemoryStore store;
    std::unique_ptr<LiveOpsStage> stage = std::make_unique<LiveOpsStage>(store);
};

TEST_F(LiveEventLifeTest, EventStartsAndEndsOnlyInTheMainMenu) {
    stage->Answer(PreActivated, Race("a", 1));
    stage->OpenMainMenu();
    EXPECT_FALSE(IsRunning());
    stage->Answer(Activated, Race("a", 1));
    EXPECT_FALSE(IsRunning());
    stage->OpenMainMenu();
    EXPECT_TRUE(IsRunning());

    stage->manager->OpenPopup<Popup_ConfirmBox>()->Setup({"", ""}, true);
    stage->Answer(Finished, Race("a", 1));
    stage->Run(1);
    EXPECT_TRUE(IsRunning()) << "event keeps running while a popup is open";
    EXPECT_THAT(stage->server.heard, IsEmpty());
    stage->Tap("confirmButton");
    stage->Run(0.1f);
    EXPECT_FALSE(IsRunning());
    EXPECT_THAT(stage->server.heard, ElementsAre("claimed a_"));
}

TEST_F(LiveEventLifeTest, OnlyTheServerEndsAnEventForGood) {
    ExpectError("this game has no event of type \"NewerGame\"");
    std::string unknown = Race("b", 1);
    unknown.replace(unknown.rfind("TestRace"), 8, "NewerGame");
    stage->Answer(Activated, Race("a", 1));
    stage->Answer(Activated, unknown);
    for (const std::chrono::days ahead : {std::chrono::days(0), std::chrono::days(30), std::chrono::days(-30)}) {
        stage->clock.Pass(ahead);
        stage->OpenMainMenu();
        EXPECT_EQ(IsRunning(), ahead <= std::chrono::days(0));
    }
    EXPECT_THAT(stage->server.heard, IsEmpty());
    stage->Answer(Finished, unknown);
    stage->OpenMainMenu();
    EXPECT_THAT(stage->server.heard, ElementsAre("claimed b_"));
}

TEST_F(LiveEventLifeTest, EventRunsByServerTimeWhileDeviceClockIsAhead) {
    stage->Answer(Activated, Race("a", 1));
    const std::int64_t now = stage->time.GetCurrentServerUnixTime();
    stage->clock.Pass(std::chrono::days(30));
    stage->time.RefreshTimeSyncWithServer(now);
    stage->OpenMainMenu();
    EXPECT_TRUE(IsRunning());
}

TEST_F(LiveEventLifeTest, OwedPrizeIsGivenOnceAfterTheEnd) {
    stage->Answer(Activated, Race("a", 1));
    stage->OpenMainMenu();
    for (int wins = 0; wins < 2; ++wins) stage->Win();
    stage.reset();
    const int coins = store.GetInt("CoinCount", 1000);
    for (int writes = 0; writes < 4; ++writes) {
        DyingStore dying(store, writes);
        stage = std::make_unique<LiveOpsStage>(dying);
        stage->Answer(Terminated, Race("a", 1));
        stage->OpenMainMenu();
        EXPECT_EQ(dying.GetInt("CoinCount"), coins + 50);
        EXPECT_THAT(stage->server.heard, IsEmpty());
        stage->TakeRewards();
        stage->Run(0.1f);
        EXPECT_THAT(stage->server.heard, ElementsAre("closed a_"));

        stage.reset();
        stage = std::make_unique<LiveOpsStage>(dying.disk);
        stage->Answer(Terminated, Race("a", 1));
        stage->OpenMainMenu();
        EXPECT_EQ(dying.disk.GetInt("CoinCount"), coins + 50) << "game killed at write " << writes;
        stage.reset();
    }
}

TEST_F(LiveEventLifeTest, OwedPrizeSurvivesInvalidData) {
    stage->Answer(Activated, Race("a", 1));
    stage->OpenMainMenu();
    for (int wins = 0; wins < 2; ++wins) stage->Win();
    ExpectError("cannot be played: it needs no wins");
    stage->Answer(Finished, Race("a", 1, 2, 0));
    for (int menus = 0; menus < 2; ++menus) stage->OpenMainMenu();
    EXPECT_THAT(stage->server.heard, IsEmpty());
    stage->Answer(Finished, Race("a", 1, 3));
    stage->OpenMainMenu();
    stage->TakeRewards();
    stage->Run(0.1f);
    EXPECT_THAT(stage->server.heard, ElementsAre("claimed a_"));
}

TEST_F(LiveEventLifeTest, NoEventOfAGroupStartsWhileTwoAreActive) {
    stage->Answer(Activated, Race("early", 1));
    stage->OpenMainMenu();
    stage->Answer(Activated, Race("late", 2));
    stage->Answer(Activated, Race("early", 1, 2));
    stage->OpenMainMenu();
    EXPECT_TRUE(IsRunning()) << "running event goes on when another of its group becomes active";
    for (const bool isLateAnnounced : {true, false}) {
        stage.reset();
        stage = std::make_unique<LiveOpsStage>(store);
        stage->Answer(Activated, Race("early", 1));
        stage->Answer(isLateAnnounced ? PreActivated : Activated, Race("late", 1));
        stage->OpenMainMenu();
        EXPECT_EQ(IsRunning(), isLateAnnounced)
            << "only a second active event of the group keeps the first from starting";
    }
    stage->Answer(Finished, Race("early", 1));
    for (int i = 0; i < 2; ++i) stage->OpenMainMenu();
    EXPECT_TRUE(IsRunning());
}

TEST_F(LiveEventLifeTest, EndedEventsOfAGroupGiveTheirPrizesOneByOne) {
    for (const char* id : {"early", "late"}) store.SetInt(fmt::format("TestRace_{}__Wins", id), 2);
    stage->Answer(Terminated, Race("early", 1));
    stage->Answer(Finished, Race("late", 2));
    for (const char* heard : {"closed early_", "claimed late_"}) {
        stage->OpenMainMenu();
        EXPECT_EQ(stage->liveOps.FindAll<TestRace>().size(), 1u);
        stage->TakeRewards();
        stage->Run(0.1f);
        EXPECT_EQ(stage->server.heard.back(), heard);
    }
}

TEST_F(LiveEventLifeTest, NewDataTakesEffectInTheNextMainMenu) {
    ExpectError("cannot be played: it needs no wins");
    const struct {
        int version, neededWins, prize;
        std::optional<int> expected;
    } answers[] = {{2, 2, 20, 20}, {1, 2, 10, 20}, {3, 0, 30, {}}, {4, 2, 40, 40}, {4, 2, 45, 45}};
    for (const auto& [version, neededWins, prize, expected] : answers) {
        stage->Answer(Activated, Race("a", 1, version, neededWins, prize));
        for (int i = 0; i < 2; ++i) stage->OpenMainMenu();
        const Ptr<TestRace> race = stage->liveOps.Find<TestRace>();
        EXPECT_EQ(race ? std::optional(race->Prize()) : std::nullopt, expected);
    }
    EXPECT_THAT(stage->server.heard, IsEmpty());
}

TEST_F(LiveEventLifeTest, EachRunIsDueOncePerStartOfTheGame) {
    for (int starts = 0; starts < 2; ++starts) {
        EXPECT_TRUE(Often::EachRun("a").IsDue());
        Often::EachRun("a").MarkShown();
        EXPECT_FALSE(Often::EachRun("a").IsDue());
        EXPECT_TRUE(Often::EachRun("b").IsDue());
        stage.reset();
        stage = std::make_unique<LiveOpsStage>(store);
    }
}

TEST_F(LiveEventLifeTest, EventContinuesWhileItsDataIsUnknown) {
    std::string empty = Race("a", 1, 2);
    empty.replace(empty.find("TestRaceData"), empty.npos, R"(Zoror3.LiveOps.Foundation.EmptyEventMetaData",
        "eventRootType": "Zoror3.LiveOps.Foundation.EmptyEventRoot"})");
    std::string unknown = Race("a", 1, 2);
    unknown.replace(unknown.rfind("TestRace"), 8, "TestRise");
    for (const std::string& data : {Race("a", 1), empty, unknown, Race("a", 1, 2)}) {
        stage->Answer(Activated, data);
        stage->OpenMainMenu();
        EXPECT_TRUE(IsRunning());
    }
}

}  // namespace
