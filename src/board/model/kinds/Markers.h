#pragma once

#include "board/model/CellAttachment.h"

// What single mechanics look for on a square.

class LadyBugPreventer : public CellAttachment {};  // no ladybug comes here by itself
class LemonadeSink : public CellAttachment {};      // lemonades and ladybugs leave the board here
class RainbowPreventer : public CellAttachment {};  // nothing that is placed at random comes here
