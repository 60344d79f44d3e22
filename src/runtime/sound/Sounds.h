#pragma once

#include <string_view>

class SoundOutput;

// What holds for all sounds of the game.
class Sounds {
  public:
    // Until the game calls it, and where there is no device, everything runs silently.
    static bool Open();

    // Music heeds neither of them.
    static float EffectVolume();
    static void SetEffectVolume(float value);
    static bool AreEffectsPaused();
    static void SetEffectsPaused(bool value);

    static float LengthOf(std::string_view clip);  // seconds; 0 for a sound that is missing

    static SoundOutput& Output();
};
