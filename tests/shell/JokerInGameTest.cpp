/*
 * Builds a joker event from local data, hands it to the live-ops manager and taps through it on
 * the running game. The event must be followed before the level starts, because its invitation is
 * awaited as soon as that level has been left. Each later tap needs the popup that the step before
 * it opened, so the order of the steps is fixed.
 */
#include "analytics/AnalyticsManager.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/joker/JokerEventController.h"
#include "liveops/events/joker/Popup_JokerIntro.h"
#include "liveops/events/joker/Popup_JokerMain.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

using namespace Joker;

struct LocalJoker {
    void Describe(Fields& field) { field("metaData", *data); }

    std::unique_ptr<JokerEventMetaData> data = std::make_unique<JokerEventMetaData>();
};

// Plays the event that players without a server get, from the invitation on the map until the prizes fly into the
// counters.
TEST_F(PlayedGame, JokerEventPlaysFromInvitationToRewards) {
    store.SetInt(TutorialManager::TutorialShowedString(124), 1);
    BrisquelLiveOpsManager& events = ServiceLocator::Find<BrisquelLiveOpsManager>();
    // The metadata is moved out of a temporary holder and belongs to the test until Follow takes
    // it over. Stage and end time must be set before that call, as the pointer is empty
    // afterwards.
    std::unique_ptr<JokerEventMetaData> data = std::move(Load<LocalJoker>("liveops/local/Joker")->data);
    data->stage = EventLifeTimeStage::Activated;
    data->endTime = NowTimeUnix() + 100000;
    events.Follow(std::move(data), {});
    StartLevel();
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->Tap("cancelButton");
    ASSERT_TRUE(game->RunUntil([this] { return LeavesTasks() && IsOpen<Popup_JokerIntro>(); }, 20));
    game->Run(0.5f);
    game->Tap("playButton");
    game->Run(1);
    ASSERT_TRUE(IsOpen<Popup_JokerMain>());
    game->Tap("playButton");
    game->Run(2);
    for (const char* box : {"box1", "box4"}) {
        game->Tap(box);
        game->Run(5);
    }
    game->Tap("claimButton");
    game->Run(1);
    game->Tap("reject");
    game->Run(1);
    EXPECT_TRUE(IsOpen<Popup_ClaimReward>());
    game->SavePicture("joker-rewards");
    EXPECT_TRUE(game->RunUntil([this] { return IsInMenu(); }, 10));
}

}  // namespace
