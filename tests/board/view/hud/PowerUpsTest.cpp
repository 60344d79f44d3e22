/*
 * Tests the power-up buttons from tap to effect. The first group taps buttons and squares as a
 * player would, then checks aiming, the player's remaining count, purchases, locks and reserved
 * gifts. The second group calls the presentation handler directly to check when its effects call
 * back. Counts and unlock levels are set on the player, mostly before Play, and a few frames are
 * stepped after a strike before the count is read.
 */
#include <gtest/gtest.h>

#include "board/engine/ActionUtilites.h"
#include "board/engine/GoalTracker.h"
#include "board/engine/Keys.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/PowerUpActivationSystem.h"
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/Honey.h"
#include "board/view/ViewOf.h"
#include "board/view/hud/Events.h"
#include "board/view/hud/PowerUpActivationPresentationHandlerImp.h"
#include "economy/Events.h"
#include "economy/Rewards.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "shell/framework/Localization.h"
#include "tests/board/view/hud/HudStage.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

// A HUD stage with six columns and five rows, whose only hole is at {1, 1}. Squares are given as
// {column, row}, counted from zero.
struct PowerUpStage : HudStage {
    explicit PowerUpStage(Show show = Show::Nothing) : HudStage(show, "...... .#.... ...... ...... ......") {
        ServiceLocator::Register(shops);
        // High enough for the buttons tapped here; the hammer, for one, unlocks at level 7.
        player->profiler.SetLastUnlockedLevel(40);
    }
    // Takes the place of the shop: it notes which page was asked for and leaves the callback
    // uncalled.
    struct Shops : ShopPopupCreator {
        std::vector<std::string> pages;
        void TrySetupMainShop(std::string_view page, Delegate<>) override { pages.emplace_back(page); }
    } shops;

    bool IsAiming() {
        const Node& aiming = *Scenes::FindNode("powerUpSelection");
        return aiming.IsActive() && aiming.Get<CanvasGroup>()->IsTouchable();  // not while it fades out
    }
    // Searches only the bar of buttons, as the tools that hit the board have the same names.
    Node& Button(std::string_view name) { return *Scenes::FindNode("powerUpContainer")->FindNode(name); }
    bool IsChosen(std::string_view button) { return Button(button).FindNode("chosen")->IsActive(); }
    // Input takes screen places, so the square's world position is converted by the camera that
    // sees the canvas.
    Vector2 ScreenPlaceOf(IntVector2 square) {
        return Root().Get<Canvas>()->SeenBy().WorldToScreen(ViewOf(At(square)).WorldPosition());
    }
    void TapSquare(IntVector2 square) {
        Input::Press(0, ScreenPlaceOf(square));
        // Press and release get a frame each, so that the game sees them as two separate inputs.
        Step();
        Input::Release(0, ScreenPlaceOf(square));
        Step();
    }
};

}  // namespace

TEST(PowerUpsTest, HammerIsSpentWhenItStrikes) {
    PowerUpStage stage(PowerUpStage::Show::Pictures);
    stage.Play();
    stage.SavePicture("power-ups");
    stage.Tap("hammer");
    EXPECT_TRUE(stage.IsAiming() && stage.IsChosen("hammer"));
    stage.SavePicture("power-ups-aiming");
    EXPECT_EQ(stage.recorded.Count<PowerUpSelectedEvent>(), 1u);
    stage.TapSquare({2, 2});
    // Aiming ends with the tap itself, while the hammer is taken from the count in the frames
    // after it: 3 before, 2 after.
    EXPECT_FALSE(stage.IsAiming() || stage.IsChosen("hammer"));
    stage.Step(3);
    EXPECT_EQ(stage.player->profiler.GetPowerupCount(PowerUp::Hammer), 2);
    EXPECT_EQ(HudStage::TextOf(*stage.Button("hammer").FindNode("availableItemsText")), "2");
    stage.Run(0.3f);
    EXPECT_TRUE(Scenes::FindNode("effectContainer")->FindNode("strike")->IsActive())
        << "hammer's strike effect is active, or it would make no sound";
}

TEST(PowerUpsTest, AreNotSpentAfterAllGoalsAreReached) {
    PowerUpStage stage;
    stage.Play();
    // This stack is not the one the hammer is aimed at below, {2, 2}.
    ActionUtilites::Lock<PhysicsKeyType>(*stage.At({5, 4}).CurrentTileStack());  // a piece still falls
    LevelStoppingSystem& stopping = *stage.controller->GetSystem<LevelStoppingSystem>();
    stopping.AddGoal(stage.controller->Memory().New<SimpleGoalType>(TypeOf<Honey>()), 1);
    // Covers the default bead goal as well as the honey goal just added.
    for (GoalTracker* goal : stopping.AllGoals()) goal->SetRemainingAmount(0);
    stage.Tap("hammer");
    stage.TapSquare({2, 2});
    // The same three frames in which a hammer is spent in the test above; here the count has to
    // stay at 3.
    stage.Step(3);
    EXPECT_FALSE(stage.IsAiming());
    EXPECT_EQ(stage.player->profiler.GetPowerupCount(PowerUp::Hammer), 3);
}

