/*
 * Plays the neighborhood challenge from the menu through lobby, level and win popup against a
 * GameServer inside the test. That server answers only while it is polled at the device's steps,
 * so each new game has to be connected to it again. Tests put answers in line with server.Next,
 * announce the errors they cause with ExpectError, and compare what the screen shows, what the
 * manager knows and what the server has stored or was asked. Many answers get lost on purpose: a
 * score or a prize must then count exactly once, whether or not the server had accepted it.
 */
#include <gmock/gmock.h>

#include "board/engine/DoubleRainbowManager.h"
#include "board/engine/LevelFinalScoringSystem.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/view/Popup_TicketRefill.h"
#include "economy/view/shop/Popup_Shop.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/swampquest/SwampQuestEventController.h"
#include "liveops/events/swampquest/lobby/State_SwampQuestLobby.h"
#include "liveops/events/winstreak/WinStreakEventMetaData.h"
#include "map/MapManager.h"
#include "map/State_Map.h"
#include "map/camera/MapCameraController.h"
#include "server/Events.h"
#include "server/ITimeManager.h"
#include "server/client/URLRepositoryService.h"
#include "server/client/UserProfileManager.h"
#include "social/NeighborhoodChallengeManager.h"
#include "social/client/NCLevelScoringController.h"
#include "social/view/challenge/NeighborhoodChallengeGameplayState.h"
#include "social/view/challenge/Popup_NeighborhoodChallengeWin.h"
#include "social/view/challenge/State_NeighborhoodChallengeLobby.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/server/GameServer.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_WaitBox.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::HasSubstr;

// For the game this is the same as an answer that never comes, but the test need not wait.
const GameServer::Script tooLate{.status = 504, .body = "Timeout"};

// A player who may take part, and the challenge's server.
struct NeighborhoodChallengeTest : PlayedGame {
    NeighborhoodChallengeTest() {
        store.SetInt("LastUnlockedLevel", 25);
        store.SetInt("IsTaskDone_12", 1);
        store.SetInt("NeighborhoodChallengeSelectedLevel", 6);
        store.SetString("CachedUserName", "Nila");
        Restart();
        server.time = NowTimeUnix();
        gameserver::Challenge& spring = server.AddChallenge({.name = "spring"});
        // The scores go from 12000 down to 2100 in steps of 900, so with the player the board has
        // 13 rows. Names with markup and names in Persian take turns, so the board has to cope
        // with both.
        for (int i = 0; i < 12; ++i) {
            gameserver::Player& neighbour = server.Player("neighbour" + std::to_string(i));
            neighbour.name = i % 2 ? "Anna <b>" + std::to_string(i) : "رضا " + std::to_string(i);
            spring.scores[&neighbour] = 12000 - i * 900;
        }
    }
    // Ends the game and starts it again over the same store, while the server keeps its
    // challenges, scores and recorded requests. The connection is dropped first because it belongs
    // to the old game's device steps.
    void Restart() {
        polling = {};
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
        URLs urls;
        urls.QuillmarkServer = server.Url("/game");
        ServiceLocator::Find<URLRepositoryService>().SetCurrentUrls(urls);
        // The menu and the town were loaded before the server was known.
        ServiceLocator::Find<EventManager>().Propagate(NeighborhoodChallengeUnlockedEvent(), &Challenge());
        polling = game->GetRuntime().DeviceStep.Connect(server, &GameServer::Poll);
    }
    // Adds an ended challenge in which the player has taken part.
    gameserver::Challenge& AddEndedChallenge(const std::string& name = "winter") {
        // The challenge ran from 2000 to 1000 seconds ago. The server knows the player as
        // "advertising"; he is alone in it with 300 points and so has rank 1, unless a test adds
        // somebody with more.
        gameserver::Challenge& ended = server.AddChallenge({.name = name, .start = server.time - 2000});
        ended.end = server.time - 1000;
        ended.scores[&server.Player("advertising")] = 300;
        return ended;
    }
    NeighborhoodChallengeManager& Challenge() { return ServiceLocator::Find<NeighborhoodChallengeManager>(); }
    template <class Screen>
    bool ComesTo() {
        // Being in the right state is not enough: the wait box must be gone as well, as it would
        // still cover the buttons that the tests tap next.
        return game->RunUntil(
            [this] { return bool(As<Screen>(game->Screens().CurrentState())) && !IsOpen<Popup_WaitBox>(); }, 100);
    }
    void EnterLobby() {
        ASSERT_TRUE(ComesToTheMenu());
        game->Tap("challengeButton");
        ASSERT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
        game->Run(0.5f);
    }
    void StartChallengeLevel() {
        game->Tap("playLevelButton");
        game->Run(0.5f);
        game->Tap("playButton");
        ASSERT_TRUE(ComesTo<NeighborhoodChallengeGameplayState>());
        game->Run(1);
    }
    std::string ShownScore() { return Scenes::FindNode("userScoreBox")->FindNode("scoreText")->Get<Text>()->GetText(); }
    // The numbers below the rewards in a part of the popup.
    std::vector<std::string> CountsIn(std::string_view name) {
        std::vector<std::string> counts;
        // A lambda cannot name itself, so it gets itself as an argument, and this recursion needs
        // the return type written out. Each node comes before its children and these in their
        // order, so the numbers come out in the order of the tree.
        const auto read = [&](auto& self, const Node& node) -> void {
            if (node.Name() == "rewardValuePresenterText") counts.push_back(node.Get<Text>()->GetText());
            for (const Node& child : node.Children()) self(self, child);
        };
        read(read, *game->Screens().CurrentPopup()->GetNode().FindNode(name));
        return counts;
    }
    std::string TextOf(std::string_view name) { return Scenes::FindNode(name)->Get<Text>()->GetText(); }

    GameServer server;
    // Declared after the server and so destroyed before it. The game belongs to the base class and
    // outlives both, so a connection that was still there could poll a server that is gone.
    Connection polling;
};

// Moves that are left over count for the score. In the campaign the server gives more moves for some levels, but not
// here.
TEST_F(NeighborhoodChallengeTest, LevelIgnoresExtraMovesFromTheServer) {
    BoardConfig& level = *Challenge().CurrentLevel();
    // If the level has 20 moves, the server now says 25. The level must still begin with 20,
    // because moves left over would bring points that other players cannot get.
    level.serverMaxMove = level.levelConfig.maxMove + 5;
    EnterLobby();
    StartChallengeLevel();
    const LevelStoppingSystem& rules = *AnyLevel()->Controller().GetSystem<LevelStoppingSystem>();
    EXPECT_EQ(rules.FindStoppingCondition<MovementStopCondition>()->RemainingMovements(), level.levelConfig.maxMove);
}

