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

// The clips of a mailbox are named after its pictures: 0 is empty, 1 to 3 are open with letters, 4 is closed, 5 to 7
// are locked. A clip such as "4_2" leads from one picture to the other. Where there is none, the picture just changes.
std::string IdleClipFor(const MailboxVisualState& state);

// A letter that leaves the mailbox. Its clips "01" to "03" show how it lay in the box; "01" is for the last letter.
class MailboxLetterPresenter : public Base {
  public:
    void ShowOutgoingLetter(int consumedLetterNumber);
    void Describe(Fields& field) override;

  private:
    Ref<Rig> letterRigbone;
};

// The rules do not wait for this view. It queues the changes that they report, and shows one after the other, each from
// the state before it.
class MailboxTilePresenter : public TilePresenter {
  public:
    void EnqueueCurrentState(Delegate<> onLetterRemoved = {}, Delegate<> onCompleted = {});
    // Call this after the mailbox has lost the letter. The last letter leaves when the mailbox is destroyed.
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
    // Lets the goal's counter wait for the letter, and returns what sends it there. Empty when no goal counts it.
    Delegate<> PrepareSendingToGoal(const MailboxLetter& letter, int consumedLetterNumber);

    float hitPunchDuration = 0.2f;
    Ref<MailboxLetterPresenter> letterMolde;
    std::deque<TransitionRequest> transitionQueue;
    MailboxVisualState plannedState;  // the state once the whole queue has been played
    bool isTransitionPlaying = false;
    Delegate<> sendFinalLetter;
};
