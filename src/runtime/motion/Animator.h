#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "kit/Signal.h"
#include "runtime/scene/Script.h"

class Rig;

struct AnimatorState {
    std::string name;
    std::string clip = {};  // by default the clip with the state's name
    bool loop = false;
    float speed = 1;
    float fade = 0;                                    // seconds in which it takes over from the state before
    std::string next = {};                             // the state that follows when the clip has ended
    std::map<std::string, std::string> triggers = {};  // which state each leads to

    void Describe(Fields& field);
};

// Leads the rig on its node or below it through named states, each with a clip:
//
//     "Animator": {"states": [
//         {"name": "shown", "clip": "idle", "loop": true, "triggers": {"hide": "hiding"}},
//         {"name": "hiding", "next": "hidden"},
//         {"name": "hidden", "triggers": {"show": "shown"}}]}
//
// It begins with the first state whenever it is enabled.
class Animator : public Script {
  public:
    // If the current state has no use for the trigger, it waits for a state that has.
    void Trigger(std::string_view name);
    void ForgetTrigger(std::string_view name);
    void Play(std::string_view state);
    const std::string& State() const { return state; }
    Signal<std::string> StateEntered;

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;

  private:
    void Enter(const AnimatorState& entered);
    void FollowTriggers(const AnimatorState& current);
    const AnimatorState* Find(std::string_view name) const;

    std::vector<AnimatorState> states;
    std::map<std::string, std::string> triggers;  // used in every state that does not list them itself

    std::string state;
    std::vector<std::string> waiting;  // triggers that no state has used yet
    int entries = 0;                   // counts the states entered, so that the end of an earlier one's clip is ignored
};
