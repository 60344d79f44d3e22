/*
 * Takes a script through its life. TellCreated and TellState compare what the script was last told
 * with the state of its node and its own flags, and make a callback only when that has changed.
 * Routines and delayed calls go to the RoutineRunner, and destruction goes to the SceneTree.
 */
#include "runtime/scene/Script.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/FrameCalls.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/RuntimeParts.h"

const Named<Script> named("Runtime.Script");

namespace {

// The routine's frame holds its own copies of the wait and the call, so they outlast DelayCall.
template <class Wait>
Routine CallAfter(Wait wait, std::function<void()> call) {
    co_await wait;
    call();
}

}  // namespace

void Script::Describe(Fields& field) { field("enabled", enabled); }

void Script::TellCreated() {
    if (created || !IsLiving() || !node->IsActiveInTree()) return;
    created = true;
    RunGuarded(*this, "OnCreated", [this] { OnCreated(); });
}

void Script::TellState() {
    const bool activeNode = node->IsActiveInTree();
    // An inactive node stops the routines, while SetEnabled(false) alone leaves them running.
    if (!activeNode) Runtime::Get().Parts().routines.StopAllOf(*this);
    const bool value = activeNode && enabled && created && !destroyed;
    if (value == toldEnabled || (value && !IsLiving())) return;
    // Stored before the callbacks, so that a TellState from within one does not repeat it.
    toldEnabled = value;
    if (!value) return RunGuarded(*this, "OnDisabled", [this] { OnDisabled(); });
    Runtime::Get().Parts().calls.Add(*this);
    RunGuarded(*this, "OnEnabled", [this] { OnEnabled(); });
}

void Script::SetEnabled(bool value) {
    if (enabled == value) return;
    enabled = value;
    Runtime::RequestDrawing();
    if (node) TellState();
}

void Script::End() {
    EndLife();
    if (hasRoutines) Runtime::Get().Parts().routines.StopAllOf(*this);
}

void Script::Destroy(float delay) {
    if (!IsLiving()) return;
    SceneTree& tree = Runtime::Get().Parts().tree;
    if (delay > 0) return tree.DestroyLater(nullptr, *this, delay);
    destroyed = true;
    End();
    tree.RemoveAtEndOfFrame(*this);
    Runtime::RequestDrawing();
}

RunningRoutine Script::StartRoutine(Routine routine) {
    return Runtime::Get().Parts().routines.Start(*this, std::move(routine));
}
void Script::StopRoutines() { Runtime::Get().Parts().routines.StopAllOf(*this); }

void Script::DelayCall(Frames wait, std::function<void()> call) { StartRoutine(CallAfter(wait, std::move(call))); }
void Script::DelayCall(Seconds wait, std::function<void()> call) { StartRoutine(CallAfter(wait, std::move(call))); }
