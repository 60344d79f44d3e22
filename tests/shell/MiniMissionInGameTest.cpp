/*
 * Plays a live mini mission from the served data to its popup in the game. One template does this
 * for each kind of event: it makes the event active, goes through a level, clicks through the
 * story and ends at the tutorial over the mission's popup.
 */
#include "kit/ValueType.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/minimission/MiniMissionEventController.h"
#include "liveops/events/minimission/Popup_MiniMissionBase.h"
#include "map/story/Popup_DialogueBox.h"
#include "tests/support/liveops/AsServed.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/tutorial/Popup_Tutorial.h"

namespace {

using namespace MiniMissions;

struct MiniMissionInGameTest : PlayedGame {
    template <class Data>
    void OpensAfterItsStory(const std::string& look, int linesOfStory) {
        BrisquelLiveOpsManager& events = ServiceLocator::Find<BrisquelLiveOpsManager>();
        auto data = std::make_unique<Data>();
        ASSERT_TRUE(FromJson(AsServed(look), *data));
        // Stage and end time replace those in the served data, so the event is running no matter
        // when the test is played.
        data->stage = EventLifeTimeStage::Activated;
        data->endTime = NowTimeUnix() + 500000;
        events.Follow(std::move(data), {});
        ASSERT_TRUE(ComesToTheMenu());
        events.Settle();
        StartLevel();
        game->Tap("leaveButton");
        game->Run(0.5f);
        game->Tap("cancelButton");
        int lines = 0;
        // RunUntil calls this again and again. Each open dialogue box is counted and clicked, so
        // the total is the number of lines in the story, and the tutorial that follows ends the
        // wait.
        const auto listen = [this, &lines, &look] {
            if (const auto box = game->Screens().GetPopup<Popup_DialogueBox>()) {
                if (++lines == 1) game->SavePicture(look + "-story");
                box->OnButtonClick();
            }
            return IsOpen<Popup_Tutorial>();
        };
        ASSERT_TRUE(game->RunUntil(listen, 60));
        EXPECT_EQ(lines, linesOfStory);
        EXPECT_TRUE(IsOpen<Popup_MiniMissionBase>());
        game->Run(0.5f);
        game->SavePicture(look + "-in-game");
        game->Tap("touchCancelSceneNode");
        game->Run(0.5f);
        game->Tap("closeButton");
        EXPECT_TRUE(ComesToTheMenu());
    }
};

TEST_F(MiniMissionInGameTest, InspectorMissionOpensAfterItsStory) {
    OpensAfterItsStory<InspectorEventMetaData>("Inspector", 4);
}
TEST_F(MiniMissionInGameTest, DuckMissionOpensAfterItsStory) { OpensAfterItsStory<CapsuleEventMetaData>("Capsule", 5); }

}  // namespace