TEST_F(NeighborhoodChallengeTest, AsksForPlayerNameBeforeTakingPart) {
    store.SetString("CachedUserName", "");
    ASSERT_TRUE(ComesToTheMenu());
    game->Tap("challengeButton");
    game->Run(0.5f);
    // Closing the question for the name must leave the player in the menu and let him try again,
    // which the second half of the test does.
    game->Tap("closeButton");
    game->Run(0.5f);
    EXPECT_TRUE(IsInMenu()) << "menu stays open without a player name";
    game->Tap("challengeButton");
    game->Run(0.5f);
    game->Tap("nameInput");
    Input::Type("Nila");
    // The input field needs these steps to take over the typed text before it is confirmed.
    game->Step(2);
    game->Tap("confirmButton");
    EXPECT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
    EXPECT_EQ(Scenes::FindNode("userScoreBox")->FindNode("usernameText")->Get<Text>()->GetText(), "Nila");
}

TEST_F(NeighborhoodChallengeTest, WonLevelReturnsItsTicketAndCounts) {
    const auto isTheEndAnnounced = [this] {
        return std::ranges::any_of(game->device.notifications,
                                   [](const auto& each) { return each.second.title == "The contest is over"; });
    };
    EnterLobby();
    EXPECT_FALSE(isTheEndAnnounced());
    game->SavePicture("challenge-lobby");
    EXPECT_EQ(Challenge().TicketCount(), 5);
    StartChallengeLevel();
    // The question about leaving is open when the level is won. The ticket was taken at the start,
    // from 5 to 4, and must come back at once, not only when the celebration is over.
    game->Tap("leaveButton");
    game->Run(0.5f);
    EXPECT_EQ(Challenge().TicketCount(), 4);
    DevOptions::Run("Gameplay", "Force Win");
    game->Step(5);
    EXPECT_EQ(Challenge().TicketCount(), 5) << "ticket comes back as soon as the level is won";
    EXPECT_FALSE(Scenes::FindNode("cancelButton")) << "question about leaving closes once the level is won";
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_NeighborhoodChallengeWin>(); }, 60));
    EXPECT_EQ(Challenge().TicketCount(), 5);
    // This refers to the server's own number, so it can be compared with what the game shows after
    // the score has been sent.
    const int& score = server.challenges.front().scores[&server.Player("advertising")];
    ASSERT_TRUE(game->RunUntil([&] { return Challenge().UserInfo().score > 0; }, 100));
    EXPECT_EQ(Challenge().UserInfo().score, score);
    game->Run(1);
    game->SavePicture("challenge-win");
    game->Tap("continueButton");
    ASSERT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
    // Coming back to the lobby must not send the score a second time.
    EXPECT_EQ(server.Asked("POST /game/player/challenge/inc-score").size(), 1u);
    EXPECT_TRUE(isTheEndAnnounced()) << "notification announces the end after the player took part";
}

// Events that count the campaign's levels also count those of the challenge.
TEST_F(NeighborhoodChallengeTest, WonLevelContinuesAWinStreak) {
    // The key contains the event's id and repetition from below, "8" and "r1". If these change,
    // the key has to change with them, or the test watches a number that the event does not use.
    constexpr const char* Wins = "Win_Streak_8_r1_Wins_Count";
    store.SetInt(Wins, 3);
    // The introduction counts as seen, so that it does not open over the menu.
    store.SetInt("Win_Streak_Magic_Hat_Is_Win_Streak_Intro_Shown", 1);
    auto streak = std::make_unique<WinStreak::WinStreakEventMetaData>();
    streak->id = "8";
    streak->eventRepetitionUuId = "r1";
    streak->eventRootType = "Zoror3.LiveOps.WinStreak.Game.WinStreakEventRoot";
    streak->winStreakFactoryType = "MagicHatFactory";
    streak->stage = EventLifeTimeStage::Activated;
    streak->endTime = NowTimeUnix() + 100000;
    ServiceLocator::Find<BrisquelLiveOpsManager>().Follow(std::move(streak), {});
    EnterLobby();
    StartChallengeLevel();
    EXPECT_TRUE(Scenes::FindNode("tilesPack")) << "level begins with the pieces of the streak";
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 20));
    Move();
    game->Run(0.5f);
    // The first move puts the stored streak at 0, so a player who leaves now has lost it. Winning
    // restores the 3 earlier wins and adds one, which makes 4.
    EXPECT_EQ(store.GetInt(Wins), 0);
    DevOptions::Run("Gameplay", "Force Win");
    EXPECT_TRUE(game->RunUntil([&] { return store.GetInt(Wins) == 4; }, 10));
}

TEST_F(NeighborhoodChallengeTest, StandInTheTownOpensTheLobby) {
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(1);
    ServiceLocator::Find<MapManager>().CurrentMap()->GetCameraController().Focus({175, -54}, 8, {});
    game->Run(2);
    game->SavePicture("challenge-stand");
    // A drag without a distance is a tap on the screen. The stand is part of the town, so its
    // place in the world is converted with the camera, which was moved there first.
    game->Drag(Camera::Main()->WorldToScreen(Scenes::FindNode("contestStand")->WorldPosition()), {}, 0);
    EXPECT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
}

TEST_F(NeighborhoodChallengeTest, LostLevelCostsATicketUntilItRefills) {
    // With a single ticket the level uses up the last one, so the next attempt has to offer a
    // refill instead of a level.
    Challenge().Ticket().SetValue(1);
    EnterLobby();
    StartChallengeLevel();
    DevOptions::Run("Gameplay", "Force Lose");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_GameOver>(); }, 60));
    game->Run(0.5f);
    game->SavePicture("challenge-game-over");
    game->Tap("exitButton");
    ASSERT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
    game->Run(0.5f);
    game->Tap("playLevelButton");
    EXPECT_TRUE(IsOpen<Popup_TicketRefill>());
    game->Run(0.5f);
    game->Screens().ClosePopup(true);
    // After 31 minutes exactly one ticket has come back, and the same button leads to a level
    // again.
    game->clock.Pass(31min);
    game->Run(0.5f);
    EXPECT_EQ(Challenge().TicketCount(), 1);
    game->Tap("playLevelButton");
    EXPECT_TRUE(IsOpen<Popup_LevelInfo>());
}

TEST_F(NeighborhoodChallengeTest, AnotherLevelCostsCoins) {
    EnterLobby();
    const std::string first = TextOf("selectedLevelText");
    // The price is 200, so 199 is the largest sum that is not enough. It comes first and must
    // change neither the coins nor the level, which keeps the comparison with the first level
    // valid for the second turn.
    for (const int coins : {199, 200}) {
        Profile().SetCoinCount(coins);
        game->Tap("changeLevelButton");
        game->Run(0.5f);
        game->Tap("confirmButton");
        game->Run(0.5f);
        game->Tap("confirmButton");  // closes the message about the result
        game->Run(0.5f);
        const bool isPaid = coins == 200;
        EXPECT_EQ(Profile().CoinCount(), isPaid ? 0 : coins);
        EXPECT_EQ(TextOf("selectedLevelText") != first, isPaid);
        EXPECT_EQ(IsOpen<Popup_Shop>(), !isPaid);
        game->Screens().ClosePopup(true);
        game->Run(0.5f);
    }
}

