#pragma once

#include <string>
#include <vector>

#include "kit/Delegate.h"
#include "kit/Ordered.h"
#include "liveops/core/BrisquelEventMetaData.h"

// Has the assets of events on the device before they begin, and takes them off again with the last event that uses
// them. It serves the events of all servers.
class FetchableEventAssetManager : public virtual Living {
  public:
    FetchableEventAssetManager();

    void PrepareAssets(const BrisquelEventMetaData& event, Delegate<bool> onDone);
    void CleanUpEventAssets(const std::string& id);

  private:
    struct Preparation {
        std::string id;
        std::vector<EventAssetReference> references;
        Delegate<bool> onDone;
        std::size_t next = 0;
        bool hasWaited = false;  // in vain, for one of them
    };
    void PrepareNext(const std::shared_ptr<Preparation>& preparation);
    void Track(const Preparation& preparation);
    void Save() const;

    OrderedMap<std::string, std::vector<EventAssetReference>> eventAssetReferences;  // by the ids of events
};
