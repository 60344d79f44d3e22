#include "runtime/sound/SoundOutput.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <array>
#include <cmath>
#include <fmt/format.h>
#include <utility>

#include "kit/Log.h"
#include "runtime/storage/AssetFile.h"

namespace fs = std::filesystem;

namespace {

constexpr float LongestKeptDecoded = 10;  // seconds
constexpr float PieceOfAStream = 0.25f;   // seconds; several of them bridge a slow frame

ALenum FormatOf(const SoundFeed& feed) { return feed.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16; }

void FillBuffer(unsigned buffer, const SoundFeed& feed, const std::vector<std::int16_t>& samples) {
    alBufferData(buffer, FormatOf(feed), samples.data(), ALsizei(samples.size() * sizeof samples[0]), feed.Rate());
}

ALint StateOf(unsigned source) {
    ALint state = AL_STOPPED;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    return state;
}

}  // namespace

// A long sound, read while it plays.
struct SoundVoice::Stream {
    Stream(std::unique_ptr<SoundFeed> source, float from)
        : feed(std::move(source)), playedFrames(std::int64_t(from * float(feed->Rate()))) {
        alGenBuffers(ALsizei(buffers.size()), buffers.data());
    }
    ~Stream() { alDeleteBuffers(ALsizei(buffers.size()), buffers.data()); }

    bool FillNext(unsigned player, unsigned buffer, bool loop) {
        const auto samples = feed->Read(std::int64_t(float(feed->Rate()) * PieceOfAStream), loop);
        if (samples.empty()) return false;
        FillBuffer(buffer, *feed, samples);
        alSourceQueueBuffers(player, 1, &buffer);
        return true;
    }
    void Refill(unsigned player, bool loop) {
        ALint played = 0;
        alGetSourcei(player, AL_BUFFERS_PROCESSED, &played);
        for (; played > 0; --played) {
            ALuint buffer;
            alSourceUnqueueBuffers(player, 1, &buffer);
            ALint bytes = 0;
            alGetBufferi(buffer, AL_SIZE, &bytes);
            playedFrames += bytes / (2 * feed->Channels());
            // If the game stalled, the source may have had nothing left to play and stopped.
            if (FillNext(player, buffer, loop) && StateOf(player) == AL_STOPPED) alSourcePlay(player);
        }
    }

    std::unique_ptr<SoundFeed> feed;
    std::array<ALuint, 4> buffers{};
    std::int64_t playedFrames;  // frames played before those in the buffers
};

SoundVoice::~SoundVoice() = default;

SoundOutput::~SoundOutput() { Close(); }

// The voices stay and go on silently.
void SoundOutput::Close() {
    for (const auto& voice : voices) {
        if (voice->stream) voice->feed = std::move(voice->stream->feed);
        Release(*voice);
    }
    for (const auto& [path, clip] : clips) {
        if (!clip || !clip->buffer) continue;
        alDeleteBuffers(1, &clip->buffer);
        clip->buffer = 0;
    }
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(std::exchange(context, nullptr));
    if (device) alcCloseDevice(std::exchange(device, nullptr));
}

bool SoundOutput::Open(To to) {
    if (device) return true;
    opened = to;
    std::vector<ALCint> attributes{ALC_HRTF_SOFT, ALC_FALSE};
    if (to == To::Memory) {
        const auto open =
            reinterpret_cast<LPALCLOOPBACKOPENDEVICESOFT>(alcGetProcAddress(nullptr, "alcLoopbackOpenDeviceSOFT"));
        device = open ? open(nullptr) : nullptr;
        attributes.insert(attributes.end(), {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
                                             ALC_FLOAT_SOFT, ALC_FREQUENCY, RenderedRate});
    } else {
        device = alcOpenDevice(nullptr);
    }
    attributes.push_back(0);
    context = device ? alcCreateContext(device, attributes.data()) : nullptr;
    if (context && alcMakeContextCurrent(context)) return true;
    if (!untilNextTry) LogWarning("There is no sound device: the game is silent");
    if (context) alcDestroyContext(std::exchange(context, nullptr));
    if (device) alcCloseDevice(std::exchange(device, nullptr));
    return false;
}

const SoundClip* SoundOutput::Find(std::string_view path) {
    const auto known = clips.find(path);
    if (known != clips.end()) return known->second.get();
    std::unique_ptr<SoundClip>& clip = clips[std::string(path)];
    for (const char* ending : {".ogg", ".opus", ".wav", ".flac", ".mp3"}) {
        fs::path file = AssetFile(folder, std::string(path) + ending);
        if (!fs::exists(file)) file = made / (std::string(path) + ending);
        if (!fs::exists(file)) continue;
        try {
            const SoundReader reader(file);
            clip = std::make_unique<SoundClip>(
                SoundClip{std::string(path), file, float(reader.Frames()) / float(reader.Rate())});
        } catch (const std::runtime_error& reason) {
            LogError(fmt::format("{} is not a sound that can be played: {}", file.string(), reason.what()));
        }
        return clip.get();
    }
    LogError(fmt::format("There is no sound {}", path));
    return nullptr;
}

std::shared_ptr<SoundVoice> SoundOutput::Play(const SoundClip& clip, const SoundOptions& options, float delay) {
    return Add(std::make_shared<SoundVoice>(clip, options, delay));
}

std::shared_ptr<SoundVoice> SoundOutput::Play(std::unique_ptr<SoundFeed> feed, float length,
                                              const SoundOptions& options) {
    return Add(std::make_shared<SoundVoice>(std::move(feed), length, options));
}

