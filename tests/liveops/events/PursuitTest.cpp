/*
 * Plays the pursuit from its first noon to long after its end and checks what the player sees and
 * owns. Most tests build a stage over a memory store, act through taps or directly on the
 * controller, and then compare badges, dice, missions or popups. A restart is a second stage over
 * the same store. Two clocks matter: clock.Pass moves the phone's time, and
 * RefreshTimeSyncWithServer tells the game the server's time, which can confirm or undo the jump.
 * Several tests depend on that difference, as some steps at the end of play wait for the server's
 * word.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <limits>

#include "liveops/events/pursuit/MissionPursuitGameEvent.h"
#include "liveops/events/pursuit/Popup_MissionPursuitLobby.h"
#include "liveops/events/pursuit/PursuitMissionView.h"
#include "runtime/interface/Text.h"
#include "tests/liveops/events/PursuitStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/liveops/AsServed.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

using namespace MissionPursuit;
using namespace std::chrono_literals;
using enum EventLifeTimeStage;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(PursuitTest, MidnightBringsTheNextDaysMissions) {
    MemoryStore store;
    PursuitStage stage(store);
    stage.OpenLobby();
    EXPECT_THAT(stage.Shown(), ElementsAre("a", "b", "c"));
    stage.Claim("b");
    // Three missions are shown at a time. The fourth takes the place of the claimed one, so the
    // order is a, d, c and not a, c, d.
    EXPECT_THAT(stage.Shown(), ElementsAre("a", "d", "c"));
    EXPECT_EQ(stage.Dices(), 0);
    stage.Claim("d");
    // The first day gives 3 dice at its second claimed mission, and none at the first.
    EXPECT_EQ(stage.Dices(), 3);
    stage.Tap("claimRewardButton");
    EXPECT_EQ(stage.Badges(), 2) << "day's reward cannot be claimed before all missions are done";
    stage.Claim("a");
    stage.Claim("c");
    EXPECT_THAT(stage.Shown(), IsEmpty());
    for (int taps = 0; taps < 2; ++taps) stage.Tap("claimRewardButton");
    // Four missions bring 4 badges and the day's reward brings 10. The second tap must add
    // nothing. Dice are the 3 from the second mission and 5 from the day.
    EXPECT_EQ(stage.Badges(), 14);
    EXPECT_EQ(stage.Dices(), 8);

    // Noon plus twelve hours is exactly midnight, when the second day starts.
    stage.Pass(12h);
    EXPECT_THAT(stage.Shown(), ElementsAre("e", "f"));
    stage.Claim("e");
    EXPECT_EQ(stage.Badges(), 15);
    stage.Pass(24h);
    // The event lists two days, so the third day uses the first one's missions again, and all four
    // were claimed.
    EXPECT_THAT(stage.Shown(), IsEmpty()) << "missions of a repeated day stay claimed";
    EXPECT_FALSE(stage.Event().missionTab.CanClaimReward());
}

// The server changes the missions of the first day.
void Change(PursuitStage& stage, const std::function<void(Json& missions)>& change) {
    Json event = Json::parse(Pursuit());
    // The higher version marks the event as changed while its id and repetition stay the same, so
    // claims made before the change still belong to it.
    event["configVersion"] = 2;
    change(event["mission"]["days"][0]["missions"]["json"]);
    stage.Answer(Activated, event.dump());
    stage.OpenMainMenu();
}

TEST(PursuitTest, DayRewardCanBeClaimedAfterTheServerReplacedAMission) {
    MemoryStore disk;
    PursuitStage stage(disk);
    stage.OpenLobby();
    stage.Claim("a");
    // Mission "b" becomes "x" after "a" was claimed. The day still has four missions, and the
    // earlier claim must count toward its reward.
    Change(stage, [](Json& missions) { missions[1]["id"] = "x"; });
    EXPECT_THAT(stage.Shown(), ElementsAre("x", "c", "d"));
    stage.OpenLobby();
    for (const char* mission : {"c", "x", "d"}) stage.Claim(mission);
    EXPECT_TRUE(stage.Event().missionTab.CanClaimReward());
    // One badge came from "a" before the change and three from the missions claimed after it.
    EXPECT_EQ(stage.Badges(), 4);
}

TEST(PursuitTest, MissionAddedByTheServerAppearsWithoutRepeatingOthers) {
    MemoryStore disk;
    PursuitStage stage(disk);
    stage.OpenLobby();
    stage.Claim("a");
    // A copy of the first mission is put in front under a new id. This shifts the places of all
    // the old missions, so claims must be remembered by id and not by position.
    Change(stage, [](Json& missions) { missions.insert(missions.begin(), missions[0])->at("id") = "x"; });
    stage.OpenLobby();
    for (const char* mission : {"b", "c", "d"}) stage.Claim(mission);
    EXPECT_THAT(stage.Shown(), ElementsAre("x"));
    // Four missions are claimed, as many as the day had at first, but "x" is still open and holds
    // the day's reward back.
    EXPECT_FALSE(stage.Event().missionTab.CanClaimReward());
}

// Wherever the game is killed, each mission, its dice and the day's reward come exactly once.
TEST(PursuitTest, RewardsArePaidOnceWhenTheGameIsKilled) {
    for (int writes = 0; writes < 12; ++writes) {
        MemoryStore disk;
        // The first run gets a store with a limited number of writes. The second continues from
        // what that run left on the disk, with a limit far above what it needs.
        for (const bool isKilled : {true, false}) {
            DyingStore store(disk, isKilled ? writes : 1000);
            {
                PursuitStage stage(store);
                // The second run may find some missions claimed already, so the loop also ends
                // when none is shown.
                for (int missions = 0; missions < 4 && !stage.Shown().empty(); ++missions) {
                    MissionViewable& mission = *stage.Event().missionTab.Shown().front();
                    mission.CompleteByTap();
                    stage.Event().missionTab.Claim(mission);
                }
                stage.Event().missionTab.ClaimReward();
                // Checked in both runs. A reward that was saved apart from its claim would be lost
                // or paid twice in the second run, and the totals would differ from 14 and 8.
                EXPECT_EQ(stage.Badges(), 14) << "game killed after " << writes << " writes";
                EXPECT_EQ(stage.Dices(), 8) << "game killed after " << writes << " writes";
            }
            disk = store.disk;
        }
    }
}

TEST(PursuitTest, NegativeRewardsTakeNothing) {
    MemoryStore disk;
    Json event = Json::parse(Pursuit());
    Json& day = event["mission"]["days"][0];
    day["rewardBadges"] = day["rewardDices"] = day["dices"][0]["amount"] = -3;
    // This replaces the default of one badge per mission, so each source of badges and dice in
    // this day is negative.
    for (Json& mission : day["missions"]["json"]) mission["data"] = R"({"badges": -1})";
    PursuitStage stage(disk, Activated, event.dump());
    // Starting from 20 makes a deduction visible. From zero, a count that merely stops at zero
    // would pass too.
    stage.Event().lobby.ChangeBadges(20);
    stage.Event().lobby.ChangeDices(20);
    while (!stage.Shown().empty()) {
        MissionViewable& mission = *stage.Event().missionTab.Shown().front();
        mission.CompleteByTap();
        stage.Event().missionTab.Claim(mission);
    }
    stage.Event().missionTab.ClaimReward();
    EXPECT_EQ(stage.Badges(), 20);
    EXPECT_EQ(stage.Dices(), 20);
    stage.OpenLobby();
    ClaimOverlayView& counters = *Scenes::FindNode("overlay")->Get<ClaimOverlayView>();
    counters.Claim("dice", -3, {});
    // The counters that animate a claim keep to the same rule: a claim of -3 leaves the shown
    // total at 20.
    EXPECT_EQ(counters.Arrived("dice", 20), 20);
}

// One of the day's missions is of a kind that this game does not have, so only three can be claimed.
TEST(PursuitTest, LastDiceOfADayComeWithItsLastMission) {
    MemoryStore disk;
    Json event = Json::parse(Pursuit());
    Json& day = event["mission"]["days"][0];
    day["missions"]["json"][3]["type"] = "neighborhood_challenge_rank";
    day["dices"] = {{{"step", 2}, {"amount", 3}}, {{"step", 4}, {"amount", 5}}};
    PursuitStage stage(disk, Activated, event.dump());
    // Nothing comes with the first mission and 3 dice with the second. The third is the last that
    // can be claimed, so the 5 dice of step 4 come with it, which makes 8.
    for (const int dices : {0, 3, 8}) {
        MissionViewable& mission = *stage.Event().missionTab.Shown().front();
        mission.CompleteByTap();
        stage.Event().missionTab.Claim(mission);
        EXPECT_EQ(stage.Dices(), dices);
    }
}

TEST(PursuitTest, LobbyShowsBadgesAndDiceInPlainDigits) {
    MemoryStore disk;
    PursuitStage stage(disk);
    stage.Event().lobby.ChangeBadges(1234);
    stage.Event().lobby.ChangeDices(5678);
    stage.OpenLobby();
    // Four digits are enough to show a thousands separator if one were added.
    EXPECT_EQ(Scenes::FindNode("badgesText")->Get<TextAdapter>()->GetText(), "1234");
    EXPECT_EQ(Scenes::FindNode("dicesText")->Get<TextAdapter>()->GetText(), "5678");
}

TEST(PursuitTest, BadgeCountDoesNotOverflow) {
    MemoryStore disk;
    PursuitStage stage(disk);
    stage.Event().lobby.ChangeBadges(5);
    // 5 plus the largest int does not fit into an int. The test accepts any total that has not
    // fallen below what the player already had.
    stage.Event().lobby.ChangeBadges(std::numeric_limits<int>::max());
    EXPECT_GE(stage.Badges(), 5);
}

TEST(PursuitTest, BadgesFromWinsAndPurchasesAreHandedOverInTheLobby) {
    MemoryStore disk;
    {
        PursuitStage stage(disk);
        stage.Win();
        // A lost level must bring no badges, and neither must the purchase in dollars below, as
        // the rates are in rials.
        PursuitStage::Events().Propagate(LevelEndedEvent(LevelResult::Lose));
        stage.Buy(250000, "IRR");
        stage.Buy(250000, "USD");
        // What was earned is still waiting, and it has to survive the restart before the lobby
        // hands it over.
        EXPECT_EQ(stage.Badges(), 0);
    }
    PursuitStage stage(disk);
    EXPECT_TRUE(Scenes::FindNode("news")->IsActive());
    // OpenLobby would close the result popup by itself, so the button is tapped directly here.
    stage.Tap("missionPursuitButton");
    EXPECT_TRUE(stage.manager->GetPopup<Popup_MissionPursuitPassiveTasksResult>());
    // The win brings 2 badges. 250000 rials at 30000 a badge bring 8, rounded down, and at 100000
    // a die they bring 2 dice.
    EXPECT_EQ(stage.Badges(), 10);
    EXPECT_EQ(stage.Dices(), 2);
    stage.Tap("okButton");
    stage.Tap("closeButton");
    stage.Tap("missionPursuitButton");
    EXPECT_FALSE(stage.manager->GetPopup<Popup_MissionPursuitPassiveTasksResult>());
    EXPECT_EQ(stage.Badges(), 10);
}

TEST(PursuitTest, PurchaseAndItsBadgesAreSavedTogether) {
    std::set<int> paid;
    for (int writes = 0; writes < 3; ++writes) {
        MemoryStore owned;
        owned.SetInt("CoinCount", 0);
        {
            // Starts the event once and ends at the closing brace, so that the first writes of a
            // new event are on the disk before writes are counted.
            const PursuitStage begun(owned);
        }
        DyingStore dying(owned, writes);
        {
            PursuitStage stage(owned);
            // The store is replaced only after the stage has started, so the limit counts the
            // writes of the purchase and not those of the start.
            ServiceLocator::Replace<KeyValueStore>(dying);
            stage.Buy(300000, "IRR");
        }
        const int coins = dying.disk.GetInt("CoinCount");
        // 300000 rials bring 10 badges and the package brings one coin. After a kill the disk must
        // hold both or neither, so 0 coins go with 0 badges and 1 coin with 10.
        EXPECT_EQ(PursuitStage(dying.disk).Event().lobby.Waiting().badges, 10 * coins)
            << "game killed at write " << writes;
        paid.insert(coins);
    }
    // Proves that the tried limits fall on both sides of the save. Without this, a purchase that
    // is never saved would pass the test.
    EXPECT_THAT(paid, ElementsAre(0, 1));
}

TEST(PursuitTest, RemainingTimeFollowsTheServerClock) {
    MemoryStore disk;
    PursuitStage stage(disk);
    // Play is over by then, but the two days for claiming still run, so some time remains.
    stage.Pass(24h * 6);
    const TimeSpan before = stage.Event().GetRemainedTime();
    EXPECT_GT(before, TimeSpan());
    const std::int64_t now = stage.time.GetCurrentServerUnixTime();
    stage.clock.Pass(24h);  // the player sets the phone's clock ahead
    // The server repeats the time from before the jump, so the extra day on the phone must not
    // shorten what remains.
    stage.time.RefreshTimeSyncWithServer(now);
    EXPECT_EQ(stage.Event().GetRemainedTime(), before);
}

TEST(PursuitTest, DayTimerCountsDownToTheFirstDay) {
    MemoryStore disk;
    Json event = Json::parse(Pursuit());
    event["originTime"] = 1742475600;  // in an hour
    PursuitStage stage(disk, Activated, event.dump());
    EXPECT_EQ(stage.Event().lobby.GetDayRemainedText(), "01:00:00");
    stage.Pass(2h);
    // Two hours later the first day is one hour old, so the timer counts to its end and no longer
    // to its start.
    EXPECT_EQ(stage.Event().lobby.GetDayRemainedText(), "23:00:00");
}

TEST(PursuitTest, TapOnAnOutdatedMissionRowDoesNothing) {
    MemoryStore disk;
    PursuitStage stage(disk);
    stage.OpenLobby();
    PursuitMissionView& row = *Scenes::FindNode("a")->Get<PursuitMissionView>();
    // The row was found before this call and no frame runs after it, so its handlers are called
    // while it still belongs to the earlier list.
    stage.Event().missionTab.CheckMissions();
    row.OnCompleteClick();
    row.OnClaimClick();
    EXPECT_EQ(stage.Badges(), 0);
}

TEST(PursuitTest, SkippedDayReturnsWhenThePhoneClockIsSetRight) {
    for (const bool hasServer : {true, false}) {
        MemoryStore disk;
        PursuitStage stage(disk);
        // Without addresses there is no server to correct the time, and the game has to follow the
        // phone's clock back as well.
        if (!hasServer) ServiceLocator::Find<URLRepositoryService>().SetCurrentUrls({});
        stage.OpenLobby();
        stage.Claim("b");
        const std::int64_t now = stage.time.GetCurrentServerUnixTime();
        stage.Pass(24h);
        EXPECT_THAT(stage.Shown(), ElementsAre("e", "f"));
        if (hasServer)
            stage.time.RefreshTimeSyncWithServer(now);
        else
            stage.clock.Pass(-24h);  // the player sets it right
        stage.Run(1.1f);
        // The list is built anew in the event's order without "b", so "d" now comes last, although
        // it had taken the place of "b" in the lobby.
        EXPECT_THAT(stage.Shown(), ElementsAre("a", "c", "d"))
            << "claimed mission stays claimed when the clock is set right";
        EXPECT_EQ(stage.Event().missionTab.ClaimedMissions(), 1);
    }
}

// The player has set the phone's clock right between two starts.
TEST(PursuitTest, SkippedDayReturnsOnceTheServerTellsTheTime) {
    MemoryStore disk;
    // This stage lives for one statement. It leaves the second day in the store, while the next
    // stage starts at the first noon again.
    PursuitStage(disk).Pass(24h);
    PursuitStage stage(disk);
    EXPECT_THAT(stage.Shown(), ElementsAre("e", "f"));
    // The phone's time alone did not bring the first day back. The same time does so once it comes
    // from the server.
    stage.time.RefreshTimeSyncWithServer(stage.time.GetCurrentServerUnixTime());
    EXPECT_THAT(stage.Shown(), ElementsAre("a", "b", "c"));
}

TEST(PursuitTest, CompletedSpecialMissionStaysUntilItIsClaimed) {
    MemoryStore disk;
    const auto daily = [](PursuitStage& stage) { return stage.Event().specialMissionTab.DailyMission()->Id(); };
    {
        PursuitStage stage(disk);
        EXPECT_EQ(daily(stage), "first");
        stage.Pass(24h);
        EXPECT_EQ(daily(stage), "second");
        stage.Event().specialMissionTab.DailyMission()->CompleteByTap();
        stage.Pass(24h);
        // The third day has begun, but "second" is completed and unclaimed, and moving on to
        // "third" would lose its reward.
        EXPECT_EQ(daily(stage), "second");
    }
    PursuitStage stage(disk);
    // The new stage starts at the first noon, so two days bring it back to the third day, on which
    // "third" is due after the claim.
    stage.clock.Pass(48h);
    stage.OpenMainMenu();
    stage.Run(1.1f);
    EXPECT_TRUE(Scenes::FindNode("news")->IsActive());
    stage.OpenLobby();
    stage.Tap("specialButton");
    stage.TapIn("second", "claimButton");
    EXPECT_EQ(daily(stage), "third");
    EXPECT_EQ(stage.Badges(), 1);
    stage.Claim("long");
    EXPECT_EQ(stage.Badges(), 2);
    // Claimed missions go to the end of the list, so "long" now stands behind "longer".
    EXPECT_EQ(stage.Event().specialMissionTab.InOrder().back()->Id(), "long");
}

TEST(PursuitTest, EventWithBadgesStaysForItsFinalRank) {
    // The prize for rank 3 gives the event something to wait for after play ends.
    const std::string withPrizes = Pursuit(R"("leaderboard": {"sections": [{"rank": 3}]},)");
    for (const bool hasBadges : {true, false}) {
        MemoryStore disk;
        PursuitStage stage(disk, Activated, withPrizes);
        if (hasBadges) stage.Win();
        PersistentBool("7_r1_Is_Place_Known_In_The_End").Set(true);  // another phone has not brought any badges either
        stage.Pass(24h * 6);
        // Confirms that the six days have really passed. Until then the end of play could be a
        // wrong phone clock.
        stage.time.RefreshTimeSyncWithServer(stage.time.GetCurrentServerUnixTime());
        EXPECT_EQ(stage.Badges(), hasBadges ? 2 : 0)
            << "waiting badges are handed over when play ends, as the lobby no longer opens";
        EXPECT_EQ(Scenes::FindNode("news")->IsActive(), hasBadges)
            << "button has news if the player may have won a prize";
        stage.Win();
        // A win after the end of play no longer earns badges.
        EXPECT_FALSE(stage.Event().lobby.HasWaiting());
        stage.Tap("missionPursuitButton");
        EXPECT_TRUE(stage.manager->GetPopup<Popup_MissionPursuitFinish>());
        stage.Tap("closeButton");
        for (const EventLifeTimeStage late : {Finished, Terminated}) {
            stage.Answer(late, withPrizes);
            stage.OpenMainMenu();
            // The event outlives its late stages only for a player with badges, who may still have
            // a prize to see.
            EXPECT_EQ(bool(stage.liveOps.Find<MissionPursuitController>()), hasBadges);
        }
        // Even then it does not stay forever: a month later it is gone for both players.
        stage.clock.Pass(24h * 31);
        stage.time.RefreshTimeSyncWithServer(stage.time.GetCurrentServerUnixTime());
        stage.OpenMainMenu();
        EXPECT_FALSE(stage.liveOps.Find<MissionPursuitController>());
    }
}

TEST(PursuitTest, KeepsRewardsEarnedWhileThePhoneClockIsAhead) {
    MemoryStore disk;
    PursuitStage stage(disk);
    const std::int64_t now = stage.time.GetCurrentServerUnixTime();
    stage.Pass(24h * 6);
    stage.Win();
    stage.Buy(250000, "IRR");
    // Play was over only by the phone's clock, so the 2 badges of the win, the 8 badges and the 2
    // dice of the purchase must all be kept.
    stage.time.RefreshTimeSyncWithServer(now);
    EXPECT_FALSE(stage.Event().lobby.IsMainFinished());
    EXPECT_EQ(stage.Badges(), 10);
    EXPECT_EQ(stage.Dices(), 2);
}

TEST(PursuitTest, FinishPopupReplacesTheLobbyWhenPlayEnds) {
    MemoryStore disk;
    PursuitStage stage(disk);
    stage.OpenLobby();
    stage.Buy(250000, "IRR");
    stage.Rest();
    EXPECT_TRUE(stage.manager->GetPopup<Popup_MissionPursuitPassiveTasksResult>())
        << "purchase in the open lobby brings its badges at once";
    stage.Tap("okButton");
    // The purchase above brought 2 dice, so there is one to roll. The roll is left on the table on
    // purpose.
    stage.Event().diceGame.Roll();
    stage.Pass(24h * 6);
    stage.time.RefreshTimeSyncWithServer(stage.time.GetCurrentServerUnixTime());
    stage.Run(1);
    EXPECT_TRUE(As<Popup_MissionPursuitFinish>(stage.manager->CurrentPopup()));
    EXPECT_GT(stage.Event().diceGame.GetScore(), 0) << "dice that were rolled before the end of play are scored";
    stage.Tap("closeButton");
    EXPECT_FALSE(stage.manager->GetPopup<Popup_MissionPursuitLobby>());
}

TEST(PursuitTest, UnsubmittedDiceAreScoredWhenPlayEnds) {
    MemoryStore disk;
    PursuitStage stage(disk);
    stage.Event().lobby.ChangeDices(1);
    // The lobby is closed this time, so scoring the open turn cannot depend on a popup that
    // notices the end.
    stage.Event().diceGame.Roll();
    stage.Pass(24h * 6);
    stage.time.RefreshTimeSyncWithServer(stage.time.GetCurrentServerUnixTime());
    stage.Tap("missionPursuitButton");
    EXPECT_GT(stage.Event().diceGame.GetScore(), 0);
}

TEST(PursuitTest, DiceAreStillOnTheTableAfterThePhoneClockWasAhead) {
    MemoryStore disk;
    PursuitStage stage(disk);
    const std::int64_t now = stage.time.GetCurrentServerUnixTime();
    stage.Event().lobby.ChangeDices(1);
    stage.Event().diceGame.Roll();
    stage.OpenLobby();
    for (const bool isAhead : {true, false}) {
        isAhead ? stage.Pass(24h * 6) : stage.time.RefreshTimeSyncWithServer(now);
        stage.Rest();
        // The finish popup follows the phone's clock and goes away again when the server corrects
        // it. The turn must stay open in both cases, as scoring it could not be undone.
        EXPECT_EQ(bool(As<Popup_MissionPursuitFinish>(stage.manager->CurrentPopup())), isAhead);
        EXPECT_TRUE(stage.Event().diceGame.Turn().isPlaying);
    }
}

TEST(PursuitTest, TutorialDoesNotLockTheScreenWhenPlayEnds) {
    MemoryStore disk;
    PursuitStage stage(disk);
    // The stage marks this tutorial as shown, so it is made new again to start when the lobby
    // opens.
    ServiceLocator::Find<TutorialManager>().SetTutorialState(131, 0);
    stage.OpenLobby();
    stage.Pass(24h * 6);
    stage.Tap("touchCancelSceneNode");
    EXPECT_TRUE(As<Popup_MissionPursuitFinish>(stage.manager->CurrentPopup()));
    stage.Tap("closeButton");
    EXPECT_TRUE(As<Popup_TestMainMenu>(stage.manager->CurrentPopup()));
}

TEST(PursuitTest, LobbyClosesWithAMessageWhenAnOfflinePursuitEnds) {
    MemoryStore disk;
    PursuitStage stage(disk);
    // With no server there is no final rank to wait for, so a message takes the place of the
    // finish popup.
    ServiceLocator::Find<URLRepositoryService>().SetCurrentUrls({});
    stage.OpenLobby();
    stage.Pass(24h * 6);
    stage.Rest();
    EXPECT_FALSE(stage.manager->GetPopup<Popup_MissionPursuitLobby>());
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "message says that the pursuit is over";
}

TEST(PursuitTest, ShowsItsIntroOnce) {
    MemoryStore disk;
    PursuitStage stage(disk);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_MissionPursuitIntro>());
    // Undoes what the stage has set for all other tests, and the menu must open again to notice
    // it.
    PersistentBool("7_r1_intro_isShowed").Set(false);
    stage.OpenMainMenu();
    ASSERT_TRUE(stage.manager->GetPopup<Popup_MissionPursuitIntro>());
    stage.Tap("openLobbyButton");
    EXPECT_TRUE(stage.manager->GetPopup<Popup_MissionPursuitLobby>());
    stage.OpenMainMenu();
    EXPECT_FALSE(stage.manager->GetPopup<Popup_MissionPursuitIntro>());
}

TEST(PursuitTest, EdgeOfTheQuestionMarkDoesNotCloseTheLobby) {
    MemoryStore store;
    PursuitStage stage(store);
    stage.OpenLobby();
    const Node& question = *Scenes::FindNode("infoButton");
    // A point 4 units inside the right edge, counted from the button's middle. It goes through the
    // world to the screen, because the press is given in screen coordinates.
    const Vector3 edge = question.World() * Vector3(question.Size().x / 2 - 4, 0);
    stage.Drag(question.FindAbove<Canvas>()->SeenBy().WorldToScreen(edge), {}, 1);
    stage.Rest();
    EXPECT_TRUE(stage.manager->GetPopup<Popup_MissionPursuitInfo>());
}

TEST(PursuitTest, RulesOpenALinkIfTheyContainOne) {
    MemoryStore disk;
    PursuitStage stage(disk);
    stage.OpenLobby();
    stage.Tap("infoButton");
    stage.Tap("moreText");
    EXPECT_TRUE(stage.device.openedLinks.empty()) << "text without a link opens nothing";
    Scenes::FindNode("moreText")->Get<Text>()->SetText("<link=https://example.org/>More</link>");
    stage.Rest();
    stage.Tap("moreText");
    EXPECT_THAT(stage.device.openedLinks, ElementsAre("https://example.org/"));
}

TEST(PursuitTest, EventWithoutDaysIsNotStarted) {
    MemoryStore disk;
    // Has to come before the stage, as the event is read while the stage is built.
    ExpectError("'mission' has no 'days'");
    const std::string event = Pursuit();
    // Cuts the event just before its "mission" field, which leaves a trailing comma, and adds one
    // harmless field so that the text is valid JSON again.
    PursuitStage stage(disk, Activated, event.substr(0, event.find("\"mission\"")) + R"("name": "none"})");
    EXPECT_FALSE(stage.liveOps.Find<MissionPursuitController>());
}

std::string DicePeriod(int id, std::int64_t start, std::int64_t end) {
    return fmt::format(R"({{"id": "{}", "eventRepetitionUuId": "r1", "startTime": 1742428800,
        "endTime": 1743120000, "configVersion": 1, "leaderboardStartTime": {}, "leaderboardEndTime": {},
        "clientEventType": "Zoror3.LiveOps.MissionPursuit.Data.MissionPursuitGameEventMetaData",
        "eventRootType": "Zoror3.LiveOps.MissionPursuit.Game.MissionPursuitGameEventRoot"}})",
                       id, start, end);
}

TEST(PursuitTest, DicePeriodsAreFoundInOrderOfTime) {
    MemoryStore disk;
    PursuitStage stage(disk);
    EXPECT_FALSE(MissionPursuitGameEvent::Active());
    const std::int64_t now = stage.clock.UtcNow().UnixSeconds();
    // The periods are sent out of order. Number 0 ends now, number 1 starts now and number 2
    // starts in an hour, so neither 0 nor 1 is active at this very second.
    for (const int place : {2, 0, 1}) {
        const std::int64_t start = now + (place - 1) * 3600;
        stage.Answer(Activated, DicePeriod(place, start, start + 3600));
    }
    stage.OpenMainMenu();
    std::vector<std::string> ids;
    for (const auto& period : MissionPursuitGameEvent::All()) ids.push_back(period->Data().id);
    EXPECT_THAT(ids, ElementsAre("0", "1", "2"));
    EXPECT_FALSE(MissionPursuitGameEvent::Active()) << "period has not begun in its first second";
    stage.clock.Pass(1s);
    EXPECT_EQ(MissionPursuitGameEvent::Active()->Data().id, "1");
    EXPECT_FALSE(MissionPursuitGameEvent::All().back()->IsUnlocked());
}

TEST(PursuitTest, LobbyOpensTheDiceBoardOnWhichPointsCount) {
    MemoryStore disk;
    PursuitStage stage(disk);
    const std::int64_t now = stage.clock.UtcNow().UnixSeconds();
    // Both periods run at once, and number 0 began a second earlier. Points count for that one, so
    // its board must be the selected one.
    for (const int place : {0, 1}) stage.Answer(Activated, DicePeriod(place, now - 20 + place, now + 3600));
    stage.OpenMainMenu();
    stage.OpenLobby();
    stage.Tap("diceButton");
    EXPECT_EQ(MissionPursuitGameEvent::Active()->Data().id, "0");
    EXPECT_TRUE(Scenes::FindNode("period1")->FindNode("selected")->IsActive()) << "two periods overlap";
}

TEST(PursuitTest, DiceBoardOpensAsSoonAsItsPeriodBegins) {
    MemoryStore disk;
    PursuitStage stage(disk);
    const std::int64_t now = stage.clock.UtcNow().UnixSeconds();
    stage.Answer(Activated, DicePeriod(0, now + 60, now + 3600));
    stage.OpenMainMenu();
    stage.OpenLobby();
    stage.Tap("diceButton");
    for (const bool hasBegun : {false, true}) {
        EXPECT_EQ(Scenes::FindNode("noPeriod")->IsActive(), !hasBegun);
        // The lobby stays open while the period begins, so the board has to appear without being
        // opened again. The pass after the second check changes nothing that is tested.
        stage.Pass(2min);
    }
}

TEST(PursuitTest, EmptyBoardOfAnEndedPeriodInvitesNobody) {
    MemoryStore disk;
    PursuitStage stage(disk);
    const std::int64_t now = stage.clock.UtcNow().UnixSeconds();
    stage.Answer(Activated, DicePeriod(0, now - 7200, now - 3600));
    stage.OpenMainMenu();
    stage.OpenLobby();
    stage.Tap("diceButton");
    EXPECT_EQ(Scenes::FindNode("boards")->FindNode("nothing")->Get<TextAdapter>()->GetText(), "This round is over.");
}

TEST(PursuitTest, EmptyDiceBoardInvitesNobodyAfterTheEndOfPlay) {
    MemoryStore disk;
    PursuitStage stage(disk);
    const std::int64_t now = stage.clock.UtcNow().UnixSeconds();
    // The period lasts seven days from now, but play ends after five and a half. After six days
    // the period is still active, and the text must follow the end of play.
    stage.Answer(Activated, DicePeriod(0, now - 60, now + 7 * 24 * 3600));
    stage.OpenMainMenu();
    stage.Pass(24h * 6);
    stage.Tap("missionPursuitButton");
    stage.Tap("diceButton");
    ASSERT_TRUE(MissionPursuitGameEvent::Active());
    EXPECT_EQ(Scenes::FindNode("boards")->FindNode("nothing")->Get<TextAdapter>()->GetText(),
              "The pursuit is over.\nThank you for coming along!");
}

// The pursuit that players without a server get.
std::string LocalPursuit() {
    Json event = Json::parse(AsServed("MissionPursuit"));
    // The id has to be 7 to match the saved keys that the stage sets, and the origin puts the
    // stage's clock at noon of the first day.
    event.update({{"id", "7"}, {"originTime", 1742428800}});
    return event.dump();
}

TEST(PursuitTest, LocalPursuitHasMissionsForEachDay) {
    MemoryStore disk;
    PursuitStage stage(disk, Activated, LocalPursuit());
    for (int day = 0; day < 7; ++day) {
        EXPECT_EQ(stage.Event().missionTab.MissionsCount(), 5) << day;
        EXPECT_EQ(stage.Event().specialMissionTab.DailyMission()->Id(), fmt::format("special{}", day + 1));
        // The last day is checked without moving on, so the list below is read on the seventh day.
        if (day < 6) stage.Pass(24h);
    }
    EXPECT_EQ(stage.Event().specialMissionTab.InOrder().size(), 6);
}

TEST(PursuitTest, LotteryProgressRunsFromOneThresholdToTheNext) {
    MissionLotteryMetaData lottery{{{.badges = 10}, {.badges = 30}, {.badges = 30}, {.badges = 60}}};
    const struct {
        int badges, current, length;
        float part;
    } cases[] = {{0, 0, 10, 0}, {10, 0, 20, 0}, {30, 0, 30, 0}, {45, 15, 30, 0.5f}, {60, 30, 30, 1}, {75, 45, 30, 1}};
    for (const auto& [badges, current, length, part] : cases) {
        const LotteryProgress progress = lottery.GetProgress(badges);
        EXPECT_EQ(progress.current, current) << badges;
        EXPECT_EQ(progress.length, length) << badges;
        EXPECT_EQ(progress.DonePart(), part) << badges;
    }
    lottery.segments = {{.badges = 0}, {.badges = 0}};
    // Equal thresholds make a length of zero, which must count as done instead of being divided
    // by.
    EXPECT_EQ(lottery.GetProgress(5).DonePart(), 1);
}

TEST(PursuitTest, SavesPictures) {
    MemoryStore disk;
    Json event = Json::parse(LocalPursuit());
    event["passiveTasks"].update({{"rialsPerBadge", 30000}, {"rialsPerDice", 100000}});
    event["lottery"]["segments"] = {
        {{"prize", 0}, {"badges", 2}}, {{"prize", 1}, {"badges", 30}}, {{"prize", 2}, {"badges", 90}}};
    PursuitStage stage(disk, Activated, event.dump(), LiveOpsStage::Show::Pictures);
    const auto open = [&](std::string_view name) -> GameState& {
        return *stage.manager->OpenPopupByPath<GameState>(
            fmt::format("../../liveops/pursuit/Popup_MissionPursuit{}", name));
    };
    const auto openLobby = [&] { stage.Event().OpenPopup(); };
    for (int wins = 0; wins < 2; ++wins) stage.Win();
    // Takes the badges of the two wins now, or the result popup would cover the lobby in the first
    // picture.
    stage.Event().lobby.TakeWaiting();
    stage.SavePictures("pursuit-missions", openLobby);
    stage.SavePictures("pursuit-special", [&] {
        openLobby();
        stage.Rest();
        stage.Tap("specialButton");
    });
    stage.SavePictures("pursuit-result", [&] {
        As<Popup_MissionPursuitPassiveTasksResult>(open("PassiveTasksResult"))->Setup({.badges = 8, .dices = 2});
    });
    stage.SavePictures("pursuit-info", [&] { open("Info"); });
    stage.SavePictures("pursuit-intro", [&] { open("Intro"); });
    stage.SavePictures("pursuit-over", [&] { As<Popup_MissionPursuitFinish>(open("Finish"))->Setup(stage.Event()); });
}

}  // namespace
