#include "liveops/core/KeepstoreBasedEventLifeTimePersistentDataPort.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/KeyValueStore.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "liveops/core/EventMetaDataReader.h"
#include "liveops/core/LiveOpsLogTag.h"

namespace {

struct SerializedMetaDataContainer {
    std::string serializedMeta;
    std::string type;

    void Describe(Fields& field) {
        field("serializedMeta", serializedMeta);
        field("type", type);
    }
};

struct SerializableList {
    std::vector<SerializedMetaDataContainer> theList;

    void Describe(Fields& field) { field("theList", theList); }
};

std::unique_ptr<BrisquelEventMetaData> Read(const SerializedMetaDataContainer& stored) {
    std::unique_ptr<BrisquelEventMetaData> event = EventMetaDataReader::Make(stored.type);
    const JsonResult result = event ? FromJson(stored.serializedMeta, *event) : JsonResult();
    if (result.parsed) return event;  // single values may be unreadable: the server may have left them out
    LogError(
        fmt::format("[KeepstoreBasedEventLifeTimePersistentDataPort]: Cant get type from type-name: {} or the "
                    "deserialization process failed.\n{}",
                    stored.type, result.Text()));
    return nullptr;
}

}  // namespace

std::string KeepstoreBasedEventLifeTimePersistentDataPort::KeyOf(EventLifeTimeStage stage) const {
    return fmt::format("{}_{}", keys, NameOf(stage));
}

void KeepstoreBasedEventLifeTimePersistentDataPort::Save(const LiveEvents& joined) const {
    KeyValues().Together([&] {
        for (const auto& [stage, name] : NamesOf(EventLifeTimeStage())) {
            SerializableList list;
            for (const auto& event : joined)
                if (event->stage == stage)
                    list.theList.push_back({ToJson(*event), TypeOf(*event).FullName() + ",Zoror3"});
            const std::string key = KeyOf(stage);
            if (list.theList.empty())
                KeyValues().DeleteKey(key);
            else
                KeyValues().SetString(key, ToJson(list));
        }
    });
}

LiveEvents KeepstoreBasedEventLifeTimePersistentDataPort::Load() const {
    LiveEvents joined;
    for (const auto& [stage, name] : NamesOf(EventLifeTimeStage())) {
        const std::string text = KeyValues().GetString(KeyOf(stage));
        SerializableList list;
        if (text.empty()) continue;
        if (const JsonResult result = FromJson(text, list); !result)
            LogError(fmt::format("The stored events in {} cannot be read: {}", KeyOf(stage), result.Text()));
        for (const SerializedMetaDataContainer& stored : list.theList)
            if (std::unique_ptr<BrisquelEventMetaData> event = Read(stored)) {
                event->stage = stage;
                joined.push_back(std::move(event));
            }
    }
    return joined;
}

void KeepstoreBasedEventLifeTimePersistentDataPort::CleanUpDataForEvent(std::string_view id) const {
    LiveEvents joined = Load();
    if (std::erase_if(joined, [id](const auto& event) { return event->GetId() == id; }) > 0) Save(joined);
}
