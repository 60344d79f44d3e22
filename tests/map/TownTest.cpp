/*
 * Compares the maps with the data that describes them: the item list against the items each opened
 * map holds, and the drawing order around houses against the footprints in the picture data. The
 * last test saves pictures of the town before and after its items are rebuilt. Each test builds a
 * stage of its own, so saved choices are not passed on between them.
 */
#include "foundation/base/AssetReader.h"
#include "kit/Json.h"
#include "kit/ValueType.h"
#include "map/items/MapItemManager.h"
#include "map/scenery/MapPictures.h"
#include "tests/map/MapStage.h"

// The list of items that is used while a map is closed must match what stands on the map.
TEST(TownTest, ItemListMatchesTheMaps) {
    MapStage stage;
    for (const MapItemsData& listed : stage.maps->items->MapsItems()) {
        stage.Open(listed.mapId);
        MapItemsData found{.mapId = listed.mapId, .userSelectItems = {}, .stateItems = {}};
        for (const Ref<MapItem_UserSelect>& item : stage.maps->items->CurrentMapUserSelectItems()) {
            const auto single = As<MapItem_UserSelect_Single>(item);
            // Costs are noted just for single items; the cast gives null for other kinds, which
            // are listed as having none.
            found.userSelectItems.push_back({std::string(TypeOf(*item).ShortName()), item->GetItemId(),
                                             item->TotalNormalItems(), single && !single->Costs().empty()});
        }
        for (const Ref<MapItem_State>& item : stage.maps->items->CurrentMapStateItems()) {
            const auto single = As<MapItem_State_Single>(item);
            found.stateItems.push_back(
                {std::string(TypeOf(*item).ShortName()), item->GetItemId(), single ? single->InitIndex() : 0});
        }
        // Takes a copy, so the list itself stays untouched. Sorting by id makes the order of items
        // on the map irrelevant, and indented text shows which entry differs.
        const auto sorted = [](MapItemsData data) {
            std::ranges::sort(data.userSelectItems, {}, &MapItemUserSelectMetadata::itemId);
            std::ranges::sort(data.stateItems, {}, &MapItemStateMetaData::itemId);
            return ToJson(data, JsonLayout::Indented);
        };
        EXPECT_EQ(sorted(listed), sorted(found));
    }
}

TEST(TownTest, HousesCoverOnlyPeopleBehindThem) {
    MapStage stage;
    const State_Map& map = stage.Open("behestan");
    stage.Step();
    Node& walker = map.GetWorld().GetNode().AddChild("walker");
    // Has to come before the search below, which gathers what stands on the map by this script.
    walker.AddScript<Upright>().Set({}, 1);
    std::vector<const Node*> standing;
    for (const Ref<Upright>& one : map.GetWorld().GetNode().FindAll<Upright>()) standing.push_back(&one->GetNode());
    for (const char* name :
         {"bakery", "tea-house", "post-office", "flower-house", "workshop", "bandstand", "playground", "fountain"}) {
        const Node* house = Scenes::FindNode(std::string(name) + "-ruin")->FindNode("standing").Get();
        const MapPictures::Thing& thing = map.Pictures().things.at(name);
        // The order lists indices into the gathered nodes from back to front. The projection turns
        // each index into its node, so a later place means being drawn over the house.
        const auto isSeenAt = [&](float x, float z) {
            walker.SetWorldPosition({x, 0, z});
            const std::span<const int> order = map.GetWorld().BackToFront(standing);
            const auto place = [&](const Node* node) {
                return std::ranges::find(order, node, [&](int index) { return standing[std::size_t(index)]; });
            };
            return place(&walker) > place(house);
        };
        // The second component of these vectors holds the map's z. With a corner at (10, 20) and a
        // foot of (4, 2), the middle point is (12, 21): the walker is covered at z 22.5 and x 9.5,
        // and seen at z 19.5 and x 14.5.
        const Vector2 from{thing.x, thing.z}, to = from + thing.foot;
        for (const float part : {0.15f, 0.5f, 0.85f}) {  // at three points along each wall
            const Vector2 along = from + thing.foot * part;
            EXPECT_FALSE(isSeenAt(along.x, to.y + 0.5f)) << name << part;
            EXPECT_FALSE(isSeenAt(from.x - 0.5f, along.y)) << name << part;
            EXPECT_TRUE(isSeenAt(along.x, from.y - 0.5f)) << name << part;
            EXPECT_TRUE(isSeenAt(to.x + 0.5f, along.y)) << name << part;
        }
    }
}

TEST(TownTest, SavesPictures) {
    MapStage stage(MapStage::Show::Pictures);
    const auto look = [&](const std::string& name) {
        stage.Open("behestan");
        stage.Step();
        stage.SavePicture(name);
    };
    look("town-old");
    for (const MapItemsData& map : stage.maps->items->MapsItems()) {
        if (map.mapId != "behestan") continue;
        for (const MapItemStateMetaData& item : map.stateItems) {
            // A state item that shares its id with a selectable one gives way to it, so it goes to
            // state 0 like the four ids named below.
            const bool isReplaced = std::ranges::any_of(
                map.userSelectItems, [&](const MapItemUserSelectMetadata& one) { return one.itemId == item.itemId; });
            const bool isGone =
                isReplaced || item.itemId == 8 || item.itemId == 20 || item.itemId == 23 || item.itemId == 106;
            // The saved states count from the next opening, which the second look brings about.
            stage.maps->items->SaveStateItemStateIndex(item.itemId, map.mapId, isGone ? 0 : item.itemId == 29 ? 3 : 2);
        }
        for (const MapItemUserSelectMetadata& item : map.userSelectItems)
            stage.maps->items->SaveUserSelectItemSelectedIndex(item.itemId, map.mapId, 0);
    }
    look("town-new");
    stage.Open("mill");
    stage.SavePicture("town-mill");
}
