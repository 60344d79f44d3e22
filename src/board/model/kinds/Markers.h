#pragma once

#include "board/model/CellAttachment.h"

// Markers on squares that single mechanics look for.

class LadyBugPreventer : public CellAttachment {};  // no new ladybug is placed here
class LemonadeSink : public CellAttachment {};      // lemonades and ladybugs leave the board here
class RainbowPreventer : public CellAttachment {};  // neither rainbows nor their bonus pieces are placed here
