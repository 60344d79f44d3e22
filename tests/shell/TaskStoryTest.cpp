#include "map/selector/Popup_MapItemSelector.h"
#include "map/story/Popup_DialogueBox.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

// What follows when the player has paid for one of the town's tasks.
struct TaskStoryTest : PlayedGame {
    // The player has his first stars, and opens the list of tasks in which this one is the first.
    void OpenTasks(int task) {
        for (int done = 0; done < task; ++done) store.SetInt(TaskManager::GetTaskDoneString(done), 1);
        store.SetInt("StarCount", 1);
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
        ASSERT_TRUE(ComesToTheMenu());
        game->Run(0.5f);
        game->Tap("tasksButton");
        game->Run(0.5f);
    }
    // Answers what a story asks, as fast as possible.
    void AnswerStory() {
        if (IsOpen<Popup_DialogueBox>()) game->Tap("tapArea");
        const Ptr<Popup_MapItemSelector> choice = game->Screens().GetPopup<Popup_MapItemSelector>();
        if (choice && choice->IsUserInteractionPossible()) choice->OnConfirmClick(true);
    }
};

TEST_F(TaskStoryTest, NobodyTapsPastTheTutorialOnLooks) {
    const std::string onLooks = TutorialManager::TutorialShowedString(22);
    store.SetInt(onLooks, 0);
    OpenTasks(5);
    game->Tap("doButtonSceneNode");
    const auto isOver = [&] {
        AnswerStory();
        if (const Ptr<Node> play = Scenes::FindNode("mapPlayButton"); play && game->IsOnScreen(*play))
            game->Tap("mapPlayButton");
        return IsOpen<Popup_LevelInfo>() || store.GetInt(onLooks) == 1;
    };
    ASSERT_TRUE(game->RunUntil(isOver, 60));
    EXPECT_FALSE(IsOpen<Popup_LevelInfo>());
    game->Run(0.5f);
    game->SavePicture("tutorial-looks");
    game->Tap("touchCancelSceneNode");
    EXPECT_TRUE(IsInMenu());
    game->Run(0.5f);
    game->Tap("mapPlayButton");
    EXPECT_TRUE(IsOpen<Popup_LevelInfo>());
}

// A message above the tasks closes and leads to a level, when only it holds up the story.
TEST_F(TaskStoryTest, PaidStoryPlaysOnceAfterThePlayerWasLedElsewhere) {
    OpenTasks(2);
    game->Tap("doButtonSceneNode");
    const auto leave = [] { Transitions().GoToLevel(*ServiceLocator::Find<LevelManager>().GetLevelConfig(0), 0); };
    Popup_ConfirmBox::Tell("Your neighbours are waiting.", {Transitions(), leave});
    game->Run(3);
    game->Screens().GetPopup<Popup_ConfirmBox>()->OnButtonClick(true);
    ASSERT_TRUE(game->RunUntil([this] { return bool(Level()); }, 3));
    game->Run(1);
    Transitions().GoToLastMap<DarkInTransitionEffect>();
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_MapItemSelector>(); }, 20));
    const auto isOver = [this] {
        AnswerStory();
        return IsInMenu();
    };
    ASSERT_TRUE(game->RunUntil(isOver, 60));
    Transitions().GoToLastMap<DarkInTransitionEffect>();
    game->Run(3);
    EXPECT_TRUE(IsInMenu()) << "story does not play again";
}

}  // namespace
