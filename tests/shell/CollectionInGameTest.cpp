/*
 * Plays one level while two collection events, Herbarium and Candy, run side by side, and checks
 * when the collected items begin to count. The fixture prepares the store, starts the game over it
 * and hands both events to the live-ops manager. The test then makes moves, looks at the warning
 * for leaving, forces the win and follows the player back to the menu, where a reward is claimed
 * for each collection. The steps build on each other: a tap needs the screen that the step before
 * it has opened.
 */
#include <gmock/gmock.h>

#include "board/view/CollectableTileAttachmentPresentation.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/view/piggybank/Popup_PiggyBankReward.h"
#include "foundation/base/DeviceClock.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/collection/CandyLiveOpsEventController.h"
#include "liveops/events/collection/HerbariumEventController.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_Win.h"
#include "ui/rewards/Popup_ClaimReward.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

using namespace Collection;

struct CollectionInGameTest : PlayedGame {
    CollectionInGameTest() {
        store.SetInt("LastUnlockedLevel", 7);
        // The keys are made of the event's id and repetition, the same "9", "8" and "r1" that are
        // passed to Follow below, so change them together.
        for (const char* shown : {"Herbarium_9_r1_IntroShown", "Candy_8_r1_IntroShown"}) store.SetInt(shown, 1);
        // The old stage goes first. Assigning a new one directly would build the second game while
        // the first still exists over the same store.
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
        Follow(std::make_unique<HerbariumEventMetaData>(), "9", "Zoror3.LiveOps.Herbarium.Game.HerbariumEventRoot");
        Follow(std::make_unique<CandyEventMetaData>(), "8", "Zoror3.LiveOps.CandyEvent.Game.CandyLiveOpsEventRoot");
        ServiceLocator::Find<BrisquelLiveOpsManager>().Settle();
    }
    static void Follow(std::unique_ptr<HerbariumCandyEventMetaData> data, const char* id, const char* root) {
        data->id = id;
        data->eventRepetitionUuId = "r1";
        data->eventRootType = root;
        data->stage = EventLifeTimeStage::Activated;
        // The events end 30 hours from now, so neither can run out while the level is played.
        data->endTime = (UtcNow() + TimeSpan(std::chrono::hours(30))).UnixSeconds();
        // One level brings enough for the first step and far too little for the second, so a win
        // passes exactly one step and opens one claim popup for each event.
        data->steps = {{.needingItemCount = 2, .rewards = {{"CoinReward", 50}}},
                       {.needingItemCount = 900, .rewards = {{"CoinReward", 500}}}};
        ServiceLocator::Find<BrisquelLiveOpsManager>().Follow(std::move(data), {});
    }
    std::size_t Candies() { return Level()->GetNode().FindAll<CollectableTileAttachmentPresentation>().size(); }
    void Win() {
        DevOptions::Run("Gameplay", "Force Win");
        const BoardPresenterNew& board = *Level()->GetNode().Find<BoardPresenterNew>();
        std::size_t hit = 0;  // candies that fly above the pieces
        ASSERT_TRUE(game->RunUntil(
            [&] {
                // The board belongs to the level, so the reference is only used while a level is
                // still there.
                if (Level())
                    hit += board.PostTileAttachmentContainer().FindAll<CollectableTileAttachmentPresentation>().size();
                // A piggy bank reward can open on the way to the win popup. It is closed here,
                // because the wait ends only with Popup_Win.
                if (const auto piggyBank = game->Screens().GetPopup<Popup_PiggyBankReward>()) piggyBank->Back();
                return IsOpen<Popup_Win>();
            },
            60));
        EXPECT_EQ(hit, 0u) << "candies disappear together with their beads";
        game->Run(3);
    }
};

TEST_F(CollectionInGameTest, CollectedItemsCountOnceTheLevelIsWon) {
    StartLevel();
    game->Run(1);
    EXPECT_EQ(Candies(), 8u);
    game->SavePicture("collections-in-level");
    const auto candies = Running<CandyLiveOpsEventController>();
    for (int moves = 0; moves < 12; ++moves) {
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 20));
        Move();
    }
    // One more wait after the twelfth move lets its effects finish before the stash is read.
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 20));
    EXPECT_EQ(candies->StashedItemsCount(), 0) << "collected candies do not count before the win";

    // The cancel button of the first popup leads on to the warning about lost items. The confirm
    // button of that warning keeps the player in the level, which Win needs.
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->Tap("cancelButton");
    game->Run(0.5f);
    game->SavePicture("collections-at-stake");
    for (const char* atStake : {"HerbariumText", "CandyText"})
        EXPECT_GT(std::stoi(Scenes::FindNode(atStake)->Get<TextAdapter>()->GetText()), 0)
            << "warning counts the items of both collections";
    game->Tap("confirmButton");
    game->Run(0.5f);

    Win();
    game->SavePicture("collections-win");
    // The first step uses up 2 items, so they are added back: if 5 were collected, 3 stay in the
    // stash and 3 + 2 gives 5. A result above 2 shows that the surplus is kept for the next step.
    const int collected = candies->StashedItemsCount() + 2;
    EXPECT_EQ(candies->PassedStepsCount(), 1);
    EXPECT_EQ(Running<HerbariumEventController>()->PassedStepsCount(), 1);
    EXPECT_GT(collected, 2);
    game->Tap("continueButton");
    ASSERT_TRUE(game->RunUntil([this] { return LeavesTasks() && IsOpen<Popup_MainMenu>(); }, 10));
    game->Run(0.4f);
    game->SavePicture("collections-menu");
    // The claim popups come one after the other. Waiting for each to open and then to close keeps
    // the first from being counted twice.
    for (int bar = 0; bar < 2; ++bar) {
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ClaimReward>(); }, 10));
        ASSERT_TRUE(game->RunUntil([this] { return !IsOpen<Popup_ClaimReward>(); }, 15));
    }
    game->Run(0.5f);
    game->GetRuntime().SetScreenSize({840, 630});  // the screen of a tablet
    ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
    game->Run(1);
    game->SavePicture("collections-menu-tablet");
}

}  // namespace
