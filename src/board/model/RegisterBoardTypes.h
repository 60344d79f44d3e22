#pragma once

#include "foundation/base/DebugPro.h"

class Types;

// What goes wrong in levels and their rules is logged under this.
struct CoreGameplayLogTag : LogTag {};

// Names the kinds of tiles, cells and attachments for level data.
void RegisterBoardTypes(Types& types);
