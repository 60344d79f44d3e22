#pragma once

#include <string_view>

#include "foundation/base/PersistentTypes.h"

// The stored states of map items. The story, rewards and cloud saves write them, also for a map that is not open.
namespace MapItemValues {

PersistentInt State(std::string_view mapId, int itemId);           // 0: hidden; 1 and higher: its looks
PersistentInt SelectedOption(std::string_view mapId, int itemId);  // -1: none
std::string StateKey(std::string_view mapId, int itemId);
std::string SelectedOptionKey(std::string_view mapId, int itemId);

}  // namespace MapItemValues
