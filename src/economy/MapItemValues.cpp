#include "economy/MapItemValues.h"

#include <fmt/format.h>

namespace MapItemValues {

std::string StateKey(std::string_view mapId, int itemId) {
    return fmt::format("mapItemStateIndex_{}_{}", mapId, itemId);
}
std::string SelectedOptionKey(std::string_view mapId, int itemId) {
    return fmt::format("mapItemSelectedIndex_{}_{}", mapId, itemId);
}

PersistentInt State(std::string_view mapId, int itemId) { return PersistentInt(StateKey(mapId, itemId)); }
PersistentInt SelectedOption(std::string_view mapId, int itemId) {
    return PersistentInt(SelectedOptionKey(mapId, itemId));
}

}  // namespace MapItemValues
