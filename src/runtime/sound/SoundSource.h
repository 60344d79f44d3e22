#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/scene/Script.h"
#include "runtime/sound/SoundOutput.h"

// Plays one sound at a time and, with PlayOnce, any number of others besides. All of them stop when the node is
// deactivated or destroyed. To fade the source, use FadeVolume from motion/Tween.h.
class SoundSource : public Script {
  public:
    const std::string& Clip() const { return clip; }
    void SetClip(std::string_view path) { clip = path; }
    float Volume() const { return volume; }
    void SetVolume(float value);
    float Pitch() const { return pitch; }
    void SetPitch(float value);
    bool IsLooping() const { return loop; }
    void SetLooping(bool value);
    bool IsMuted() const { return mute; }  // goes on, but cannot be heard
    void SetMuted(bool value);
    bool IsMusic() const { return isMusic; }
    void SetMusic(bool value);

    void Play(float delay = 0);  // from the beginning, also when it plays already
    void Play(std::string_view path) {
        SetClip(path);
        Play();
    }
    void PlayOnce(std::string_view path, float volumeScale = 1);
    void Stop();
    bool IsPlaying() const { return voice && voice->IsPlaying(); }
    float Time() const { return voice ? voice->Time() : 0; }  // seconds into the clip

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

  private:
    SoundOptions Options(float volumeScale) const;
    void ApplyOptions();

    struct OnceVoice {
        std::shared_ptr<SoundVoice> voice;
        float volumeScale;
    };

    std::string clip;
    float volume = 1;
    float pitch = 1;
    bool loop = false;
    bool mute = false;
    bool isMusic = false;  // ignores the volume and the pause of effects
    bool playOnEnabled = false;

    std::shared_ptr<SoundVoice> voice;
    std::vector<OnceVoice> onceVoices;
};
