#pragma once

#include <map>

#include "Synth.h"

using Instruments = std::map<std::string, Instrument, std::less<>>;

// Music from its description: `tempo`, one chord a bar, and tracks that are written as steps. "C5" begins a note, "-"
// holds it, "." is silence, "|" is there for the reader. Where a track follows the chords, 1 is the chord's root, 2 its
// next tone and so on, and its line is repeated in every bar.
Samples PlaySong(const nlohmann::json& song, const Instruments& instruments);
