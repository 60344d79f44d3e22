/*
 * These tests check how map items turn stored indices into visible elements, and how a change of
 * one item spreads to followers, group members and related items. Most of them save values through
 * MapItemManager, open a map so that the items read them, and then compare the names of the shown
 * elements with the stored values. Changes made directly on an item also count callbacks, because
 * whoever waits for a change must be called back even if nothing could be shown. An expected error
 * is announced before the step that logs it.
 */
#include "foundation/base/KeyValueStore.h"
#include "runtime/interface/Canvas.h"
#include "runtime/storage/AssetFile.h"
#include "tests/map/MapStage.h"
#include "tests/support/ExpectedErrors.h"

namespace {

struct MapItemsTest : testing::Test {
    MapStage stage;
    Waiting waiting;
};

}  // namespace

TEST_F(MapItemsTest, ItemsShowTheirStoredState) {
    stage.Open("test");
    EXPECT_EQ(stage.Shown("single"), "part") << "item without a stored state shows its first look";
    EXPECT_EQ(stage.Shown("selector"), "") << "selector shows nothing before a look is chosen";
    stage.State(1).Save(0);
    stage.Select(20).Save(1);
    EXPECT_EQ(stage.StoredOption(25), 1) << "follower stores the same option";

    // Opening the map again proves that the looks come from the store and not from what the items
    // still remembered.
    stage.Open("test");
    EXPECT_EQ(stage.Shown("single"), "");
    EXPECT_EQ(stage.Shown("selector"), "second");
    EXPECT_EQ(stage.Shown("follower"), "second");
    EXPECT_EQ(MapItemManager::GetStateItemStateIndexStatic(1, "test", 1), 0);
    // The key is made of map and item number. The fallback 5 differs from the saved 0, so a
    // missing key would be noticed.
    EXPECT_EQ(stage.store.GetInt("mapItemStateIndex_test_1", 5), 0);

    // The callback has come by the time ShowElement returns, although the change is animated: no
    // frame runs before the check.
    stage.Select(20).ShowElement(2, Changing::Animated, waiting.Call());
    EXPECT_EQ(waiting.calls, 1);
    EXPECT_EQ(stage.Shown("selector"), "third");
    stage.Select(20).ShowElement(-1, Changing::AtOnce, waiting.Call());
    EXPECT_EQ(waiting.calls, 2) << "callback is called after hiding an item, too";
    EXPECT_EQ(stage.Shown("selector"), "");
}

TEST_F(MapItemsTest, LoadedElementsExistOnlyWhileShown) {
    stage.Open("test");
    EXPECT_EQ(Scenes::FindNode("loaded")->ChildCount(), 2u);
    stage.State(2).ShowState(0, Changing::AtOnce, waiting.Call());
    // Removed nodes are counted only after a frame has passed.
    stage.Step();
    EXPECT_EQ(Scenes::FindNode("loaded")->ChildCount(), 0u);
    // Asking for the state that is already shown must still call back, hence two calls.
    stage.State(2).ShowState(0, Changing::AtOnce, waiting.Call());
    EXPECT_EQ(waiting.calls, 2);

    // Each option replaces the element of the one before, so the node has one child at most, and
    // -1 leaves none. Three more calls make five.
    for (const int option : {0, 1, -1}) {
        stage.Select(40).ShowElement(option, Changing::AtOnce, waiting.Call());
        stage.Step();
        EXPECT_EQ(Scenes::FindNode("dynamic")->ChildCount(), option < 0 ? 0u : 1u);
    }
    EXPECT_EQ(waiting.calls, 5);
    // An unknown option is logged but still calls back, otherwise a story waiting for the item
    // would hang.
    ExpectError("try to show element with index of 2 that doesn't exists in dynamic user select.");
    stage.Select(40).ShowElement(2, Changing::Animated, waiting.Call());
    EXPECT_EQ(waiting.calls, 6);
}

TEST_F(MapItemsTest, FigureOfAChangeIsRemovedByTheNextChange) {
    SetDownloadedAssets("tests/map/assets/downloaded");
    stage.Open("test");
    Node& home = *Scenes::FindNode("dynamic");
    // The element is placed below a node of the test map, whose children are then counted: the
    // element alone makes one, the element with its figure two.
    MapItem_Element& element = *Template::Find("../tests/map/assets/LinkedElement")->Place<MapItem_Element>(home);
    const CanvasGroup& look = *element.GetNode().Get<CanvasGroup>();
    element.ShowElementState(1, Changing::Animated, waiting.Call());
    stage.Run(0.3f);
    EXPECT_EQ(waiting.calls, 1);
    EXPECT_GT(look.Alpha(), 0) << "element fades in while the figure plays";
    // The second change starts while the figure of the first may still be there. The count stays
    // at two, not three, and the element is invisible again because its fade starts anew.
    element.ShowElementState(1, Changing::Animated, waiting.Call());
    stage.Run(0.1f);
    EXPECT_EQ(look.Alpha(), 0);
    EXPECT_EQ(home.ChildCount(), 2u);
    element.ShowElementState(0, Changing::AtOnce, waiting.Call());
    EXPECT_EQ(home.ChildCount(), 1u) << "figure is removed when the element changes without animation";
    stage.Run(0.1f);
    EXPECT_EQ(waiting.calls, 3);
    // The folder is set for the whole program, so it is reset for the tests that follow.
    SetDownloadedAssets({});
}

