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
    std::vector<MusicClipData> clipDatas;  // of the map, of levels
    void Describe(Fields& field);
};

inline constexpr int MapMusic = 0, LevelMusic = 1;

// Plays one track at a time, and keeps the player's two switches for music and effects. There is one fade at a time: a
// new one goes on from the volume that the last one had reached, and the track asked for last is the one that plays.
class MusicManager : public Base {
  public:
    bool IsMusicOn() const;
    void SetMusicOn(bool value);  // tracks run on unheard while it is off
    bool IsFxOn() const;
    void SetFxOn(bool value);

    // A track of the map or of levels by chance: the last one fades out in half the time, this one in.
    void StartSceneMusic(int sceneIndex, float fadeDuration);
    void PlayMusic(std::string_view clip);  // at the volume that there is
    // Also tells when something else begins before it was silent.
    void StopMusic(float fadeDuration, Delegate<> onStopFinish = {});
    // Fades in again when the pause, counted from now, is over.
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
    std::string nextClip;  // until the last one has faded out
    Tween fade;
    RunningRoutine pause;
    Delegate<> onStopped;
};
