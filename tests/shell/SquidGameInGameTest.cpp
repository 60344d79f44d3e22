#include <gmock/gmock.h>

#include "analytics/LevelInfoEvents.h"
#include "board/engine/LevelEndingSystem.h"
#include "board/view/hud/GainedCoinsPresentationController.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/squidgame/SquidGameAnalytics.h"
#include "liveops/events/squidgame/SquidGameEventController.h"
#include "liveops/events/squidgame/SquidGameGameplayState.h"
#include "liveops/events/squidgame/lobby/State_SquidGameLobby.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_Win.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

using namespace SquidGame;
using testing::ElementsAre;

constexpr int Length = 3600;  // seconds of each step
constexpr const char* Board = "7_r1_Main_SquidGame_currentBoard";

struct SurvivalReports : IAnalyticsProvider {
    explicit SurvivalReports(std::vector<std::string>& notes) : notes(notes) {}
    void SendAnalytics(const AnalyticsDataBase& event) override {
        if (const auto fact = As<AnalyticsData_SquidGame>(event)) notes.push_back(fact->eventName);
        if (As<AnalyticsData_LevelInfo_Start>(event)) notes.push_back("start of a usual level");
    }
    std::vector<std::string>& notes;
};

// A player in the first of two steps, who has won one of its three boards.
struct SquidGameInGameTest : PlayedGame {
    SquidGameInGameTest() {
        auto data = std::make_unique<SquidGameMetaData>();
        data->id = "7";
        data->eventRepetitionUuId = "r1";
        data->eventRootType = "Zoror3.LiveOps.SquidGame.Game.SquidGameEventRoot";
        data->stage = EventLifeTimeStage::Activated;
        data->endTime = NowTimeUnix() + 100000;
        data->originTime = NowTimeUnix() - 10;
        data->postStep.eventLength = Length;
        data->steps.resize(2);
        for (SquidGameStep& step : data->steps) {
            step.eventLength = Length;
            step.votes = {1, 2};
            step.boards = {{"levels/level1"}, {"levels/level2"}, {"levels/level3"}};
        }
        data->steps[1].reviveOverStep.resize(1);
        store.SetInt(Board, 1);
        liveOps.Follow(std::move(data), {});
        liveOps.Settle();
        AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<SurvivalReports>(notes));
    }
    SquidGameEventController& Survival() { return *liveOps.Find<SquidGameEventController>(); }
    Ptr<SquidGameGameplayState> PondLevel() { return As<SquidGameGameplayState>(game->Screens().CurrentState()); }
    bool ComesToTheLobby() {
        const bool isThere =
            game->RunUntil([this] { return bool(As<State_SquidGameLobby>(game->Screens().CurrentState())); }, 10);
        game->Run(1);
        return isThere;
    }
    void EnterLobby() {
        ASSERT_TRUE(ComesToTheMenu());
        game->Run(0.5f);
        game->Tap("squidGameButton");
        ASSERT_TRUE(ComesToTheLobby());
    }
    void BeginLevel() {
        game->Tap("playButton");
        game->Run(0.5f);
        game->Tap("playButton");
        ASSERT_TRUE(game->RunUntil([this] { return bool(PondLevel()); }, 5));
        game->Run(1);
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
        Move();
        game->Run(0.5f);
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 20));
    }
    void TryToLeave() {
        game->Tap("leaveButton");
        game->Run(0.5f);
        game->Tap("cancelButton");
        game->Run(0.5f);
    }
    void Lose() {
        DevOptions::Run("Gameplay", "Force Lose");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_GameOver>(); }, 30));
        game->Run(0.5f);
    }
    std::string Says(std::string_view node) { return Scenes::FindNode(node)->Get<Text>()->GetText(); }

    std::vector<std::string> notes;
    BrisquelLiveOpsManager& liveOps = ServiceLocator::Find<BrisquelLiveOpsManager>();
};

TEST_F(SquidGameInGameTest, WinOpensTheNextBoardAndPaysOnlyWhenDoubled) {
    EnterLobby();
    const int lives = Profile().LifeCount(), coins = Profile().CoinCount();
    BeginLevel();
    EXPECT_EQ(Profile().LifeCount(), lives - 1);
    EXPECT_EQ(store.GetInt(Board), 1);
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_WinCeleberation>(); }, 10));
    EXPECT_EQ(store.GetInt(Board), 2) << "win is stored before its celebration ends";
    const Node& countedCoins = AnyLevel()->GainedCoins().GetNode();
    ASSERT_TRUE(game->RunUntil([&] { return countedCoins.IsActive() || IsOpen<Popup_Win>(); }, 60));
    EXPECT_FALSE(countedCoins.IsActive()) << "no coins are counted where none are paid";
    game->Run(2);
    EXPECT_EQ(Profile().CoinCount(), coins);
    EXPECT_FALSE(Scenes::FindNode("rewardValuePresenterText")) << "win popup shows no coins";
    game->SavePicture("survival-win");
    PondLevel()->DoubleTheLevelReward();
    EXPECT_EQ(Profile().CoinCount(),
              coins + PondLevel()->Controller().GetSystem<LevelEndingSystem>()->FinalLevelScore() / 2);
    EXPECT_GT(Profile().CoinCount(), coins);
    game->Tap("continueButton");
    ASSERT_TRUE(ComesToTheLobby());
    EXPECT_EQ(store.GetInt(Board), 2);
    EXPECT_EQ(Profile().LifeCount(), lives - 1);
    EXPECT_THAT(notes, ElementsAre("Open", "Step_0:Load:Board_1", "Step_0:Win:Board_1"));
    game->Tap("closeButton");
    EXPECT_TRUE(ComesToTheMenu());
}

