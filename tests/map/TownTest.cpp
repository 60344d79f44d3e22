#include "foundation/base/AssetReader.h"
#include "kit/Json.h"
#include "kit/ValueType.h"
#include "map/items/MapItemManager.h"
#include "tests/map/MapStage.h"

// What is known of the maps' items while they are closed is what stands on them.
TEST(TownTest, TheListOfItemsIsThatOfTheMaps) {
    MapStage stage;
    for (const MapItemsData& listed : stage.maps->items->MapsItems()) {
        stage.Open(listed.mapId);
        MapItemsData found{.mapId = listed.mapId, .userSelectItems = {}, .stateItems = {}};
        for (const Ref<MapItem_UserSelect>& item : stage.maps->items->CurrentMapUserSelectItems()) {
            const auto single = As<MapItem_UserSelect_Single>(item);
            found.userSelectItems.push_back({std::string(TypeOf(*item).ShortName()), item->GetItemId(),
                                             item->TotalNormalItems(), single && !single->Costs().empty()});
        }
        for (const Ref<MapItem_State>& item : stage.maps->items->CurrentMapStateItems()) {
            const auto single = As<MapItem_State_Single>(item);
            found.stateItems.push_back(
                {std::string(TypeOf(*item).ShortName()), item->GetItemId(), single ? single->InitIndex() : 0});
        }
        const auto sorted = [](MapItemsData data) {
            std::ranges::sort(data.userSelectItems, {}, &MapItemUserSelectMetadata::itemId);
            std::ranges::sort(data.stateItems, {}, &MapItemStateMetaData::itemId);
            return ToJson(data, JsonLayout::Indented);
        };
        EXPECT_EQ(sorted(listed), sorted(found));
    }
}

TEST(TownTest, ARuinComesBackToLife) {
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
            const bool isReplaced = std::ranges::any_of(
                map.userSelectItems, [&](const MapItemUserSelectMetadata& one) { return one.itemId == item.itemId; });
            const bool isGone = isReplaced || item.itemId == 8 || item.itemId == 20 || item.itemId == 23;
            stage.maps->items->SaveStateItemStateIndex(item.itemId, map.mapId, isGone ? 0 : item.itemId == 29 ? 3 : 2);
        }
        for (const MapItemUserSelectMetadata& item : map.userSelectItems)
            stage.maps->items->SaveUserSelectItemSelectedIndex(item.itemId, map.mapId, 0);
    }
    look("town-new");
    stage.Open("mill");
    stage.SavePicture("town-mill");
}
