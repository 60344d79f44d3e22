/*
 * Plays the garden event from its local asset: the popup opens after a level, a reward is
 * previewed on the map, and three packages are taken one after another. Between these steps the
 * story speaks, and the fixture taps through its lines and counts them until the popup is back. At
 * the end the popup has to stay away and the map item has to keep its new state.
 */
#include "economy/MapItemValues.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/trinity/Popup_Trinity.h"
#include "map/story/Popup_DialogueBox.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

using namespace Trinity;

// Describe dereferences data, so the object must exist before the asset is read into it.
struct LocalTrinity {
    void Describe(Fields& field) { field("metaData", *data); }

    std::unique_ptr<TrinityEventMetaData> data = std::make_unique<TrinityEventMetaData>();
};

struct TrinityInGameTest : PlayedGame {
    // Listens to the story until the popup is open.
    bool ListensUntilOpen() {
        // Runs again and again until it returns true. An open reward popup counts as not ready,
        // even with the event's popup open beneath it.
        const auto listen = [this] {
            LeavesTasks();
            if (IsOpen<Popup_DialogueBox>()) {
                game->Tap("tapArea");
                ++lines;
            }
            game->Run(0.3f);
            return IsOpen<Popup_Trinity>() && !IsOpen<Popup_ClaimReward>();
        };
        return game->RunUntil(listen, 40);
    }
    // Grows over several calls, so a test sets it to 0 before it counts the lines of another step.
    int lines = 0;
};

// Plays the event that players without a server get.
TEST_F(TrinityInGameTest, GardenCanBePreviewedAndIsRestored) {
    std::unique_ptr<TrinityEventMetaData> data = std::move(Load<LocalTrinity>("liveops/local/Trinity")->data);
    data->stage = EventLifeTimeStage::Activated;
    data->endTime = NowTimeUnix() + 100000;
    ServiceLocator::Find<BrisquelLiveOpsManager>().Follow(std::move(data), {});
    StartLevel();
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->Tap("cancelButton");
    game->Run(4);
    game->SavePicture("trinity-shut");
    ASSERT_TRUE(ListensUntilOpen());
    EXPECT_GT(lines, 2);
    game->Run(3);
    game->Tap("panel");
    game->Run(2);
    game->SavePicture("trinity-in-game");

    game->Tap("MapItemStateReward");
    game->Run(3);
    game->SavePicture("trinity-preview");
    ASSERT_TRUE(ListensUntilOpen()) << "event's popup returns after the preview";
    for (int step = 0; step < 3; ++step) {
        game->Run(1);
        Node& button = *Scenes::FindNode("packages")->ChildAt(step).FindNode("purchaseButton");
        // The packages' buttons share one name, and a tap finds its node by name. The new name
        // makes sure that this step's button is hit.
        button.SetName("buyNext");
        lines = 0;
        game->Tap("buyNext");
        game->Run(2);
        // The popup must be gone first, or ListensUntilOpen would succeed at once with the old one
        // and count no lines.
        ASSERT_TRUE(game->RunUntil([this] { return !IsOpen<Popup_Trinity>(); }, 20));
        ASSERT_TRUE(ListensUntilOpen());
        EXPECT_GT(lines, 2);
    }
    game->SavePicture("trinity-gift");
    ASSERT_TRUE(game->RunUntil([this] { return !IsOpen<Popup_Trinity>(); }, 20));
    EXPECT_FALSE(ListensUntilOpen());
    EXPECT_TRUE(IsInMenu());
    game->SavePicture("trinity-garden");
    EXPECT_EQ(MapItemValues::State("behestan", 105).Get(), 2);
}

}  // namespace
