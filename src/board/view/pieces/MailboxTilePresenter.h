#pragma once

#include <deque>
#include <string>

#include "board/view/TilePresenter.h"

class Mailbox;
class MailboxLetter;

struct MailboxVisualState {
    static MailboxVisualState From(const Mailbox& mailbox);
    bool operator==(const MailboxVisualState&) const = default;

    int LockLevel = 0;  // 0: unlocked
    int RemainingLetters = 0;
    bool IsOpen = false;
};

// Its clips are named by the number of its picture: 0 empty, 1 to 3 open with letters, 4 closed, 5 to 7 locked. "4_2"
// leads from one to the other; where there is no such clip, the picture just changes.
std::string IdleClipFor(const MailboxVisualState& state);

// A letter on its way out. Its clips "01" to "03" are how it lay in the box, "01" the last one.
class MailboxLetterPresenter : public Base {
  public:
    void ShowOutgoingLetter(int consumedLetterNumber);
    void Describe(Fields& field) override;

  private:
    Ref<Rig> letterRigbone;
};

// The rules don't wait for it: what they tell is shown one after the other, each from the state before it.
class MailboxTilePresenter : public TilePresenter {
  public:
    void EnqueueCurrentState(Delegate<> onLetterRemoved = {}, Delegate<> onCompleted = {});
    // The mailbox has lost it already. The last one leaves when the mailbox is destroyed.
    void AnimateLetterConsumption(const MailboxLetter& consumedLetter);

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    struct TransitionRequest {
        MailboxVisualState Source, Target;
        Delegate<> OnLetterRemoved, OnCompleted;
    };
    void PlayNextTransition();
    void PlayIdle(const MailboxVisualState& state);
    // Nothing to call when no goal counts it.
    Delegate<> SendingToGoal(const MailboxLetter& letter, int consumedLetterNumber);

    float hitPunchDuration = 0.2f;
    Ref<MailboxLetterPresenter> letterMolde;
    std::deque<TransitionRequest> transitionQueue;
    MailboxVisualState plannedState;  // when the queue is played out
    bool isTransitionPlaying = false;
    Delegate<> sendFinalLetter;
};