TEST_F(NeighborhoodChallengeTest, GivingUpWarnsOfLosingTheDoubleRainbow) {
    store.SetInt("Is_DoubleRainbow_Active", 1);
    DoubleRainbowManager rainbows({.isEnabled = true, .winsRequiredToUnlock = 3}, {});
    ServiceLocator::Replace(rainbows);
    EnterLobby();
    StartChallengeLevel();
    DevOptions::Run("Gameplay", "Force Lose");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_GameOver>(); }, 60));
    game->Run(0.5f);
    // The first tap on exitButton only shows what is at stake, in the same popup. The second tap
    // really leaves.
    game->Tap("exitButton");
    game->Run(0.5f);
    ASSERT_TRUE(IsOpen<Popup_GameOver>() && Scenes::FindNode("stakeText"));
    game->SavePicture("challenge-double-rainbow-at-stake");
    game->Tap("exitButton");
    EXPECT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
}

TEST_F(NeighborhoodChallengeTest, RankWithoutAPrizeDoesNotBlockTheLobby) {
    gameserver::Challenge& winter = AddEndedChallenge();
    winter.rankingRewards = R"([{"range": [1, 1], "rewards": [{"name": "coin", "value": 100}]}])";
    // The neighbour's 900 points push the player with his 300 to rank 2, and the list of rewards
    // ends at rank 1. The lobby has to report the error, pay nothing and go on to the next
    // challenge.
    winter.scores[&server.Player("neighbour0")] = 900;
    const int coins = Profile().CoinCount();
    ExpectError("Could not find reward for rank 2");
    EnterLobby();
    EXPECT_TRUE(game->RunUntil([] { return Scenes::FindNode("normalStateObjects")->IsActiveInTree(); }, 100));
    EXPECT_EQ(Scenes::FindNode("contentParent")->ChildCount(), 13u) << "lobby shows the next challenge's leaderboard";
    EXPECT_EQ(Profile().CoinCount(), coins);
}

TEST_F(NeighborhoodChallengeTest, EndedChallengePaysItsPrizeOnceBeforeTheNext) {
    EnterLobby();  // the board of the next challenge is known before the old one's
    game->Tap("mapButton");
    AddEndedChallenge();
    const int coins = Profile().CoinCount();
    EnterLobby();
    // The coins are there as soon as the lobby opens, before the button is tapped. Closing the
    // game at this point therefore costs the player nothing.
    EXPECT_EQ(Profile().CoinCount(), coins + 100);
    game->SavePicture("challenge-prize");
    game->Tap("claimRewardButton");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ClaimReward>(); }, 3));
    // The popup with the reward has to close by itself; no tap follows before the next challenge
    // is chosen.
    ASSERT_TRUE(game->RunUntil([this] { return !IsOpen<Popup_ClaimReward>(); }, 20));
    game->Tap("goToNextChallengeButton");
    ASSERT_TRUE(game->RunUntil([] { return Scenes::FindNode("normalStateObjects")->IsActiveInTree(); }, 100));
    game->Run(1);
    EXPECT_EQ(ShownScore(), "0") << "score of the ended challenge is gone";
    game->Tap("mapButton");
    EnterLobby();
    // A second visit neither pays nor asks again: there is still one prize and one claim on the
    // server.
    EXPECT_EQ(Profile().CoinCount(), coins + 100);
    EXPECT_EQ(server.Asked("POST /game/player/challenge/update/claim").size(), 1u);
}

TEST_F(NeighborhoodChallengeTest, NoLevelStartsForAnEndedChallenge) {
    ITimeManager& time = ServiceLocator::Find<ITimeManager>();
    server.challenges.front().end = server.time + 3600;
    EnterLobby();
    // The challenge has one hour left and the phone is now two hours ahead. After the time has
    // been compared with the server's, the level's info must open, because the server's time
    // decides.
    game->clock.Pass(2h);  // only the phone's clock is ahead
    time.RefreshTimeSyncWithServer(server.time);
    game->Tap("playLevelButton");
    game->Run(0.5f);
    ASSERT_TRUE(IsOpen<Popup_LevelInfo>());
    // Now the end really passes while the level's info is open. playButton must lead to the prize
    // of the old challenge, with "summer" as the active one, instead of starting a level.
    server.MoveTime(7200);
    server.AddChallenge({.name = "summer"});
    time.RefreshTimeSyncWithServer(server.time);
    game->Tap("playButton");
    ASSERT_TRUE(game->RunUntil([] { return Scenes::FindNode("claimRewardButton")->IsActiveInTree(); }, 100));
    EXPECT_EQ(Challenge().UserInfo().activeChallenge->name, "summer");
    game->Screens().CurrentState()->Back();

    EnterLobby();
    // Eight days later "summer" is over too and nothing follows it. The message then leads to the
    // map, and all five tickets are still there because no level was started.
    server.MoveTime(8 * 24 * 3600);
    time.RefreshTimeSyncWithServer(server.time);
    game->Tap("playLevelButton");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 100));
    EXPECT_THAT(TextOf("messageText"), HasSubstr("no contest"));
    game->Run(0.5f);
    game->Tap("confirmButton");
    EXPECT_TRUE(ComesToTheMenu());
    EXPECT_EQ(Challenge().TicketCount(), 5);
}

TEST_F(NeighborhoodChallengeTest, ALossAfterTheEndCostsNothingMore) {
    EnterLobby();
    StartChallengeLevel();
    // The challenge ends while the level is being played. The ticket used at the start stays lost,
    // which leaves 4, but trying again must lead to the lobby and not take another one.
    server.MoveTime(8 * 24 * 3600);
    server.AddChallenge({.name = "summer"});
    ServiceLocator::Find<ITimeManager>().RefreshTimeSyncWithServer(server.time);
    DevOptions::Run("Gameplay", "Force Lose");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60))
        << "message about the end opens before more moves are offered";
    game->Run(0.5f);
    EXPECT_THAT(TextOf("messageText"), HasSubstr("has ended"));
    game->Tap("confirmButton");
    game->Run(0.5f);
    game->Tap("retryButton");
    game->Run(0.5f);
    game->Tap("playButton");
    EXPECT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
    EXPECT_EQ(Challenge().TicketCount(), 4);
}

TEST_F(NeighborhoodChallengeTest, PrizesAreTheSameInTheListAndInABubble) {
    // The upper end -1 stands for no end, so the last range is shown as "rank 51 and below". Coins
    // appear as amounts and other rewards as a number of pieces, like "×3".
    server.challenges.front().rankingRewards =
        R"([{"range": [1, 1], "rewards": [{"name": "coin", "value": 12500}, {"name": "rainbow", "value": 3}]},
            {"range": [2, 50], "rewards": [{"name": "coin", "value": 1000}]},
            {"range": [51, -1], "rewards": [{"name": "coin", "value": 50}]}])";
    EnterLobby();
    game->Tap("giftsButton");
    game->Run(0.5f);
    std::vector<std::string> ranks;
    for (const Node& box :
         Scenes::FindNode("Popup_NeighborhoodChallengeGiftsInfo")->FindNode("contentParent")->Children())
        ranks.push_back(box.FindNode("ranksText")->Get<Text>()->GetText());
    EXPECT_THAT(ranks, ElementsAre("rank 1", "ranks 2 to 50", "rank 51 and below"));
    EXPECT_THAT(CountsIn("contentParent"), ElementsAre("12,500", "×3", "1,000", "50"));
    game->Tap("closeButton");
    game->Run(0.5f);
    Scenes::FindNode("contentParent")->ChildAt(0).FindNode("giftButton")->Get<Button>()->Click();
    game->Run(0.5f);
    EXPECT_THAT(CountsIn("container"), ElementsAre("12,500", "×3"));
}

