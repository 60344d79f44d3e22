/*
 * Tracks a move from the frame in which it is made until it is over, and then toggles the
 * mailboxes that were eligible beforehand. While no move is being resolved, Update refreshes the
 * list of candidates in each frame. A move freezes that list, and CompleteMoveResolution toggles
 * what is left of it and starts over.
 */
#include "board/mechanics/MailboxMoveResolution.h"

std::vector<Ptr<Mailbox>> MailboxMoveResolution::Update(bool moveHappened, bool moveResolutionCompleted) {
    if (moveHappened) {
        // The list dates from before this frame, so a mailbox whose lock this move breaks is not
        // in it. If another move is made before the first is over, the same frozen list is copied
        // again and resolving goes on.
        currentMoveToggleCandidates = nextMoveToggleCandidates;
        isResolvingMove = true;
    } else if (!isResolvingMove) {
        CaptureNextMoveToggleCandidates();
    } else if (moveResolutionCompleted) {
        return CompleteMoveResolution();
    }
    return {};
}

void MailboxMoveResolution::Remove(const Mailbox& mailbox) {
    // All three lists have to be searched, or a removed mailbox could still be toggled at the end
    // of the current move or be captured for the next one.
    for (auto* list : {&mailboxes, &nextMoveToggleCandidates, &currentMoveToggleCandidates})
        std::erase_if(*list, [&](Ptr<Mailbox> each) { return each.Get() == &mailbox; });
}

void MailboxMoveResolution::Reset() {
    currentMoveToggleCandidates.clear();
    isResolvingMove = false;
    CaptureNextMoveToggleCandidates();
}

void MailboxMoveResolution::CaptureNextMoveToggleCandidates() {
    nextMoveToggleCandidates.clear();
    for (Ptr<Mailbox> mailbox : mailboxes)
        if (!mailbox->IsLocked() && !mailbox->IsDestroyed()) nextMoveToggleCandidates.push_back(mailbox);
}

std::vector<Ptr<Mailbox>> MailboxMoveResolution::CompleteMoveResolution() {
    std::vector<Ptr<Mailbox>> toggled;
    // A mailbox may have been destroyed since the list was frozen. One whose ToggleOpenState
    // returns false is not reported to the caller.
    for (Ptr<Mailbox> mailbox : currentMoveToggleCandidates)
        if (!mailbox->IsDestroyed() && mailbox->ToggleOpenState()) toggled.push_back(mailbox);
    // Has to follow the loop, as it clears the list that the loop reads. It also captures anew: a
    // mailbox unlocked during move 1 becomes a candidate here and toggles for the first time at
    // the end of move 2.
    Reset();
    return toggled;
}
