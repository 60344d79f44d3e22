#pragma once

#include <string>

#include "kit/Ptr.h"

// A place in the game where balances change: its area, such as "Shop", and the exact place there. Analytics gets these
// names as they are.
struct ResourcePort {
    std::string itemType;
    std::string itemId = "Default";

    bool IsKnown() const { return !itemType.empty(); }
    friend bool operator==(const ResourcePort&, const ResourcePort&) = default;
};

// For the rest of its scope, analytics report this place for whatever the player gets or pays:
//
//     const ResourcePlace from({"SeasonPass", bundleId});
//     bundle.Apply();
//
// The innermost one counts, and has priority over the open screen. One without an area has no effect.
class ResourcePlace {
  public:
    explicit ResourcePlace(ResourcePort port);
    ~ResourcePlace();
    ResourcePlace(const ResourcePlace&) = delete;

    static Ptr<const ResourcePort> Current();

  private:
    const ResourcePort port;
    const ResourcePlace* const outer;
};
