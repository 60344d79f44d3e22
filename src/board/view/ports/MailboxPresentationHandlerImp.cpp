#include "board/view/ports/MailboxPresentationHandlerImp.h"

#include "board/view/ViewOf.h"
#include "board/view/pieces/MailboxTilePresenter.h"

void MailboxPresentationHandlerImp::OnLockDamaged(Mailbox& mailbox, int) {
    ViewOf<MailboxTilePresenter>(mailbox).EnqueueCurrentState();
}

void MailboxPresentationHandlerImp::OnOpenStateChanged(Mailbox& mailbox, bool) {
    ViewOf<MailboxTilePresenter>(mailbox).EnqueueCurrentState();
}

void MailboxPresentationHandlerImp::OnLetterConsumed(Mailbox& mailbox, MailboxLetter& consumedLetter) {
    ViewOf<MailboxTilePresenter>(mailbox).AnimateLetterConsumption(consumedLetter);
}
