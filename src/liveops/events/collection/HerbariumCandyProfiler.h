#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/collection/HerbariumCandyEventMetaData.h"

namespace Collection {

struct CollectionProgress {
    void Describe(Fields& field);
    friend bool operator==(const CollectionProgress&, const CollectionProgress&) = default;

    int passedSteps = 0;
    int items = 0;  // towards the next step
};

// The steps that the player has completed in time for the extra reward.
struct QuickSteps {
    void Describe(Fields& field) { field("steps", steps); }

    std::vector<int> steps;  // their indices
};

// What is stored for a collection, under its id. The developers' test mode has values of its own.
struct HerbariumCandyProfiler {
    explicit HerbariumCandyProfiler(const HerbariumCandyEventMetaData& data, std::string_view mode = {})
        : key(std::string(data.generalName).append(mode) + "_" + data.GetId()) {}

    CollectionProgress Progress() const {
        return {currentStep.Get() + int(isPlayerFinishedEvent.Get()), stashedItems.Get()};
    }

    std::string key;
    PersistentInt stashedItems{key + "_CollectedBeads"};
    PersistentInt currentStep{key + "_CurrentStep"};  // in the end it stays at the last step
    PersistentBool isPlayerFinishedEvent{key + "_PlayerFinished"};
    PersistantDateTime rewardManiaEndTime{key + "_RewardManiaEndTime"};
    PersistentRecord<QuickSteps> quickSteps{key + "_QuickSteps"};
    PersistentBool isFirstActivation{key + "_IsFirstActivation"};
    PersistentRecord<CollectionProgress> shownProgress{key + "_ShownProgress"};  // what the player has seen
};

}  // namespace Collection
