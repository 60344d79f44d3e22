/*
 * Writes the town's state into a save and puts it back, with one handler for each part: people,
 * items, maps, bought items and tasks. Lists are packed into one text under one key, while the
 * coordinates of people get a key each. Restoring mostly adds to or overwrites what the device
 * has; only the tasks are reset first. A list that is required but missing, or an entry that is
 * not a number where one is needed, throws and so ends the restore at that point.
 */
#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/PersistentTypes.h"
#include "kit/Numbers.h"
#include "kit/Text.h"
#include "map/MapManager.h"
#include "map/items/MapItemManager.h"
#include "map/people/MapCharactersManager.h"
#include "map/selector/MapItemPurchaseManager.h"
#include "map/story/TaskManager.h"
#include "server/cloud/save/PaidGoods.h"

// The town: what is restored, chosen and bought, and where its people stand.

namespace {

MapItemPurchaseManager& Purchases() { return ServiceLocator::Find<MapItemPurchaseManager>(); }

// --- Lists in texts: "id:index:map,id:index:map"

std::string Joined(const std::vector<std::string>& entries) { return fmt::format("{}", fmt::join(entries, ",")); }

int Number(const std::string& text) {
    if (const auto number = ToNumber<int>(text)) return *number;
    throw std::runtime_error("the save has this in place of a number: " + text);
}

// The order of the members matters: the loops below unpack entries as map, item, index, while the
// text starts with the item. "12:3:town" is item 12 with index 3 on the map "town". For bought
// items, the index is the option.
struct ItemEntry {
    std::string map;
    int item;
    int index;
    bool operator==(const ItemEntry&) const = default;
};
std::string ToText(const ItemEntry& entry) { return fmt::format("{}:{}:{}", entry.item, entry.index, entry.map); }

std::vector<ItemEntry> ItemEntriesIn(const std::string& text) {
    std::vector<ItemEntry> entries;
    for (const std::string& one : Split(text, ",")) {
        // An empty list is saved as an empty text, which must not count as a broken entry.
        if (one.empty()) continue;
        const std::vector<std::string> parts = Split(one, ":");
        if (parts.size() < 2) throw std::runtime_error("the save has this in place of a map item: " + one);
        // Older saves name no map, as there was only one.
        const std::string map = parts.size() > 2 ? parts[2] : Maps().DefaultMapId();
        entries.push_back({map, Number(parts[0]), Number(parts[1])});
    }
    return entries;
}

// --- People

// A position or a scale, which is saved for each person on each map.
struct SavedVector {
    std::string_view prefix;
    Vector3 unset;  // the default, which is not restored
    // Pointers to the getter and the setter, so that the same loops serve positions and scales.
    // Another vector for each person needs only one more row in the table.
    Vector3 (MapCharactersManager::*get)(CharacterName, std::string_view) const;
    void (MapCharactersManager::*set)(CharacterName, Vector3, std::string_view);
};
const SavedVector savedVectors[] = {
    {"characterPos_",
     {0, -500, 0},
     &MapCharactersManager::GetCharacterStartPositionAtMap,
     &MapCharactersManager::SetCharacterStartPositionAtMap},
    {"characterScale_",
     {1, 1, 1},
     &MapCharactersManager::GetCharacterStartScaleAtMap,
     &MapCharactersManager::SetCharacterStartScaleAtMap},
};
// With the map "town" and a person named Anna, this gives "characterPos_town_anna". With an empty
// map it gives "characterPos_anna", the form of older saves.
std::string PersonKey(const SavedVector& kind, std::string_view map, CharacterName name) {
    return fmt::format("{}{}{}{}", kind.prefix, map, map.empty() ? "" : "_", Lowered(NameOf(name)));
}

class CharactersDataHandler : public ICloudDataHandler {
    void CollectData(JsonCloudDataStorage& storage) const override {
        for (const MapMetaData& map : Maps().MapsMetadata())
            for (const auto& [name, text] : NamesOf(CharacterName()))
                for (const SavedVector& kind : savedVectors) {
                    const Vector3 value = (People().*kind.get)(name, map.mapId);
                    const std::string key = PersonKey(kind, map.mapId, name);
                    // The mixed case of "_x", "_Y" and "_Z" belongs to the stored keys. `Spread`
                    // has to spell them the same way, or it finds only defaults.
                    storage.SetFloat(key + "_x", value.x);
                    storage.SetFloat(key + "_Y", value.y);
                    storage.SetFloat(key + "_Z", value.z);
                }
    }
    void SpreadData(const JsonCloudDataStorage& storage) const override {
        // This comes before the loop, so that values saved with the default map's name overwrite
        // those saved without one.
        Spread(storage, "", Maps().DefaultMapId());  // older saves do not name the map
        for (const MapMetaData& map : Maps().MapsMetadata()) Spread(storage, map.mapId, map.mapId);
    }
    static void Spread(const JsonCloudDataStorage& storage, std::string_view savedMap, std::string_view map) {
        for (const auto& [name, text] : NamesOf(CharacterName()))
            for (const SavedVector& kind : savedVectors) {
                const std::string key = PersonKey(kind, savedMap, name);
                // A missing coordinate takes its default. If only x = 3 is saved for a position,
                // the result is (3, -500, 0), which is restored. If all three are missing, the
                // result equals `unset`, and the person stays as the device has them.
                const Vector3 value(storage.GetFloat(key + "_x", kind.unset.x),
                                    storage.GetFloat(key + "_Y", kind.unset.y),
                                    storage.GetFloat(key + "_Z", kind.unset.z));
                if ((value - kind.unset).Length() >= 1e-5f) (People().*kind.set)(name, value, map);
            }
    }
};

// --- Items

class MapItemDataHandler : public ICloudDataHandler {
    void CollectData(JsonCloudDataStorage& storage) const override {
        std::vector<std::string> chosen, states;
        for (const MapItemsData& map : MapItems().MapsItems()) {
            for (const MapItemUserSelectMetadata& item : map.userSelectItems) {
                const int index = MapItems().GetUserSelectItemSelectedIndex(item.itemId, map.mapId);
                chosen.push_back(ToText({map.mapId, item.itemId, index}));
            }
            for (const MapItemStateMetaData& item : map.stateItems) {
                // Items of other types are left out of the save, so a restore does not touch their
                // state.
                if (item.itemType != "MapItem_State_Single") continue;
                const int state = MapItems().GetStateItemStateIndex(item.itemId, map.mapId, item.initIndex);
                states.push_back(ToText({map.mapId, item.itemId, state}));
            }
        }
        storage.SetString("mapItemUserSelect", Joined(chosen));
        storage.SetString("mapItemState", Joined(states));
    }
    void SpreadData(const JsonCloudDataStorage& storage) const override {
        // The text must exist, even if it is empty: without a default, `GetString` throws. The
        // same holds for the states below.
        for (const auto& [map, item, index] : ItemEntriesIn(storage.GetString("mapItemUserSelect")))
            MapItems().SaveUserSelectItemSelectedIndex(item, map, index);
        for (const auto& [map, item, index] : ItemEntriesIn(storage.GetString("mapItemState")))
            MapItems().SaveStateItemStateIndex(item, map, index);
    }
    // No item goes back to an earlier state, as stories may have changed the saved ones.
    void AddPurchase(const PaidChange& bought, JsonCloudDataStorage& save) const override {
        // The change holds only values that differ, so both texts are missing if the purchase
        // changed no state. Both lists are then empty, and the save keeps its states.
        const std::vector<ItemEntry> before = ItemEntriesIn(bought.before.GetString("mapItemState", ""));
        std::vector<ItemEntry> changed = ItemEntriesIn(bought.after.GetString("mapItemState", ""));
        // Leaves the entries that the purchase changed. From "7:0:town,8:1:town" to
        // "7:2:town,8:1:town", only item 7 with state 2 remains.
        std::erase_if(changed, [&](const ItemEntry& one) { return std::ranges::count(before, one) > 0; });
        std::vector<std::string> states;
        // Goes through the save's own entries, so a changed item that the save does not list is
        // not added. If the purchase brought item 7 to state 2, a saved state 1 becomes 2, but a
        // saved 3 stays 3.
        for (ItemEntry& saved : ItemEntriesIn(save.GetString("mapItemState"))) {
            for (const auto& [map, item, index] : changed)
                if (map == saved.map && item == saved.item) saved.index = std::max(saved.index, index);
            states.push_back(ToText(saved));
        }
        // The key is already taken in this save, so `SetString` would throw here.
        save.Replace("mapItemState", Joined(states));
    }
};

class PaidMapItemDataHandler : public ICloudDataHandler {
    void CollectData(JsonCloudDataStorage& storage) const override {
        std::vector<std::string> bought;
        for (const MapItemsData& map : MapItems().MapsItems())
            for (const MapItemUserSelectMetadata& item : map.userSelectItems)
                for (int option = item.elementsCount; item.hasPurchasable && option >= 0; --option)
                    if (Purchases().IsItemAlreadyPurchased(map.mapId, item.itemId, option))
                        bought.push_back(ToText({map.mapId, item.itemId, option}));
        storage.SetString("purchasedMapItem", Joined(bought));
    }
    void SpreadData(const JsonCloudDataStorage& storage) const override {
        // Only marks options as bought and takes none back, so what was bought on this device
        // remains.
        for (const auto& [map, item, option] : ItemEntriesIn(storage.GetString("purchasedMapItem")))
            Purchases().SetItemPurchased(map, item, option);
    }
};

// --- Maps and tasks

class MapManagerDataHandler : public ICloudDataHandler {
    void CollectData(JsonCloudDataStorage& storage) const override {
        std::vector<std::string> maps;
        // Locked maps are listed too, as in "town:True,beach:False".
        for (const MapMetaData& map : Maps().MapsMetadata())
            maps.push_back(fmt::format("{}:{}", map.mapId, Maps().IsMapUnlocked(map.mapId) ? "True" : "False"));
        storage.SetString("LastLoadedMap", Maps().GetLastLoadedMapId());
        storage.SetString("MapsUnlockStatus", Joined(maps));
    }
    void SpreadData(const JsonCloudDataStorage& storage) const override {
        const std::string lastMap = storage.GetString("LastLoadedMap", "NOTHING");
        // A save without a last map is taken to hold nothing about maps, so the unlocked maps are
        // not read either.
        if (lastMap == "NOTHING") return;
        Maps().RestoreLastLoadedMapId(lastMap);
        // Maps are only ever unlocked here. An entry with "False" does not lock a map that is open
        // on this device, and an entry without a colon is skipped.
        for (const std::string& entry : Split(storage.GetString("MapsUnlockStatus", ""), ","))
            if (const std::vector<std::string> parts = Split(entry, ":");
                parts.size() > 1 && Lowered(parts[1]) == "true")
                Maps().SetMapUnlocked(parts[0]);
    }
};

class TaskManagerDataHandler : public ICloudDataHandler {
    void CollectData(JsonCloudDataStorage& storage) const override {
        std::vector<std::string> done;
        for (const TaskConfig* task : Tasks().GetAllDoneTasks()) done.push_back(fmt::to_string(task->id));
        storage.SetInt("currentDay", Tasks().CurrentDay());
        storage.SetString("taskConfig", Joined(done));
    }
    void SpreadData(const JsonCloudDataStorage& storage) const override {
        // Both values are read before the reset, so that a save that lacks one throws while the
        // tasks are still untouched.
        const int day = storage.GetInt("currentDay");
        const std::string tasks = storage.GetString("taskConfig");
        // Otherwise tasks that only the previous player had done would stay done, without the changes of their stories.
        Tasks().ResetTasks();
        Tasks().SetCurrentDay(day);
        if (tasks.empty()) return;
        const std::vector<std::string> done = Split(tasks, ",");
        for (const std::string& id : done) Tasks().SaveTaskDone(Number(id));
        // The tasks "1,2,3" give a count of 2.
        PersistentInt("DoneTasksCount").Set(int(done.size()) - 1);  // the opening scene does not count
    }
};

}  // namespace

// A handler takes part in saving and restoring only if it is added here. All handlers write into
// one storage, so their keys must differ from each other.
void AddMapDataHandlers(CloudDataHandlers& handlers) {
    handlers.push_back(std::make_unique<CharactersDataHandler>());
    handlers.push_back(std::make_unique<MapItemDataHandler>());
    handlers.push_back(std::make_unique<MapManagerDataHandler>());
    handlers.push_back(std::make_unique<PaidMapItemDataHandler>());
    handlers.push_back(std::make_unique<TaskManagerDataHandler>());
}
