/*
 * Plays the pursuit event in the full game without a server, once from its story to the first
 * badge and once through its dice game. The fixture follows the event while the game is already
 * running, and each test calls Settle() itself when it wants the event to take effect. From there
 * the tests tap through the popups and compare them with the state of the event's controller.
 */
#include "kit/ValueType.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/pursuit/MissionPursuitController.h"
#include "liveops/events/pursuit/MissionPursuitPopups.h"
#include "liveops/events/pursuit/Popup_MissionPursuitLobby.h"
#include "map/story/Popup_DialogueBox.h"
#include "tests/support/liveops/AsServed.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/tutorial/Popup_Tutorial.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

using namespace MissionPursuit;

// The pursuit that players without a server get, on its first day.
struct PursuitInGameTest : PlayedGame {
    PursuitInGameTest() {
        auto data = std::make_unique<MissionPursuitMetaData>();
        // The served data supplies the content, and the id, stage and times are then overwritten
        // so that the event is active whenever the test runs. It began an hour ago and ends in
        // 500000 seconds, almost six days.
        EXPECT_TRUE(FromJson(AsServed("MissionPursuit"), *data));
        data->id = "1";
        data->stage = EventLifeTimeStage::Activated;
        data->originTime = NowTimeUnix() - 3600;
        data->endTime = NowTimeUnix() + 500000;
        events.Follow(std::move(data), {});
    }
    void Tap(std::string_view name) {
        game->Tap(name);
        game->Run(0.5f);
    }

    // Initialized after the base fixture has built the game and before the constructor's body uses
    // it. It refers to that game's manager, so the game must not be rebuilt here.
    BrisquelLiveOpsManager& events = ServiceLocator::Find<BrisquelLiveOpsManager>();
};

TEST_F(PursuitInGameTest, StoryLeadsToTheLobbyWhoseLevelBringsABadge) {
    ASSERT_TRUE(ComesToTheMenu());
    events.Settle();
    StartLevel();
    Tap("leaveButton");
    // In the leave question, cancelButton is the one that leaves the level.
    Tap("cancelButton");
    int lines = 0;
    // Serves as the condition of RunUntil but also does the work: whenever a dialogue box is open
    // it counts a line and clicks it on. The story is over when the intro popup opens, after
    // exactly five such clicks.
    const auto listen = [this, &lines] {
        if (const auto box = game->Screens().GetPopup<Popup_DialogueBox>()) {
            if (++lines == 1) game->SavePicture("pursuit-story");
            box->OnButtonClick();
        }
        return IsOpen<Popup_MissionPursuitIntro>();
    };
    ASSERT_TRUE(game->RunUntil(listen, 60));
    EXPECT_EQ(lines, 5);
    Tap("openLobbyButton");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Tutorial>(); }, 3));
    game->Run(0.5f);
    game->SavePicture("pursuit-tutorial");
    Tap("touchCancelSceneNode");
    EXPECT_FALSE(IsOpen<Popup_Tutorial>());

    const LobbyViewable& lobby = Running<MissionPursuitController>()->lobby;
    Tap("playButton");
    EXPECT_FALSE(IsOpen<Popup_MissionPursuitLobby>());
    ASSERT_TRUE(IsOpen<Popup_LevelInfo>());
    StartLevel();
    ForceWin();
    EXPECT_EQ(lobby.Waiting().badges, 1);
}

TEST_F(PursuitInGameTest, LeaderboardsAreHiddenWithoutAServer) {
    ASSERT_TRUE(ComesToTheMenu());
    // Marks these tutorials as seen before the event settles. The one expected after diceButton
    // must stay out of this list.
    for (const int known : {131, 132, 134}) ServiceLocator::Find<TutorialManager>().SetTutorialShowed(known);
    events.Settle();
    MissionPursuitController& pursuit = *Running<MissionPursuitController>();
    pursuit.lobby.ChangeDices(2);
    pursuit.OpenPopup();
    game->Run(1);
    // The button must not exist at all, whereas the boards node below exists but is inactive.
    EXPECT_FALSE(Scenes::FindNode("boardButton"));
    Tap("diceButton");
    EXPECT_FALSE(Scenes::FindNode("boards")->IsActiveInTree());
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Tutorial>(); }, 3));
    const Node& hand = *Scenes::FindNode("alignParentRectTransform")->FindNode("pointerSample");
    // Compares just the horizontal position, with a tolerance of 10: the tutorial's hand must
    // point at the roll button.
    EXPECT_NEAR(hand.WorldPosition().x, Scenes::FindNode("rollButton")->WorldPosition().x, 10);
    Tap("touchCancelSceneNode");
    Tap("rollButton");
    game->Run(3);
    game->SavePicture("pursuit-no-server");
    Tap("submitButton");
    EXPECT_GT(pursuit.diceGame.GetScore(), 0);
    // Finds the text anew on each call, as it is read both before and after the points arrive.
    const auto shown = [] { return Scenes::FindNode("diceGame")->FindNode("scoreText")->Get<Text>()->GetText(); };
    EXPECT_EQ(shown(), "0") << "shown score changes only when the points arrive";
    game->Run(1.5f);
    EXPECT_EQ(shown(), std::to_string(pursuit.diceGame.GetScore()));
}

}  // namespace
