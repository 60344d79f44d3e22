#include "map/story/TaskManager.h"
#include "server/cloud/gifts/Popup_GiftCode.h"
#include "tests/support/DyingStore.h"
#include "tests/support/shell/PlayedGame.h"

// The game ends while a gift code takes the player to his place in the story. He must get there at the next start.
TEST(GiftCodeTargetTest, IsReachedAtTheNextStartAfterAnyInterruption) {
    ExperiencedPlayer owned;
    owned.SetInt("LastUnlockedLevel", 20);
    constexpr int Target = 12;
    const auto isThere = [] { return giftCodeTarget.Get() == 0; };
    const auto doneTasks = [] { return ServiceLocator::Find<TaskManager>().GetAllDoneTasks().size(); };
    for (int writes = 0; writes < 3; ++writes) {
        MemoryStore found;
        {
            DyingStore store(owned, 1'000'000);
            GameStage game(store);
            EXPECT_TRUE(game.RunUntil([] { return bool(GameManager::Instance()->GetPopup<Popup_MainMenu>()); }, 5));
            giftCodeTarget.Set(Target);
            store = DyingStore(store, writes);
            ServiceLocator::Find<GiftCodePresentation>().Show(std::make_shared<GiftCodeData>(), {});
            EXPECT_TRUE(game.RunUntil(isThere, 5));
            found = store.disk;
        }
        GameStage game(found);
        EXPECT_TRUE(game.RunUntil(isThere, 5));
        EXPECT_EQ(doneTasks(), Target) << "game ended after " << writes << " writes";
    }
}
