#pragma once

#include "foundation/base/Provided.h"
#include "map/MapManager.h"
#include "map/items/MapItemManager.h"
#include "map/selector/MapItemPurchaseManager.h"

// What the maps need for the whole run.
struct MapServices {
    Provided<MapManager> maps;
    Provided<MapItemManager> items;
    Provided<MapItemPurchaseManager> purchases;
};
