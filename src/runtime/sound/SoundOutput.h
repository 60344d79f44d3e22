#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/sound/SoundClip.h"

struct ALCdevice_struct;
struct ALCcontext_struct;

struct SoundOptions {
    float volume = 1;
    float pitch = 1;
    bool loop = false;
    bool isMusic = false;  // ignores the volume and the pause of effects
};

// One sound being played. It runs by the game's clock, so it ends at the same time whether or not it can be heard.
class SoundVoice {
  public:
    SoundVoice(const SoundClip& clip, const SoundOptions& options, float delay)
        : options(options), clip(clip), delay(delay) {}
    SoundVoice(std::unique_ptr<SoundFeed> feed, float length, const SoundOptions& options)
        : options(options), fed{.path = {}, .file = {}, .length = length}, clip(fed), feed(std::move(feed)) {}
    ~SoundVoice();

    SoundOptions options;  // changes are heard from the next frame on

    const SoundClip& Clip() const { return clip; }
    bool IsPlaying() const { return !ended; }  // also while it waits for its delay
    float Time() const { return time; }        // seconds into the clip
    void Stop() { ended = stopped = true; }

  private:
    friend class SoundOutput;
    struct Stream;

    const SoundClip fed = {};  // the clip of a sound that has no file
    const SoundClip& clip;
    std::unique_ptr<SoundFeed> feed;  // until it starts
    float delay = 0;
    float time = 0;
    bool ended = false;
    bool stopped = false;  // before its end
    bool started = false;
    bool paused = false;
    unsigned source = 0;
    std::shared_ptr<Stream> stream;
};

// Mixes voices through OpenAL. Until it is opened, and if there is no device, all sounds run silently. If a device is
// taken away, such as headphones, all sounds go on with the next one.
class SoundOutput {
  public:
    enum class To { Speakers, Memory };  // memory is for tests, see Render

    // `folder` has the assets, `made` the sounds that the build makes.
    explicit SoundOutput(std::filesystem::path folder, std::filesystem::path made = "build")
        : folder(std::move(folder)), made(std::move(made)) {}
    ~SoundOutput();
    SoundOutput(const SoundOutput&) = delete;

    bool Open(To to = To::Speakers);

    // If there is no such sound, this is logged and the result is nullptr. Clips are valid as long as the output.
    const SoundClip* Find(std::string_view path);
    std::shared_ptr<SoundVoice> Play(const SoundClip& clip, const SoundOptions& options = {}, float delay = 0);
    // For sound that is read or made while it plays.
    std::shared_ptr<SoundVoice> Play(std::unique_ptr<SoundFeed> feed, float length, const SoundOptions& options = {});
    void Step(float seconds);
    // How much of the sound the player has really heard, in seconds. None while it cannot be heard.
    static std::optional<double> SecondsHeard(const SoundVoice& voice);

    float effectVolume = 1;
    bool areEffectsPaused = false;

    void Suspend(bool value);  // all of it, while the game is in the background

    // What would be heard next: left, right, left, right …
    std::vector<float> Render(int frames);
    static constexpr int RenderedRate = 44100;

  private:
    void Close();
    void ReplaceLostDevice(float seconds);
    std::shared_ptr<SoundVoice> Add(std::shared_ptr<SoundVoice> voice);
    void Advance(SoundVoice& voice, float seconds);
    void Start(SoundVoice& voice);
    void Apply(SoundVoice& voice);
    void Release(SoundVoice& voice);

    std::filesystem::path folder;
    std::filesystem::path made;
    std::map<std::string, std::unique_ptr<SoundClip>, std::less<>> clips;  // empty for those that are missing
    std::vector<std::shared_ptr<SoundVoice>> voices;
    ALCdevice_struct* device = nullptr;
    ALCcontext_struct* context = nullptr;
    To opened = To::Speakers;
    std::optional<float> untilNextTry;  // to open another device, in seconds
};
