#include "board/view/screen/CampaignGameplayState.h"
#include "tests/support/shell/GameStage.h"

namespace {

// Somebody who has just installed the game, has no network, and touches what there is to touch.
struct FreshPlayerTest : testing::Test {
    FreshPlayerTest() { store.SetInt("_FirstTimePlay", 0); }

    void Begin() {
        game.reset();
        game = std::make_unique<GameStart>(store);
        game->device.isOnline = false;
        touched.clear();
    }
    bool IsInLevel() const {
        return GameManager::Instance() && As<CampaignGameplayState>(GameManager::Instance()->CurrentState());
    }
    // Until the first level has begun, or nothing leads on any more.
    void TouchOn(float seconds) {
        for (float time = 0; time < seconds && !IsInLevel(); time += 0.5f) {
            game->Run(0.5f);
            for (const char* name : {"confirmButton", "skipButton", "playButton", "mapPlayButton"}) {
                const Ptr<Node> node = Scenes::FindNode(name);
                if (!node || !node->IsActiveInTree()) continue;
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

TEST_F(FreshPlayerTest, GetsIntoTheFirstLevelByTouchesAlone) {
    Begin();
    TouchOn(30);
    EXPECT_TRUE(IsInLevel());
    ASSERT_FALSE(touched.empty());
    EXPECT_EQ(touched.front(), "confirmButton") << "of the language";

    Begin();
    TouchOn(30);
    EXPECT_TRUE(IsInLevel());
    EXPECT_EQ(std::ranges::count(touched, "confirmButton"), 0) << "the second start asks nothing";
}

}  // namespace
