#include "board/view/screen/CampaignGameplayState.h"
#include "economy/GameProfiler.h"
#include "map/items/MapItemManager.h"
#include "map/story/TaskManager.h"
#include "tests/support/shell/GameStage.h"
#include "ui/menu/MainMenu.h"

namespace {

// A player who has just installed the game, has no network, and touches whatever there is.
struct FreshPlayerTest : testing::Test {
    FreshPlayerTest() {
        for (const char* key : {"_FirstTimePlay", "IsReferralCodeAsked_TaskKey", "IsTaskDone_0", "CurrentDay"})
            store.SetInt(key, 0);
    }

    void Begin() {
        game.reset();
        game = std::make_unique<GameStart>(store);
        game->device.isOnline = false;
        touched.clear();
    }
    bool IsInLevel() const {
        return GameManager::Instance() && As<CampaignGameplayState>(GameManager::Instance()->CurrentState());
    }
    static bool IsAtHome() { return GameManager::Instance() && GameManager::Instance()->CurrentState(); }
    // Touches what leads on until the first level begins or the time is over.
    void TouchOn(float seconds) {
        for (float time = 0; time < seconds && !IsInLevel(); time += 0.5f) {
            game->Run(0.5f);
            const bool hasStars = IsAtHome() && ServiceLocator::Find<GameProfiler>().StarCount() > 0;
            for (const char* name : {"cancelButton", "confirmButton", "tapArea", "skipButton", "doButtonSceneNode",
                                     "playButton", "closeButton", hasStars ? "tasksButton" : "mapPlayButton"}) {
                const Ptr<Node> node = Scenes::FindNode(name);
                if (!node || !node->IsActiveInTree() || !game->IsOnScreen(*node)) continue;
                game->Tap(name);
                touched.emplace_back(name);
                break;
            }
        }
    }

    MemoryStore store;
    std::unique_ptr<GameStart> game;
    std::vector<std::string> touched;
};

TEST_F(FreshPlayerTest, ReachesTheFirstLevelOffline) {
    Begin();
    TouchOn(60);
    EXPECT_TRUE(IsInLevel());
    ASSERT_FALSE(touched.empty());
    EXPECT_GT(std::ranges::count(touched, "tapArea"), 3) << "story of the arrival plays";
    EXPECT_EQ(touched.front(), "confirmButton") << "first tap confirms the language";
    EXPECT_EQ(std::ranges::count(touched, "cancelButton"), 0) << "no friend's code is asked for without a server";
    for (const int tutorial : {0, 1, 4})
        EXPECT_EQ(store.GetInt("Tutorial_" + std::to_string(tutorial)), 1) << "tutorials show what to touch";

    Begin();
    TouchOn(30);
    EXPECT_TRUE(IsInLevel());
    EXPECT_EQ(std::ranges::count(touched, "confirmButton"), 0) << "second start asks no questions";
}

// This is stored at once and then shown, and the menu comes back, even if only on the next day.
TEST_F(FreshPlayerTest, FirstStarClearsTheRubble) {
    for (const char* key : {"_FirstTimePlay", "IsReferralCodeAsked_TaskKey", "IsTaskDone_0", "CurrentDay"})
        store.SetInt(key, 1);
    Begin();
    const auto isInMenu = [] {
        const Ptr<Node> button = Scenes::FindNode("tasksButton");
        return button && As<MainMenu>(GameManager::Instance()->CurrentPopup());
    };
    for (int i = 0; i < 40 && !isInMenu(); ++i) game->Run(0.5f);
    game->Run(1);
    EXPECT_EQ(store.GetInt("Tutorial_0"), 1) << "first tutorial is shown to a player who had left during the arrival";
    game->Tap("tasksButton");
    game->Run(1);
    game->Tap("doButtonSceneNode");
    const TaskManager& tasks = ServiceLocator::Find<TaskManager>();
    EXPECT_TRUE(tasks.IsTaskDone(tasks.Task(1)));
    EXPECT_EQ(ServiceLocator::Find<GameProfiler>().StarCount(), 0);
    EXPECT_EQ(MapItemManager::GetStateItemStateIndexStatic(1, "behestan", 1), 2);
    game->Run(4);
    EXPECT_FALSE(isInMenu()) << "menu stays hidden while a scene plays";
    game->clock.Pass(std::chrono::days(1));
    for (int i = 0; i < 80 && !isInMenu(); ++i) {
        game->Run(0.5f);
        if (const Ptr<Node> box = Scenes::FindNode("tapArea")) game->Tap("tapArea");
    }
    EXPECT_TRUE(isInMenu());
    game->Run(2);
    EXPECT_EQ(store.GetInt("Tutorial_4"), 1) << "tutorial shows how to go on";
}

}  // namespace
