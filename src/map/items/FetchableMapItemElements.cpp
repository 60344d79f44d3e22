/*
 * Groups looks by map item in memory and keeps them all as JSON in one persistent string. The
 * constructor fills the memory from that string; a new registration passes through the same Insert
 * and writes the whole string again. Creating an element is separate from this: it places a loader
 * template and hands it the look.
 */
#include "map/items/FetchableMapItemElements.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/PersistentTypes.h"
#include "kit/Json.h"
#include "kit/ValueType.h"
#include "map/MapLogTag.h"
#include "map/items/MapItem_Element_FetchableLoader.h"
#include "runtime/templates/Template.h"

namespace {

const PersistentString storedElements("UserSelectFetchableElementsData");

// The stored form is one flat list. The grouping is not written, as each entry carries the ids
// from which Insert rebuilds it.
struct FetchableMapItemElementsDataSerializationWrap {
    std::vector<FetchableMapItemElementData> fetchableMapItemsData;

    void Describe(Fields& field) { field("fetchableMapItemsData", fetchableMapItemsData); }
};

}  // namespace

void FetchableMapItemElementData::Describe(Fields& field) {
    field("mapId", mapId);
    field("itemId", itemId);
    field("iconReference", iconReference);
    field("elementMoldeReference", elementMoldeReference);
}

FetchableMapItemElementsController::FetchableMapItemElementsController() {
    const std::string text = storedElements.Get();
    if (text.empty()) return;
    FetchableMapItemElementsDataSerializationWrap stored;
    if (const JsonResult result = FromJson(text, stored); !result)  // whatever could be read is used
        DebugPro::LogError<MapLogTag>(
            fmt::format("Some looks in the stored UserSelectFetchableElementsData cannot be read: {}", result.Text()));
    // Insert does not save, so loading writes nothing back, and repeated entries in the text are
    // dropped.
    for (const FetchableMapItemElementData& data : stored.fetchableMapItemsData) Insert(data);
}

std::string FetchableMapItemElementsController::GetElementGeneralId(std::string_view mapId, int itemId) {
    // Map "park" and item 7 give "park_7". The reading and writing methods must all use this key.
    return fmt::format("{}_{}", mapId, itemId);
}

bool FetchableMapItemElementsController::Insert(const FetchableMapItemElementData& data) {
    const std::string id = GetElementGeneralId(data.mapId, data.itemId);
    // An existing list is left as it is. Only a new id goes into generalIds, so it stands there
    // once and has a list in the map.
    const auto [list, isNew] = userSelectFetchableElements.try_emplace(id);
    if (isNew) generalIds.push_back(id);
    // Equality covers all four fields, so the same template with another icon counts as another
    // look.
    if (std::ranges::find(list->second, data) != list->second.end()) return false;
    list->second.push_back(data);
    return true;
}

void FetchableMapItemElementsController::RegisterUserSelectFetchableElement(const FetchableMapItemElementData& data) {
    if (Insert(data)) Save();
}

void FetchableMapItemElementsController::Save() const {
    FetchableMapItemElementsDataSerializationWrap stored;
    // Follows generalIds because the map itself is sorted by key. Looks of one item come out
    // together: added as A1, B1, A2, they are stored as A1, A2, B1.
    for (const std::string& id : generalIds)
        for (const FetchableMapItemElementData& data : userSelectFetchableElements.at(id))
            stored.fetchableMapItemsData.push_back(data);
    storedElements.Set(ToJson(stored));
}

bool FetchableMapItemElementsController::HasUserSelectFetchableElement(std::string_view mapId, int itemId) const {
    // The key alone is enough, since Insert never leaves a new list empty.
    return userSelectFetchableElements.contains(GetElementGeneralId(mapId, itemId));
}

std::vector<FetchableMapItemElementData> FetchableMapItemElementsController::GetUserSelectFetchableElements(
    std::string_view mapId, int itemId) const {
    const auto found = userSelectFetchableElements.find(GetElementGeneralId(mapId, itemId));
    return found == userSelectFetchableElements.end() ? std::vector<FetchableMapItemElementData>() : found->second;
}

Ptr<MapItem_Element> FetchableMapItemElementsController::CreateFetchableMapItemWithLoader(
    Node& parent, const FetchableMapItemElementData& data) const {
    const Ptr<const Template> loader = Template::Find("Moldes/map/FetchableLoader");
    // The result is null if the template is not found or cannot be placed, so callers have to
    // check it.
    const Ptr<MapItem_Element_FetchableLoader> placed =
        loader ? loader->Place<MapItem_Element_FetchableLoader>(parent) : nullptr;
    if (placed) placed->Setup(data);
    return placed;
}
