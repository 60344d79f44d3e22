#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/sound/SoundSource.h"
#include "ui/players/GameplaySounds.h"

class Rainbow;

// Plays the sounds of levels, as many at a time as are asked for, but each clip once: a board full of boxes that burst
// together must not be louder than one can hear. What a piece sounds like is written in its template.
class GameplaySoundManager : public Base, public GameplaySounds {
  public:
    void PlaySwapSoundEffect() { TryPlay(swapSoundClip, false, 1); }
    void PlayMatchSound(int comboCount);  // rises with the matches that follow one move
    void PlayTileStopSoundEffect();       // one at a time, however many tiles come to rest
    void PlayHitSound(std::string_view clip);

    // A charge goes on until the rainbow explodes or the level ends. Throws for an explosion without a charge.
    void PlaySingleRainbowChargeEffectFor(const Rainbow& rainbow);
    void PlaySingleRainbowExplosionEffectFor(const Rainbow& rainbow);
    void PlayDoubleRainbowChargeEffectFor(const Rainbow& rainbow);
    void PlayDoubleRainbowExplosionEffectFor(const Rainbow& rainbow);

    void TryPlay(std::string_view clip, bool loop, float volume) override;
    void TryStop(std::string_view clip) override;
    void StopAll();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    using Charges = std::unordered_map<const Rainbow*, std::vector<Ref<SoundSource>>>;

    SoundSource& FindAnAvailableFloatingAudioSource();
    SoundSource& SourceOf(std::string_view clip);
    void Play(SoundSource& source, std::string_view clip, bool loop, float volume, float pitch) const;
    void StartCharge(const Rainbow& rainbow, std::vector<Ref<SoundSource>> sources);
    void Explode(const Rainbow& rainbow, std::string_view clip);

    int floatingAudioSourcePoolCount = 0;  // at first
    std::string swapSoundClip;
    std::vector<std::string> matchAudioClips;
    std::string tileStoppingClip;
    float tileStoppingVolume = 1;
    std::string singleRainbowChargeStartUp;
    std::string singleRainbowChargeLoop;
    std::string singleRainbowExplosion;
    std::string doubleRainbowChargeStart;
    std::string doubleRainbowExplosion;

    std::vector<Ref<SoundSource>> floatingAudioSourcePool;
    Ref<SoundSource> tileStoppingSource;
    Charges charges;
};
