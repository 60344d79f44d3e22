#pragma once

#include <string>
#include <string_view>

#include "kit/Ptr.h"

class Type;

// Level data names the kinds of the board by their full names: "Zoror3.Game.Gameplay.Tiles.ColoredBead". What may
// follow a comma says where the class once came from and is ignored.
using KindName = std::string;

// None for a name that no registered kind has.
Ptr<const Type> FindKind(std::string_view name);
// Throws std::invalid_argument for such a name.
const Type& KindOf(std::string_view name);
