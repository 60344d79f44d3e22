#pragma once

#include <map>

#include "Synth.h"

using Instruments = std::map<std::string, Instrument, std::less<>>;

// Makes music from its description: `tempo`, one chord per bar, and tracks written as steps. "C5" begins a note, "-"
// holds it, "." is silence, and "|" only helps the reader. In a track that follows the chords, 1 is the chord's root, 2
// its next tone and so on, and the track's line is repeated in every bar.
Samples PlaySong(const nlohmann::json& song, const Instruments& instruments);
