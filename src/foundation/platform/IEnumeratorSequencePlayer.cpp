/*
 * Queues routines as steps and plays them in order. Play takes a step from the front, starts all
 * its routines on a shared runner node and waits for each before it goes on. Play and the routines
 * it starts run separately, so stopping one does not stop the others.
 */
#include "foundation/platform/IEnumeratorSequencePlayer.h"

#include "kit/Ref.h"
#include "runtime/scene/Scenes.h"

namespace {

// Routines end when their node is hidden. These run on a node of their own, so that they go on until their player is
// gone.
class SequenceRunner : public Script {};

Script& Runner() {
    // The runner is made on first use and then shared by all players.
    const Ptr<SequenceRunner> runner = Scenes::Root().Get<SequenceRunner>();
    return runner ? *runner : Scenes::Root().AddScript<SequenceRunner>();
}

Routine Run(Delegate<> action) {
    // As a coroutine this fits into the queue like any other step. The action is taken by value,
    // so the routine keeps its own copy.
    action();
    co_return;
}

Routine Wait(float seconds) { co_await Seconds(seconds); }

}  // namespace

IEnumeratorSequencePlayer::~IEnumeratorSequencePlayer() {
    StopCoroutine();
    // StopCoroutine ends only Play, so the routines of the current step have to be stopped one by
    // one.
    for (RunningRoutine& routine : currentStep) routine.Stop();
}

void IEnumeratorSequencePlayer::AddSequence(Routine routine) {
    std::vector<Routine> sequence;
    sequence.push_back(std::move(routine));
    AddSequence(std::move(sequence));
}

void IEnumeratorSequencePlayer::AddSequence(std::vector<Routine> sequence) {
    animationSequences.push_back(std::move(sequence));
}

void IEnumeratorSequencePlayer::AddAction(Delegate<> action) { AddSequence(Run(std::move(action))); }

void IEnumeratorSequencePlayer::AddDelay(float delay) { AddSequence(Wait(delay)); }

void IEnumeratorSequencePlayer::PlayAllSequences(Delegate<> onComplete) {
    // Two runs at once would take steps from the same queue, so the former one ends first.
    StopCoroutine();
    const RunningRoutine started = Runner().StartRoutine(Play(std::move(onComplete)));
    if (started.IsRunning()) runningCoroutine = started;  // otherwise its completion may have started another run
}

Routine IEnumeratorSequencePlayer::Play(Delegate<> onComplete) {
    const Ref<IEnumeratorSequencePlayer> self(*this);
    while (!animationSequences.empty()) {
        // The step leaves the queue before its routines start, so they may add further steps
        // meanwhile.
        std::vector<Routine> routines = std::move(animationSequences.front());
        animationSequences.pop_front();
        currentStep.clear();
        for (Routine& routine : routines) {
            RunningRoutine started = Runner().StartRoutine(std::move(routine));
            if (!self) {  // the routine's first step destroyed or replaced this player
                started.Stop();
                co_return;
            }
            currentStep.push_back(started);
        }
        // All routines are already running here, so waiting for them in turn takes as long as the
        // longest: 1 and 3 seconds side by side take 3, not 4.
        for (const RunningRoutine routine : std::vector(currentStep)) co_await routine;
    }
    onComplete();
}

void IEnumeratorSequencePlayer::ResetSequencePlayer() {
    StopCoroutine();
    animationSequences.clear();
}

void IEnumeratorSequencePlayer::StopCoroutine() { runningCoroutine.Stop(); }