TEST_F(SquidGameInGameTest, LeavingKeepsTheBoardButLosingRestartsTheStep) {
    EnterLobby();
    BeginLevel();
    TryToLeave();
    EXPECT_EQ(Says("stakeText"), "Your lily pad will wait for you.");
    game->Tap("cancelButton");
    ASSERT_TRUE(ComesToTheLobby());
    EXPECT_EQ(store.GetInt(Board), 1);

    BeginLevel();
    Lose();
    EXPECT_EQ(store.GetInt(Board), 0) << "losing a level restarts the step";
    game->Tap("resumeButton");
    game->Run(1);
    TryToLeave();
    EXPECT_EQ(Says("stakeText"), "You would fall into the pond!")
        << "leaving a continued level warns that the step restarts";
    game->Tap("confirmButton");
    game->Run(0.5f);
    ForceWin();
    game->Run(2);
    game->Tap("continueButton");
    ASSERT_TRUE(ComesToTheLobby());
    EXPECT_EQ(store.GetInt(Board), 2);

    BeginLevel();
    Profile().ConsumeLifeCount();
    EXPECT_EQ(store.GetInt(Board), 0) << "spending another life during a level restarts the step";
    Lose();
    game->Tap("exitButton");
    game->Run(0.5f);
    EXPECT_EQ(Says("stakeText"), "You would fall into the pond!");
    game->SavePicture("survival-lost-warning");
    game->Tap("exitButton");
    ASSERT_TRUE(ComesToTheLobby());
    EXPECT_EQ(store.GetInt(Board), 0);
    EXPECT_THAT(notes, ElementsAre("Open", "Step_0:Load:Board_1", "Step_0:Lose:Board_1", "Step_0:Load:Board_1",
                                   "Step_0:ExtraMove:Board_1", "Step_0:Win:Board_1", "Step_0:Load:Board_2",
                                   "Step_0:Lose:Board_2"));
}

TEST_F(SquidGameInGameTest, MessageAppearsWhenTheStepsTimeIsUp) {
    EnterLobby();
    game->Tap("playButton");
    game->Run(0.5f);
    const int lives = Profile().LifeCount();
    Survival().Debug_MoveTime(Length);
    game->Tap("playButton");
    game->Run(0.5f);
    EXPECT_EQ(Says("messageText"), "Time is up for this step.");
    game->Tap("confirmButton");
    game->Run(0.5f);
    EXPECT_EQ(Profile().LifeCount(), lives);
    Survival().Debug_MoveTime(-Length);
    game->Run(1.1f);

    BeginLevel();
    Survival().Debug_MoveTime(Length);
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 60));
    game->Run(0.5f);
    game->SavePicture("survival-too-late");
    game->Tap("confirmButton");
    ASSERT_TRUE(ComesToTheLobby());
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::Out);
    EXPECT_EQ(store.GetInt(Board), 1);

    Survival().Debug_MoveTime(-Length);
    game->Run(1.1f);
    BeginLevel();
    Survival().Debug_MoveTime(Length);
    DevOptions::Run("Gameplay", "Force Lose");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 30))
        << "message about the time opens before more moves are offered";
    game->Run(0.5f);
    game->SavePicture("survival-lost-too-late");
    EXPECT_EQ(Says("messageText"), "Time is up for this step.");
    game->Tap("confirmButton");
    game->Run(0.5f);
    game->Tap("exitButton");
    EXPECT_TRUE(ComesToTheLobby());
}

TEST_F(SquidGameInGameTest, WinInTimeCountsWhenTheStepEndsDuringItsCelebration) {
    store.SetInt(Board, 2);
    EnterLobby();
    BeginLevel();
    DevOptions::Run("Gameplay", "Force Win");
    game->Step();
    Survival().Debug_MoveTime(Length);
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Win>(); }, 60));
    game->Run(2);
    game->Tap("continueButton");
    ASSERT_TRUE(ComesToTheLobby());
    EXPECT_EQ(Survival().GetPlayerStatus(), PlayerStatus::CanGoOn);
}

}  // namespace
