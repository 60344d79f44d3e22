#pragma once

#include <string_view>

#include "foundation/base/PersistentTypes.h"

// What is stored of the items of the maps: written by the story, by rewards and by cloud saves, also for a map that is
// not open.
namespace MapItemValues {

PersistentInt State(std::string_view mapId, int itemId);           // 0 hidden, 1 and up its looks
PersistentInt SelectedOption(std::string_view mapId, int itemId);  // -1 none
std::string StateKey(std::string_view mapId, int itemId);
std::string SelectedOptionKey(std::string_view mapId, int itemId);

}  // namespace MapItemValues
