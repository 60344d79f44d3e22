/*
 * Applies hits to mailboxes: a locked one loses a level of its lock, an unlocked one gives up a
 * letter. The consumed letter is recorded as destroyed at once, whereas the mailbox goes through
 * destructionData when it is used up.
 */
#include "board/mechanics/MailboxSystem.h"

MailboxSystem::MailboxSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      presentationHandler(gameplayController.GetPresentationHandler<MailboxPresentationHandler>()) {
    SleepUnlessWritten(appliedHitsData);
}

void MailboxSystem::Update(float dt) {
    ForEachHitTile<Mailbox>(appliedHitsData, [this](Mailbox& mailbox) { ProcessMailbox(mailbox); });
}

void MailboxSystem::ProcessMailbox(Mailbox& mailbox) {
    if (mailbox.IsLocked()) {
        mailbox.DamageLock();
        presentationHandler->OnLockDamaged(mailbox, mailbox.LockLevel());
        // The hit that breaks the last level of the lock ends here too, so a letter can be taken
        // by a later hit at the earliest.
        return;
    }
    const Ptr<MailboxLetter> letter = mailbox.TryConsumeLetter();
    // If no letter comes out, the hit has no effect and nothing is reported.
    if (!letter) return;
    destroyedObjectsData.tiles.push_back(letter);
    presentationHandler->OnLetterConsumed(mailbox, *letter);
    // Tested after the letter has been taken, as consuming it may be what finishes the mailbox.
    if (mailbox.IsDestroyed()) MarkToDestroy(mailbox, destructionData);
}