TEST_F(NeighborhoodChallengeTest, LobbyHasTheMusicOfTheMap) {
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(2);
    const SoundSource& music = *Scenes::FindNode("music")->Get<SoundSource>();
    const std::string track = music.Clip();
    const float volume = music.Volume();
    EnterLobby();
    // The volume is compared without letting it recover first, so music that faded out and in
    // again on the way to the lobby would be noticed.
    EXPECT_EQ(music.Volume(), volume) << "music goes on when the player comes from the map";
    StartChallengeLevel();
    game->Run(1);
    EXPECT_NE(music.Clip(), track);
    // Leaves the level directly, without playing it to its end. The lobby must bring back the
    // track that the level had replaced.
    Challenge().EnterLobby();
    ASSERT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
    game->Run(2);
    EXPECT_EQ(music.Clip(), track);
}

TEST_F(NeighborhoodChallengeTest, LobbyHasASunflowerAndATalkingParrot) {
    EnterLobby();
    const Node& rows = *Scenes::FindNode("contentParent");
    EXPECT_TRUE(rows.ChildAt(0).FindNode("sunflower"));
    EXPECT_FALSE(rows.ChildAt(1).FindNode("sunflower"));
    const Node& speech = *Scenes::FindNode("speech");
    EXPECT_FALSE(speech.IsActiveInTree());
    game->Tap("parrot");
    game->Run(0.5f);
    EXPECT_TRUE(speech.IsActiveInTree());
    // A tap somewhere else closes the bubble; the trophy merely serves as such a place.
    game->Tap("trophy");
    EXPECT_FALSE(speech.IsActiveInTree());
}

TEST_F(NeighborhoodChallengeTest, InPersianTheSunflowerStandsAtTheRank) {
    store.SetString("CurrentLanguage", "fa");
    Restart();
    // The first visit fetches the board and the second shows the one that was kept. Rows may be
    // built differently in these cases, and the sunflower has to be on the right side in both.
    for (const char* board : {"that was just fetched", "that was kept"}) {
        EnterLobby();
        const Node& row = Scenes::FindNode("contentParent")->ChildAt(0);
        EXPECT_GT(row.FindNode("sunflower")->WorldPosition().x, row.WorldPosition().x) << "on a board " << board;
        game->Tap("mapButton");
        game->Run(1);
    }
}

TEST_F(NeighborhoodChallengeTest, OnATabletNothingCoversTheRanks) {
    game->GetRuntime().SetScreenSize({840, 630});
    EnterLobby();
    const Node& time = *Scenes::FindNode("remainedTime");
    const Node& ranks = *Scenes::FindNode("ranks");
    // At this width the right end of the remaining time comes closest to the left edge of the
    // ranks, so these two are compared.
    EXPECT_LT((time.World() * Vector3(time.LocalRect().width / 2, 0, 0)).x,
              (ranks.World() * Vector3(ranks.LocalRect().x, 0, 0)).x);
}

TEST_F(NeighborhoodChallengeTest, ScoreCountsWhenTheGameClosesDuringTheCelebration) {
    const int& total = server.challenges.front().scores[&server.Player("advertising")];
    int won = 0;
    for (int wins = 1; wins <= 2; ++wins) {
        EnterLobby();
        StartChallengeLevel();
        // The score is read before the win, because the game is closed during the celebration and
        // its popup with the result is never reached.
        won += AnyLevel()->Controller().GetSystem<LevelFinalScoringSystem>()->BaseScore();
        DevOptions::Run("Gameplay", "Force Win");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_WinCeleberation>(); }, 10));
        Restart();
        // The first visit has to deliver the score that was not sent before the game closed. The
        // second one shows that it is not added again, and after two wins the server has the sum
        // of both.
        for (int visit = 0; visit < 2; ++visit) {
            EnterLobby();
            EXPECT_TRUE(game->RunUntil([&] { return ShownScore() == std::to_string(won); }, 10));
            game->Tap("mapButton");
        }
        EXPECT_EQ(total, won);
    }
}

TEST_F(NeighborhoodChallengeTest, ScoreIsSentAgainFromTheLobbyAfterLostAnswer) {
    EnterLobby();
    StartChallengeLevel();
    server.Next("POST /game/player/challenge/inc-score", tooLate);
    ExpectError("ResponseCode: 504");
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_NeighborhoodChallengeWin>(); }, 60));
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
    // The question was asked over the win popup. It must stay open through the change of screens,
    // otherwise the player could no longer choose to send the score again.
    Challenge().EnterLobby();  // as if the player had just left the popup
    ASSERT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
    ASSERT_TRUE(IsOpen<Popup_ConfirmBox>()) << "question about the lost score stays open in the lobby";
    game->Run(0.5f);
    game->Tap("confirmButton");
    ASSERT_TRUE(game->RunUntil([this] { return !IsOpen<Popup_WaitBox>(); }, 60));
    EXPECT_EQ(server.Asked("POST /game/player/challenge/inc-score").size(), 2u);
    EXPECT_EQ(ShownScore(), std::to_string(Challenge().UserInfo().score));
    // Row 12 is the last of 13: the player's score is below that of all twelve neighbours. The row
    // must show the new score as well as the box does.
    EXPECT_EQ(Scenes::FindNode("contentParent")->ChildAt(12).FindNode("scoreText")->Get<Text>()->GetText(),
              ShownScore());
    game->Tap("mapButton");
    EXPECT_TRUE(ComesToTheMenu());
}

TEST_F(NeighborhoodChallengeTest, ScoreOfAnEndedChallengeDoesNotCountInTheNext) {
    EnterLobby();
    StartChallengeLevel();
    server.Next("POST /game/player/challenge/inc-score", tooLate);
    ExpectError("ResponseCode: 504");
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
    gameserver::Challenge& spring = server.challenges.front();
    spring.scores[&server.Player("advertising")] = 7000;  // the server had counted it
    // Three things happen while the question is open: the server has counted the score, its
    // challenge has ended, and the prize has been claimed. Only "summer" is left to show, and the
    // player has no points there.
    spring.end = server.time - 10;
    spring.claimedBy.push_back(&server.Player("advertising"));
    server.AddChallenge({.name = "summer"}).scores[&server.Player("neighbour0")] = 900;
    Challenge().EnterLobby();
    ASSERT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
    game->Run(0.5f);
    EXPECT_EQ(ShownScore(), "0");
    // Agreeing to send the score again must not carry it over into "summer", so the player still
    // has 0.
    game->Tap("confirmButton");
    game->Run(2);
    EXPECT_EQ(ShownScore(), "0");
}

