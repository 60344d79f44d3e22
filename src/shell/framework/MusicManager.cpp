#include "shell/framework/MusicManager.h"

#include "foundation/base/Authored.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/sound/Sounds.h"

const Named<MusicManager, Base> namedMusicManager("MusicManager");
const Named<SettingsConfigurer<MusicSettings>, AuthoredConfiguration> namedSettings("MusicManagerConfigurer");

namespace {

constexpr std::string_view MusicKey = "IsMusicOn";
constexpr std::string_view FxKey = "IsFxOn";

}  // namespace

void MusicManager::OnCreated() {
    settings = Authored<MusicSettings>();
    musicAudioSource->SetMusic(true);
    maxVolume = musicAudioSource->Volume();
    musicAudioSource->SetVolume(0);
    musicAudioSource->SetMuted(!IsMusicOn());
    Sounds::SetEffectVolume(IsFxOn() ? 1 : 0);
}

bool MusicManager::IsMusicOn() const { return KeyValues().GetInt(MusicKey, 1) == 1; }

void MusicManager::SetMusicOn(bool value) {
    musicAudioSource->SetMuted(!value);
    KeyValues().SetInt(MusicKey, value);
}

bool MusicManager::IsFxOn() const { return KeyValues().GetInt(FxKey, 1) == 1; }

void MusicManager::SetFxOn(bool value) {
    Sounds::SetEffectVolume(value ? 1 : 0);
    KeyValues().SetInt(FxKey, value);
}

void MusicManager::StartSceneMusic(int sceneIndex, float fadeDuration) {
    const std::vector<std::string>& clips = settings.clipDatas.at(sceneIndex).musicClipsArr;
    if (clips.empty()) return;
    pause.Stop();
    nextClip = clips[Random::Shared().Index(clips.size())];
    const float half = fadeDuration / 2;
    if (musicAudioSource->IsPlaying())
        Fade(0, half, {*this, [this, half] { FadeIn(half); }});
    else
        FadeIn(half);
}

void MusicManager::PlayMusic(std::string_view clip) { musicAudioSource->Play(clip); }

void MusicManager::StopMusic(float fadeDuration, Delegate<> onStopFinish) {
    pause.Stop();
    nextClip.clear();
    Fade(0, fadeDuration, {*this, [this] { std::exchange(onStopped, {})(); }});
    onStopped = std::move(onStopFinish);
}

void MusicManager::MuteMusicForDuration(float pauseDuration, float fadeOutDuration, float fadeInDuration) {
    pause.Stop();
    Fade(0, fadeOutDuration);
    pause = StartRoutine(FadeInAfter(pauseDuration, fadeInDuration));
}

Routine MusicManager::FadeInAfter(float wait, float duration) {
    co_await Seconds(wait);
    FadeIn(duration);
}

void MusicManager::FadeIn(float duration) {
    if (!nextClip.empty()) PlayMusic(std::exchange(nextClip, {}));
    Fade(maxVolume, duration);
}

// `duration` is the time for the whole way between silence and full volume.
void MusicManager::Fade(float volume, float duration, Delegate<> onEnd) {
    fade.Stop();
    const bool takesTime = duration > 0 && maxVolume > 0;
    const TweenTime time = takesTime ? TweenTime(UnitsPerSecond(maxVolume / duration)) : TweenTime(0);
    fade = FadeVolume(*musicAudioSource, volume, time).SetEase(Ease::Linear).OnComplete(std::move(onEnd));
    std::exchange(onStopped, {})();  // whoever waited for the end of the former fade
}

void MusicManager::Describe(Fields& field) {
    Base::Describe(field);
    field("musicAudioSource", musicAudioSource);
}

void MusicClipData::Describe(Fields& field) { field("MusicClipsArr", musicClipsArr); }

void MusicSettings::Describe(Fields& field) { field("clipDatas", clipDatas); }
