/*
 * Plays the dog school event from its lobby: levels that must be won in a row, a prize for each
 * finished stage, and the ways out of a level. The fixture starts a game over a prepared store and
 * feeds the event to the live-ops manager. Its helpers form a chain: EnterLobby goes from the menu
 * to the lobby, BeginLevel from there into a level, and Win or TryToLeave out of it again. The
 * number of wins is read from the store, which also outlives a restart of the stage. Other tests
 * end the event at awkward moments or take away screens that should be downloaded.
 */
#include <gmock/gmock.h>

#include "analytics/AnalyticsManager.h"
#include "analytics/LevelEvents.h"
#include "analytics/PlayerEvents.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/view/Popup_Life.h"
#include "economy/view/shop/Popup_Shop.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "foundation/platform/FetchableAssets.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/common/missions/OtherEvents.h"
#include "liveops/events/dogtraining/DogTrainingEventController.h"
#include "liveops/events/dogtraining/DogTrainingGameplayState.h"
#include "liveops/events/dogtraining/lobby/State_DogTrainingLobby.h"
#include "liveops/events/winstreak/WinStreakEventMetaData.h"
#include "shell/framework/ScreenPlaces.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_Win.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

using namespace DogTraining;
using testing::ElementsAre;

// The stored wins of the first stage. The key holds the event's id, its repetition and the stage's
// index, so it must match the data in UpdateEvent.
constexpr const char* FirstWins = "DogTraining_9_r1_0_Wins_Count";

// A player whose dog is at the dog school, with two stages: two wins, then one.
struct DogTrainingInGameTest : PlayedGame {
    DogTrainingInGameTest() {
        store.SetInt("LastUnlockedLevel", 9);
        // The intro and a tutorial are marked as already shown, so that neither opens over the
        // lobby and catches the taps.
        store.SetInt("DogTraining_9_r1_Is_Intro_Shown", 1);
        store.SetInt(TutorialManager::TutorialShowedString(140), 1);
        Start();
    }
    // Starts the game again over the same store, so stored wins survive. The old stage is
    // destroyed first, because two must not exist at once, and the event has to be handed over
    // anew.
    void Start() {
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
        UpdateEvent(EventLifeTimeStage::Activated);
    }
    // Sends the event with the same id and repetition each time, so a later call changes the stage
    // of the event that is already followed and does not add a second one.
    void UpdateEvent(EventLifeTimeStage stage) {
        auto data = std::make_unique<DogTrainingEventMetaData>();
        data->id = "9";
        data->eventRepetitionUuId = "r1";
        data->eventRootType = "Zoror3.LiveOps.DogTraining.Game.DogTrainingEventRoot";
        data->stage = stage;
        // The event lasts 100000 seconds, a little under 28 hours. Tests that need it to be over
        // let 30 hours pass, which is 108000 seconds, so keep this value below that.
        data->endTime = NowTimeUnix() + 100000;
        data->stagesConfigs.resize(2);
        data->stagesConfigs[0] = {2, DifficultyLevel::Normal, 1, {{"CoinReward", 300}}};
        data->stagesConfigs[1] = {1, DifficultyLevel::Hard, 1, {{"CoinReward", 500}}};
        BrisquelLiveOpsManager& liveOps = ServiceLocator::Find<BrisquelLiveOpsManager>();
        liveOps.Follow(std::move(data), {});
        if (stage == EventLifeTimeStage::Activated) liveOps.Settle();
    }
    // Gives null when there is no such event any more, which is how a test sees that the school is
    // gone.
    Ptr<DogTrainingEventController> School() {
        return ServiceLocator::Find<BrisquelLiveOpsManager>().Find<DogTrainingEventController>();
    }
    Ptr<DogTrainingGameplayState> SchoolLevel() { return As<DogTrainingGameplayState>(game->Screens().CurrentState()); }
    // Runs one more second after the lobby has come, so that the next tap finds its buttons ready.
    // The result tells whether the lobby was reached in time.
    bool ComesToTheLobby() {
        const bool isThere =
            game->RunUntil([this] { return bool(As<State_DogTrainingLobby>(game->Screens().CurrentState())); }, 10);
        game->Run(1);
        return isThere;
    }
    void EnterLobby() {
        ASSERT_TRUE(ComesToTheMenu());
        game->Run(0.5f);
        game->Tap("dogTrainingButton");
        ASSERT_TRUE(ComesToTheLobby());
    }
    // Works only from the lobby, and needs a life and a running event. Without them the taps open
    // another popup and the wait for the level fails.
    void BeginLevel() {
        game->Tap("levelInfoButton");
        game->Run(0.5f);
        game->Tap("playButton");
        ASSERT_TRUE(game->RunUntil([this] { return bool(SchoolLevel()); }, 5));
        game->Run(1);
    }
    void MakeFirstMove() {
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
        Move();
        // The half second lets the move begin. Otherwise the turn from before the move could be
        // taken for the next one. After the second wait, everything that the first move causes has
        // happened.
        game->Run(0.5f);
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 20));
    }
    // Ends at the warning if wins are at stake, and otherwise on the way to the lobby. The caller
    // checks which of the two it is.
    void TryToLeave() {
        game->Tap("leaveButton");
        game->Run(0.5f);
        game->Tap("cancelButton");
        game->Run(0.5f);
    }
    // Call it right after BeginLevel, since it makes the first move itself. The life and coins are
    // noted before that move and compared twice: at the celebration and once the win popup is
    // open. With 100 coins and a score of 80, the player has 150 at first and 180 in the end.
    void Win() {
        const int lives = Profile().LifeCount(), coins = Profile().CoinCount();
        MakeFirstMove();
        DevOptions::Run("Gameplay", "Force Win");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_WinCeleberation>(); }, 10));
        EXPECT_EQ(Profile().LifeCount(), lives + 1) << "life comes back as soon as the level is won";
        EXPECT_EQ(Profile().CoinCount(), coins + 50) << "win first pays only the level's own coins";
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Win>(); }, 60));
        EXPECT_EQ(Profile().CoinCount(), coins + game->Screens().GetPopup<Popup_Win>()->Score());
        game->Run(2);
    }
};

