/*
 * These tests drive the popup in which a player chooses a look for a map item, mostly through
 * simulated touches on item 2 of "behestan", the bakery. The fixture stores the item's state and
 * look, opens the map, holds a finger on the item and waits until the selector accepts input. A
 * click then only tries a look on, while confirming stores it. The checks therefore compare what
 * the scene shows, what index is stored and how many keys are left.
 */
#include "foundation/base/Hears.h"
#include "map/camera/MapCameraController.h"
#include "map/selector/Popup_MapItemSelector.h"
#include "tests/map/MapStage.h"
#include "ui/menu/HudPresentationController.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/tutorial/Popup_Tutorial.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

struct MapItemSelectorTest : testing::Test {
    explicit MapItemSelectorTest(MapStage::Show show = MapStage::Show::Nothing) : stage(show) {}

    // State and look are saved before the map opens because items take their stored values when
    // their map is opened. State and chosen look are separate values, even though both use the
    // number 2 here.
    void OpenTown(int bakery = 0) {
        stage.maps->items->SaveStateItemStateIndex(2, "behestan", 0);
        stage.maps->items->SaveUserSelectItemSelectedIndex(2, "behestan", bakery);
        stage.Open("behestan");
        stage.Step();
    }
    // Projects a point two units above the item's origin. It is computed anew at each call because
    // the camera moves while a selector opens, so an earlier screen position may no longer hit the
    // item.
    Vector2 BakeryOnScreen() {
        const Camera& camera = stage.maps->maps->CurrentMap()->GetCameraController().GetMapCamera();
        return camera.WorldToScreen(stage.Select(2).GetNode().WorldPosition() + Vector3(0, 2, 0));
    }
    // The release uses the item's current screen position, not that of the press, and the last
    // step lets the game handle the release before the test goes on.
    void Hold(float seconds) {
        Input::Press(0, BakeryOnScreen());
        stage.Run(seconds);
        Input::Release(0, BakeryOnScreen());
        stage.Step();
    }
    Ptr<Popup_MapItemSelector> Selector() { return stage.manager->GetPopup<Popup_MapItemSelector>(); }
    int Stored() { return stage.maps->items->GetUserSelectItemSelectedIndex(2, "behestan"); }
    // Waits until the camera has arrived and the choice can be touched.
    void AwaitContents() {
        // The selector must already be open, since it is dereferenced without a check. The limit
        // of 600 frames turns a selector that never gets ready into a failed test instead of an
        // endless loop.
        for (int frame = 0; frame < 600 && !Selector()->IsUserInteractionPossible(); ++frame) stage.Step();
        stage.Run(0.2f);
    }

    MapStage stage;
};

struct MapItemSelectorPicturesTest : MapItemSelectorTest {
    MapItemSelectorPicturesTest() : MapItemSelectorTest(MapStage::Show::Pictures) {}
};

}  // namespace

TEST_F(MapItemSelectorTest, HoldingAnItemOpensItsSelector) {
    struct Listener : Living {
        void Count() { ++looks; }
        int looks = 0;
        Hears<LookChosenEvent> chosen{*this, &Listener::Count};
    };
    const Listener listener;
    OpenTown();
    // Holds of 0.1 and 0.3 seconds lie on either side of the time that opens the selector.
    Hold(0.1f);
    EXPECT_FALSE(Selector()) << "short tap does not open the selector";
    Hold(0.3f);
    ASSERT_TRUE(Selector());
    // Keeps hold of this very popup, because asking Selector() again would also accept a new one
    // that had replaced it.
    const Ref<Popup_MapItemSelector> opening = *Selector();
    Hold(0.3f);
    ASSERT_TRUE(opening) << "selector stays open when held again before the camera has arrived";
    AwaitContents();
    Selector()->OnSelectableItemButtonClicked(1);
    EXPECT_EQ(stage.Shown("bakery"), "lagoon");
    EXPECT_EQ(Stored(), 0) << "look is not stored before it is confirmed";
    // Leaving with Back returns the scene to the stored look 0, "terracotta", and sends no event.
    Selector()->Back();
    EXPECT_EQ(stage.Shown("bakery"), "terracotta");
    EXPECT_EQ(listener.looks, 0);

    // The same choice again, now confirmed with the button: index 1 is stored and exactly one
    // event arrives.
    Hold(0.3f);
    AwaitContents();
    Selector()->OnSelectableItemButtonClicked(1);
    stage.Tap("confirmButton");
    EXPECT_FALSE(Selector());
    EXPECT_EQ(Stored(), 1);
    EXPECT_EQ(listener.looks, 1);
}

TEST_F(MapItemSelectorTest, SelectorStaysClosedWhenAPopupOpensDuringTheHold) {
    OpenTown();
    Input::Press(0, BakeryOnScreen());
    stage.Run(0.1f);
    // The finger stays down throughout, for 0.4 seconds in all. That is longer than the hold that
    // opens the selector in the test above, so only the new popup can keep it closed.
    Popup_ConfirmBox::Tell("A story begins", {});
    stage.Run(0.3f);
    EXPECT_FALSE(Selector());
}