TEST_F(MapItemsTest, ItemShowsItsFirstLookIfTheChosenOneIsMissing) {
    stage.maps->items->SaveUserSelectItemSelectedIndex(20, "test", 7);
    // The follower takes the option of item 20, so both items report the missing look 7.
    for (const char* item : {"selector", "follower"})
        ExpectError(std::string("index of 7 that doesn't exists in ") + item);
    stage.Open("test");
    EXPECT_EQ(stage.Shown("selector"), "first");
}

TEST_F(MapItemsTest, ItemShowsItsLastLookIfItsStateIsOfALaterVersion) {
    // State 9 lies beyond the oven's last state, so its child "2" is shown and child "1" is not.
    stage.maps->items->SaveStateItemStateIndex(3, "behestan", 9);
    stage.Open("behestan");
    const Node& oven = *Scenes::FindNode("oven");
    EXPECT_FALSE(oven.FindNode("1")->IsActive());
    EXPECT_TRUE(oven.FindNode("2")->IsActive());
}

TEST_F(MapItemsTest, GroupMembersChangeOneAfterAnother) {
    MapItemManager& items = *stage.maps->items;
    items.SaveStateItemStateIndex(10, "test", 3);  // saved without touching the group's members
    items.SaveStateItemStateIndex(12, "test", 2);
    items.SaveUserSelectItemSelectedIndex(30, "test", 2);
    items.SaveUserSelectItemSelectedIndex(32, "test", 0);
    stage.Open("test");
    // Members 11 and 13 had nothing stored and take state 3 from group 10, while 12 keeps its
    // saved 2. StoredState would give -7 if nothing had been written.
    EXPECT_EQ(stage.StoredState(11), 3);
    EXPECT_EQ(stage.StoredState(12), 2) << "group member with a state of its own keeps it";
    EXPECT_EQ(stage.StoredState(13), 3);
    // The selectors work alike: group 30 passes on option 2, "third", and member 32 keeps its own
    // option 0, "first".
    EXPECT_EQ(stage.Shown("selectors"), "third first third");

    // The parts disappear one by one: three at first, two after 0.1 seconds and none after 0.5.
    // The callback comes once, for the whole group.
    stage.State(10).ShowState(0, Changing::Animated, waiting.Call());
    EXPECT_EQ(stage.Shown("group"), "part part part");
    stage.Run(0.1f);
    EXPECT_EQ(stage.Shown("group"), "part part");
    EXPECT_EQ(waiting.calls, 0);
    stage.Run(0.4f);
    EXPECT_EQ(stage.Shown("group"), "");
    EXPECT_EQ(waiting.calls, 1);
}

TEST_F(MapItemsTest, RelatedItemsFollowTheChosenOption) {
    MapItemManager& items = *stage.maps->items;
    items.SaveStateItemStateIndex(21, "test", 4);
    stage.Open("test");
    EXPECT_EQ(stage.StoredState(21), 4) << "related item keeps its state until an option is chosen";
    // No option of item 20 is chosen yet, so there is no related item to show. The call logs this
    // and still calls back.
    ExpectError("Map Item state Related Error (Show State)");
    stage.State(21).ShowState(1, Changing::Animated, waiting.Call());
    EXPECT_EQ(waiting.calls, 1);

    // With option 1, item 21 itself drops to -1, item 22 gets state 0 and item 23 gets state 4.
    // Option 2 below moves this on by one: 23 gets 0 and 24 gets 4.
    items.SaveUserSelectItemSelectedIndex(20, "test", 1);
    stage.Open("test");
    EXPECT_EQ(stage.StoredState(21), -1);
    EXPECT_EQ(stage.StoredState(22), 0);
    EXPECT_EQ(stage.StoredState(23), 4);
    EXPECT_EQ(stage.Shown("related2"), "part");

    MapItem_State_Related& related = *As<MapItem_State_Related>(stage.State(21));
    related.HideCurrentState(true);
    EXPECT_EQ(stage.Shown("related"), "");
    // Passes on the new option directly, without opening the map again.
    related.UpdateSelectedState(2);
    EXPECT_EQ(stage.Shown("related3"), "part");
    EXPECT_EQ(stage.StoredState(23), 0);
    EXPECT_EQ(stage.StoredState(24), 4);
}

TEST_F(MapItemsTest, OldValuesWithoutAMapMoveToTheFirstMap) {
    stage.assets.texts["map/items"] = R"({"mapsItemsData": [
        {"mapId": "test", "userSelectItems": [{"itemId": 5}]},
        {"mapId": "behestan", "userSelectItems": [{"itemId": 7}], "stateItems": [{"itemId": 7}]}]})";
    // The services are rebuilt to read the item list above. The old values are stored only
    // afterwards, so they must be moved later than that, by the time they are read below.
    stage.Restart();
    stage.store.SetInt("mapItemSelectedIndex_7", 2);
    stage.store.SetInt("mapItemStateIndex_7", 3);
    stage.store.SetInt("mapItemSelectedIndex_5", 1);
    stage.Open("test");
    MapItemManager& items = *stage.maps->items;
    EXPECT_EQ(items.GetUserSelectItemSelectedIndex(7, "behestan"), 2);
    EXPECT_EQ(items.GetStateItemStateIndex(7, "behestan", 0), 3);
    EXPECT_FALSE(stage.store.HasKey("mapItemStateIndex_7"));
    EXPECT_TRUE(stage.store.HasKey("mapItemSelectedIndex_5")) << "old value for an item of another map is not moved";

    // After the reset no option is chosen, which reads as -1, and a state reads as the fallback
    // that the caller passes, here 1.
    items.ResetMapItems();
    EXPECT_EQ(items.GetUserSelectItemSelectedIndex(7, "behestan"), -1);
    EXPECT_EQ(items.GetStateItemStateIndex(7, "behestan", 1), 1);
}