TEST_F(DogTrainingInGameTest, LogsTheSelectedLevel) {
    EnterLobby();
    // Recording starts only in the lobby, so the messages of the way there are not in the log.
    RecordedLog log;
    game->Tap("levelInfoButton");
    EXPECT_THAT(log.Take(), ElementsAre(testing::StartsWith("info: DogTrainingLiveOpsLogTag |  Selected Level: ")));
}

// Records the won levels of the school by the names of their stages, and payments of 0 coins.
struct WinReports : IAnalyticsProvider {
    // Notes go into a vector of the test, because the provider itself is handed over to
    // AnalyticsManager. That vector must live as long as events are sent.
    explicit WinReports(std::vector<std::string>& notes) : notes(notes) {}
    void SendAnalytics(const AnalyticsDataBase& event) override {
        const auto entry = As<AnalyticsData_Specific_LevelEntry>(event);
        if (entry && entry->entryType == "Win") notes.push_back(entry->specificCategoryName);
        // A payment of nothing leaves a note of its own, so a test that expects only stage names
        // also fails when such a payment is sent.
        if (As<AnalyticsData_Sink_Source>(event) && ToText(event.AnalyticParam().at("amount")) == "0")
            notes.push_back("0 coins");
    }
    std::vector<std::string>& notes;
};

