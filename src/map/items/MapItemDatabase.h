#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "kit/Ptr.h"

class MapItem_State;
class MapItem_UserSelect;
class Node;
class State_Map;

// The maps and their items as they are in the templates, for tools that look at maps without opening them. The
// functions return null for what does not exist. Items live as long as this database. If several have the same id, the
// last one counts.
class MapItemDatabase {
  public:
    MapItemDatabase();
    ~MapItemDatabase();

    Ptr<State_Map> GetMap(std::string_view mapId);
    Ptr<MapItem_State> GetMapItem_State(std::string_view mapId, int itemId);
    Ptr<MapItem_UserSelect> GetMapItem_UserSelect(std::string_view mapId, int itemId);

  private:
    template <class Item>
    Ptr<Item> Find(std::string_view mapId, int itemId);

    std::map<std::string, std::unique_ptr<Node>, std::less<>> loadedMaps;
};
