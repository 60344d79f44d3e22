#include "foundation/platform/IEnumeratorSequencePlayer.h"

namespace {

Routine Run(Delegate<> action) {
    action();
    co_return;
}

Routine Wait(float seconds) { co_await Seconds(seconds); }

}  // namespace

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
    StopCoroutine();
    const RunningRoutine started = owner.StartRoutine(Play(std::move(onComplete)));
    if (started.IsRunning()) runningCoroutine = started;  // else its completion may have started the next one
}

Routine IEnumeratorSequencePlayer::Play(Delegate<> onComplete) {
    while (!animationSequences.empty()) {
        std::vector<Routine> step = std::move(animationSequences.front());
        animationSequences.pop_front();
        std::vector<RunningRoutine> running;
        for (Routine& routine : step) running.push_back(owner.StartRoutine(std::move(routine)));
        for (const RunningRoutine& routine : running) co_await routine;
    }
    onComplete();
}

void IEnumeratorSequencePlayer::ResetSequencePlayer() {
    StopCoroutine();
    animationSequences.clear();
}

void IEnumeratorSequencePlayer::StopCoroutine() { runningCoroutine.Stop(); }