TEST_F(NeighborhoodChallengeTest, RefusedScoreIsExplainedAndLeadsToTheMap) {
    const struct {
        GameServer::Script answer;
        const char* message;
    } cases[] = {
        {{.status = 403, .body = R"({"msg": "player-banned-for-this-packageName"})"}, "cannot take part"},
        {{.status = 403, .body = R"({"msg": "challenge-finished_exception"})"}, "has ended"},
    };
    for (const auto& [answer, message] : cases) {
        EnterLobby();
        StartChallengeLevel();
        // A refusal with status 403 is final, so the game explains it and offers no second
        // attempt. Each case goes back to the menu, from which the next one starts.
        server.Next("POST /game/player/challenge/inc-score", answer);
        DevOptions::Run("Gameplay", "Force Win");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
        EXPECT_THAT(TextOf("messageText"), HasSubstr(message));
        game->Run(0.5f);
        game->Tap("confirmButton");
        EXPECT_TRUE(ComesToTheMenu());
    }
}

TEST_F(NeighborhoodChallengeTest, UnansweredScoreIsSentAgainAfterARestart) {
    EnterLobby();
    StartChallengeLevel();
    server.Next("POST /game/player/challenge/inc-score", tooLate);
    ExpectError("ResponseCode: 504");
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
    // The score is read from the popup now, because after the restart neither the popup nor the
    // level exists.
    const int score = game->Screens().GetPopup<Popup_NeighborhoodChallengeWin>()->Score();
    Restart();
    // Before it sends a score again, the game asks for what the server has stored. This request
    // fails too, so the first lobby after the restart can only show a message and must keep the
    // score for later.
    server.Next("GET /game/player/challenge/get", {.status = 500});
    ExpectError("ResponseCode: 500");
    EnterLobby();
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
    game->Run(0.5f);
    game->Tap("confirmButton");
    // The first visit sends the score, which is the second request in all. The start after it must
    // show the same total and send nothing, so the number of requests stays 2.
    for (int start = 0; start < 2; ++start) {
        if (start > 0) Restart();
        EnterLobby();
        ASSERT_TRUE(game->RunUntil([&] { return ShownScore() == std::to_string(score); }, 100));
        EXPECT_EQ(server.Asked("POST /game/player/challenge/inc-score").size(), 2u);
    }
}

// Each time the lobby opens, it sends the score again, however often the server has failed.
TEST_F(NeighborhoodChallengeTest, ScoreIsSentAgainFromTheLobbyAfterServerErrors) {
    for (const int failures : {1, 2}) {
        EnterLobby();
        const int before = Challenge().UserInfo().score;
        StartChallengeLevel();
        // With one failure only the request from the level fails, and the lobby delivers the
        // score. With two, the lobby's own attempt fails as well, and the score has to wait for
        // one more visit.
        server.Next("POST /game/player/challenge/inc-score", {.status = 500, .times = failures});
        // Each failure is logged twice, once for its status and once because the answer has no
        // content that can be read.
        for (int i = 0; i < failures; ++i) {
            ExpectError("ResponseCode: 500");
            ExpectError("cannot be read");
        }
        DevOptions::Run("Gameplay", "Force Win");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
        const int score = game->Screens().GetPopup<Popup_NeighborhoodChallengeWin>()->Score();
        game->Run(0.5f);
        game->Tap("confirmButton");
        EnterLobby();
        if (failures > 1) {
            ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
            game->Tap("confirmButton");
            EnterLobby();
        }
        game->Run(1);
        EXPECT_FALSE(IsOpen<Popup_ConfirmBox>());
        EXPECT_EQ(Challenge().UserInfo().score, before + score);
        game->Tap("mapButton");
    }
}

TEST_F(NeighborhoodChallengeTest, ScoreCountsOnceAfterLostAnswer) {
    EnterLobby();
    StartChallengeLevel();
    server.Next("POST /game/player/challenge/inc-score", tooLate);
    ExpectError("ResponseCode: 504");
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
    game->Run(0.5f);
    const int score = game->Screens().GetPopup<Popup_NeighborhoodChallengeWin>()->Score();
    // The server has the points although its answer was lost. The game has to notice this from the
    // stored total, so no second request may follow the confirmation.
    server.challenges.front().scores[&server.Player("advertising")] = score;  // the server had counted it
    game->Tap("confirmButton");
    ASSERT_TRUE(game->RunUntil([&] { return Challenge().UserInfo().score > 0; }, 100));
    EXPECT_EQ(Challenge().UserInfo().score, score);
    EXPECT_EQ(server.Asked("POST /game/player/challenge/inc-score").size(), 1u);
}

// The game compares the next level's score with this one.
TEST_F(NeighborhoodChallengeTest, LobbyShowsTheScoreAfterItsRetryWasCancelled) {
    int scores = 0;
    for (const bool isCounted : {true, false}) {
        EnterLobby();
        StartChallengeLevel();
        server.Next("POST /game/player/challenge/inc-score", tooLate);
        ExpectError("ResponseCode: 504");
        DevOptions::Run("Gameplay", "Force Win");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
        scores += game->Screens().GetPopup<Popup_NeighborhoodChallengeWin>()->Score();
        game->Run(0.5f);
        // In the first turn the server already has the points, so the lobby only has to show them.
        // In the second it does not have them, and the lobby must send them even though the player
        // cancelled. Both times the sum of all levels so far has to appear.
        if (isCounted) server.challenges.front().scores[&server.Player("advertising")] = scores;
        game->Tap("cancelButton");
        EnterLobby();
        EXPECT_TRUE(game->RunUntil([&] { return ShownScore() == std::to_string(scores); }, 100));
        game->Tap("mapButton");
    }
}

// The lost score is sent together with the next one.
TEST_F(NeighborhoodChallengeTest, LevelContinuesWhenTheLastScoreFails) {
    int& total = server.challenges.front().scores[&server.Player("advertising")];
    for (const bool isCounted : {false, true}) {
        SCOPED_TRACE(isCounted);
        Restart();
        EnterLobby();
        StartChallengeLevel();
        const int before = total;
        server.Next("POST /game/player/challenge/inc-score", tooLate);
        ExpectError("ResponseCode: 504");
        // The score is handed in directly while another level is being played, which is where the
        // player would be when an answer comes very late.
        ServiceLocator::Find<NCLevelScoringController>().SubmitLevelScore(70);  // the score of the level before
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
        // If the server has counted the 70 points, the next request may bring only the new score.
        // If it has not, it must bring both. The total grows by 70 plus the new score either way.
        if (isCounted) total += 70;
        game->Run(0.5f);
        game->Tap("cancelButton");
        game->Run(2);
        // Cancelling the question must not take the player out of the level that he is playing.
        ASSERT_TRUE(AnyLevel());
        DevOptions::Run("Gameplay", "Force Win");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_NeighborhoodChallengeWin>(); }, 60));
        game->Run(3);
        EXPECT_EQ(total, before + 70 + game->Screens().GetPopup<Popup_NeighborhoodChallengeWin>()->Score());
    }
}

