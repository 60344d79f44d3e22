#include "runtime/sound/Sounds.h"

#include "runtime/scene/Runtime.h"
#include "runtime/scene/RuntimeParts.h"

SoundOutput& Sounds::Output() { return Runtime::Get().Parts().sounds; }
bool Sounds::Open() { return Output().Open(); }

float Sounds::EffectVolume() { return Output().effectVolume; }
void Sounds::SetEffectVolume(float value) { Output().effectVolume = value; }
bool Sounds::AreEffectsPaused() { return Output().areEffectsPaused; }
void Sounds::SetEffectsPaused(bool value) { Output().areEffectsPaused = value; }

float Sounds::LengthOf(std::string_view clip) {
    const SoundClip* found = Output().Find(clip);
    return found ? found->length : 0;
}
