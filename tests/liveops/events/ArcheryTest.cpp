/*
 * Plays the archery contest against a simulated server, from the introduction over the milestones
 * to the final prize. A stage brings up the game with one contest and its rivals; tests earn
 * badges, open the lobby, let the contest end and compare coins, buttons and popups. Milestones
 * are paid while the lobby is open and its buttons are locked, so tests wait for them before they
 * tap or count coins. Several tests restart the game on a stored state to check that what was paid
 * or confirmed is remembered.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "liveops/events/contest/ContestPopups.h"
#include "tests/liveops/events/ContestStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/server/Contests.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace {

using namespace Contest;

// Builds the contest for ContestStage, which takes this function as an argument. The result refers
// to the server's own event, not to a copy.
gameserver::Event& AddArchery(OnlineEvents& game) {
    gameserver::Event& event = gameserver::AddArchery(game.server);
    gameserver::AddRivals(game.server, event, 14, 60);
    return event;
}

// A player of the archery contest, with fourteen rivals.
struct ArcheryStage : ContestStage {
    explicit ArcheryStage(std::string_view language = "en", Stage::Show show = Stage::Show::Nothing)
        : ContestStage("archeryButton", AddArchery, language, show) {}
    // Waits until the lobby has paid the reached milestones, which it shows by making its close
    // button usable again. Runs at least one second and gives up after 61, when the check fails
    // but the test goes on.
    void AwaitMilestones() {
        game.Run(1);
        for (int seconds = 0; seconds < 60 && !IsUsable("closeButton"); ++seconds) game.Run(1);
        EXPECT_TRUE(IsUsable("closeButton"));
    }
};

// The button shows the introduction again to players without badges, and the leaderboard to all others.
TEST(ArcheryTest, ButtonOpensLobbyInsteadOfIntroAfterFirstBadges) {
    ArcheryStage archery;
    OnlineEvents& game = archery.game;
    ASSERT_TRUE(game.IsOpen<Popup_ContestIntro>()) << "introduction opens by itself";
    game.OpenMainMenu();
    EXPECT_FALSE(game.IsOpen<Popup_ContestIntro>()) << "introduction opens by itself only once";
    game.stage.Tap("archeryButton");
    game.Run(0.5f);
    EXPECT_TRUE(game.IsOpen<Popup_ContestIntro>());

    // Five badges are enough to make the button open the leaderboard. The first milestone needs
    // ten, so the lobby will say 5/10.
    archery.Earn(5);
    // One request for the board fails. The player gets a message about the connection, and the
    // lobby opens all the same after it is taken.
    game.server.Next("GET /token/player_event/r-Archery/leaderboard/", {.status = 503});
    game.stage.Tap("archeryButton");
    game.RunUntil([&game] { return game.IsOpen<Popup_ConfirmBox>(); });
    EXPECT_EQ(game.TakeMessage(), Localized("Message/Network/InternetIsNotConnect"));
    game.RunUntil([] { return bool(ArcheryStage::Lobby()); });
    game.Run(2);
    EXPECT_EQ(game.Says("progressText"), "5/10");
    game.stage.Tap("milestoneRewardButton");
    const Ptr<Node> reward = Scenes::FindNode("milestoneRewardButton")->FindNode("mainImage");
    EXPECT_FALSE(reward->Get<Graphic>()->IsGrey()) << "picture of a milestone's single reward is not grey";
    game.stage.GetRuntime().SetScreenSize({840, 630});  // the screen of a tablet
    game.Step();
    EXPECT_TRUE(game.stage.IsOnScreen(*Scenes::FindNode("milestoneRewardButton")));
    game.stage.Tap("closeButton");
    game.Run(0.5f);
    EXPECT_FALSE(archery.Lobby());
}

// The lobby shoots an arrow for each new milestone, starting from where the player last looked.
TEST(ArcheryTest, LobbyGivesRewardsOfReachedMilestones) {
    ArcheryStage archery;
    OnlineEvents& game = archery.game;
    // Milestones lie at 10, 25 and 50 badges. 31 badges pass the first two, which pay 100 and 250
    // coins, and leave 31 - 25 = 6 of the 25 that the third needs.
    archery.Earn(31);
    // Counted before the lobby opens, since the lobby pays the milestones.
    const int coins = game.player->profiler.CoinCount();
    archery.OpenLobby();
    EXPECT_FALSE(archery.IsUsable("playButton") || archery.IsUsable("closeButton") || archery.IsUsable("infoButton"));
    archery.AwaitMilestones();
    EXPECT_EQ(game.player->profiler.CoinCount(), coins + 100 + 250);
    EXPECT_EQ(game.Says("progressText"), "6/25");
    EXPECT_TRUE(archery.IsUsable("playButton") && archery.IsUsable("infoButton"));
    game.stage.Tap("milestoneRewardButton");
    game.Run(0.5f);
    EXPECT_TRUE(game.IsOpen<Popup_RewardBubble>()) << "tap on a milestone's rewards lists them";
    game.manager->ClosePopup(true);

    archery.Lobby()->Back();
    // 31 + 20 = 51 badges pass the third milestone at 50. Its 500 coins alone are added, as the
    // first two were paid on the earlier visit, and the text no longer counts towards a next one.
    archery.Earn(20);
    archery.OpenLobby();
    archery.AwaitMilestones();
    EXPECT_EQ(game.player->profiler.CoinCount(), coins + 100 + 250 + 500);
    EXPECT_EQ(game.Says("progressText"), Localized("Archery/Message/Milestone"));
}

TEST(ArcheryTest, LobbyShowsProgressOfTheRestoredPlayer) {
    ArcheryStage archery;
    OnlineEvents& game = archery.game;
    archery.Earn(31);
    archery.OpenLobby();
    archery.AwaitMilestones();
    archery.Lobby()->Back();
    // The participants are keyed by the address of the server's player. The score of 5 lies below
    // the first milestone, while the phone's player has already passed two.
    archery.event.participants[&game.server.Player("anna")] = {.score = 5};
    game.Pass(std::chrono::minutes(10));
    game.RestoreGameOf("anna");
    // Waits until the contest has a rank again after the restore, so that the lobby opens with the
    // restored player's 5 badges and not with the 31 earned before.
    game.RunUntil([&archery] { return archery.Find().IsRanked(); });
    game.OpenMainMenu();
    archery.OpenLobby();
    archery.AwaitMilestones();
    EXPECT_EQ(game.Says("progressText"), "5/10");
}

// The player leaves the lobby open from the last minute of the contest on.
TEST(ArcheryTest, OpenLobbyLeadsToThePrizesAfterTheEnd) {
    ArcheryStage archery;
    OnlineEvents& game = archery.game;
    // 57 badges pass all three milestones and reach the second place. The milestones are paid
    // before the end, so the coins counted later grow by the prize of 900 alone.
    archery.Earn(57);
    archery.OpenLobby();
    archery.AwaitMilestones();
    archery.EndTime();
    game.Run(0.2f);
    // Between the end by the clock and the server's answer, the lobby offers neither the board nor
    // the play button.
    EXPECT_TRUE(archery.IsSeen("calculating"));
    EXPECT_FALSE(archery.IsSeen("playersBoard") || archery.IsUsable("playButton"));

    // The final board comes from another path than the running one. After this 503 the lobby opens
    // with a retry button, while the 500 in FinishPopupOpensAgainUnlessConfirmed keeps the finish
    // popup open.
    game.server.Next("GET /token/player_event/r-Archery/leaderboard/history/", {.status = 503});
    game.AskForEvents();
    game.RunUntil([&game] { return game.IsOpen<Popup_ContestFinish>(); });
    game.Run(0.5f);
    game.stage.Tap("confirmButton");
    game.Run(0.5f);
    ASSERT_TRUE(archery.Lobby());
    EXPECT_FALSE(archery.IsUsable("playButton")) << "prizes cannot be taken before the final board is loaded";
    game.stage.Tap("retryButton");
    game.RunUntil([&archery] { return archery.IsUsable("playButton"); });
    EXPECT_EQ(game.Says("playText"), Localized("Archery/UI/Finish"));

    const int coins = game.player->profiler.CoinCount();
    // Calls the handler directly, so the second click arrives even if the button can no longer be
    // tapped.
    for (int taps = 0; taps < 2; ++taps) archery.Lobby()->OnPlayClick();
    EXPECT_EQ(game.player->profiler.CoinCount(), coins + 900) << "prize of the second place is given once";
    archery.TakePrizes();
    EXPECT_FALSE(archery.Lobby());
    EXPECT_FALSE(archery.IsThere());
    EXPECT_FALSE(archery.IsSeen("archeryButton"));
    // The server may hear of the closing later than the player sees it, so the test runs until the
    // participant is marked as closed.
    game.RunUntil([&] { return archery.event.participants.at(&game.Me()).isClosed; });
}

TEST(ArcheryTest, EndIsNotAnnouncedAgainAfterTheFinalBoard) {
    ArcheryStage archery;
    OnlineEvents& game = archery.game;
    archery.Earn(57);
    archery.EndTime();
    game.AskForEvents();
    game.RunUntil([&game] { return game.IsOpen<Popup_ContestFinish>(); });
    game.Run(0.5f);
    game.stage.Tap("confirmButton");
    game.RunUntil([] { return bool(ArcheryStage::Lobby()); });
    archery.AwaitMilestones();
    // Leaves by the close button without taking the prize, which must keep the contest and its
    // button alive.
    game.stage.Tap("closeButton");
    game.Run(1);
    game.OpenMainMenu();
    EXPECT_FALSE(game.IsOpen<Popup_ContestFinish>());
    EXPECT_TRUE(archery.IsSeen("archeryButton")) << "prize still waits behind the button";
}

// The player has set his clock ahead to get more lives, so the contest seemed to be over. The server's time arrives
// while the lobby opens, or later.
TEST(ArcheryTest, LobbyShowsBoardAfterDeviceClockIsCorrected) {
    for (const bool isLobbyOpening : {true, false}) {
        ArcheryStage archery;
        OnlineEvents& game = archery.game;
        archery.Earn(3);
        game.Restart(game.services.store);
        // Without the server's time the game relies on the device clock, which then jumps nine
        // days ahead, past the end of the contest.
        game.lines->time->MarkTimeNotSyncedWithServer();
        game.services.clock.Pass(std::chrono::days(9));
        game.stage.Tap("archeryButton");
        // After 0.1 seconds the correction meets a lobby that is still opening, after 3 seconds
        // one that has already judged the contest by the wrong clock.
        game.Run(isLobbyOpening ? 0.1f : 3);
        game.lines->time->RefreshTimeSyncWithServer(game.server.time);
        game.RunUntil([] { return ArcheryStage::IsSeen("playersBoard"); });
        game.Run(1);
        EXPECT_FALSE(archery.IsSeen("nothing")) << isLobbyOpening;
        EXPECT_FALSE(archery.IsSeen("finishedTimerText")) << "contest still runs after the clock is corrected";
        // The lobby must go on following the clock after the correction, so the real end switches
        // it to the calculation.
        archery.EndTime();
        game.Run(0.2f);
        EXPECT_TRUE(archery.IsSeen("calculatingRemainedTime")) << isLobbyOpening;
    }
}

// A reward and the note that it was given are stored in one write.
TEST(ArcheryTest, RewardsAreGivenOnceIfTheGameIsKilled) {
    ArcheryStage archery;
    OnlineEvents& game = archery.game;
    // 12 badges reach the first milestone at 10 but not the second at 25, so there is one
    // milestone to claim.
    archery.Earn(12);
    const int coins = game.player->profiler.CoinCount();
    // A copy of the store, so that each round starts from the same state, with neither reward
    // given.
    const MemoryStore owned = game.services.store;
    for (const bool isMilestone : {false, true}) {
        int givenTimes = 0;
        for (int writes = 0; writes < 3; ++writes) {
            DyingStore dying(owned, writes);
            game.Restart(dying);
            // The reward is claimed twice in a row, and the second claim must not pay again.
            for (int taps = 0; taps < 2; ++taps)
                isMilestone ? archery.Find().ClaimMilestone({}) : archery.Find().GiveIntroReward({});
            // Restarts on what reached the disk. Note and coins must agree there: a claimed
            // milestone goes with 100 more coins, a given introduction reward with 50, and a
            // missing note with none.
            MemoryStore found = dying.disk;
            game.Restart(found);
            const ContestProfiler& stored = archery.Find().Stored();
            const bool isGiven = isMilestone ? stored.claimedMilestones.Get() == 1 : stored.isIntroRewardGiven.Get();
            givenTimes += isGiven;
            EXPECT_EQ(game.player->profiler.CoinCount(), coins + isGiven * (isMilestone ? 100 : 50));
        }
        // Over the limits of 0, 1 and 2 writes, the reward must be found at least once and be
        // missing at least once. Otherwise the loop would not have met both outcomes.
        EXPECT_GT(givenTimes, 0);
        EXPECT_LT(givenTimes, 3);
    }
}

TEST(ArcheryTest, FinishPopupOpensAgainUnlessConfirmed) {
    ArcheryStage archery;
    OnlineEvents& game = archery.game;
    archery.Earn(3);
    archery.EndTime();
    game.AskForEvents();
    game.Run(0.5f);
    ASSERT_TRUE(game.IsOpen<Popup_ContestFinish>()) << "finish popup opens at once in the main menu";
    game.stage.Tap("closeButton");
    game.Run(0.5f);
    game.OpenMainMenu();
    EXPECT_FALSE(game.IsOpen<Popup_ContestFinish>());
    game.stage.Tap("archeryButton");
    game.Run(0.5f);
    EXPECT_TRUE(game.IsOpen<Popup_ContestFinish>());
    // Closing the popup does not count as confirming it, so the new start shows it again without a
    // tap.
    game.Restart(game.services.store);
    ASSERT_TRUE(game.IsOpen<Popup_ContestFinish>()) << "finish popup opens after each start of the game";

    // The failure and the error it logs are announced before the tap that causes them. They apply
    // to one request, so the second tap on the button gets the board.
    game.server.Next("GET /token/player_event/r-Archery/leaderboard/history/", {.status = 500});
    ExpectError("Status: 500");
    game.stage.Tap("confirmButton");
    game.RunUntil([&game] { return game.IsOpen<Popup_ConfirmBox>(); });
    EXPECT_EQ(game.TakeMessage(), Localized("Message/Network/ServerError"));
    ASSERT_TRUE(game.IsOpen<Popup_ContestFinish>()) << "finish popup stays open after a server error";
    game.stage.Tap("confirmButton");
    game.RunUntil([] { return bool(ArcheryStage::Lobby()); });
    archery.AwaitMilestones();
    const int coins = game.player->profiler.CoinCount();
    game.stage.Tap("playButton");
    game.Run(1);
    EXPECT_EQ(game.player->profiler.CoinCount(), coins) << "last place brings no coins";
    // The play button closes the contest even if there was no prize to take.
    EXPECT_FALSE(archery.Lobby() || archery.IsThere());
}

TEST(ArcheryTest, ContestsThatEndTogetherAnnounceItInTurn) {
    ArcheryStage archery;
    OnlineEvents& game = archery.game;
    game.server.AddTeam("Owls", {"Emil"});
    // The contest of team boxes is added after the player has joined a team, and the restart lets
    // the game begin with both contests.
    game.server.Join(game.Me(), game.server.teams.back());
    gameserver::AddTeamBoxes(game.server);
    game.Restart(game.services.store);
    const auto contests = game.liveOps->FindAll<ContestEventController>();
    ASSERT_EQ(contests.size(), 2u);
    for (const Ptr<ContestEventController>& contest : contests) contest->Stored().earnedBadges.Set(3);
    game.OpenMainMenu();
    game.Run(5);
    archery.EndTime();
    game.AskForEvents();
    std::set<std::string> announced;
    // One finish popup may be open at a time, and closing the first lets the second follow. A set
    // of titles tells two contests from one that is announced twice.
    for (int popups = 0; popups < 2; ++popups) {
        game.Run(0.5f);
        ASSERT_EQ(game.manager->GetAllPopup<Popup_ContestFinish>().size(), 1u);
        announced.insert(game.Says("titleText"));
        game.stage.Tap("closeButton");
    }
    EXPECT_THAT(announced, testing::SizeIs(2));
}

// Milestones belong to the restored player, even if somebody else has played the contest on this phone.
TEST(ArcheryTest, RestoredPlayerGetsOwnMilestonesAfterTheEnd) {
    // Badges earned on this phone, the score of the restored player, and the coins she must get.
    // With 31 and 5, the two milestones of the first player bring her nothing. With 3 and 31 she
    // passes 10 and 25 badges herself and gets 100 + 250 = 350.
    for (const auto& [badges, hers, prize] : {std::tuple(31, 5, 0), std::tuple(3, 31, 350)}) {
        ArcheryStage archery;
        OnlineEvents& game = archery.game;
        archery.Earn(badges);
        archery.event.participants[&game.server.Player("anna")] = {.score = hers};
        archery.EndTime();
        game.Pass(std::chrono::minutes(10));
        game.RestoreGameOf("anna");
        game.RunUntil([&archery] { return archery.Find().IsRanked(); });
        game.OpenMainMenu();
        const int coins = game.player->profiler.CoinCount();
        game.stage.Tap("confirmButton");
        game.RunUntil([] { return bool(ArcheryStage::Lobby()); });
        archery.AwaitMilestones();
        EXPECT_EQ(game.player->profiler.CoinCount(), coins + prize) << badges;
    }
}

// A popup that cannot be shown must not keep players from their prizes.
TEST(ArcheryTest, FinalBoardOpensIfTheFinishPopupCannotLoad) {
    // Answers each request at once and refuses the finish popup alone, so that the rest of the
    // contest can load.
    struct NoFinishPopup : FetchableAssets {
        void UpdateCatalogue(Delegate<bool> onDone) override { onDone(false); }
        void Fetch(std::string_view path, Delegate<bool> onDone) override {
            onDone(path != "liveops/archery/Popup_ContestFinish");
        }
    } assets;
    ArcheryStage archery;
    OnlineEvents& game = archery.game;
    archery.Earn(3);
    // Takes over after the stage is set up but before the contest ends, so that the finish popup
    // is requested from the refusing assets.
    BrisquelFetchableService fetchable(assets);
    ServiceLocator::Replace(fetchable);
    archery.EndTime();
    game.AskForEvents();
    // The lobby must come in place of the popup, first by itself and then by the button. Closing
    // it without taking the prize keeps the contest for the second round.
    for (const bool opensByItself : {true, false}) {
        if (!opensByItself) game.stage.Tap("archeryButton");
        game.RunUntil([] { return bool(ArcheryStage::Lobby()); });
        archery.AwaitMilestones();
        EXPECT_TRUE(archery.IsUsable("playButton"));
        game.stage.Tap("closeButton");
        game.Run(1);
        EXPECT_FALSE(archery.Lobby());
    }
}

// Walks through the screens in the order in which a player meets them, once for each language. It
// makes no checks of its own.
TEST(ArcheryTest, SavesPictures) {
    for (const char* language : {"en", "fa"}) {
        ArcheryStage archery(language, Stage::Show::Pictures);
        OnlineEvents& game = archery.game;
        const auto save = [&](std::string_view what) {
            game.stage.SavePicture(fmt::format("archery-{}-{}", what, language));
        };
        game.Run(1);
        save("intro");
        game.manager->ClosePopup(true);
        archery.Earn(31);
        archery.OpenLobby();
        save("lobby");
        // Goes on in steps of one second, at most 30, until the milestones are paid, and takes a
        // picture after the first step.
        for (int seconds = 0; seconds < 30 && !archery.IsUsable("closeButton"); ++seconds) {
            if (seconds == 1) save("milestone");
            game.Run(1);
        }
        save("lobby-later");
        archery.Lobby()->OnInfoClick();
        game.Run(0.6f);
        save("info");
        game.manager->ClosePopup(true);
        archery.EndTime();
        game.Run(0.5f);
        save("counting");
        game.AskForEvents();
        game.Run(1);
        save("finish");
        game.manager->ClosePopup(true);
        game.Run(0.5f);
        save("final");
    }
}

}  // namespace
