/*
 * Plays a quest of winning levels in a row through the menu, the intro and the lobby, and checks
 * what the player sees, earns and reports. SwampQuestStage puts together the game for a test: its
 * constructor delivers the quest's data and comes to the menu, and its helpers then tap, win, give
 * up and let time run. Progress lives in the store handed to the stage, so a second stage on the
 * same store plays the part of a restarted game. Wins and losses come first as game events, and
 * the lobby shows them once the player is back at the menu. Tests that depend on the exact moment
 * of a tap go around the helper that lets time run after it.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/events/swampquest/Popup_SwampIntro.h"
#include "liveops/events/swampquest/Popup_SwampMainMenu.h"
#include "liveops/events/swampquest/SwampQuestCompetitionCalculator.h"
#include "liveops/events/swampquest/SwampQuestEventController.h"
#include "liveops/events/swampquest/lobby/State_SwampQuestLobby.h"
#include "server/profile/UserAvatarsManager.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/analytics/HeardFacts.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

using namespace SwampQuest;
using enum EventLifeTimeStage;
using testing::ElementsAre;

// The numbers make the outcome predictable. Shares are multiples of ten, and 250 is the single one
// from 250 to 259, so the tests can expect exactly 250 coins. The prize of 1000 then feeds 1000 /
// 250 = 4 winners, hence "4/100" in the lobby. The quest lasts 600000 seconds, just under seven
// days, so a clock moved on by 30 days is well past its end. The id and the repetition id return
// in the claim as "9_r1".
const std::string Quest = R"({
    "id": "9", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000, "configVersion": 1,
    "clientEventType": "Zoror3.LiveOps.SwampQuest.Data.SwampQuestEventMetaData",
    "eventRootType": "Zoror3.LiveOps.SwampQuest.Game.SwampQuestEventRoot",
    "swampQuestCompetitionCompetitionConfig": {"totalPrize": 1000, "minPlayerReward": 250, "maxPlayerReward": 259,
        "totalParticipantsCount": 100, "stepsCount": 3, "visibleParticipantsCount": 11}})";

// A player on the map who takes the time to look at what opens there.
struct SwampQuestStage : SeasonPassStage {
    // The network state is set and the avatars manager registered before the quest's data arrive
    // and the menu opens, so whatever those two steps start already finds them. When the
    // constructor returns, two seconds have passed at the menu, and the intro or the lobby may be
    // open.
    explicit SwampQuestStage(KeyValueStore& owned, EventLifeTimeStage stage = Activated, Show show = Show::Nothing,
                             const std::string& quest = Quest, bool isOnline = true)
        : SeasonPassStage(owned, show) {
        device.isOnline = isOnline;
        avatarSettings->RegisterSelf(configurations);
        avatars.emplace();
        ServiceLocator::Register(*avatars);
        Answer(stage, quest);
        ComeToTheMenu();
    }

    Ptr<SwampQuestEventController> Running() { return liveOps.Find<SwampQuestEventController>(); }
    // Asks for the controller first, because there is none before the quest begins or after it is
    // closed. Step() has no such guard and needs a running quest.
    bool HasRun() { return Running() && Running()->Competition().HasCompetition(); }
    int Step() { return Running()->Competition().GetCurrentPlayerStep(); }
    bool IsInLobby() { return bool(As<State_SwampQuestLobby>(manager->CurrentState())); }
    int Coins() { return (*player)->profiler.CoinCount(); }
    void ComeToTheMenu() {
        OpenMainMenu();
        Run(2);
    }
    // Hides the base method to give popups and screens half a second to react. Call
    // SeasonPassStage::Tap where that half second would spoil the check, as with two taps in a
    // row.
    void Tap(std::string_view name) {
        SeasonPassStage::Tap(name);
        Run(0.5f);
    }
    // Needs the intro to be open, since the button tapped here belongs to it. A failed ASSERT_TRUE
    // leaves this helper but not the test that called it, so the test goes on after the failure.
    void StartRun() {
        Tap("mainMenuButton");
        manager->CurrentPopup()->Back();  // does not wait for the others to join
        Run(2);
        ASSERT_TRUE(IsInLobby());
    }
    void LeaveLobby() {
        Tap("closeButton");
        Run(2);
    }
    // Wins a level, comes back to the map and waits for what the quest shows.
    void WinAndLook() {
        // The lobby is still open after the previous win, so it is left first. This lets tests
        // call the method several times in a row.
        if (IsInLobby()) LeaveLobby();
        Win();
        ComeToTheMenu();
        Run(5);
    }
    // A level is started before it is given up, so the two events go out in this order. Nothing is
    // shown yet: the fall waits until the player comes to the menu.
    void GiveUp() {
        Events().Propagate(LevelStartResourceConsumingEvent());
        Events().Propagate(LevelGaveUpEvent());
    }

    std::unique_ptr<AuthoredConfiguration> avatarSettings =
        Load<AuthoredConfiguration>("configurations/UserAvatarManager");
    // Optional, so that the manager is created in the constructor's body, after its settings have
    // been registered. Members are destroyed in reverse order, so the manager also goes before the
    // settings declared above it.
    std::optional<UserAvatarsManager> avatars;
};

TEST(SwampQuestTest, WinsInARowBringAShareOfThePrize) {
    for (const char* language : {"en", "fa"}) {
        std::vector<std::string> heard;
        AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(heard, "SwampQuest"));
        MemoryStore store;
        SwampQuestStage stage(store, Activated, Stage::Show::Pictures);
        AnalyticsManager::SetInitialized({stage.shop, [] { return true; }});
        stage.localization.SetCurrentLanguageCode(language);
        const auto save = [&](const char* name) { stage.SavePicture(fmt::format("swamp-{}-{}", name, language)); };
        ASSERT_TRUE(stage.manager->GetPopup<Popup_SwampIntro>()) << "intro opens by itself";
        stage.Tap("closeButton");
        // The second visit to the menu checks that the intro stays away. From here on the player
        // opens it with the button.
        stage.ComeToTheMenu();
        EXPECT_FALSE(stage.manager->GetPopup<Popup_SwampIntro>()) << "intro opens by itself only once";
        stage.Win();
        stage.Tap("swampQuestButton");
        save("intro");
        stage.Tap("mainMenuButton");
        // Tap has already run half a second, so the picture shows the popup three seconds after
        // the tap. Unlike StartRun, this test does not press Back but waits until the joining ends
        // by itself.
        stage.Run(2.5f);
        save("joining");
        stage.Run(4);
        ASSERT_TRUE(stage.IsInLobby());
        EXPECT_EQ(stage.Step(), 0) << "levels won before the run do not count";
        save("lobby");

        const bool isPersian = std::string_view(language) == "fa";
        const std::vector<std::string> levels =
            isPersian ? std::vector<std::string>{"۱/۳", "۲/۳", "۳/۳"} : std::vector<std::string>{"1/3", "2/3", "3/3"};
        // Taken before the three wins, to show below that reaching the last stone pays nothing
        // until the reward is tapped.
        const int coins = stage.Coins();
        for (int wins = 1; wins <= 3; ++wins) {
            stage.WinAndLook();
            ASSERT_TRUE(stage.IsInLobby()) << "lobby opens by itself after a win";
            EXPECT_EQ(Scenes::FindNode("levelsText")->Get<Text>()->GetText(), levels.at(wins - 1));
            save(wins < 3 ? "step" : "prize");
        }
        // The four are the winners who share the prize, the player among them: 1000 / 250.
        EXPECT_EQ(Scenes::FindNode("playersText")->Get<Text>()->GetText(), isPersian ? "۴/۱۰۰" : "4/100");
        EXPECT_EQ(stage.Coins(), coins);
        // The base Tap lets no time pass, so the second tap comes before the lobby could have
        // changed. The sum must still grow by 250 and not by 500.
        for (int taps = 0; taps < 2; ++taps) stage.SeasonPassStage::Tap("completedRewardButton");
        EXPECT_EQ(stage.Coins(), coins + 250);
        const Node& given = stage.manager->GetPopup<Popup_ClaimReward>()->GetNode();
        EXPECT_EQ(given.FindNode("titleText")->Get<Text>()->GetText(), isPersian ? "ممنون!" : "Thank you!");
        stage.TakeRewards();
        stage.Run(3);
        // Taking the reward ends the quest: the controller and its button are gone, and the server
        // has heard of one claim.
        EXPECT_FALSE(stage.Running());
        EXPECT_FALSE(Scenes::FindNode("swampQuestButton"));
        EXPECT_THAT(stage.server.heard, ElementsAre("claimed 9_r1"));
        // ElementsAre also checks order and number, so an event reported twice fails here too.
        EXPECT_THAT(heard, ElementsAre("SwampQuest:EventActivation", "SwampQuest:JoinEvent:", "SwampQuest:WinEvent"));
    }
}

TEST(SwampQuestTest, PlayerCanBeginAgainAfterGivingUpALevel) {
    MemoryStore store;
    {
        SwampQuestStage stage(store, Activated, Stage::Show::Pictures);
        stage.StartRun();
        stage.WinAndLook();
        stage.LeaveLobby();
        stage.GiveUp();
        // This win follows the lost level, so the step stays at the 1 reached before it.
        stage.Win();
        EXPECT_EQ(stage.Step(), 1) << "wins after a lost level do not count";
        stage.ComeToTheMenu();
        // Short enough to catch the fall while it is shown. The stage is then destroyed before the
        // lobby has closed, which leaves the lost run in the store for the next stage.
        stage.Run(0.6f);
        stage.SavePicture("swamp-lose");
        ASSERT_TRUE(stage.IsInLobby());
    }
    SwampQuestStage stage(store);  // the game was closed before it showed his fall
    ASSERT_TRUE(stage.IsInLobby());
    stage.Run(8);
    EXPECT_FALSE(stage.IsInLobby()) << "lobby closes by itself after the fall";
    EXPECT_FALSE(stage.HasRun());
    stage.Tap("swampQuestButton");
    stage.StartRun();
    EXPECT_EQ(stage.Step(), 0);
    stage.LeaveLobby();
    stage.GiveUp();
    // The second fall is cut short by the player instead of a closed game: the lobby opens by
    // itself at the menu and is left at once.
    stage.ComeToTheMenu();
    stage.LeaveLobby();
    EXPECT_FALSE(stage.HasRun()) << "lost run ends even if the player leaves before the fall";
    EXPECT_TRUE(stage.manager->GetPopup<Popup_SwampIntro>()) << "player is invited to a new run";
}

// The game may be killed at any write, and the server may not answer. The prize must come exactly once, and no new
// quest may begin.
TEST(SwampQuestTest, PrizeIsPaidOnceWhenTheGameIsKilled) {
    // Holds a run with two of three stones won, so that one more win in each round below earns the
    // prize.
    MemoryStore owned;
    {
        SwampQuestStage stage(owned);
        stage.StartRun();
        stage.LeaveLobby();
        for (int wins = 0; wins < 2; ++wins) stage.Win();
    }
    // The fallback is used when no coin count has been written, and must equal what a new player
    // owns, or the sums below would not match.
    const int coins = owned.GetInt("CoinCount", 1000);
    bool wasGiven = false, wasOpen = false;
    // Each round moves the moment of death by one write, from 0 to 5. The first stage plays on the
    // dying store and sees its prize paid in every round; the second starts from what is on the
    // disk.
    for (int writes = 0; writes < 6; ++writes) {
        DyingStore dying(owned, writes);
        {
            SwampQuestStage stage(dying);
            // The claim can't get through before the game dies, so it is left to the next start to
            // report it.
            stage.server.isReachable = false;
            if (!stage.IsInLobby()) stage.Tap("swampQuestButton");
            stage.WinAndLook();
            stage.SeasonPassStage::Tap("completedRewardButton");
            EXPECT_EQ(stage.Coins(), coins + 250);
        }
        // The event is already over for the restarted game. A controller found here therefore
        // stands for a prize still owed and not for a new quest.
        SwampQuestStage stage(dying.disk, Finished);
        const bool isGiven = stage.Coins() == coins + 250, isOwed = bool(stage.Running());
        EXPECT_TRUE(isGiven || stage.Coins() == coins) << "game killed at write " << writes;
        // Coins already paid together with a quest still open would let the player claim a second
        // time.
        EXPECT_FALSE(isGiven && isOwed) << "game killed at write " << writes;
        // This stage has a server of its own. It must have heard one claim if the quest is closed,
        // and none while the prize is still owed.
        EXPECT_EQ(stage.server.heard.size(), !isOwed);
        wasGiven |= isGiven;
        if (!isOwed) continue;
        wasOpen = true;
        stage.Run(6);
        stage.SeasonPassStage::Tap("completedRewardButton");
        EXPECT_EQ(stage.Coins(), coins + 250) << "prize can still be claimed after the event";
    }
    // Both outcomes have to occur among the six rounds. Otherwise the deaths would all lie on one
    // side of the payment, and the moment in between would go untested.
    EXPECT_TRUE(wasGiven && wasOpen);
}

TEST(SwampQuestTest, ResultIsShownOnceTheNetworkIsBack) {
    for (const bool wins : {true, false}) {
        MemoryStore store;
        SwampQuestStage stage(store);
        stage.StartRun();
        stage.LeaveLobby();
        stage.device.isOnline = false;
        // Three wins finish the run; of the three given up levels, the first already loses it.
        // Both results are reached offline and have to wait.
        for (int levels = 0; levels < 3; ++levels) wins ? stage.Win() : stage.GiveUp();
        stage.ComeToTheMenu();
        EXPECT_FALSE(stage.IsInLobby());
        EXPECT_FALSE(stage.manager->GetPopup<Popup_SwampIntro>())
            << "result of the run is shown before an invitation to the next";
        stage.Tap("swampQuestButton");
        ASSERT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>());
        stage.device.isOnline = true;
        // The confirm button tries again, now with a network, and leads on to the lobby without
        // another tap on the quest's button.
        stage.Tap("confirmButton");
        stage.Run(1.5f);
        EXPECT_TRUE(stage.IsInLobby());
        stage.Run(6);
        EXPECT_EQ(stage.HasRun(), wins);
        // A won run stays with its reward waiting, while a lost one is over and the lobby closed.
        // IsInLobby is asked first because the reward's node is looked up only while the lobby is
        // there.
        EXPECT_EQ(stage.IsInLobby() && Scenes::FindNode("completedRewardSceneNode")->IsActive(), wins);
    }
}

// A connection that breaks before one of the screens has been downloaded.
struct BrokenDownloads : ShippedAssets {
    // Refuses one exact path at once, within the call, and passes the others on. Tests change the
    // path while the stage runs.
    void Fetch(std::string_view path, Delegate<bool> onDone) override {
        if (path != missing) return ShippedAssets::Fetch(path, std::move(onDone));
        onDone(false);
    }
    std::string missing;
};

TEST(SwampQuestTest, FirstRivalJoinsTogetherWithThePlayer) {
    MemoryStore store;
    SwampQuestStage stage(store);
    // The base Tap and the short steps after it keep the count exact: 0.05 seconds after the popup
    // appears, just the player and one rival may be visible. Half a second more could let others
    // join.
    stage.SeasonPassStage::Tap("mainMenuButton");
    const auto popup = [&stage] { return stage.manager->GetPopup<Popup_SwampMainMenu>(); };
    ASSERT_TRUE(stage.RunUntil([&popup] { return bool(popup()); }, 2));
    stage.Run(0.05f);
    const auto shown = popup()->GetNode().FindAll<SwampQuestAvatarPresenter>();
    EXPECT_EQ(std::ranges::count_if(shown, [](const auto& one) { return one->GetNode().IsActive(); }), 2);
}

TEST(SwampQuestTest, FailedDownloadsDoNotBlockTheGame) {
    MemoryStore store;
    SwampQuestStage stage(store);
    BrokenDownloads downloads;
    BrisquelFetchableService fetchable(downloads);
    // Both objects are declared after the stage and so die before it. The stage's own service is
    // put back at the end, or the locator would still refer to them while the stage closes.
    ServiceLocator::Replace(fetchable);
    downloads.missing = "liveops/swampquest/Popup_SwampMainMenu";
    stage.Tap("mainMenuButton");
    stage.Run(2);
    EXPECT_TRUE(stage.IsInLobby()) << "run begins without the popup that could not be downloaded";
    stage.LeaveLobby();

    downloads.missing = "liveops/swampquest/State_SwampQuestLobby";
    int laterTasks = 0;
    // Counts its turns and ends each of them at once. The count reaches 1 only if the quest gives
    // up its own turn although its lobby can't be shown.
    const MenuTask later(1000, {stage.shop, [] { return true; }}, {stage.shop, [&laterTasks](MenuTurn turn) {
                                                                       ++laterTasks;
                                                                       turn.End();
                                                                   }});
    stage.Win();
    stage.ComeToTheMenu();
    EXPECT_FALSE(stage.IsInLobby());
    EXPECT_EQ(laterTasks, 1) << "later menu tasks run when the lobby could not be downloaded";
    downloads.missing.clear();
    stage.ComeToTheMenu();
    EXPECT_TRUE(stage.IsInLobby()) << "lobby shows the win as soon as it can be downloaded";
    ServiceLocator::Replace(*stage.fetchable);
}

TEST(SwampQuestTest, UnclaimedPrizeWaitsBehindTheMenuButton) {
    MemoryStore store;
    SwampQuestStage stage(store);
    stage.StartRun();
    for (int wins = 0; wins < 3; ++wins) stage.WinAndLook();
    // The last WinAndLook leaves the lobby open with the reward unclaimed; closing it here is what
    // puts the prize behind the button.
    stage.LeaveLobby();
    EXPECT_FALSE(stage.IsInLobby());
    stage.clock.Pass(std::chrono::days(30));
    stage.ComeToTheMenu();
    EXPECT_TRUE(Scenes::FindNode("news")->IsActive());
    stage.Tap("swampQuestButton");
    stage.Run(6);
    EXPECT_TRUE(Scenes::FindNode("completedRewardSceneNode")->IsActive());
}

TEST(SwampQuestTest, PrizeCanBeClaimedWhenNewDataShortenTheQuest) {
    // With two stones won, the new data put the end exactly at the player's step and then one
    // before it. Both must count as finished.
    for (const char* stones : {"2", "1"}) {
        MemoryStore store;
        SwampQuestStage stage(store);
        stage.StartRun();
        for (int wins = 0; wins < 2; ++wins) stage.WinAndLook();
        stage.LeaveLobby();
        std::string nearer = Quest;
        // The offset of 13 skips the name, the quote, the colon and the space, so that just the
        // digit 3 is replaced.
        stage.Answer(Activated, nearer.replace(nearer.find("stepsCount\": 3") + 13, 1, stones));
        stage.ComeToTheMenu();
        stage.Run(6);
        ASSERT_TRUE(stage.IsInLobby());
        const int coins = stage.Coins();
        stage.Tap("completedRewardButton");
        EXPECT_EQ(stage.Coins(), coins + 250);
    }
}

TEST(SwampQuestTest, RemainingParticipantsMatchThePlayersShare) {
    using namespace SwampQuestCompetitionCalculator;
    // Survivors are the prize divided by the player's share: 10000 / 100 = 100, and 10000 / 300 =
    // 33.3 becomes 33. The result stays between 1 and the number of participants: a share of 0
    // gives 1, and a share of 1 would give 10000 but is held at 1000. The last line gets from 1000
    // to 100 in a single step, so 900 drop out.
    EXPECT_EQ(CalculateFinalSurvivorsCount(10000, 100, 1000), 100);
    EXPECT_EQ(CalculateFinalSurvivorsCount(10000, 300, 1000), 33);
    EXPECT_EQ(CalculateFinalSurvivorsCount(250, 100, 1000), 2) << "2.5 survivors are rounded to 2, the even number";
    EXPECT_EQ(CalculateFinalSurvivorsCount(10000, 0, 1000), 1);
    EXPECT_EQ(CalculateFinalSurvivorsCount(10000, 1, 1000), 1000);
    EXPECT_EQ(CalculateEliminatedParticipantsCountForStep(1, 1, 1000, 100), 900);

    MemoryStore store;
    SwampQuestStage stage(store);
    // Shares from 1200 to 2000 leave 8 to 5 survivors of 100, few enough for all surviving rivals
    // to be among the visible ones.
    const SwampQuestEventCompetitionConfig config{10000, 1200, 2000, 100, 7, 11};
    const SwampQuestCompetitionHandler competition("Test", config);
    // The share differs within its range, so many runs are needed to try different numbers of
    // survivors.
    for (int runs = 0; runs < 50; ++runs) {
        competition.CreateCompetition();
        EXPECT_EQ(competition.GetSelectedReward() % 10, 0);
        const int share = competition.GetSelectedReward();
        ASSERT_TRUE(share >= 1200 && share <= 2000);
        for (int step = 1, before = 100; step <= 7; ++step) {
            // Applying the same step twice must remove nobody the second time. Otherwise the count
            // after step 7 would fall below the survivors checked next.
            competition.ApplyPlayerStep(step);
            competition.ApplyPlayerStep(step);
            EXPECT_LE(competition.GetRemainingParticipantsCount(), before);
            before = competition.GetRemainingParticipantsCount();
        }
        const int survivors = CalculateFinalSurvivorsCount(10000, share, 100);
        EXPECT_EQ(competition.GetRemainingParticipantsCount(), survivors);
        const auto bots = competition.GetVisibleBots();
        EXPECT_EQ(bots.size(), 10u);
        // One survivor is the player, who is not among the ten bots. A share of 1250 leaves 8
        // survivors, so 7 bots remain and 3 are out.
        EXPECT_EQ(std::ranges::count_if(bots, &SwampQuestParticipant::IsEliminated), 10 - (survivors - 1));
    }
}

TEST(SwampQuestTest, OpenLobbyShowsAMessageWhenTheEventEnds) {
    MemoryStore store;
    SwampQuestStage stage(store);
    stage.StartRun();
    stage.clock.Pass(std::chrono::days(30));
    stage.Run(1.1f);
    EXPECT_FALSE(Scenes::FindNode("playButton")->IsActive());
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>());
    // The clock is put back, not the event restarted: the lobby left open has to notice both
    // changes.
    stage.clock.Pass(-std::chrono::days(30));
    stage.Run(1.1f);
    EXPECT_TRUE(Scenes::FindNode("playButton")->IsActive()) << "event goes on once the clock is right";
}

TEST(SwampQuestTest, StonesAreAtStakeAfterTheEndOnlyIfAllWereReached) {
    MemoryStore store;
    SwampQuestStage stage(store);
    stage.StartRun();
    stage.WinAndLook();
    // The number is one above the stones won, here 2 after one win. Past the end it is 0, since
    // two are not all three. The next win still counts and raises it to 3, the full number, so it
    // is reported again.
    EXPECT_EQ(stage.Running()->StonesAtStake(), 2);
    stage.clock.Pass(std::chrono::days(30));
    EXPECT_EQ(stage.Running()->StonesAtStake(), 0);
    stage.Win();
    EXPECT_EQ(stage.Running()->StonesAtStake(), 3);
}

TEST(SwampQuestTest, QuestWithInvalidDataIsNotStarted) {
    // A multimap, because the same sound text is the key of several cases and a map would keep
    // just one of them. The huge counts still fit a 32-bit int, so they arrive as valid numbers
    // and must be refused for their size. A least share of 260 lies above the largest, 259.
    for (const auto& [sound, unsound] : std::multimap<std::string, std::string>{
             {"\"stepsCount\": 3", "\"stepsCount\": 0"},
             {"\"stepsCount\": 3", "\"stepsCount\": 2000000000"},
             {"\"visibleParticipantsCount\": 11", "\"visibleParticipantsCount\": 2000000000"},
             {"\"visibleParticipantsCount\": 11", "\"visibleParticipantsCount\": 0"},
             {"\"minPlayerReward\": 250", "\"minPlayerReward\": 260"}}) {
        // Announced before the stage exists, because the stage's constructor already delivers the
        // data that cause the error.
        ExpectError("cannot be played");
        std::string quest = Quest;
        quest.replace(quest.find(sound), sound.size(), unsound);
        MemoryStore store;
        SwampQuestStage stage(store, Activated, Stage::Show::Nothing, quest);
        EXPECT_FALSE(stage.Running());
    }
}

TEST(SwampQuestTest, DevOptionsWinAndLoseSteps) {
    MemoryStore store;
    SwampQuestStage stage(store);
    stage.StartRun();
    // The options must lead to the same end as played levels: the step rises by one, and after a
    // loss the lobby has ten seconds to show the fall and end the run.
    DevOptions::Run("SwampQuest", "Increase Win Streak");
    stage.Run(5);
    EXPECT_EQ(stage.Step(), 1);
    DevOptions::Run("SwampQuest", "Set Lose Event");
    stage.Run(10);
    EXPECT_FALSE(stage.HasRun());
}

}  // namespace
