#include "board/view/screen/GameplaySoundManager.h"

#include <algorithm>
#include <stdexcept>

#include "board/model/CoreGameplayLogTag.h"
#include "foundation/base/DebugPro.h"
#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/sound/Sounds.h"

const Named<GameplaySoundManager, Base> named("Zoror3.Presentation.Gameplay.GameplaySoundManager");

void GameplaySoundManager::OnCreated() {
    ServiceLocator::Register(*this);
    tileStoppingSource = GetNode().AddScript<SoundSource>();
    for (int i = 0; i < floatingAudioSourcePoolCount; ++i)
        floatingAudioSourcePool.emplace_back(GetNode().AddScript<SoundSource>());
}

void GameplaySoundManager::PlayMatchSound(int comboCount) {
    if (matchAudioClips.empty()) return;
    const int last = static_cast<int>(matchAudioClips.size()) - 1;
    TryPlay(matchAudioClips[std::clamp(comboCount, 0, last)], false, 1);
}

void GameplaySoundManager::PlayTileStopSoundEffect() {
    Play(*tileStoppingSource, tileStoppingClip, false, tileStoppingVolume, Random::Shared().Range(0.9f, 1.2f));
}

void GameplaySoundManager::PlayHitSound(std::string_view clip) {
    Play(SourceOf(clip), clip, false, 1, Random::Shared().Range(0.85f, 1.15f));
}

void GameplaySoundManager::PlaySingleRainbowChargeEffectFor(const Rainbow& rainbow) {
    SoundSource& start = FindAnAvailableFloatingAudioSource();
    Play(start, singleRainbowChargeStartUp, false, 1, 1);
    SoundSource& loop = FindAnAvailableFloatingAudioSource();
    loop.SetClip(singleRainbowChargeLoop);
    loop.SetLooping(true);
    loop.SetVolume(1);
    loop.SetPitch(1);
    loop.Play(Sounds::LengthOf(singleRainbowChargeStartUp));
    StartCharge(rainbow, {start, loop});
}

void GameplaySoundManager::PlayDoubleRainbowChargeEffectFor(const Rainbow& rainbow) {
    SoundSource& start = FindAnAvailableFloatingAudioSource();
    Play(start, doubleRainbowChargeStart, false, 1, 1);
    StartCharge(rainbow, {start});
}

void GameplaySoundManager::StartCharge(const Rainbow& rainbow, std::vector<Ref<SoundSource>> sources) {
    if (charges.try_emplace(&rainbow, sources).second) return;
    for (const Ref<SoundSource>& source : sources) source->Stop();
    DebugPro::LogError<CoreGameplayLogTag>("Trying to add singleRainbowSoundControllers more than one.");
}

void GameplaySoundManager::PlaySingleRainbowExplosionEffectFor(const Rainbow& rainbow) {
    Explode(rainbow, singleRainbowExplosion);
}

void GameplaySoundManager::PlayDoubleRainbowExplosionEffectFor(const Rainbow& rainbow) {
    Explode(rainbow, doubleRainbowExplosion);
}

void GameplaySoundManager::Explode(const Rainbow& rainbow, std::string_view clip) {
    const auto charge = charges.find(&rainbow);
    if (charge == charges.end()) throw std::logic_error("A rainbow explodes that was not charged");
    for (const Ref<SoundSource>& source : charge->second) source->Stop();
    charges.erase(charge);
    TryPlay(clip, false, 1);
}

void GameplaySoundManager::TryPlay(std::string_view clip, bool loop, float volume) {
    Play(SourceOf(clip), clip, loop, volume, 1);
}

void GameplaySoundManager::TryStop(std::string_view clip) {
    for (const Ref<SoundSource>& source : floatingAudioSourcePool)
        if (source->IsPlaying() && source->Clip() == clip) return source->Stop();
}

void GameplaySoundManager::StopAll() {
    for (const Ref<SoundSource>& source : floatingAudioSourcePool)
        if (source) source->Stop();  // when the game closes, they may be destroyed before the level
    charges.clear();
}

// A clip that has just started is not started again. Tiles land and burst in frame after frame, and a clip that began
// anew each time would only buzz.
void GameplaySoundManager::Play(SoundSource& source, std::string_view clip, bool loop, float volume,
                                float pitch) const {
    constexpr float HeardAsOne = 0.08f;  // seconds
    if (source.IsPlaying() && source.Clip() == clip && source.Time() < HeardAsOne) return;
    source.SetLooping(loop);
    source.SetVolume(volume);
    source.SetPitch(pitch);
    source.Play(clip);
}

// The source that already plays the clip, if there is one, so that no clip plays twice at the same time.
SoundSource& GameplaySoundManager::SourceOf(std::string_view clip) {
    for (const Ref<SoundSource>& source : floatingAudioSourcePool)
        if (source->IsPlaying() && source->Clip() == clip) return *source;
    return FindAnAvailableFloatingAudioSource();
}

SoundSource& GameplaySoundManager::FindAnAvailableFloatingAudioSource() {
    for (const Ref<SoundSource>& source : floatingAudioSourcePool)
        if (!source->IsPlaying()) return *source;
    return *floatingAudioSourcePool.emplace_back(GetNode().AddScript<SoundSource>());
}

void GameplaySoundManager::Describe(Fields& field) {
    Base::Describe(field);
    field("floatingAudioSourcePoolCount", floatingAudioSourcePoolCount);
    field("swapSoundClip", swapSoundClip);
    field("matchAudioClips", matchAudioClips);
    field("tileStoppingClip", tileStoppingClip);
    field("tileStoppingVolume", tileStoppingVolume);
    field("singleRainbowChargeStartUp", singleRainbowChargeStartUp);
    field("singleRainbowChargeLoop", singleRainbowChargeLoop);
    field("singleRainbowExplosion", singleRainbowExplosion);
    field("doubleRainbowChargeStart", doubleRainbowChargeStart);
    field("doubleRainbowExplosion", doubleRainbowExplosion);
}
