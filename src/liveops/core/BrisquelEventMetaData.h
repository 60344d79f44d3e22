#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "kit/DateTime.h"
#include "kit/Describe.h"
#include "kit/Living.h"

enum class EventLifeTimeStage { PreActivated = 0, Activated = 1, Finished = 2, Terminated = 3 };

// Something that has to be on the device before an event begins.
struct EventAssetReference {
    std::string guid;  // its path below assets/
    std::string subObjectName;
    std::string subObjectType;

    void Describe(Fields& field);
};

// What the server says of one run of a live event. Each event adds its own fields; nobody changes them.
struct BrisquelEventMetaData : virtual Living {
    virtual void Describe(Fields& field);

    std::string GetId() const { return id + "_" + eventRepetitionUuId; }  // begins the key of all that the event stores
    TimeSpan GetRemainedTime() const;  // by the device's clock; none once the server has ended it
    bool IsOver() const { return GetRemainedTime() <= TimeSpan(); }
    bool HasEnded() const { return stage >= EventLifeTimeStage::Finished; }  // as the server has said
    bool IsSurelyOver() const;  // by the server's time: the device's clock may run ahead
    bool CanJoin() const;
    virtual bool InternalCanJoin() const { return true; }  // the event's own condition
    bool IsLevelReached() const;                           // joining is open a level earlier

    std::string id;
    std::string eventRepetitionUuId;
    std::string name;
    std::string clientEventType;
    std::int64_t joinTime = 0;  // this and the following in Unix seconds
    std::int64_t preActiveStartTime = 0;
    std::int64_t startTime = 0;
    std::int64_t endTime = 0;
    int configVersion = 0;
    std::string eventRootType;
    std::vector<EventAssetReference> assetReferences;
    bool generallyJoinable = false;
    int minLevelRequired = 0;

    EventLifeTimeStage stage = EventLifeTimeStage::PreActivated;  // as last reported; no part of the data
};
