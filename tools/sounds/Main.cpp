// Makes the game's sounds from their descriptions: assets/sounds/swap.json becomes swap.ogg in the given folder.
//
//     make-sounds assets/sounds build/sounds
//
// A sound with "rising": [0, 2, 4] is made three times, raised by so many semitones: match-0, match-1, match-2.

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sndfile.h>

#include "Song.h"

namespace fs = std::filesystem;
using nlohmann::json;

namespace {
// The last two arguments make a syntax error throw and allow comments in the JSON.
json Read(const fs::path& file) { return json::parse(std::ifstream(file), nullptr, true, true); }

Samples PlayEffect(const json& sound, const Instruments& instruments, float halfTones) {
    Samples samples(std::size_t(sound.at("length").get<float>() * Rate));
    // Twelve semitones double the frequency, and 7 raise it by about 1.5. Notes and sweeps are
    // raised, noise is not.
    const float higher = std::exp2(halfTones / 12);
    for (const json& voice : sound.at("voices")) {
        // Whether the sound loops is read from the whole sound, not from the voice, since all
        // voices share the same samples.
        const Place place{samples, voice.value("at", 0.f), sound.value("loops", false), voice.value("volume", 1.f),
                          voice.value("side", 0.f)};
        const float decay = voice.value("decay", 0.2f);
        const float attack = voice.value("attack", 0.002f);
        // For sweeps and noise this is the time in which the pitch moves from its first value to
        // its second. How long they are heard depends on attack and decay.
        const float length = voice.value("length", attack + decay);
        // The first key found decides the kind of voice. One without "note" or "sweep" must have
        // "noise", or at() throws and the run ends.
        if (voice.contains("note"))
            AddNote(place, instruments.at(voice.at("instrument")),
                    FrequencyOf(voice.at("note").get<std::string>()) * higher, voice.value("length", 4.f));
        else if (voice.contains("sweep"))
            AddSweep(place, float(voice["sweep"].at(0)) * higher, float(voice["sweep"].at(1)) * higher, length, attack,
                     decay);
        else
            AddNoise(place, voice.at("noise").at(0), voice["noise"].at(1), voice.value("width", 0.7f), length, attack,
                     decay);
    }
    return samples;
}

// Scales the sound so that its loudest sample is `peak`. Unless it loops, its end fades to silence.
void Finish(Samples& samples, float peak, bool loops) {
    // Starts just above 0, so that a silent sound is not divided by zero and stays silent.
    float highest = 1e-6f;
    for (const auto& [left, right] : samples) highest = std::max({highest, std::abs(left), std::abs(right)});
    const std::size_t fade = loops ? 0 : std::min<std::size_t>(samples.size(), Rate / 20);
    for (std::size_t i = 0; i < samples.size(); ++i) {
        // Counts the samples that are left: with a fade of 3 the last ones get 3/4, 2/4 and 1/4.
        // Without a fade the divisor is 1, and every share stays whole.
        const float share = peak / highest * std::min(1.f, float(samples.size() - i) / float(fade + 1));
        samples[i] = {samples[i].left * share, samples[i].right * share};
    }
}

void Write(const fs::path& file, const Samples& samples) {
    SF_INFO info{0, Rate, 2, SF_FORMAT_OGG | SF_FORMAT_VORBIS, 0, 0};
    SNDFILE* out = sf_open(file.c_str(), SFM_WRITE, &info);
    if (!out) throw std::runtime_error(sf_strerror(nullptr));
    double quality = 0.5;
    // Must come before the first samples are written; the library expects a double here.
    sf_command(out, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    constexpr std::size_t most = 4096;  // the encoder puts what it is given on the stack
    std::size_t written = 0;
    while (written < samples.size()) {
        const auto count = sf_count_t(std::min(most, samples.size() - written));
        // Reads the samples as one row of floats, left and right in turn, so Sample must hold just
        // these two. The count is in pairs: 10000 are written as 4096, 4096 and 1808.
        if (sf_writef_float(out, &samples[written].left, count) != count) throw std::runtime_error(sf_strerror(out));
        written += std::size_t(count);
    }
    sf_close(out);
}

void Make(const fs::path& description, const fs::path& target, const Instruments& instruments) {
    const json sound = Read(description);
    const bool isSong = sound.contains("tracks");
    // A song loops whatever its description says.
    const bool loops = isSong || sound.value("loops", false);
    const std::vector<float> heights = sound.value("rising", std::vector<float>{0});
    for (std::size_t i = 0; i < heights.size(); ++i) {
        Samples samples = isSong ? PlaySong(sound, instruments) : PlayEffect(sound, instruments, heights[i]);
        AddRoom(samples, sound.value("room", 0.25f), loops);
        Soften(samples, sound.value("highest", 9000.f), loops);
        // Comes last, because the room and the softening change how loud the sound is.
        Finish(samples, sound.value("peak", 0.5f), loops);
        // The number is the place in the list, not the semitones, and is added even if "rising"
        // has a single entry.
        const std::string number = sound.contains("rising") ? "-" + std::to_string(i) : "";
        Write(target / (description.stem().string() + number + ".ogg"), samples);
    }
}
}  // namespace

int main(int count, char** words) {
    if (count != 3) {
        std::fputs("make-sounds <descriptions> <target>\n", stderr);
        return 2;
    }
    const fs::path descriptions = words[1], target = words[2];
    fs::create_directories(target);
    // Holds the file being worked on, so that the message below can name it.
    fs::path current = descriptions / "instruments.json";
    try {
        Instruments instruments;
        // Kept in a variable because items() refers to it for as long as the loop runs.
        const json described = Read(current);
        for (const auto& [name, data] : described.items()) instruments[name] = ReadInstrument(data);
        for (const auto& entry : fs::directory_iterator(descriptions)) {
            current = entry.path();
            // The instruments are already read and are no sound themselves.
            if (current.extension() == ".json" && current.stem() != "instruments") Make(current, target, instruments);
        }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", current.c_str(), error.what());
        return 1;
    }
}
