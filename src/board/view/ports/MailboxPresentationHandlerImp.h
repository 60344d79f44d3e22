/*
 * Declares the view side of the mailbox port, a handler without state that serves whichever
 * mailbox it is given.
 */
#pragma once

#include "board/mechanics/MailboxSystem.h"
#include "foundation/platform/Base.h"

class MailboxPresentationHandlerImp : public Base, public MailboxPresentationHandler {
  public:
    void OnLockDamaged(Mailbox& mailbox, int newLockLevel) override;
    void OnOpenStateChanged(Mailbox& mailbox, bool isOpen) override;
    void OnLetterConsumed(Mailbox& mailbox, MailboxLetter& consumedLetter) override;
};
