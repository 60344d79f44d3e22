/*
 * Lets map objects react to taps and keep their state. Start connects the tap, reads the stored
 * index and calls InternalLoadState, where a subclass can show that state without a tap. SaveState
 * changes the member and the stored value together. Scene nodes switch between 0 and 1, figures
 * step through pairs of clips, and sounds save nothing.
 */
#include "map/touched/Intractable.h"

#include <fmt/format.h>

#include "foundation/base/PersistentTypes.h"
#include "kit/Random.h"
#include "kit/ValueType.h"
#include "map/State_Map.h"
#include "runtime/scene/Time.h"
#include "runtime/sound/Sounds.h"

const Named<Intractable_SceneNode, Base> namedSceneNode("Intractable_SceneNode");
const Named<Intractable_Rigbone, Base> namedRigbone("Intractable_Rigbone");
const Named<Intractable_OneShotSound, Base> namedSound("Intractable_OneShotSound");

std::string Intractable::GetStateKey() const {
    // Index 3 on map 2 gives "IntractableState_Index_3_2". Changing the format or an index loses
    // what players have stored. A State_Map has to be above the node.
    return fmt::format("IntractableState_Index_{}_{}", index, GetNode().FindAbove<State_Map>()->MapId());
}

void Intractable::Start() {
    clicks = GetNode().Get<Clickable>()->onClickUp.Connect(*this, &Intractable::InternalClickUp);
    // Has to come before InternalLoadState, which reads this member through CurrentStateIndex.
    currentStateIndex = PersistentInt(GetStateKey()).Get(defaultStateIndex);
    InternalLoadState();
}

void Intractable::SaveState(int state) {
    currentStateIndex = state;
    PersistentInt(GetStateKey()).Set(state);
}

void Intractable::Describe(Fields& field) {
    Base::Describe(field);
    field("index", index);
    field("defaultStateIndex", defaultStateIndex);
}

void Intractable_SceneNode::InternalClickUp() {
    // State 1 turns to 0 and any other state to 1. With nothing to switch, the state stays as it
    // was.
    if (!effectObjects.empty()) ChangeState(CurrentStateIndex() != 1);
}

void Intractable_SceneNode::ChangeState(bool state) {
    SaveState(state ? 1 : 0);
    ShowState();
}

void Intractable_SceneNode::ShowState() {
    for (const Ref<Node>& effect : effectObjects) effect->SetActive(CurrentStateIndex() == 1);
}

void Intractable_SceneNode::Describe(Fields& field) {
    Intractable::Describe(field);
    field("effectObjects", effectObjects);
}

void Intractable_Rigbone::RigboneAnimationSequence::Describe(Fields& field) {
    field("fromAnimationClipName", fromAnimationClipName);
    field("toAnimationClipName", toAnimationClipName);
}

void Intractable_Rigbone::InternalClickUp() {
    // Taps during a change are dropped. The empty list has to be caught here, because its size is
    // the divisor below.
    if (animationIsPlaying || animationsSequence.empty()) return;
    animationIsPlaying = true;
    // With three sequences the state goes 0, 1, 2, 0. It is saved before the clip plays, so a
    // restart halfway shows the new state, and PlaySecond already finds the new index.
    SaveState((CurrentStateIndex() + 1) % int(animationsSequence.size()));
    skeletonAnimation->Play(animationsSequence[std::size_t(CurrentStateIndex())].fromAnimationClipName, {},
                            {*this, &Intractable_Rigbone::PlaySecond});
}

void Intractable_Rigbone::PlaySecond() {
    const std::string& clip = animationsSequence[std::size_t(CurrentStateIndex())].toAnimationClipName;
    // Without a second clip the change ends here, otherwise when that clip has ended. Both ways
    // lead to End, which lets taps count again.
    if (!skeletonAnimation->HasClip(clip)) return End();
    skeletonAnimation->Play(clip, {}, {*this, &Intractable_Rigbone::End});
}

void Intractable_Rigbone::InternalLoadState() {
    const std::size_t state = std::size_t(CurrentStateIndex());
    // A stored state may lie beyond a list that has become shorter; then no clip is started.
    if (state >= animationsSequence.size()) return;
    const RigboneAnimationSequence& shown = animationsSequence[state];
    skeletonAnimation->Play(shown.toAnimationClipName.empty() ? shown.fromAnimationClipName
                                                              : shown.toAnimationClipName);
}

void Intractable_Rigbone::Describe(Fields& field) {
    Intractable::Describe(field);
    field("animationsSequence", animationsSequence);
    field("skeletonAnimation", skeletonAnimation);
}

void Intractable_OneShotSound::InternalClickUp() {
    // A tap before the last clip has run its full length is dropped, not queued.
    if (sounds.empty() || Time::Now() < playsUntil) return;
    const std::string& clip = sounds[std::size_t(Random::Shared().Range(0, int(sounds.size())))].resourcePath;
    soundSource->PlayOnce(clip, volume);
    playsUntil = Time::Now() + Sounds::LengthOf(clip);
}

void Intractable_OneShotSound::Describe(Fields& field) {
    Intractable::Describe(field);
    field("sounds", sounds);
    field("volume", volume);
    field("soundSource", soundSource);
}
