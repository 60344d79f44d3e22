#pragma once

#include <functional>
#include <string>
#include <vector>

#include "map/story/DayConfig.h"

// By which day the player should have chosen a look for an item: assets/story/expected-items.json.
struct MapItemsExpectedAppearanceDayDatabase {
    struct Entry {
        int itemId = 0;
        std::string mapId;  // empty: the first map
        int expectedAppearanceDay = 0;
        void Describe(Fields& field);
    };
    std::vector<Entry> entries;

    void Describe(Fields& field);
};

// Repairs a map whose looks are lost although the tasks are done: once in each installation, it stores again what the
// stories of all done tasks have changed. The player's own choices stay.
class MapItemRestorationManager {
  public:
    MapItemRestorationManager();

    void Restore();

  private:
    void CheckForMissingItems();
};
