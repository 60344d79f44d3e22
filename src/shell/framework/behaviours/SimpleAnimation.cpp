/*
 * Starts clips on a rig and remembers the last one by id, name and expected end. PlayById and
 * PlayRandom choose an entry and pass it to Play, which updates that memory; both leave a clip
 * alone if its id is the last one started. The returned references mostly point to lastState, so
 * their text changes with the next clip.
 */
#include "shell/framework/behaviours/SimpleAnimation.h"

#include <algorithm>

#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"

const Named<SimpleAnimation, Script> named("Quorvix.SimpleAnimation");

const std::string& SimpleAnimation::Play(const AnimationData& animation) {
    lastId = animation.id;
    lastState = animation.name;
    target->Play(lastState, {.fade = 0.1f});
    endsAt = Time::Now() + target->LengthOf(lastState);
    return lastState;
}

const std::string& SimpleAnimation::PlayById(int id) {
    // Static, because the result is a reference that must stay valid after the return when no
    // entry has the id.
    static const std::string none;
    if (id == lastId) return lastState;
    const auto found = std::ranges::find(animations, id, &AnimationData::id);
    return found == animations.end() ? none : Play(*found);
}

const std::string& SimpleAnimation::PlayRandom(int group, Mode mode) {
    // Under DiscardNext the request is dropped, not postponed, while the last clip has time left.
    if (mode == Mode::DiscardNext && Time::Now() < endsAt) return lastState;
    // With chances 1 and 3 the list has four entries, and the second clip is drawn three times in
    // four. A chance of 0 or less adds none.
    std::vector<const AnimationData*> candidates;  // each as often as its chance says
    for (const AnimationData& animation : animations)
        if (animation.group == group) candidates.insert(candidates.end(), std::max(0, animation.chance), &animation);
    if (candidates.empty()) return lastState;
    const AnimationData& drawn = *candidates[Random::Shared().Index(candidates.size())];
    if (drawn.id != lastId) return Play(drawn);
    // The same clip was drawn again: it is not restarted, but its expected end moves to a full
    // length from now, so DiscardNext holds requests off for that long.
    endsAt = Time::Now() + target->LengthOf(drawn.name);
    return lastState;
}

void SimpleAnimation::Describe(Fields& field) {
    Script::Describe(field);
    field("target", target);
    field("animations", animations);
}

void SimpleAnimation::AnimationData::Describe(Fields& field) {
    field("name", name);
    field("id", id);
    field("group", group);
    field("chance", chance);
}
