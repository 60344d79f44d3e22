#pragma once

#include "board/model/TileColor.h"

struct Match;
struct RainbowActivationData;

TileColor ExtractMatchColor(const Match& match);
// The colour of the tiles that rainbows strike in this frame. None if they strike nuts or whole squares.
TileColor ExtractRainbowColor(const RainbowActivationData& rainbows);