std::shared_ptr<SoundVoice> SoundOutput::Add(std::shared_ptr<SoundVoice> voice) {
    // OpenAL mixes in a thread of its own. If a sound begins again many times in one frame, several of them would be
    // heard, so those that were stopped are released at once.
    for (const auto& other : voices)
        if (other->stopped) Release(*other);
    voices.push_back(voice);
    Advance(*voice, 0);
    return voice;
}

std::optional<double> SoundOutput::SecondsHeard(const SoundVoice& voice) {
    if (!voice.source || !voice.stream || StateOf(voice.source) != AL_PLAYING) return {};
    ALint frames = 0;
    alGetSourcei(voice.source, AL_SAMPLE_OFFSET, &frames);
    return double(voice.stream->playedFrames + frames) / voice.stream->feed->Rate();
}

// The next device may take a moment to appear, so this tries again each second.
void SoundOutput::ReplaceLostDevice(float seconds) {
    constexpr float Pause = 1;
    ALCint isThere = ALC_TRUE;  // stays so if the library cannot tell
    if (device) alcGetIntegerv(device, ALC_CONNECTED, 1, &isThere);
    if (!isThere) {
        Close();
        untilNextTry = 0;
    }
    if (!untilNextTry || (*untilNextTry -= seconds) > 0) return;
    untilNextTry = Pause;
    if (!Open(opened)) return;
    untilNextTry.reset();
    for (const auto& voice : voices)
        if (voice->started && !voice->ended) Start(*voice);
}

void SoundOutput::Step(float seconds) {
    ReplaceLostDevice(seconds);
    for (const auto& voice : voices) Advance(*voice, seconds);
    std::erase_if(voices, [this](const auto& voice) {
        // A voice that has ended by the game's clock may still have a last bit to play.
        const bool isHeard = voice->source && !voice->stopped && StateOf(voice->source) == AL_PLAYING;
        if (!voice->ended || isHeard) return false;
        Release(*voice);
        return true;
    });
}

void SoundOutput::Advance(SoundVoice& voice, float seconds) {
    const bool isPaused = areEffectsPaused && !voice.options.isMusic;
    if (std::exchange(voice.paused, isPaused) != isPaused && voice.source)
        isPaused ? alSourcePause(voice.source) : alSourcePlay(voice.source);
    if (isPaused || voice.ended) return;

    voice.delay -= seconds;
    if (voice.delay > 0) return;
    if (!std::exchange(voice.started, true))
        Start(voice);
    else
        voice.time += seconds * voice.options.pitch;
    if (voice.time >= voice.clip.length) {
        voice.ended = !voice.options.loop;
        voice.time = voice.options.loop ? std::fmod(voice.time, voice.clip.length) : voice.clip.length;
    }
    if (voice.source) Apply(voice);
}

void SoundOutput::Start(SoundVoice& voice) {
    if (!device) return;
    alGetError();
    alGenSources(1, &voice.source);
    if (alGetError() != AL_NO_ERROR) {  // all sources are in use
        voice.source = 0;
        return;
    }
    const fs::path& file = voice.clip.file;
    try {
        if (voice.feed || voice.clip.length > LongestKeptDecoded) {
            if (!voice.feed) voice.feed = std::make_unique<SoundReader>(file);
            if (voice.time > 0) voice.feed->GoTo(voice.time);
            voice.stream = std::make_shared<SoundVoice::Stream>(std::move(voice.feed), voice.time);
            for (const ALuint buffer : voice.stream->buffers)
                voice.stream->FillNext(voice.source, buffer, voice.options.loop);
        } else {
            SoundClip& clip = *clips.find(voice.clip.path)->second;
            if (!clip.buffer) {
                SoundReader reader(file);
                alGenBuffers(1, &clip.buffer);
                FillBuffer(clip.buffer, reader, reader.Read(reader.Frames()));
            }
            alSourcei(voice.source, AL_BUFFER, ALint(clip.buffer));
            alSourcef(voice.source, AL_SEC_OFFSET, voice.time);
        }
    } catch (const std::runtime_error& reason) {
        LogError(fmt::format("{} can no longer be read: {}", file.string(), reason.what()));
    }
    alSourcei(voice.source, AL_SOURCE_RELATIVE, AL_TRUE);
    Apply(voice);
    if (!voice.paused) alSourcePlay(voice.source);
}

void SoundOutput::Apply(SoundVoice& voice) {
    alSourcef(voice.source, AL_GAIN, voice.options.volume * (voice.options.isMusic ? 1 : effectVolume));
    alSourcef(voice.source, AL_PITCH, voice.options.pitch);
    if (voice.stream)
        voice.stream->Refill(voice.source, voice.options.loop);
    else
        alSourcei(voice.source, AL_LOOPING, voice.options.loop);
}

void SoundOutput::Release(SoundVoice& voice) {
    if (voice.source) alDeleteSources(1, &voice.source);
    voice.source = 0;
    voice.stream.reset();
}

void SoundOutput::Suspend(bool value) {
    const char* name = value ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT";
    if (!device || !alcIsExtensionPresent(device, "ALC_SOFT_pause_device")) return;
    reinterpret_cast<LPALCDEVICEPAUSESOFT>(alcGetProcAddress(device, name))(device);
}

std::vector<float> SoundOutput::Render(int frames) {
    std::vector<float> samples(std::size_t(frames) * 2);
    const auto render = reinterpret_cast<LPALCRENDERSAMPLESSOFT>(alcGetProcAddress(device, "alcRenderSamplesSOFT"));
    render(device, samples.data(), frames);
    return samples;
}