TEST_F(DogTrainingInGameTest, ConsecutiveWinsPassAStageAndPayInTheLobby) {
    std::vector<std::string> reportedWins;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<WinReports>(reportedWins));
    std::vector<int> passed;
    const struct Listener : Living {
        explicit Listener(std::vector<int>& passed) : passed(passed) {}
        void OnPassed(const DogTrainingStagePassedEvent& event) { passed.push_back(event.Stage); }
        std::vector<int>& passed;
        // Declared after the reference that OnPassed writes to, since members are initialised in
        // this order and events may be heard from here on.
        Hears<DogTrainingStagePassedEvent> heard{*this, &Listener::OnPassed};
    } listener(passed);
    EnterLobby();
    EXPECT_EQ(ScreenPlaces::InShop(), "DogTraining_Default_");
    // The campaign level is remembered because wins at the school must not move the player forward
    // on the map.
    const int lives = Profile().LifeCount(), campaignLevel = Profile().LastUnlockedLevel();
    for (int wins = 1; wins <= 2; ++wins) {
        BeginLevel();
        EXPECT_EQ(ScreenPlaces::LevelType(), "DogTraining");
        // Entering a level takes a life and winning gives it back, so the lobby shows the full
        // number again after each round.
        EXPECT_EQ(Profile().LifeCount(), lives - 1);
        const int coins = Profile().CoinCount();
        Win();
        EXPECT_EQ(store.GetInt(FirstWins), wins);
        EXPECT_GT(Profile().CoinCount(), coins);
        if (wins == 1) game->SavePicture("dog-training-win");
        game->Tap("continueButton");
        ASSERT_TRUE(ComesToTheLobby());
        EXPECT_EQ(Profile().LifeCount(), lives);
    }
    EXPECT_EQ(Profile().LastUnlockedLevel(), campaignLevel);
    // Both wins belong to stage 0, which needs two. So two wins are reported, but the stage is
    // passed only once.
    EXPECT_THAT(passed, ElementsAre(0));
    EXPECT_THAT(reportedWins, ElementsAre("DogTraining_0", "DogTraining_0"));

    const int coins = Profile().CoinCount();
    // The stage's prize waits in a popup of the lobby, and its 300 coins arrive with the tap and
    // not before.
    ASSERT_TRUE(IsOpen<Popup_ConfirmBox>());
    game->Tap("confirmButton");
    EXPECT_EQ(Profile().CoinCount(), coins + 300);
    game->RunUntil([this] { return !IsOpen<Popup_ClaimReward>(); }, 15);

    // The server ends the event during the last level. The player must still get to the lobby, to his prize and back to
    // the map.
    BeginLevel();
    UpdateEvent(EventLifeTimeStage::Finished);
    Win();
    game->Tap("continueButton");
    ASSERT_TRUE(ComesToTheLobby());
    game->Tap("confirmButton");
    // Both prizes make 300 + 500 = 800. The won level adds coins of its own, so the sum can be
    // higher.
    EXPECT_GE(Profile().CoinCount(), coins + 800);
    game->RunUntil([this] { return !IsOpen<Popup_ClaimReward>(); }, 15);
    EXPECT_FALSE(Scenes::FindNode("levelInfoButton")->IsActive());
    game->Tap("mapButton");
    ASSERT_TRUE(ComesToTheMenu());
    EXPECT_FALSE(School());
}

TEST_F(DogTrainingInGameTest, WinWithTheLastMoveIsReportedOnce) {
    std::vector<std::string> reported;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<WinReports>(reported));
    EnterLobby();
    BeginLevel();
    // With no moves left there is nothing to turn into extra coins, so the score is the level's
    // own 50. A payment of 0 coins for the moves would show up among the reports.
    DevOptions::Run("Gameplay", "Set Remaining Moves", {"0"});
    ForceWin();
    EXPECT_EQ(game->Screens().GetPopup<Popup_Win>()->Score(), 50) << "moves that are left would bring more coins";
    EXPECT_THAT(reported, ElementsAre("DogTraining_0"));
}

