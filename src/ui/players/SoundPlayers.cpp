#include "ui/players/SoundPlayers.h"

#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "ui/players/GameplaySounds.h"

const Named<CenteralAudioClipPlayer, Base> namedCenteralAudioClipPlayer("Zoror3.Presentation.CenteralAudioClipPlayer");
const Named<RandomAudioPlayer, Base> namedRandomAudioPlayer("Zoror3.Presentation.RandomAudioPlayer");
const Named<ButtonSoundPlayer, Base> namedButtonSoundPlayer("Zoror3.Presentation.ButtonSoundPlayer");
const Named<ToggleSoundPlayer, Base> namedToggleSoundPlayer("Zoror3.Presentation.ToggleSoundPlayer");

void CenteralAudioClipPlayer::Play() {
    ServiceLocator::Find<GameplaySounds>().TryPlay(clip, loop, 1);
    isPlaying = true;
}

void CenteralAudioClipPlayer::Stop() {
    ServiceLocator::Find<GameplaySounds>().TryStop(clip);
    isPlaying = false;
}

void CenteralAudioClipPlayer::OnDestroyed() {
    if (isPlaying && ServiceLocator::Has<GameplaySounds>()) Stop();
}

void CenteralAudioClipPlayer::Describe(Fields& field) {
    Base::Describe(field);
    field("clip", clip);
    field("loop", loop);
    field.Call("Play", &CenteralAudioClipPlayer::Play);
    field.Call("Stop", &CenteralAudioClipPlayer::Stop);
}

void RandomAudioPlayer::Start() {
    originalPitch = audioSource->Pitch();
    if (playOnWake) Play();
}

void RandomAudioPlayer::Play() {
    if (clips.empty()) return;
    Random& random = Random::Shared();
    audioSource->SetPitch(originalPitch + random.Range(pitchOffsetRange.x, pitchOffsetRange.y));
    audioSource->Play(clips[random.Index(clips.size())]);
}

void RandomAudioPlayer::Describe(Fields& field) {
    Base::Describe(field);
    field("playOnWake", playOnWake);
    field("clips", clips);
    field("pitchOffsetRange", pitchOffsetRange);
    field("audioSource", audioSource);
    field.Call("Play", &RandomAudioPlayer::Play);
}

void ButtonSoundPlayer::Start() { myButton->Clicked.Add({*this, &ButtonSoundPlayer::Play}); }

void ButtonSoundPlayer::Play() { ServiceLocator::Find<GameplaySounds>().TryPlay(sound, false, volume); }

void ButtonSoundPlayer::Describe(Fields& field) {
    Base::Describe(field);
    field("myButton", myButton);
    field("sound", sound);
    field("volume", volume);
}

void ToggleSoundPlayer::Start() {
    myToggle->Changed.Add({*this, [this](bool) { Play(); }});
}

void ToggleSoundPlayer::Play() { ServiceLocator::Find<GameplaySounds>().TryPlay(sound, false, volume); }

void ToggleSoundPlayer::Describe(Fields& field) {
    Base::Describe(field);
    field("myToggle", myToggle);
    field("sound", sound);
    field("volume", volume);
}
