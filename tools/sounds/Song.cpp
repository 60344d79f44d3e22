/*
 * Turns a written song into samples. PlaySong splits the chords and each track's line into words,
 * finds out how long every note is held and passes it to AddNote. Tracks with an octave get their
 * pitches from ToneOf, the others name their notes directly.
 */
#include "Song.h"

#include <cmath>
#include <nlohmann/json.hpp>
#include <sstream>

namespace {
std::vector<std::string> Words(const std::string& text) {
    std::istringstream stream(text);
    std::vector<std::string> words;
    for (std::string word; stream >> word;)
        if (word != "|") words.push_back(word);
    return words;
}

// The frequency of a chord's tone: the chord like "Gm7", the tone's number from 1 on, above the given octave.
float ToneOf(const std::string& chord, int number, int octave) {
    const std::size_t named = chord.size() > 1 && (chord[1] == '#' || chord[1] == 'b') ? 2 : 1;
    const std::string kind = chord.substr(named);
    std::vector<int> tones{0, kind.starts_with('m') ? 3 : 4, 7};
    if (kind.ends_with("7")) tones.push_back(10);
    // Numbers beyond the chord's tones go on an octave higher: 5 in "C" is tone 4 + 12 = 16
    // semitones above the root, while in "Gm7" it is 12.
    const int step = tones[std::size_t(number - 1) % tones.size()] + 12 * ((number - 1) / int(tones.size()));
    return FrequencyOf(chord.substr(0, named) + std::to_string(octave)) * std::exp2(float(step) / 12);
}
}  // namespace

Samples PlaySong(const nlohmann::json& song, const Instruments& instruments) {
    const float beat = 60 / song.at("tempo").get<float>();
    const float bar = beat * song.value("beats", 4.f);
    const std::vector<std::string> chords = Words(song.at("chords"));
    Samples samples(std::size_t(bar * float(chords.size()) * Rate));

    for (const auto& track : song.at("tracks")) {
        const float step = beat * track.value("step", 0.5f);
        const bool follows = track.contains("octave");
        const std::vector<std::string> line = Words(track.at("line"));
        // Rounds because a bar of 8 steps may come out as 7.9999 in floats.
        const std::size_t count = follows ? std::size_t(std::lround(bar / step)) * chords.size() : line.size();
        for (std::size_t i = 0; i < count; ++i) {
            const std::string& word = line[i % line.size()];
            if (word == "-" || word == ".") continue;
            // The note lasts until the next word that is no "-": "C5 - - ." gives 3 steps.
            std::size_t end = i + 1;
            while (end < count && line[end % line.size()] == "-") ++end;
            const float at = float(i) * step;
            // The small addition keeps a step at the start of a bar from falling into the bar
            // before. A line longer than the chords makes at() throw.
            const std::string& chord = chords.at(std::size_t(at / bar + 0.001f));
            // The first note of a beat is a little louder, as if played by hand.
            const float stress = i % std::size_t(std::max(1.f, std::round(beat / step))) ? 0.82f : 1;
            std::istringstream together(word);
            // "1+3+5" sounds three tones at once. They may ring past the end, where they continue
            // at the song's beginning.
            for (std::string tone; std::getline(together, tone, '+');)
                AddNote({samples, at, true, track.value("volume", 1.f) * stress, track.value("side", 0.f)},
                        instruments.at(track.at("instrument")),
                        follows ? ToneOf(chord, std::stoi(tone), track.at("octave")) : FrequencyOf(tone),
                        float(end - i) * step);
        }
    }
    return samples;
}
