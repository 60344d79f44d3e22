#pragma once

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Mailbox.h"

class MailboxPresentationHandler : public virtual PresentationHandler {
  public:
    virtual void OnLockDamaged(Mailbox& mailbox, int newLockLevel) = 0;  // at 0 the mailbox is open
    virtual void OnOpenStateChanged(Mailbox& mailbox, bool isOpen) = 0;
    virtual void OnLetterConsumed(Mailbox& mailbox, MailboxLetter& consumedLetter) = 0;
};

// Hits first break the lock of a mailbox and then take out its letters, but only one in each frame.
class MailboxSystem : public MechanicSystem {
  public:
    explicit MailboxSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return IsOnBoard<Mailbox>(); }
    void ProcessMailbox(Mailbox& mailbox);

    Ptr<MailboxPresentationHandler> presentationHandler;
};
