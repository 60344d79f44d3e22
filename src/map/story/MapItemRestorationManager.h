#pragma once

#include <functional>
#include <string>
#include <vector>

#include "map/story/DayConfig.h"

// Which choices of looks should have been made by which day: assets/story/expected-items.json.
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

// Puts right a map whose looks are lost although the tasks are done: once in an installation it stores again what the
// stories of all done tasks have left behind. Choices that the player has made stay.
class MapItemRestorationManager {
  public:
    MapItemRestorationManager();

    void Restore();

  private:
    void CheckForMissingItems();
};
