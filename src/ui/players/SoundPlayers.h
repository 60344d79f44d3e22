#pragma once

#include <string>
#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/Math.h"
#include "runtime/interface/Toggle.h"
#include "runtime/sound/SoundSource.h"

// Sounds that templates play: by a reaction, or by themselves when a control is used.

// Plays one sound, which ends with its node.
class CenteralAudioClipPlayer : public Base {
  public:
    void Play();
    void Stop();
    void Describe(Fields& field) override;

  protected:
    void OnDestroyed() override;

  private:
    std::string clip;
    bool loop = false;
    bool isPlaying = false;
};

// Plays one of several sounds, each time at another pitch, on the sound source of its node.
class RandomAudioPlayer : public Base {
  public:
    void Play();
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    bool playOnWake = false;
    std::vector<std::string> clips;
    Vector2 pitchOffsetRange;  // the least and the most that is added
    Ref<SoundSource> audioSource;
    float originalPitch = 1;
};

class ButtonSoundPlayer : public Base {
  public:
    void Play();
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ref<Button> myButton;
    std::string sound;
    float volume = 0.3f;
};

class ToggleSoundPlayer : public Base {
  public:
    void Play();
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ref<Toggle> myToggle;
    std::string sound;
    float volume = 0.3f;
};
