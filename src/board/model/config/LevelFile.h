#pragma once

#include <string>
#include <string_view>

#include "kit/Json.h"

class BoardConfig;
class ItemCatalogue;

// People read and change levels as much as the editor does. So the file has names for the values of enumerations,
// leaves out everything that is the same as in a new level, and has one line for each row of the board.
std::string WriteLevel(const BoardConfig& level);

// The result also says which items do not exist.
JsonResult ReadLevel(std::string_view text, const ItemCatalogue& items, BoardConfig& level);
