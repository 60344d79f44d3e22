#pragma once

#include <string>
#include <string_view>

#include "kit/Ptr.h"

class Type;

// Level data refers to the kinds of pieces by their full names, such as "Zoror3.Game.Gameplay.Tiles.ColoredBead".
// Anything after a comma says where the class once came from, and is ignored.
using KindName = std::string;

// Null if no registered kind has this name.
Ptr<const Type> FindKind(std::string_view name);
// Throws std::invalid_argument if no registered kind has this name.
const Type& KindOf(std::string_view name);
