/*
 * Downloads the assets of an event and remembers which event uses which, so that they can be
 * deleted when it is over. PrepareAssets starts a chain in which each step calls PrepareNext for
 * the following asset, and Track records the event once the chain has reached its end. The
 * constructor loads these records, and Save writes them all back after a change.
 */
#include "liveops/core/FetchableEventAssetManager.h"

#include <algorithm>
#include <fmt/format.h>
#include <set>

#include "economy/shop/IMarketManager.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/TimeScheduler.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "foundation/platform/FetchableAssets.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"

namespace {

constexpr float TimeOut = 60;  // seconds for each asset

const PersistentInt storedCount("AssetTracker_EventAssetReferencesCount_V1");
// A damaged value could delay the start of the game for hours.
int StoredCount() { return std::min(storedCount.Get(), 1000); }

struct StoredList {
    std::vector<EventAssetReference> thelist;

    // This key is part of the stored JSON, so lists saved earlier could not be read under another
    // name.
    void Describe(Fields& field) { field("thelist", thelist); }
};
PersistentString StoredId(int index) { return PersistentString(fmt::format("AssetTracker_EventId_V1_{}", index)); }
std::string ListKey(int index) { return fmt::format("AssetTracker_EventAssetReferences_V1_{}", index); }

bool Has(const std::vector<EventAssetReference>& references, const std::string& guid) {
    return std::ranges::find(references, guid, &EventAssetReference::guid) != references.end();
}

}  // namespace

FetchableEventAssetManager::FetchableEventAssetManager() {
    for (int index = 0; index < StoredCount(); ++index) {
        StoredList list;
        const std::string id = StoredId(index).Get();
        if (FromJson(PersistentString(ListKey(index)).Get(), list).parsed && !id.empty())
            eventAssetReferences[id] = std::move(list.thelist);
    }
}

void FetchableEventAssetManager::PrepareAssets(const BrisquelEventMetaData& event, Delegate<bool> onDone) {
    PrepareNext(std::make_shared<Preparation>(event.GetId(), event.assetReferences, std::move(onDone)));
}

// Downloads one asset after the other, and stops at the first failure.
void FetchableEventAssetManager::PrepareNext(const std::shared_ptr<Preparation>& preparation) {
    // An event without assets gets here on the first call and succeeds without a download.
    if (preparation->next == preparation->references.size()) {
        Track(*preparation);
        return preparation->onDone(true);
    }
    const std::string& guid = preparation->references[preparation->next++].guid;
    // An older version of an asset is good enough until the new one has come. Once one download has timed out, assets
    // with an older version are no longer waited for.
    const bool hasOlderVersion = ServiceLocator::Find<BrisquelFetchableService>().IsThere(guid);
    // If three assets all have older versions and the first times out after 60 seconds, the other
    // two get a patience of 0, so the wait is about 60 seconds instead of 180. Their downloads are
    // still requested.
    const float patience = hasOlderVersion && preparation->hasTimedOut ? 0 : TimeOut;
    // The time-out and the answer compete, and the later one must do nothing. Otherwise the chain
    // would go on twice, or `onDone` would be called twice.
    const FirstAnswer first;
    const auto fail = [preparation, guid](std::string_view reason) {
        LogError(fmt::format("[FetchableEventAssetDownloader.DownloadAsset]: {} {}", reason, guid));
        preparation->onDone(false);
    };
    const auto onTimeOut = [this, preparation, hasOlderVersion, first, fail] {
        if (!first.Take()) return;
        preparation->hasTimedOut = true;
        if (hasOlderVersion) return PrepareNext(preparation);
        fail(fmt::format("TIMEOUT. Download time reaches the timeOut({}).", TimeOut * 1000));
    };
    const auto onAnswer = [this, preparation, first, fail](bool isThere) {
        if (!first.Take()) return;
        isThere ? PrepareNext(preparation) : fail("Download task encounters an exception:");
    };
    ServiceLocator::Find<TimeScheduler>().Schedule(patience, {*this, onTimeOut});
    ServiceLocator::Find<BrisquelFetchableService>().Download(guid, {*this, onAnswer});
}

void FetchableEventAssetManager::Track(const Preparation& preparation) {
    if (preparation.references.empty()) return;
    // New references are added to the earlier ones: A and B followed by B and C give A, B and C.
    // So A is still cleaned up at the end, though the event no longer names it.
    std::vector<EventAssetReference>& tracked = eventAssetReferences[preparation.id];
    const std::size_t before = tracked.size();
    for (const EventAssetReference& reference : preparation.references)
        if (!Has(tracked, reference.guid)) tracked.push_back(reference);
    if (tracked.size() > before) Save();
}

void FetchableEventAssetManager::CleanUpEventAssets(const std::string& id) {
    const auto found = eventAssetReferences.find(id);
    if (found == eventAssetReferences.end()) return;
    const std::vector<EventAssetReference> references = std::move(found->second);
    // The event has to leave the map before `shared` is filled, or its own folders would count as
    // shared and nothing would be deleted.
    eventAssetReferences.erase(id);
    std::set<std::string> shared;
    for (const auto& [other, used] : eventAssetReferences)
        for (const EventAssetReference& reference : used) shared.insert(FetchableAssets::FolderOf(reference.guid));
    for (const EventAssetReference& reference : references)
        if (!shared.contains(FetchableAssets::FolderOf(reference.guid)))
            ServiceLocator::Find<BrisquelFetchableService>().ClearDownload(reference.guid);
    Save();
}

void FetchableEventAssetManager::Save() const {
    KeyValueStore& store = KeyValues();
    store.Together([&] {
        int index = 0;
        for (const auto& [id, references] : eventAssetReferences) {
            StoredId(index).Set(id);
            store.SetString(ListKey(index++), ToJson(StoredList{references}));
        }
        // The stored count is still the former one here. After a change from 5 events to 3, this
        // deletes the entries 3 and 4, which would be left behind if the count were set first.
        for (int old = index; old < StoredCount(); ++old) {
            store.DeleteKey(ListKey(old));
            store.DeleteKey(fmt::format("AssetTracker_EventId_V1_{}", old));
        }
        storedCount.Set(index);
    });
}
