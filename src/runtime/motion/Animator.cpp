/*
 * Moves a rig through named states, led by code, by triggers or by the end of a clip. Enter is
 * where the state changes: it starts the clip, raises StateEntered and then looks for a waiting
 * trigger that the new state can use.
 */
#include "runtime/motion/Animator.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

#include "kit/Log.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Rig.h"

const Named<Animator, Script> named("Runtime.Animator");

void AnimatorState::Describe(Fields& field) {
    field("name", name);
    field("clip", clip);
    field("loop", loop);
    field("speed", speed);
    field("fade", fade);
    field("next", next);
    field("triggers", triggers);
}

void Animator::Describe(Fields& field) {
    Script::Describe(field);
    field("states", states);
    field("triggers", triggers);
}

void Animator::OnEnabled() {
    if (!states.empty()) Enter(states.front());
}

const AnimatorState* Animator::Find(std::string_view name) const {
    const auto found = std::ranges::find(states, name, &AnimatorState::name);
    if (found != states.end()) return &*found;
    LogError(fmt::format("The animator of {} has no state {}", GetNode().Path(), name));
    return nullptr;
}

void Animator::Play(std::string_view name) {
    if (const AnimatorState* found = Find(name)) Enter(*found);
}

void Animator::Enter(const AnimatorState& entered) {
    state = entered.name;
    // A number rather than the name, so that entering the same state again also makes the earlier
    // clip's callback void.
    const int entry = ++entries;
    if (const Ptr<Rig> rig = GetNode().Find<Rig>(Search::Everything)) {
        const ClipOptions options{.loop = entered.loop, .fade = entered.fade, .speed = entered.speed};
        const std::string& clip = entered.clip.empty() ? entered.name : entered.clip;
        rig->Play(clip, options, {*this, [this, entry, next = entered.next] {
                                      if (entry == entries && !next.empty()) Play(next);
                                  }});
    }
    StateEntered.Raise(entered.name);
    // A listener may have entered another state during the signal. That entry has then looked
    // through the triggers itself, and `entered` is no longer current.
    if (entry == entries) FollowTriggers(entered);
}

void Animator::Trigger(std::string_view name) {
    // A trigger waits once at most, and pulling it again moves it behind the others.
    ForgetTrigger(name);
    waiting.emplace_back(name);
    if (!state.empty())
        if (const AnimatorState* current = Find(state)) FollowTriggers(*current);
}

void Animator::ForgetTrigger(std::string_view name) { std::erase(waiting, name); }

void Animator::FollowTriggers(const AnimatorState& current) {
    // The trigger that has waited longest goes first, and for each one the state's own map is
    // asked before the shared one.
    for (const std::string& trigger : waiting)
        for (const auto* known : {&current.triggers, &std::as_const(triggers)})
            if (const auto leads = known->find(trigger); leads != known->end()) {
                // Used up before Play, since the state entered there searches the list again and
                // could follow the same trigger endlessly. The copy is needed because `trigger`
                // refers into the list being erased from, and the loop must end here for the same
                // reason.
                ForgetTrigger(std::string(trigger));
                return Play(leads->second);
            }
}
