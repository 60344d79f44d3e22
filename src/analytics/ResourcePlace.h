#pragma once

#include <string>

#include "kit/Ptr.h"

// A place in the game where balances change: the area, and what it is there. The names go out as they stand.
struct ResourcePort {
    std::string itemType;
    std::string itemId = "Default";

    bool IsKnown() const { return !itemType.empty(); }
    friend bool operator==(const ResourcePort&, const ResourcePort&) = default;
};

// Says for the rest of its scope where what the player gets or pays comes from:
//
//     const ResourcePlace from({"SeasonPass", bundleId});
//     bundle.Apply();
//
// The innermost one counts, before the screen that is open. One without an area says nothing.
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
