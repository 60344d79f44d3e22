/*
 * Takes a new player from the map through the invitation, the lobby and two lessons to the first
 * broken tile, and back again. The event is made by hand and given to the events manager before
 * the menu opens, so no server is needed. Every later step is a tap on a named node, followed by a
 * wait for the popup or state that it leads to.
 */
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/treasuredig/GnomeTreasureEventController.h"
#include "liveops/events/treasuredig/State_GnomeTreasureLobby.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/tutorial/Popup_Tutorial.h"

namespace {

using namespace TreasureDig;

struct TreasureDigInGameTest : PlayedGame {};

// A new player is invited, learns the rules, breaks a tile and gets back to the map, all on a narrow screen.
TEST_F(TreasureDigInGameTest, TutorialsLeadANewPlayerToTheFirstTile) {
    auto data = std::make_unique<GnomeTreasureEventMetaData>();
    data->id = "8";
    data->eventRootType = "Zoror3.LiveOps.GnomeTreasure.Game.GnomeTreasureEventRoot";
    data->stage = EventLifeTimeStage::Activated;
    data->endTime = NowTimeUnix() + 100000;
    data->startingPickaxeCount = 5;
    // Six steps with default rewards are enough, since no step is completed here.
    data->stepsRewards.resize(6);
    BrisquelLiveOpsManager& events = ServiceLocator::Find<BrisquelLiveOpsManager>();
    events.Follow(std::move(data), {});
    ASSERT_TRUE(ComesToTheMenu());
    game->GetRuntime().SetScreenSize({840, 630});
    events.Settle();
    game->Run(1);
    game->Tap("gnomeTreasureButton");
    game->Run(1);
    game->Tap("confirmButton");
    // The lobby becomes the current state while the transition may still cover it, so the effect
    // must be gone too.
    const auto isInLobby = [this] {
        return As<State_GnomeTreasureLobby>(game->Screens().CurrentState()) &&
               !Scenes::Find<BaseTransitionEffectController>();
    };
    ASSERT_TRUE(game->RunUntil(isInLobby, 3));
    game->Run(0.2f);
    game->Tap("closeButton");  // a slip of the finger, before the board is there
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(0.5f);
    game->Tap("gnomeTreasureButton");
    for (int lesson = 0; lesson < 2; ++lesson) {
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Tutorial>(); }, 10));
        game->Run(0.5f);
        const Node& shown = *game->Screens().GetPopup<Popup_Tutorial>()->GetNode().FindNode("alignParentRectTransform");
        EXPECT_NEAR(shown.WorldScale().x, Scenes::FindNode("gridRoom")->WorldScale().x, 0.01f)
            << "tutorial's board is as large as the real one";
        game->Tap("touchCancelSceneNode");
        game->Run(0.2f);
    }
    game->Run(1);
    game->Tap("tile_4");
    // Breaking one tile costs one of the 5 starting pickaxes.
    EXPECT_EQ(events.Find<GnomeTreasureEventController>()->dig.Stored().PickaxeCount, 4);
    game->Tap("closeButton");
    EXPECT_TRUE(ComesToTheMenu());
}

}  // namespace
