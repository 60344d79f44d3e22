#pragma once

#include "board/model/TileColor.h"

struct Match;
struct RainbowActivationData;

TileColor ExtractMatchColor(const Match& match);
// The colour of the tiles that rainbows strike in this frame; none when they strike nuts or squares.
TileColor ExtractRainbowColor(const RainbowActivationData& rainbows);
