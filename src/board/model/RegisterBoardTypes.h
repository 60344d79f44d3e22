#pragma once

#include "foundation/base/DebugPro.h"

class Types;

// What goes wrong in levels and their rules is logged under this.
struct CoreGameplayLogTag : LogTag {};

// Names every kind of tile, cell, attachment and item, as level data calls them.
void RegisterBoardTypes(Types& types);