TEST_F(DogTrainingInGameTest, LeavingALevelCostsTheWinsAfterTheFirstMove) {
    store.SetInt(FirstWins, 1);
    // A win streak of another event runs at the same time. Its 3 wins must still be there at the
    // end, although levels of the school are left and lost.
    store.SetInt("Win_Streak_8_r1_Wins_Count", 3);
    auto streak = std::make_unique<WinStreak::WinStreakEventMetaData>();
    streak->id = "8";
    streak->eventRepetitionUuId = "r1";
    streak->eventRootType = "Zoror3.LiveOps.WinStreak.Game.WinStreakEventRoot";
    streak->winStreakFactoryType = "TreasureHoundFactory";
    streak->stage = EventLifeTimeStage::Activated;
    streak->endTime = NowTimeUnix() + 100000;
    ServiceLocator::Find<BrisquelLiveOpsManager>().Follow(std::move(streak), {});
    store.SetInt("Win_Streak_Treasure_Hound_Is_Win_Streak_Intro_Shown", 1);
    EnterLobby();
    BeginLevel();
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->Tap("cancelButton");
    // Without a move nothing is at stake yet, so the tap on cancel leads straight to the lobby and
    // the win is kept.
    ASSERT_TRUE(ComesToTheLobby()) << "leaving before the first move shows no warning";
    EXPECT_EQ(store.GetInt(FirstWins), 1);

    BeginLevel();
    MakeFirstMove();
    EXPECT_EQ(store.GetInt(FirstWins), 0) << "wins are taken away with the first move";
    TryToLeave();
    EXPECT_EQ(Scenes::FindNode("stakeText")->Get<Text>()->GetText(), "You would lose your wins in this stage!");
    // In the warning, confirm means to stay and cancel means to leave. The wins are already gone
    // from the store by then, and staying gives the player a chance to win them back.
    game->Tap("confirmButton");
    game->Run(0.5f);
    EXPECT_TRUE(SchoolLevel()) << "player stays in the level after the warning";
    TryToLeave();
    game->Tap("cancelButton");
    ASSERT_TRUE(ComesToTheLobby());
    EXPECT_EQ(store.GetInt(FirstWins), 0);

    // The store holds 0 wins now, so the same taps as before lead to the lobby without a warning.
    BeginLevel();
    MakeFirstMove();
    TryToLeave();
    EXPECT_TRUE(ComesToTheLobby()) << "leaving without any wins shows no warning";

    // The win is put back by hand, so that losing a level has something to take away.
    store.SetInt(FirstWins, 1);
    BeginLevel();
    MakeFirstMove();
    DevOptions::Run("Gameplay", "Force Lose");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_GameOver>(); }, 30));
    game->Run(0.5f);
    game->SavePicture("dog-training-lost");
    // The first tap on exit only opens the warning. The second one, below, really leaves.
    game->Tap("exitButton");
    game->Run(0.5f);
    EXPECT_EQ(Scenes::FindNode("stakeText")->Get<Text>()->GetText(), "You would lose your wins in this stage!");
    game->SavePicture("dog-training-lost-warning");
    game->Tap("exitButton");
    ASSERT_TRUE(ComesToTheLobby());
    EXPECT_EQ(store.GetInt(FirstWins), 0);
    BeginLevel();
    Win();
    game->Tap("continueButton");
    ASSERT_TRUE(ComesToTheLobby());
    // The count started again at 0 and is now 1, so the lobby offers the second level of the
    // stage.
    EXPECT_EQ(Scenes::FindNode("selectedLevelIndexText")->Get<Text>()->GetText(), "2");
    EXPECT_EQ(store.GetInt("Win_Streak_8_r1_Wins_Count"), 3) << "win streak of another event is not touched";
}

TEST_F(DogTrainingInGameTest, NoLevelStartsAfterTheEventEnds) {
    EnterLobby();
    const int lives = Profile().LifeCount();
    game->Tap("levelInfoButton");
    game->Run(0.5f);
    // Time passes while the level's popup is already open, so the end of the event has to be
    // noticed by the play button itself.
    game->clock.Pass(std::chrono::hours(30));
    game->Tap("playButton");
    game->Run(1.1f);
    EXPECT_EQ(Scenes::FindNode("messageText")->Get<Text>()->GetText(),
              "School is out! Thank you for training with us.");
    game->Tap("confirmButton");
    game->Run(0.5f);
    EXPECT_TRUE(As<State_DogTrainingLobby>(game->Screens().CurrentState()));
    // The refused start must not cost a life.
    EXPECT_EQ(Profile().LifeCount(), lives);
    EXPECT_FALSE(Scenes::FindNode("levelInfoButton")->IsActive());
    Input::PressKey(Key::Back);
    // One frame has to run while the key is down, or the game would not notice the press.
    game->Step();
    Input::ReleaseKey(Key::Back);
    EXPECT_TRUE(ComesToTheMenu());
}

