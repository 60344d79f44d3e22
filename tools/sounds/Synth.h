#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

constexpr int Rate = 44100;

struct Sample {
    float left = 0, right = 0;
};
using Samples = std::vector<Sample>;

// How an instrument sounds: its partials, each with `ratio` times the note's frequency, fade within `decay` seconds. A
// held instrument fades only when its note ends.
struct Instrument {
    struct Partial {
        float ratio, level, decay;
    };
    std::vector<Partial> partials;
    float attack = 0.003f;
    float release = 0.08f;
    bool held = false;
    float vibrato = 0;
};

// Where a voice is added to the samples. In a loop, whatever still sounds after the end is added at the beginning.
struct Place {
    Samples& samples;
    float at;  // seconds
    bool loops;
    float volume = 1;
    float side = 0;  // -1 left, 1 right
};

float FrequencyOf(std::string_view note);  // "A4", "C#5", "Bb3"
Instrument ReadInstrument(const nlohmann::json& data);

void AddNote(Place place, const Instrument& instrument, float frequency, float length);
// A tone or a band of noise whose pitch slides from one frequency to the other within `length` seconds.
void AddSweep(Place place, float from, float to, float length, float attack, float decay);
void AddNoise(Place place, float from, float to, float width, float length, float attack, float decay);

// Reverb, from 0 to 1, and a filter that dampens what lies above the frequency `highest`.
void AddRoom(Samples& samples, float amount, bool loops);
void Soften(Samples& samples, float highest, bool loops);
