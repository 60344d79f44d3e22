#include <fmt/format.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/Log.h"
#include "liveops/core/EmptyEvent.h"
#include "liveops/core/KeepstoreBasedEventLifeTimePersistentDataPort.h"

namespace {

// Replaces the finished events by one that cannot be played.
void ClearLiveOpsFinishedData() {
    constexpr std::string_view Key = "EventsLifeTime_Finished";
    const KeyValueStore& store = KeyValues();
    const auto log = [&](std::string_view when) {
        LogInfo(fmt::format("{} LiveOps Finish Reset State: \n Key: {} \n Data: {}.", when, Key, store.GetString(Key)));
    };
    log("Before");
    const KeepstoreBasedEventLifeTimePersistentDataPort lifeTimes("EventsLifeTime");
    LiveEvents events = lifeTimes.Load();
    std::erase_if(events, [](const auto& event) { return event->stage == EventLifeTimeStage::Finished; });
    events.push_back(std::make_unique<EmptyEventMetaData>());
    events.back()->stage = EventLifeTimeStage::Finished;
    lifeTimes.Save(events);
    log("After");
}

class LiveOpsDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("User Cache", 2);
        option("Reset LiveOps Finished Data", ClearLiveOpsFinishedData);
    }
};

const Named<LiveOpsDevOptions, DevelopmentOptionsDefinition> named("LiveOpsDevOptions");

}  // namespace
