#pragma once

#include <memory>
#include <vector>

#include "server/cloud/save/JsonCloudDataStorage.h"

struct PaidChange;

// Puts the state of one feature into a save, and restores it from there.
class ICloudDataHandler {
  public:
    virtual ~ICloudDataHandler() = default;
    virtual void CollectData(JsonCloudDataStorage& storage) const = 0;
    virtual void SpreadData(const JsonCloudDataStorage& storage) const = 0;  // throws if a required value is missing
    // If something of the feature is sold for money: adds what was bought to a save that lacks it. What the save has no
    // value for stays on the device, and so it is there already.
    virtual void AddPurchase(const PaidChange& bought, JsonCloudDataStorage& save) const {}
};

using CloudDataHandlers = std::vector<std::unique_ptr<ICloudDataHandler>>;

CloudDataHandlers CreateCloudDataHandlers();  // everything that a save consists of
void AddPlayerDataHandlers(CloudDataHandlers& handlers);
void AddMapDataHandlers(CloudDataHandlers& handlers);
void AddCollectionDataHandlers(CloudDataHandlers& handlers);
