#pragma once

#include <string_view>

class SoundOutput;

// Settings for all sounds of the game.
class Sounds {
  public:
    // Until the game calls this, and if there is no device, all sounds run silently.
    static bool Open();

    // Music ignores the volume and the pause of effects.
    static float EffectVolume();
    static void SetEffectVolume(float value);
    static bool AreEffectsPaused();
    static void SetEffectsPaused(bool value);

    static float LengthOf(std::string_view clip);  // seconds; 0 for a sound that is missing

    static SoundOutput& Output();
};
