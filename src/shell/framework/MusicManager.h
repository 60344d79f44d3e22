#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/motion/Tween.h"
#include "runtime/sound/SoundSource.h"

struct MusicClipData {
    std::vector<std::string> musicClipsArr;  // paths of sounds
    void Describe(Fields& field);
};

struct MusicSettings {
    std::vector<MusicClipData> clipDatas;  // those of the map, then those of levels
    void Describe(Fields& field);
};

inline constexpr int MapMusic = 0, LevelMusic = 1;  // for StartSceneMusic

// Plays one track at a time, and keeps the player's two switches for music and effects. There is one fade at a time: a
// new one goes on from the volume that the last one had reached. If several tracks are requested, the last one plays.
class MusicManager : public Base {
  public:
    bool IsMusicOn() const;
    void SetMusicOn(bool value);  // while it is off, tracks go on silently
    bool IsFxOn() const;
    void SetFxOn(bool value);

    // Plays a random track of the map or of levels. The current one fades out in the first half of the time, and the
    // new one fades in during the second.
    void StartSceneMusic(int sceneIndex, float fadeDuration = 2);
    void PlayMusic(std::string_view clip);  // at the current volume
    // `onStopFinish` is also called if something else begins before the music is silent.
    void StopMusic(float fadeDuration, Delegate<> onStopFinish = {});
    // Fades in again after the pause, which is counted from now.
    void MuteMusicForDuration(float pauseDuration, float fadeOutDuration, float fadeInDuration);

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void Fade(float volume, float duration, Delegate<> onEnd = {});
    void FadeIn(float duration);
    Routine FadeInAfter(float pause, float duration);

    Ref<SoundSource> musicAudioSource;
    MusicSettings settings;
    float maxVolume = 1;   // the source's own, as its template gives it
    std::string nextClip;  // waits until the current one has faded out
    Tween fade;
    RunningRoutine pause;
    Delegate<> onStopped;
};