TEST(PowerUpsTest, ChoosingAnotherPowerUpReplacesTheFirst) {
    PowerUpStage stage;
    stage.Play();
    stage.Tap("hand");
    stage.TapSquare({0, 0});  // the hand has picked its first piece
    stage.Tap("broom");
    EXPECT_TRUE(stage.IsAiming() && stage.IsChosen("broom") && !stage.IsChosen("hand"));
    stage.Tap("hand");
    // {0, 1} is next to {0, 0}. Had the hand kept its earlier piece, this tap would complete a
    // swap and end the aiming.
    stage.TapSquare({0, 1});
    EXPECT_TRUE(stage.IsAiming()) << "hand has forgotten the piece it held before";
    stage.TapSquare({1, 1});
    EXPECT_FALSE(stage.IsAiming()) << "tap on a hole cancels the power-up";
    EXPECT_FALSE(stage.IsChosen("hand"));
}

TEST(PowerUpsTest, HandSwapsAdjacentPieces) {
    PowerUpStage stage;
    stage.Play();
    // Chooses the hand, lets touch make the gesture and returns how many hands it cost. Aiming
    // must be over as soon as the gesture is.
    const auto swap = [&](auto touch) {
        const int before = stage.player->profiler.GetPowerupCount(PowerUp::Hand);
        stage.Tap("hand");
        touch();
        EXPECT_FALSE(stage.IsAiming());
        stage.Step(3);
        return before - stage.player->profiler.GetPowerupCount(PowerUp::Hand);
    };
    // {0, 0} and {4, 4} are not adjacent, so the second tap makes no swap and picks a new first
    // piece. {4, 3} is next to that one and completes the swap, so three taps cost one hand.
    EXPECT_EQ(swap([&] {
                  for (const IntVector2 square : {IntVector2{0, 0}, IntVector2{4, 4}, IntVector2{4, 3}})
                      stage.TapSquare(square);
              }),
              1);
    // Gives the board time to settle before the next swap.
    stage.Run(5);
    // A drag picks the piece and its vertical neighbour in one gesture and costs one hand as well.
    EXPECT_EQ(swap([&] { stage.Drag(stage.ScreenPlaceOf({3, 3}), {0, 40}); }), 1);
}

TEST(PowerUpsTest, PurchaseAddsThreeOrLeadsToTheShop) {
    // The number of coins the player is short of the price. With 0 the purchase uses up the whole
    // balance; with 1 it fails.
    for (const int missing : {0, 1}) {
        PowerUpStage stage;
        stage.player->profiler.SetPowerUpCount(PowerUp::Hammer, 0);
        stage.player->profiler.SetCoinCount(stage.player->profiler.GetPowerupPrice(PowerUp::Hammer) - missing);
        stage.Play();
        stage.Tap("hammer");
        EXPECT_EQ(stage.recorded.Count<PowerUpPurchaseOpenedEvent>(), 1u);
        // Accepts the offer to buy, which opened because the player has no hammer.
        stage.manager->GetPopup<Popup_ConfirmBox>()->OnButtonClick(true);
        stage.Step();
        if (missing == 0) {
            EXPECT_EQ(stage.player->profiler.CoinCount(), 0);
            EXPECT_EQ(stage.player->profiler.GetPowerupCount(PowerUp::Hammer), 3);
            EXPECT_TRUE(stage.IsAiming()) << "bought power-up can be aimed at once";
        } else {
            EXPECT_EQ(stage.recorded.Count<PowerUpPurchaseFailedEvent>(), 1u);
            // The failed purchase asks again with a confirm box; accepting this one leads to the
            // shop.
            stage.manager->GetPopup<Popup_ConfirmBox>()->OnButtonClick(true);
            EXPECT_EQ(stage.shops.pages, std::vector<std::string>{"PowerUp"});
            EXPECT_FALSE(stage.IsAiming());
        }
    }
}

// More may come from a package that is bought to continue a lost level.
TEST(PowerUpsTest, CountUpdatesWhenMoreArriveDuringTheLevel) {
    PowerUpStage stage;
    stage.player->profiler.SetPowerUpCount(PowerUp::Hammer, 0);
    stage.Play();
    stage.player->profiler.SetPowerUpCount(PowerUp::Hammer, 5);
    // The event makes the button read the count again, which was changed after Play had set the
    // button up.
    stage.events.Propagate(UpdateGUIEvent());
    EXPECT_EQ(HudStage::TextOf(*stage.Button("hammer").FindNode("availableItemsText")), "5");
}