// If a win would complete the stage, its prize still comes, so no message opens.
TEST_F(DogTrainingInGameTest, LosingAfterTheEndShowsThatTheEventIsOver) {
    // The first stage needs two wins. With 0 stored, a win would not be enough and the message
    // opens; with 1 stored, it would have completed the stage and no message may open.
    for (const int wins : {0, 1}) {
        // Each round needs a new stage, as the last one ended in a lost level. It also counts the
        // event's end from the current time, after the clock was moved on.
        Start();
        store.SetInt(FirstWins, wins);
        EnterLobby();
        BeginLevel();
        MakeFirstMove();
        game->clock.Pass(std::chrono::hours(30));
        DevOptions::Run("Gameplay", "Force Lose");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_GameOver>(); }, 30));
        EXPECT_EQ(IsOpen<Popup_ConfirmBox>(), wins == 0);
    }
}

TEST_F(DogTrainingInGameTest, LobbyOffersLivesAndCoins) {
    // Without lives the level button cannot start a level, so it offers lives, just as the life
    // counter does.
    Profile().SetLifeCount(0);
    EnterLobby();
    for (const std::string_view button : {"levelInfoButton", "lives"}) {
        game->Tap(button);
        game->Run(0.5f);
        EXPECT_TRUE(IsOpen<Popup_Life>()) << button;
        game->Tap("closeButton");
        game->Run(0.5f);
    }
    game->Tap("coins");
    game->Run(0.5f);
    EXPECT_TRUE(IsOpen<Popup_Shop>());
}

// A connection that breaks before some of the screens have been downloaded.
struct BrokenDownloads : FetchableAssets {
    void UpdateCatalogue(Delegate<bool> onDone) override { onDone(true); }
    // Answers at once, without any waiting, and fails only for the references in the set. The set
    // is read on each call, so a screen added later is missing from then on.
    void Fetch(std::string_view reference, Delegate<bool> onDone) override { onDone(!missing.contains(reference)); }
    // The transparent comparison lets Fetch look up a string_view without making a string of it.
    std::set<std::string, std::less<>> missing;
};

// After a won level the player must get out, even if a screen is missing: without the win popup to the lobby, and
// without the lobby to the map.
TEST_F(DogTrainingInGameTest, PlayerGetsOutWhenAScreenIsMissing) {
    BrokenDownloads downloads;
    BrisquelFetchableService fetchable(downloads);
    EnterLobby();
    ServiceLocator::Replace(fetchable);
    // The missing screens add up. In the first round only the win popup is missing and the player
    // returns to the lobby, from which the second round can begin. In the second the lobby is
    // missing too.
    for (const char* missing : {"liveops/dogtraining/Popup_Win", "liveops/dogtraining/State_DogTrainingLobby"}) {
        BeginLevel();
        MakeFirstMove();
        downloads.missing.emplace(missing);
        DevOptions::Run("Gameplay", "Force Win");
        ASSERT_TRUE(game->RunUntil([this] { return !SchoolLevel(); }, 60)) << missing;
        // With one missing screen the current state must be the lobby, and with two it must not
        // be. The comparison covers both rounds.
        EXPECT_EQ(downloads.missing.size() == 1, bool(As<State_DogTrainingLobby>(game->Screens().CurrentState())));
        game->Run(1);
    }
    EXPECT_TRUE(ComesToTheMenu());
}

}  // namespace
