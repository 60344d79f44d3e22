#include "runtime/sound/SoundSource.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/sound/Sounds.h"

const Named<SoundSource, Script> named("Runtime.SoundSource");

SoundLook SoundSource::Look(float volumeScale) const { return {mute ? 0 : volume * volumeScale, pitch, loop, isMusic}; }

void SoundSource::ApplyLook() {
    if (voice) voice->look = Look(1);
    for (const OnceVoice& once : onceVoices) {
        once.voice->look = Look(once.volumeScale);
        once.voice->look.loop = false;
    }
}

void SoundSource::SetVolume(float value) {
    volume = value;
    ApplyLook();
}
void SoundSource::SetPitch(float value) {
    pitch = value;
    ApplyLook();
}
void SoundSource::SetLooping(bool value) {
    loop = value;
    ApplyLook();
}
void SoundSource::SetMuted(bool value) {
    mute = value;
    ApplyLook();
}
void SoundSource::SetMusic(bool value) {
    isMusic = value;
    ApplyLook();
}

void SoundSource::Play(float delay) {
    if (voice) voice->Stop();
    voice = nullptr;
    if (clip.empty() || !IsActive()) return;
    if (const SoundClip* found = Sounds::Output().Find(clip)) voice = Sounds::Output().Play(*found, Look(1), delay);
}

void SoundSource::PlayOnce(std::string_view path, float volumeScale) {
    std::erase_if(onceVoices, [](const OnceVoice& once) { return !once.voice->IsPlaying(); });
    const SoundClip* found = IsActive() ? Sounds::Output().Find(path) : nullptr;
    if (!found) return;
    SoundLook look = Look(volumeScale);
    look.loop = false;
    onceVoices.push_back({Sounds::Output().Play(*found, look), volumeScale});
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