TEST(PowerUpsTest, LockedPowerUpTellsItsUnlockLevel) {
    PowerUpStage stage;
    // Replaces the 40 set by the stage with a level below the hammer's unlock level of 7.
    stage.player->profiler.SetLastUnlockedLevel(5);
    stage.Play();
    stage.Tap("hammer");
    EXPECT_FALSE(stage.IsAiming());
    EXPECT_EQ(HudStage::TextOf(*stage.manager->GetPopup<Popup_ConfirmBox>()->GetNode().FindNode("messageText")),
              Localized("Message/Gameplay/PowerUpUnlockLevel", 7));
}

TEST(PowerUpsTest, ReservedGiftIsUsedBeforeOwnedPowerUps) {
    // With 0 owned, the gift alone must make the button usable, without an offer to buy. With 2
    // owned, the gift must go first and leave both.
    for (const int owned : {0, 2}) {
        PowerUpStage stage;
        stage.player->profiler.SetPowerUpCount(PowerUp::Broom, owned);
        // Reserved before Play, so that the button shows the gift's symbol from the start.
        stage.player->levelSession.PowerUpsReservedRewardsHandler.AddReservedReward(TypeOf<BroomPowerUpReward>());
        stage.Play();
        EXPECT_TRUE(stage.Button("broom").FindNode("reserverdRewardSymbol")->IsActive());
        stage.Tap("broom");
        stage.TapSquare({2, 2});
        stage.Step(3);
        EXPECT_EQ(stage.player->profiler.GetPowerupCount(PowerUp::Broom), owned);
        EXPECT_FALSE(stage.Button("broom").FindNode("reserverdRewardSymbol")->IsActive());
    }
}

TEST(PowerUpEffectsTest, CallBackWhenTheyStrike) {
    PowerUpStage stage(PowerUpStage::Show::Pictures);
    stage.Play();
    auto& port = *Scenes::Find<PowerUpActivationPresentationHandlerImp>();
    std::string notes;
    // Builds a callback that appends one letter, so that notes records which effects have called
    // back and in what order.
    const auto note = [&](char what) { return Delegate<>(port, [&notes, what] { notes += what; }); };

    port.HandleHammer(stage.At({3, 2}), note('h'));
    // The callback must wait for the strike instead of coming with the call; it is due within the
    // 0.8 seconds run below.
    EXPECT_EQ(notes, "");
    stage.Run(0.3f);
    stage.SavePicture("hammer");
    stage.Run(0.5f);
    EXPECT_EQ(notes, "h");

    std::vector<Ptr<CellStack>> row, column;
    for (int x = 0; x < 6; ++x) row.push_back(stage.At({x, 2}));
    for (int y = 0; y < 5; ++y) column.push_back(stage.At({3, y}));
    std::vector<IntVector2> swept;
    // Row and column cross at {3, 2}, so 6 + 5 = 11 squares are reported and that one appears
    // twice. The final callback comes once, after 1.8 seconds at most.
    port.HandleBroom(row, column, {port, [&](CellStack& square) { swept.push_back(square.Position()); }}, note('b'));
    stage.Run(0.4f);
    stage.SavePicture("broom");
    stage.Run(1.4f);
    EXPECT_EQ(swept.size(), 11u);
    EXPECT_EQ(std::ranges::count(swept, IntVector2(3, 2)), 2)
        << "broom sweeps its target square once in each direction";
    EXPECT_EQ(notes, "hb");

    port.HandleHand(stage.At({2, 3}), stage.At({3, 3}), note('s'));
    stage.Run(0.1f);
    stage.SavePicture("hand");
    stage.Run(0.5f);
    EXPECT_EQ(notes, "hbs");
}

TEST(PowerUpEffectsTest, BroomTakesEquallyLongAtALowFrameRate) {
    std::vector<float> durations;
    // One frame lasts about 0.017 seconds at 60 frames per second and 0.05 at 20. An effect that
    // advanced by frames instead of time would take about three times as long in the second run.
    for (const float framesPerSecond : {60.f, 20.f}) {
        PowerUpStage stage;
        stage.Play();
        auto& port = *Scenes::Find<PowerUpActivationPresentationHandlerImp>();
        std::vector<Ptr<CellStack>> row;
        for (int x = 0; x < 6; ++x) row.push_back(stage.At({x, 2}));
        bool isOver = false;
        port.HandleBroom(row, row, {}, {port, [&isOver] { isOver = true; }});
        float seconds = 0;
        // Adds up simulated time until the broom calls back. The limit of 9 seconds ends the loop
        // if it does not.
        for (; !isOver && seconds < 9; seconds += 1 / framesPerSecond) stage.GetRuntime().Step(1 / framesPerSecond);
        durations.push_back(seconds);
    }
    // The tolerance equals three frames of the slower run.
    EXPECT_NEAR(durations[0], durations[1], 0.15f);
}
