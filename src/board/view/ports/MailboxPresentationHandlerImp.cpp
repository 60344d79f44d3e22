#include "board/view/ports/MailboxPresentationHandlerImp.h"

#include "board/view/ViewOf.h"
#include "board/view/pieces/MailboxTilePresenter.h"
#include "kit/Type.h"

const Named<MailboxPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.MailboxPresentationHandlerImp");

void MailboxPresentationHandlerImp::OnLockDamaged(Mailbox& mailbox, int) {
    ViewOf<MailboxTilePresenter>(mailbox).EnqueueCurrentState();
}

void MailboxPresentationHandlerImp::OnOpenStateChanged(Mailbox& mailbox, bool) {
    ViewOf<MailboxTilePresenter>(mailbox).EnqueueCurrentState();
}

void MailboxPresentationHandlerImp::OnLetterConsumed(Mailbox& mailbox, MailboxLetter& consumedLetter) {
    ViewOf<MailboxTilePresenter>(mailbox).AnimateLetterConsumption(consumedLetter);
}