// The server fails again while the next score is sent.
TEST_F(NeighborhoodChallengeTest, CancelledScoreCountsOnceWithTheNextOne) {
    for (const bool isAnswerLostToo : {false, true}) {
        SCOPED_TRACE(isAnswerLostToo);
        Restart();
        EnterLobby();
        StartChallengeLevel();
        int& total = server.challenges.front().scores[&server.Player("advertising")];
        const int before = total;
        server.Next("POST /game/player/challenge/inc-score", tooLate);
        ExpectError("ResponseCode: 504");
        ServiceLocator::Find<NCLevelScoringController>().SubmitLevelScore(70);
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
        game->Run(0.5f);
        game->Tap("cancelButton");
        game->Run(2);
        ASSERT_TRUE(AnyLevel());
        // The game asks for the stored total before it sends the two scores together. As this
        // fails, the win popup has to ask the player again.
        server.Next("GET /game/player/challenge/get", tooLate);
        ExpectError("ResponseCode: 504");
        DevOptions::Run("Gameplay", "Force Win");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
        const int score = game->Screens().GetPopup<Popup_NeighborhoodChallengeWin>()->Score();
        game->Run(0.5f);
        if (isAnswerLostToo) {
            server.Next("POST /game/player/challenge/inc-score", tooLate);
            ExpectError("ResponseCode: 504");
        }
        game->Tap("confirmButton");
        game->Run(1);
        if (isAnswerLostToo) {
            ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
            const std::string body = server.Asked("POST /game/player/challenge/inc-score").back().body;
            // The server counts the points but its answer is lost, so the test adds what the
            // request contained. The 8 skips the characters of "score": with its quotes and colon,
            // and stoi stops after the digits.
            total += std::stoi(body.substr(body.find("\"score\":") + 8));
            game->Run(0.5f);
            // This confirmation must find the points already counted. Sending them again would
            // raise the total by 70 plus the score a second time.
            game->Tap("confirmButton");
        }
        game->Run(3);
        EXPECT_EQ(total, before + 70 + score);
    }
}

// The lobby sends an earlier score again, but that fails while the player is on his way to a level.
TEST_F(NeighborhoodChallengeTest, ScoreThatFailsOnTheWayToALevelCountsWithTheNextOne) {
    // The store looks as if an earlier run had sent 70 points and never heard back. The server has
    // nothing from the player yet, so those points are still missing there.
    store.SetString("NeighborhoodChallenge_SentScore_advertising",
                    R"({"challenge": "spring", "score": 70, "total": 70})");
    Restart();
    // A late answer is held back until the server's time has moved on by that many seconds.
    // MoveTime below thus decides that this failure arrives during the transition from the lobby
    // to the level.
    server.Next("GET /game/player/challenge/get", {.status = 504, .body = "Timeout", .late = 1});
    ExpectError("ResponseCode: 504");
    EnterLobby();
    game->Tap("playLevelButton");
    game->Run(0.5f);
    game->Tap("playButton");
    server.MoveTime(1);
    ASSERT_TRUE(ComesTo<NeighborhoodChallengeGameplayState>());
    game->Run(1);
    ASSERT_FALSE(IsOpen<Popup_ConfirmBox>()) << "question about the earlier score closes with the lobby";
    // This answer is held back too, so the player leaves the win popup and reaches the lobby while
    // the game still waits for it. The lobby must not start its own attempt meanwhile; after
    // MoveTime the 70 points and the new score arrive once.
    server.Next("GET /game/player/challenge/get", {.late = 1});
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_NeighborhoodChallengeWin>(); }, 60));
    const int score = game->Screens().GetPopup<Popup_NeighborhoodChallengeWin>()->Score();
    game->Run(1);
    game->Tap("continueButton");
    ASSERT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
    game->Run(1);
    EXPECT_FALSE(IsOpen<Popup_ConfirmBox>()) << "trying again would count the earlier score twice";
    server.MoveTime(1);
    game->Run(2);
    EXPECT_EQ(server.challenges.front().scores[&server.Player("advertising")], 70 + score);
}

TEST_F(NeighborhoodChallengeTest, LobbyStopsAskingAboutAFailingScore) {
    EnterLobby();
    StartChallengeLevel();
    server.Next("POST /game/player/challenge/inc-score", {.status = 504, .body = "Timeout", .times = 3});
    for (int i = 0; i < 3; ++i) ExpectError("ResponseCode: 504");
    DevOptions::Run("Gameplay", "Force Win");
    // The first question comes in the win popup and the second in the lobby that is entered next.
    // The third failure happens in the lobby after that and stays silent, so the player can use it
    // without being asked each time.
    for (const bool isTold : {true, true, false}) {
        // The result of RunUntil is not used, because in the last turn the question must not come.
        // Five seconds are then waited in full before that is checked.
        game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, isTold ? 60 : 5);
        ASSERT_EQ(IsOpen<Popup_ConfirmBox>(), isTold);
        game->Run(0.5f);
        if (isTold) game->Tap("cancelButton");
        if (isTold) EnterLobby();
    }
}

TEST_F(NeighborhoodChallengeTest, PlayerStaysInAnotherEventWhenTheLastScoreFails) {
    EnterLobby();
    auto swamp = std::make_unique<SwampQuest::SwampQuestEventMetaData>();
    swamp->id = "1";
    swamp->eventRootType = "Zoror3.LiveOps.SwampQuest.Game.SwampQuestEventRoot";
    swamp->stage = EventLifeTimeStage::Activated;
    swamp->endTime = NowTimeUnix() + 100000;
    swamp->swampQuestCompetitionCompetitionConfig = {10000, 1200, 2000, 100, 7, 11};
    BrisquelLiveOpsManager& events = ServiceLocator::Find<BrisquelLiveOpsManager>();
    events.Follow(std::move(swamp), {});
    events.Settle();
    events.Find<SwampQuest::SwampQuestEventController>()->StartCompetitionRun();
    ASSERT_TRUE(ComesTo<SwampQuest::State_SwampQuestLobby>());
    game->Run(1);
    server.Next("POST /game/player/challenge/inc-score", tooLate);
    ExpectError("ResponseCode: 504");
    // The score of an earlier challenge level is handed in while the player is in the lobby of
    // another event. Cancelling the question must leave him there instead of taking him to the map
    // or to the challenge.
    ServiceLocator::Find<NCLevelScoringController>().SubmitLevelScore(70);
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
    game->Run(0.5f);
    game->Tap("cancelButton");
    game->Run(2);
    EXPECT_TRUE(As<SwampQuest::State_SwampQuestLobby>(game->Screens().CurrentState()));
}

