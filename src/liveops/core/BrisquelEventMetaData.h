#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "kit/DateTime.h"
#include "kit/Describe.h"
#include "kit/Living.h"

enum class EventLifeTimeStage { PreActivated = 0, Activated = 1, Finished = 2, Terminated = 3 };

// An asset that has to be on the device before an event begins.
struct EventAssetReference {
    std::string guid;  // its path below assets/
    std::string subObjectName;
    std::string subObjectType;

    void Describe(Fields& field);
};

// What the server says about one run of a live event. Each event adds fields of its own. The game only reads them.
struct BrisquelEventMetaData : virtual Living {
    virtual void Describe(Fields& field);

    std::string GetId() const { return id + "_" + eventRepetitionUuId; }  // in the key of everything that it stores
    TimeSpan GetRemainedTime() const;  // by the server's time; by the device's clock until that is known
    bool IsOver() const { return GetRemainedTime() <= TimeSpan(); }          // for what is shown, opened or offered
    bool HasEnded() const { return stage >= EventLifeTimeStage::Finished; }  // according to the server
    bool IsSurelyOver() const;  // for what cannot be taken back: does not trust the device's clock
    bool CanJoin() const;
    virtual bool InternalCanJoin() const { return true; }  // the event's own condition
    bool IsLevelReached() const;                           // CanJoin is true one level earlier

    std::string id;
    std::string eventRepetitionUuId;
    std::string name;
    std::string clientEventType;
    std::int64_t joinTime = 0;  // this and the next three in Unix seconds
    std::int64_t preActiveStartTime = 0;
    std::int64_t startTime = 0;
    std::int64_t endTime = 0;
    int configVersion = 0;
    std::string eventRootType;
    std::vector<EventAssetReference> assetReferences;
    bool generallyJoinable = false;
    int minLevelRequired = 0;

    EventLifeTimeStage stage = EventLifeTimeStage::PreActivated;  // as last reported; not part of the data
};