TEST_F(MapItemSelectorTest, SelectorBarDoesNotCoverItsItem) {
    OpenTown();
    const Camera& camera = stage.maps->maps->CurrentMap()->GetCameraController().GetMapCamera();
    for (const Ref<MapItem_UserSelect>& item : stage.maps->items->CurrentMapUserSelectItems()) {
        stage.manager->OpenPopup<Popup_MapItemSelector>(*item, true, Delegate<int>(), Delegate<bool>());
        AwaitContents();
        const Node& bar = *Selector()->GetNode().FindNode("bar");
        // Compares the item's origin on the screen with the upper edge of the bar, which is its
        // centre plus half its height.
        EXPECT_GT(camera.WorldToScreen(item->GetNode().WorldPosition()).y, bar.AnchoredPosition().y + bar.Size().y / 2)
            << item->GetNode().Name();
        // Ends this selector so that the next round's AwaitContents and Selector() deal with the
        // popup of the next item.
        Selector()->OnConfirmClick(false);
    }
}

TEST_F(MapItemSelectorPicturesTest, LooksAreBoughtWithKeys) {
    OpenTown();
    // Look 2 costs five keys: four are too few and must stay untouched, while seven leave two.
    stage.player->profiler.SetKeyCount(4);
    const Ptr<HudPresentationController> menu =
        stage.Stage::Open<HudPresentationController>("Moldes/parts/MenuResourceHud");
    Hold(0.3f);
    AwaitContents();
    stage.SavePicture("item-selector");
    Selector()->OnSelectableItemButtonClicked(2);
    stage.Run(0.2f);
    stage.SavePicture("item-selector-price");
    EXPECT_FALSE(Scenes::FindNode("confirmButton")->Get<Button>()->IsInteractable());
    stage.Tap("buyButton");
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "player is told that four keys are not enough";
    // Closes the message so that the buy button can be tapped again.
    stage.manager->ClosePopup(false);
    EXPECT_EQ(stage.player->profiler.KeyCount(), 4);

    stage.player->profiler.SetKeyCount(7);
    stage.Tap("buyButton");
    EXPECT_EQ(stage.player->profiler.KeyCount(), 2);
    // The counter on the screen must follow the purchase as well as the stored number.
    EXPECT_EQ(menu->GetNode().FindNode("keys")->Find<Text>()->GetText(), "2");
    EXPECT_TRUE(Scenes::FindNode("confirmButton")->Get<Button>()->IsInteractable());
    stage.Tap("confirmButton");
    EXPECT_EQ(Stored(), 2);
    const auto available =
        stage.maps->purchases->GetItemsPurchaseCondition(*As<MapItem_UserSelect_Single>(stage.Select(2)));
    EXPECT_EQ(available, (std::vector<bool>{true, true, true}));
}

TEST_F(MapItemSelectorTest, ConfirmTutorialAppearsOnlyForOwnedLooks) {
    // The tutorial manager is put into the scene before the selector opens, so that it is there
    // when the tutorial is due.
    Scenes::Root().AddChild("tutorials").AddScript<TutorialManager>();
    OpenTown();
    stage.manager->OpenPopup<Popup_MapItemSelector>(stage.Select(2), false, Delegate<int>(), Delegate<bool>());
    AwaitContents();
    // Waits 0.2 seconds before it looks, which gives the tutorial time to open or close after a
    // click.
    const auto isTutorialShown = [this] {
        stage.Run(0.2f);
        return bool(stage.manager->GetPopup<Popup_Tutorial>());
    };
    EXPECT_TRUE(isTutorialShown()) << "tutorial explains how to choose a look";
    const Button& tick = *Scenes::FindNode("confirmButton")->Get<Button>();
    EXPECT_FALSE(tick.IsInteractable()) << "tick is grey while the tutorial keeps touches away from it";
    // Look 2 still has to be bought and look 1 is owned, so clicking them in turn must hide and
    // show the tutorial each time.
    Selector()->OnSelectableItemButtonClicked(2);
    EXPECT_FALSE(isTutorialShown()) << "tutorial is hidden for a look that still costs keys";
    Selector()->OnSelectableItemButtonClicked(1);
    EXPECT_TRUE(isTutorialShown());
    EXPECT_TRUE(tick.IsInteractable());
    Selector()->OnSelectableItemButtonClicked(2);
    EXPECT_FALSE(isTutorialShown());
}

TEST_F(MapItemSelectorTest, OldPurchasesMoveToTheMapThatSellsTheItem) {
    // The old key names no map. After the restart the purchase must be found under "behestan" and
    // the old key must be gone.
    stage.store.SetInt("PurchasableItem_2_2", 1);
    // Without this marker the conversion runs again when Restart builds the map services anew.
    stage.store.DeleteKey("PurchasableItemsDataConversion");
    stage.Restart();
    EXPECT_TRUE(stage.maps->purchases->IsItemAlreadyPurchased("behestan", 2, 2));
    EXPECT_FALSE(stage.store.HasKey("PurchasableItem_2_2"));
}