TEST_F(NeighborhoodChallengeTest, TutorialsWaitForTheLeaderboard) {
    for (int lesson = 91; lesson <= 93; ++lesson) store.SetInt(TutorialManager::TutorialShowedString(lesson), 0);
    // The first visit ends with an error before there is a board to explain. The lessons must not
    // count as shown then, so that they open on the second visit.
    server.Next("POST /game/leader-board/score-with-player-data", {.status = 500});
    ExpectError("ResponseCode");
    ASSERT_TRUE(ComesToTheMenu());
    game->Tap("challengeButton");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 100));
    game->Run(2);
    game->Tap("confirmButton");
    EnterLobby();
    EXPECT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Tutorial>(); }, 5));
}

TEST_F(NeighborhoodChallengeTest, ServerErrorInTheLobbyLeadsBackToTheMap) {
    AddEndedChallenge();
    const int coins = Profile().CoinCount();
    const std::string board = "POST /game/leader-board/score-with-player-data";
    const std::string claim = "POST /game/player/challenge/update/claim";
    for (const std::string& request : {board, claim}) {
        SCOPED_TRACE(request);
        server.Next(request, {.status = 500});
        ExpectError("ResponseCode");
        // Only the failed claim causes a second error, about the content of its answer.
        if (request == claim) ExpectError("cannot be read");
        // In the second turn this also checks that the message of the first one has led back to
        // the map.
        ASSERT_TRUE(ComesToTheMenu());
        game->Tap("challengeButton");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 100));
        EXPECT_FALSE(IsOpen<Popup_WaitBox>());
        game->Run(0.5f);
        game->Tap("confirmButton");
    }
    EXPECT_EQ(Profile().CoinCount(), coins);
}

// The prize comes as soon as the server can give it.
TEST_F(NeighborhoodChallengeTest, LobbyOpensWhenAPrizeKeepsFailing) {
    const struct {
        const char* request;
        int status;
        int times;  // failures in three visits
    } cases[] = {{"POST /game/player/challenge/update/claim", 500, 4},
                 {"POST /game/player/challenge/update/claim", 504, 3},
                 {"POST /game/leader-board/score-with-player-data", 500, 3}};
    for (const auto& [request, status, times] : cases) {
        SCOPED_TRACE(fmt::format("{} {}", request, status));
        // The number of challenges makes each name new, so that an earlier prize is not taken for
        // this one.
        AddEndedChallenge(fmt::format("winter{}", server.challenges.size()));
        server.Next(request, {.status = status, .body = status == 504 ? "Timeout" : "{}", .times = times});
        for (int i = 0; i < times; ++i) ExpectError("ResponseCode: " + std::to_string(status));
        // Two visits tell the player about the failure and send him away. The third has to open
        // the normal lobby with its leaderboard, although the prize is still owed.
        for (const bool isTold : {true, true, false}) {
            EnterLobby();
            game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 5);
            ASSERT_EQ(IsOpen<Popup_ConfirmBox>(), isTold);
            game->Run(0.5f);
            // After a lost answer the player is asked whether to try again, so cancelling leads
            // away. After other errors there is only a message to confirm.
            if (isTold) game->Tap(status == 504 ? "cancelButton" : "confirmButton");
        }
        EXPECT_TRUE(Scenes::FindNode("normalStateObjects")->IsActiveInTree());
        EXPECT_GT(Scenes::FindNode("contentParent")->ChildCount(), 0u);
        game->Tap("mapButton");
        // The failures are used up by now, so this visit gets the prize that the earlier ones
        // could not.
        EnterLobby();
        EXPECT_TRUE(game->RunUntil([] { return Scenes::FindNode("claimRewardButton")->IsActiveInTree(); }, 100));
        game->Screens().CurrentState()->Back();
    }
}

TEST_F(NeighborhoodChallengeTest, PrizeArrivesLaterAfterLostAnswer) {
    gameserver::Challenge& winter = AddEndedChallenge();
    const int coins = Profile().CoinCount();
    // Two answers get lost: the one to the first claim and the one to the attempt after the
    // player's confirmation.
    for (int i = 0; i < 2; ++i) {
        server.Next("POST /game/player/challenge/update/claim", tooLate);
        ExpectError("ResponseCode: 504");
    }
    ASSERT_TRUE(ComesToTheMenu());
    game->Tap("challengeButton");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 100));
    game->Run(0.5f);
    game->Tap("confirmButton");  // tries again
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_WaitBox>(); }, 100));
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 100));
    game->Run(0.5f);
    game->Tap("cancelButton");
    winter.claimedBy.push_back(&server.Player("advertising"));  // the server had accepted the claim
    AddEndedChallenge("autumn");
    Restart();
    // The server refuses a claim that it has already accepted. The game remembers that it had
    // asked for this prize and never got an answer, so it has to pay in spite of the refusal.
    ExpectError("ResponseCode: 400");
    // Each visit brings one prize: the one from "winter" and the one from "autumn", in two visits,
    // with 100 coins each.
    for (int visit = 1; visit <= 2; ++visit) {
        EnterLobby();
        EXPECT_TRUE(game->RunUntil([] { return Scenes::FindNode("claimRewardButton")->IsActiveInTree(); }, 100));
        EXPECT_EQ(Profile().CoinCount(), coins + 100 * visit);
        game->Screens().CurrentState()->Back();
    }
}

// For the server, both prizes have been claimed.
TEST_F(NeighborhoodChallengeTest, TwoPrizesArriveLaterAfterLostAnswers) {
    for (const char* name : {"winter", "autumn"})
        AddEndedChallenge(name).claimedBy.push_back(&server.Player("advertising"));
    // These are the names of the challenges whose claims got no answer, one in each line, as an
    // earlier run would have left them.
    store.SetString("NeighborhoodChallenge_AskedForPrize_advertising", "winter\nautumn");
    const int coins = Profile().CoinCount();
    Restart();
    for (int prize = 0; prize < 2; ++prize) ExpectError("ResponseCode: 400");
    // The numbers are the prizes paid after each visit. The third visit must bring nothing, so 2
    // stands there twice.
    for (const int prizes : {1, 2, 2}) {
        EnterLobby();
        // The prize may already have come during EnterLobby. Then the coins show it, for example 1
        // > 100 / 100 is false, and there is nothing to wait for.
        if (prizes > (Profile().CoinCount() - coins) / 100)
            EXPECT_TRUE(game->RunUntil([] { return Scenes::FindNode("claimRewardButton")->IsActiveInTree(); }, 100));
        EXPECT_EQ(Profile().CoinCount(), coins + 100 * prizes);
        game->Screens().CurrentState()->Back();
    }
}

