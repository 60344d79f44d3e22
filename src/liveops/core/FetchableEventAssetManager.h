#pragma once

#include <string>
#include <vector>

#include "kit/Delegate.h"
#include "kit/Ordered.h"
#include "liveops/core/BrisquelEventMetaData.h"

// Downloads the assets of events before they begin, and deletes them once no event uses them any more. It serves the
// events of all servers.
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
        bool hasTimedOut = false;  // a download has timed out
    };
    void PrepareNext(const std::shared_ptr<Preparation>& preparation);
    void Track(const Preparation& preparation);
    void Save() const;

    OrderedMap<std::string, std::vector<EventAssetReference>> eventAssetReferences;  // by event id
};
