#pragma once

#include <deque>
#include <vector>

#include "kit/Delegate.h"
#include "runtime/scene/Script.h"

// Plays steps strictly one after another. A step is one routine, or several that run side by side; it is over when all
// of them are. Steps added while it plays are played, too. It plays on while its owner is hidden, and stops when it is
// destroyed.
//
//     claimPlayer.AddSequence(OpenChest());
//     claimPlayer.AddDelay(0.5f);
//     claimPlayer.PlayAllSequences({*this, &Popup_Chest::ShowPrize});
class IEnumeratorSequencePlayer : public virtual Living {
  public:
    ~IEnumeratorSequencePlayer() override;

    void AddSequence(Routine routine);
    void AddSequence(std::vector<Routine> sequence);
    void AddAction(Delegate<> action);
    void AddDelay(float delay);

    // With nothing to play, `onComplete` is called at once.
    void PlayAllSequences(Delegate<> onComplete);
    bool IsRunningSequence() const { return runningCoroutine.IsRunning(); }
    // Forgets all steps and the completion callback. Routines under way still run to their end.
    void ResetSequencePlayer();
    void StopCoroutine();  // the same, but the steps that have not begun yet are kept

  private:
    Routine Play(Delegate<> onComplete);

    std::deque<std::vector<Routine>> animationSequences;
    RunningRoutine runningCoroutine;
    std::vector<RunningRoutine> currentStep;  // its routines
};
