/*
 * Passes mailbox events on to the mailbox's tile presenter. Changes of the lock and of the open
 * state both become a request to enqueue the current state, and a consumed letter gets an
 * animation of its own. No callback is involved, so the logic doesn't wait for what is shown.
 */
#include "board/mechanics/MailboxSystem.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/MailboxTilePresenter.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"

namespace {

class MailboxPresentationHandlerImp : public Base, public MailboxPresentationHandler {
  public:
    void OnLockDamaged(Mailbox& mailbox, int newLockLevel) override;
    void OnOpenStateChanged(Mailbox& mailbox, bool isOpen) override;
    void OnLetterConsumed(Mailbox& mailbox, MailboxLetter& consumedLetter) override;
};

const Named<MailboxPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.MailboxPresentationHandlerImp");

}  // namespace

void MailboxPresentationHandlerImp::OnLockDamaged(Mailbox& mailbox, int) {
    // The new lock level isn't passed on. The presenter is asked for the mailbox's current state,
    // so a lock change and an opening share one path.
    ViewOf<MailboxTilePresenter>(mailbox).EnqueueCurrentState();
}

void MailboxPresentationHandlerImp::OnOpenStateChanged(Mailbox& mailbox, bool) {
    ViewOf<MailboxTilePresenter>(mailbox).EnqueueCurrentState();
}

void MailboxPresentationHandlerImp::OnLetterConsumed(Mailbox& mailbox, MailboxLetter& consumedLetter) {
    ViewOf<MailboxTilePresenter>(mailbox).AnimateLetterConsumption(consumedLetter);
}
