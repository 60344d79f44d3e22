/*
 * Adds tones, sweeps and noise to a buffer of stereo samples, then gives the whole buffer an echo
 * and softens its high pitches. The voices share the template Add, which asks a function for one
 * value per sample and spreads it over both sides. The effects share ForEachPass, which changes
 * each sample in place. Voices add to what is there, so several can overlap, while the effects
 * replace it and belong after them.
 */
#include "Synth.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <nlohmann/json.hpp>
#include <numbers>
#include <random>
#include <stdexcept>

namespace {
constexpr float Turn = 2 * std::numbers::pi_v<float>;

// Adds `sound(seconds)` for every sample until the sound has faded.
template <typename Sound>
void Add(const Place& place, float length, Sound sound) {
    const auto first = std::size_t(place.at * Rate);
    const auto count = std::size_t(length * Rate);
    // The squares of both sides add up to the same sum wherever the voice is placed: in the middle
    // each gets 0.71, at side 1 the right gets 1 and the left 0.
    const float left = place.volume * std::sqrt(0.5f * (1 - place.side));
    const float right = place.volume * std::sqrt(0.5f * (1 + place.side));
    for (std::size_t i = 0; i < count; ++i) {
        std::size_t index = first + i;
        // A looping sound carries on at its beginning, any other is cut off at the end of the
        // samples.
        if (place.loops) index %= place.samples.size();
        if (index >= place.samples.size()) return;
        // Called once per sample and in order, which the voices rely on to advance their phase or
        // filter.
        const float value = sound(float(i) / Rate);
        place.samples[index].left += left * value;
        place.samples[index].right += right * value;
    }
}

// Half a cosine wave from 0 to 1, with 0.5 at half the attack. An attack of 0 gives 1 at once and
// is not divided by.
float Rise(float time, float attack) { return time >= attack ? 1 : 0.5f - 0.5f * std::cos(time / attack * Turn / 2); }
float Fall(float time, float decay) { return std::exp(-time * 4.6f / decay); }  // falls to a hundredth within `decay`

template <typename Change>
void ForEachPass(Samples& samples, bool loops, Change change) {
    // A loop is run through twice, so that its beginning continues its end.
    for (int pass = loops ? 0 : 1; pass < 2; ++pass)
        for (Sample& sample : samples) {
            const Sample changed = change(sample);
            if (pass == 1) sample = changed;
        }
}

// A ring of past samples; its size is the delay and must not be 0. Both methods read the oldest
// value before they overwrite it.
struct Echo {
    std::vector<float> memory;
    float back;
    float damped = 0;
    std::size_t at = 0;

    float Comb(float in) {
        const float out = memory[at];
        // Blends each echo with the one before, so high pitches fade faster, as they do in a room.
        damped = 0.6f * out + 0.4f * damped;
        memory[at] = in + back * damped;
        at = (at + 1) % memory.size();
        return out;
    }
    // Blurs the echoes in time but lets every pitch through equally loud.
    float Spread(float in) {
        const float out = memory[at] - back * in;
        memory[at] = in + back * out;
        at = (at + 1) % memory.size();
        return out;
    }
};
}  // namespace

float FrequencyOf(std::string_view note) {
    constexpr std::array steps{9, 11, 0, 2, 4, 5, 7};  // A to G, counted from C
    if (note.size() < 2 || note[0] < 'A' || note[0] > 'G') throw std::runtime_error("no note: " + std::string(note));
    int step = steps[std::size_t(note[0] - 'A')];
    if (note[1] == '#') ++step;
    if (note[1] == 'b') --step;
    // Counts semitones from A4: "C5" gives 0 + 12 - 9 = 3, which is about 523 Hz. The octave is
    // the last character, so it has one digit.
    return 440 * std::exp2(float(step + 12 * (note.back() - '4') - 9) / 12);
}

Instrument ReadInstrument(const nlohmann::json& data) {
    Instrument instrument;
    for (const auto& partial : data.at("partials"))
        instrument.partials.push_back({partial.at(0), partial.at(1), partial.size() > 2 ? float(partial[2]) : 1});
    instrument.attack = data.value("attack", instrument.attack);
    instrument.release = data.value("release", instrument.release);
    instrument.held = data.value("held", false);
    instrument.vibrato = data.value("vibrato", 0.f);
    return instrument;
}

