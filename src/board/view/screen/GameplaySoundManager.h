#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/sound/SoundSource.h"
#include "ui/players/GameplaySounds.h"

class Rainbow;

// Plays the sounds of levels. Any number of clips can play at the same time, but each clip only once, so that a board
// full of bursting boxes does not become too loud. The sound of a piece is named in its template.
class GameplaySoundManager : public Base, public GameplaySounds {
  public:
    void PlaySwapSoundEffect() { TryPlay(swapSoundClip, false, 1); }
    void PlayMatchSound(int comboCount);  // rises with the matches that follow one move
    void PlayTileStopSoundEffect();       // one at a time, however many tiles come to rest
    void PlayHitSound(std::string_view clip);

    // The sound of a charge goes on until the rainbow explodes or the level ends. An explosion without a charge throws.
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

    int floatingAudioSourcePoolCount = 0;  // at first; more are added when needed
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
