#include "board/engine/DoubleRainbowManager.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/swampquest/Popup_SwampIntro.h"
#include "liveops/events/swampquest/SwampQuestEventController.h"
#include "liveops/events/swampquest/lobby/State_SwampQuestLobby.h"
#include "map/story/Popup_DialogueBox.h"
#include "shell/framework/ScreenPlaces.h"
#include "tests/support/shell/PlayedGame.h"

namespace {

using namespace SwampQuest;

// A player in the quest's lobby who has just started a run.
struct SwampQuestInGameTest : PlayedGame {
    SwampQuestInGameTest() {
        auto data = std::make_unique<SwampQuestEventMetaData>();
        data->id = "1";
        data->eventRootType = "Zoror3.LiveOps.SwampQuest.Game.SwampQuestEventRoot";
        data->stage = EventLifeTimeStage::Activated;
        data->endTime = NowTimeUnix() + 100000;
        data->swampQuestCompetitionCompetitionConfig = {10000, 1200, 2000, 100, 7, 11};
        events.Follow(std::move(data), {});
    }
    Ptr<SwampQuestEventController> Quest() { return events.Find<SwampQuestEventController>(); }
    bool IsInLobby() { return bool(As<State_SwampQuestLobby>(game->Screens().CurrentState())); }
    void StartRun() {
        ASSERT_TRUE(ComesToTheMenu());
        events.Settle();
        Quest()->StartCompetitionRun();
        ASSERT_TRUE(game->RunUntil([this] { return IsInLobby(); }, 3));
        game->Run(1);
    }
    void MakeFirstMove() {
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
        Move();
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    }
    void TryToLeave() {
        game->Tap("leaveButton");
        game->Run(0.5f);
        game->Tap("cancelButton");
        game->Run(0.5f);
    }

    BrisquelLiveOpsManager& events = ServiceLocator::Find<BrisquelLiveOpsManager>();
};

TEST_F(SwampQuestInGameTest, LeavingALevelEndsTheRunWhenAnotherFeatureWarned) {
    store.SetInt("Is_DoubleRainbow_Active", 1);
    DoubleRainbowManager rainbows({.isEnabled = true, .winsRequiredToUnlock = 3}, {});
    ServiceLocator::Replace(rainbows);
    StartRun();
    game->Tap("playButton");
    game->Run(0.5f);
    StartLevel();
    MakeFirstMove();
    TryToLeave();
    game->Tap("confirmButton");
    EXPECT_TRUE(Level());
    EXPECT_TRUE(SwampQuestProfiler(Quest()->Data()).isGameActive.Get())
        << "run goes on while the player stays in the level";

    store.SetInt("Is_DoubleRainbow_Active", 0);
    TryToLeave();
    EXPECT_EQ(Scenes::FindNode("stakeText")->Get<Text>()->GetText(), "You would fall into the swamp!");
    game->SavePicture("swamp-at-stake-leaving");
    game->Tap("confirmButton");
    store.SetInt("Is_DoubleRainbow_Active", 1);
    TryToLeave();
    game->Tap("cancelButton");
    EXPECT_TRUE(game->RunUntil([this] { return IsInLobby(); }, 10)) << "lobby opens after the player left the level";
    EXPECT_TRUE(game->RunUntil([this] { return IsOpen<Popup_SwampIntro>(); }, 20))
        << "invitation to the next run opens";
    EXPECT_FALSE(Quest()->Competition().HasCompetition());
}

TEST_F(SwampQuestInGameTest, AnalyticsTreatTheLobbyLikeTheMainMenu) {
    StartRun();
    EXPECT_EQ(ScreenPlaces::InShop(), "MainMenu_Default_");
    game->Tap("playButton");
    game->Run(0.5f);
    EXPECT_EQ(ScreenPlaces::InShop(), "LevelInfo_Campaign");
    EXPECT_EQ(ScreenPlaces::Port().itemId, "Campaign_NotRetry");
}

TEST_F(SwampQuestInGameTest, StoryIntroducesTheQuestOnce) {
    StartLevel();
    int lines = 0;
    const auto goOn = [this, &lines] {
        if (const auto box = game->Screens().GetPopup<Popup_DialogueBox>()) {
            if (++lines == 1) game->SavePicture("swamp-story");
            box->OnButtonClick();
        }
        return IsOpen<Popup_SwampIntro>();
    };
    for (const bool isFirst : {true, false}) {
        if (!isFirst) StartLevel();
        game->Tap("leaveButton");
        game->Run(0.5f);
        game->Tap("cancelButton");
        EXPECT_EQ(game->RunUntil(goOn, isFirst ? 60 : 5), isFirst);
        if (isFirst) game->Tap("closeButton");
    }
    EXPECT_EQ(lines, 5);
}

}  // namespace