void AddNote(Place place, const Instrument& instrument, float frequency, float length) {
    for (const auto& [ratio, level, decay] : instrument.partials) {
        const float pitch = frequency * ratio;
        if (pitch > 12000) continue;
        // A tone that is not held ends after 1.2 times its decay, when about 0.4 percent is left,
        // or earlier if the note is released.
        const float whole =
            instrument.held ? length + instrument.release : std::min(decay * 1.2f, length + instrument.release);
        float phase = 0;
        Add(place, whole, [&](float time) {
            const float shake = instrument.vibrato * Rise(time, 0.5f) * std::sin(time * 5.2f * Turn);
            // Adds up the phase because the vibrato changes the pitch all the time; working it out
            // from the time would make jumps. fmod keeps it small and therefore exact.
            phase = std::fmod(phase + Turn * pitch * (1 + shake) / Rate, Turn);
            const float end = time < length ? 1 : 1 - Rise(time - length, instrument.release);
            return level * Rise(time, instrument.attack) * (instrument.held ? 1 : Fall(time, decay)) * end *
                   std::sin(phase);
        });
    }
}

void AddSweep(Place place, float from, float to, float length, float attack, float decay) {
    float phase = 0;
    Add(place, attack + decay * 1.2f, [&](float time) {
        // Moves by equal ratios, as the ear hears pitch: from 200 to 800 it is at 400 halfway.
        // Both ends must be above 0.
        const float pitch = from * std::pow(to / from, std::min(time / length, 1.f));
        phase = std::fmod(phase + Turn * pitch / Rate, Turn);
        return Rise(time, attack) * Fall(std::max(time - attack, 0.f), decay) * std::sin(phase);
    });
}

void AddNoise(Place place, float from, float to, float width, float length, float attack, float decay) {
    // The seed comes from the arguments, so the same description gives the same noise each time.
    std::minstd_rand random(std::uint32_t(from + to + place.at * 1000) + 1);
    std::uniform_real_distribution<float> any(-1, 1);
    float low = 0, band = 0;
    Add(place, attack + decay * 1.2f, [&](float time) {
        const float pitch = from * std::pow(to / from, std::min(time / length, 1.f));
        // The filter would become unstable at high pitches, hence the limit of 9000.
        const float step = 2 * std::sin(Turn / 2 * std::min(pitch, 9000.f) / Rate);
        low += step * band;
        band += step * (any(random) - low - width * band);
        return Rise(time, attack) * Fall(std::max(time - attack, 0.f), decay) * band * width *
               std::sqrt(1500 / pitch);  // equally loud at every pitch
    });
}

void AddRoom(Samples& samples, float amount, bool loops) {
    if (amount <= 0) return;
    std::array<std::vector<Echo>, 2> combs, spreads;
    // The right side's delays are 23 samples longer, so the two sides differ and the echo sounds
    // wide.
    for (const std::size_t side : {0u, 1u}) {
        for (const std::size_t size : {1557u, 1617u, 1491u, 1422u, 1277u, 1356u})
            combs[side].push_back({std::vector<float>(size + side * 23), 0.8f});
        for (const std::size_t size : {225u, 556u, 441u})
            spreads[side].push_back({std::vector<float>(size + side * 23), 0.5f});
    }
    ForEachPass(samples, loops, [&](Sample sample) {
        const float in = (sample.left + sample.right) * 0.06f;
        std::array<float, 2> wet{};
        for (const std::size_t side : {0u, 1u}) {
            for (Echo& comb : combs[side]) wet[side] += comb.Comb(in);
            for (Echo& spread : spreads[side]) wet[side] = spread.Spread(wet[side]);
        }
        // The original stays on its own side, and the echo of both sides together is added to it.
        return Sample{sample.left + amount * wet[0], sample.right + amount * wet[1]};
    });
}

void Soften(Samples& samples, float highest, bool loops) {
    // With `highest` at a tenth of the rate, each sample moves 47 percent of the way to the new
    // value.
    const float share = 1 - std::exp(-Turn * highest / Rate);
    std::array<Sample, 2> state{};
    ForEachPass(samples, loops, [&](Sample sample) {
        // The second round filters the result of the first, which cuts high pitches more steeply.
        for (Sample& before : state) {
            before.left += share * (sample.left - before.left);
            before.right += share * (sample.right - before.right);
            sample = before;
        }
        return sample;
    });
}