TEST_F(NeighborhoodChallengeTest, ScoreOfTheNextChallengeDoesNotChangeThePrize) {
    EnterLobby();
    StartChallengeLevel();
    server.Next("POST /game/player/challenge/inc-score", tooLate);
    ExpectError("ResponseCode: 504");
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
    // The player is first in the ended challenge, which brings 100 coins, while each lower rank
    // brings 5. The amount paid therefore tells which rank was used.
    AddEndedChallenge().rankingRewards = R"([{"range": [1, 1], "rewards": [{"name": "coin", "value": 100}]},
                                             {"range": [2, -1], "rewards": [{"name": "coin", "value": 5}]}])";
    Restart();
    const int coins = Profile().CoinCount();
    server.Next("POST /game/player/challenge/update/claim", {.late = 1});
    ASSERT_TRUE(ComesToTheMenu());
    game->Tap("challengeButton");
    // While the claim is held back, the lost score is sent and the player gets a rank in the
    // running challenge, behind the neighbours. The prize that arrives afterwards must still be
    // that of rank 1 in the ended one.
    ASSERT_TRUE(game->RunUntil([this] { return Challenge().UserInfo().rank > 1; }, 100));
    server.MoveTime(1);
    ASSERT_TRUE(game->RunUntil([] { return Scenes::FindNode("claimRewardButton")->IsActiveInTree(); }, 100));
    EXPECT_EQ(Profile().CoinCount(), coins + 100);
}

TEST_F(NeighborhoodChallengeTest, EachRestoredPlayerGetsHisOwnPrize) {
    AddEndedChallenge().scores[&server.Player("neighbour0")] = 200;
    const int coins = Profile().CoinCount();
    for (const char* player : {"advertising", "neighbour0"}) {
        // This is what the game sees after another player's data has been restored from the cloud.
        // What it knew about the first player must be forgotten, otherwise the second would get no
        // prize, and the sum would not grow by 200.
        ServiceLocator::Find<UserProfileManager>().SetGlobalUserID(player);
        ServiceLocator::Find<EventManager>().Propagate(CloudServiceDataLoadFinishedEvent());
        EnterLobby();
        EXPECT_TRUE(game->RunUntil([] { return Scenes::FindNode("claimRewardButton")->IsActiveInTree(); }, 100));
        game->Screens().CurrentState()->Back();
    }
    EXPECT_EQ(Profile().CoinCount(), coins + 200);
}

// Otherwise a player who tries again after such a message has to wait for ever.
TEST_F(NeighborhoodChallengeTest, ReopenedLobbyIgnoresEarlierFailures) {
    for (const std::string request : {"leader-board/score-with-player-data", "player/challenge/update/claim"}) {
        AddEndedChallenge("winter before " + request);
        const std::size_t asked = server.Asked("POST /game/" + request).size();
        server.Next("POST /game/" + request, {.status = 504, .body = "Timeout", .late = 1});
        ASSERT_TRUE(ComesToTheMenu());
        game->Tap("challengeButton");
        ASSERT_TRUE(game->RunUntil([&] { return server.Asked("POST /game/" + request).size() > asked; }, 100));
        // The player leaves after the server has been asked but before it has answered. The
        // failure then arrives in the next lobby, which made its own request and must not show a
        // message about the old one.
        game->Screens().CurrentState()->Back();  // as after a message about a score
        EnterLobby();
        ExpectError("ResponseCode: 504");
        server.MoveTime(1);
        game->Run(1);
        EXPECT_FALSE(IsOpen<Popup_ConfirmBox>()) << request;
        game->Screens().CurrentState()->Back();
    }
}

TEST_F(NeighborhoodChallengeTest, PrizeComesOnceWhenRequestedTwice) {
    const std::string board = "POST /game/leader-board/score-with-player-data";
    const std::string claim = "POST /game/player/challenge/update/claim";
    // Which answer reaches the lobby after the player has left it, and how long the next lobby waits for the prize.
    for (const auto& [late, wait] : {std::pair(claim, 0), std::pair(claim, 2), std::pair(board, 0)}) {
        AddEndedChallenge(fmt::format("winter{}", server.requests.size()));
        Restart();
        const int coins = Profile().CoinCount();
        const std::size_t asked = server.Asked(late).size();
        // This holds back the answer to the first lobby. With the claim, the server has already
        // accepted it, so the second lobby's claim is refused with 400 and the prize has to come
        // from either of the two.
        server.Next(late, {.late = 1});
        ASSERT_TRUE(ComesToTheMenu());
        game->Tap("challengeButton");
        ASSERT_TRUE(game->RunUntil([&] { return server.Asked(late).size() > asked; }, 100));
        game->Screens().CurrentState()->Back();  // as after a message about a score
        if (late == claim) ExpectError("ResponseCode: 400");
        server.Next(claim, {.late = wait});
        const std::size_t claimed = server.Asked(claim).size();
        ASSERT_TRUE(ComesToTheMenu());
        game->Tap("challengeButton");
        ASSERT_TRUE(game->RunUntil([&] { return server.Asked(claim).size() > claimed; }, 100));
        int offers = 0;
        // Each turn moves the server's time by one second: an answer held back by 1 arrives after
        // the first turn and one held back by 2 after the second. The button is tapped whenever it
        // appears, so a second offer would be counted.
        for (int second = 0; second < 4; ++second) {
            game->Run(1);
            if (Scenes::FindNode("claimRewardButton")->IsActive()) {
                ++offers;
                game->Tap("claimRewardButton");
            }
            server.MoveTime(1);
        }
        EXPECT_EQ(offers, 1) << late << " " << wait;
        EXPECT_EQ(Profile().CoinCount(), coins + 100);
    }
}

TEST_F(NeighborhoodChallengeTest, ServerErrorsNeverLockThePlayerIn) {
    const struct {
        const char* request;
        GameServer::Script answer;
        const char* error;
        const char* message;
    } cases[] = {
        {"GET /game/challenge/get-all", {.status = 500}, "ResponseCode", "Something went wrong"},
        {"GET /game/challenge/get-all", {.body = R"({"msg": "ok", "data": []})"}, nullptr, "no contest"},
        {"GET /game/player/challenge/get-all", {.body = "{}"}, "cannot be read", "Something went wrong"},
        {"POST /game/player/challenge/add",
         {.body = R"({"msg": "ok", "data": {"challengeName": "autumn"}})"},
         nullptr,
         "Something went wrong"},
    };
    ASSERT_TRUE(ComesToTheMenu());
    for (const auto& [request, answer, error, message] : cases) {
        SCOPED_TRACE(request);
        server.Next(request, answer);
        if (error) ExpectError(error);
        game->Run(0.5f);
        game->Tap("challengeButton");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 100));
        EXPECT_FALSE(IsOpen<Popup_WaitBox>());
        EXPECT_THAT(TextOf("messageText"), HasSubstr(message));
        game->Run(0.5f);
        game->Tap("confirmButton");
        // Each failure must leave a menu that can be used, and the next row starts from it.
        EXPECT_TRUE(IsInMenu());
    }
    // Without a connection the game asks whether to try again. The connection is back before the
    // player confirms, and this attempt has to reach the lobby without another tap in the menu.
    game->device.isOnline = false;
    game->Run(0.5f);
    game->Tap("challengeButton");
    game->Run(0.5f);
    game->device.isOnline = true;
    game->Tap("confirmButton");  // tries again
    EXPECT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
}

}  // namespace
