#pragma once

#include <string>
#include <string_view>

#include "kit/Json.h"

class BoardConfig;
class ItemCatalogue;

// Levels are read and changed by people as much as by the editor: a file names its enumerations' values, leaves out
// what is as in a new level, and has one row of the board a line.
std::string WriteLevel(const BoardConfig& level);

// The result also says which items do not exist.
JsonResult ReadLevel(std::string_view text, const ItemCatalogue& items, BoardConfig& level);
