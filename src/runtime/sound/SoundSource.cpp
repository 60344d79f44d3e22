#include "runtime/sound/SoundSource.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/sound/Sounds.h"

const Named<SoundSource, Script> named("Runtime.SoundSource");

SoundOptions SoundSource::Options(float volumeScale) const {
    return {mute ? 0 : volume * volumeScale, pitch, loop, isMusic};
}

void SoundSource::ApplyOptions() {
    if (voice) voice->options = Options(1);
    for (const OnceVoice& once : onceVoices) {
        once.voice->options = Options(once.volumeScale);
        once.voice->options.loop = false;
    }
}

void SoundSource::SetVolume(float value) {
    volume = value;
    ApplyOptions();
}
void SoundSource::SetPitch(float value) {
    pitch = value;
    ApplyOptions();
}
void SoundSource::SetLooping(bool value) {
    loop = value;
    ApplyOptions();
}
void SoundSource::SetMuted(bool value) {
    mute = value;
    ApplyOptions();
}
void SoundSource::SetMusic(bool value) {
    isMusic = value;
    ApplyOptions();
}

void SoundSource::Play(float delay) {
    if (voice) voice->Stop();
    voice = nullptr;
    if (clip.empty() || !IsActive()) return;
    if (const SoundClip* found = Sounds::Output().Find(clip)) voice = Sounds::Output().Play(*found, Options(1), delay);
}

void SoundSource::PlayOnce(std::string_view path, float volumeScale) {
    std::erase_if(onceVoices, [](const OnceVoice& once) { return !once.voice->IsPlaying(); });
    const SoundClip* found = IsActive() ? Sounds::Output().Find(path) : nullptr;
    if (!found) return;
    SoundOptions options = Options(volumeScale);
    options.loop = false;
    onceVoices.push_back({Sounds::Output().Play(*found, options), volumeScale});
}

void SoundSource::Stop() {
    if (voice) voice->Stop();
    for (const OnceVoice& once : onceVoices) once.voice->Stop();
    voice = nullptr;
    onceVoices.clear();
}

void SoundSource::OnEnabled() {
    if (playOnEnabled) Play();
}

void SoundSource::Describe(Fields& field) {
    Script::Describe(field);
    field("clip", clip);
    field("volume", volume);
    field("pitch", pitch);
    field("loop", loop);
    field("mute", mute);
    field("isMusic", isMusic);
    field("playOnEnabled", playOnEnabled);
}
