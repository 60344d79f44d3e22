/*
 * Drives MailboxMoveResolution frame by frame, reports the toggled mailboxes to the presentation,
 * and keeps the input locked while a move is being resolved. In each Update, destroyed mailboxes
 * are dropped first, then the resolution advances, and last the input lock is adjusted if
 * resolving has begun or ended. IsMoveOver decides when the move has ended.
 */
#include "board/mechanics/MailboxOpenCloseSystem.h"

#include <algorithm>

#include "board/engine/Keys.h"

MailboxOpenCloseSystem::MailboxOpenCloseSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      presentationHandler(gameplayController.GetPresentationHandler<MailboxPresentationHandler>()),
      boardStabilityCalculator(gameplayController.Shared<BoardStabilityCalculator>()),
      moveResolution(QueryUtilities::ExtractTiles<Mailbox>(gameBoard.leftToRightTopDownCellStackArray)) {}

void MailboxOpenCloseSystem::Reset() {
    // The lock is released here because the reset below ends the resolving without Update noticing
    // the change.
    inputControlData.RemoveLockedBy<MailboxMoveResolutionKeyType>();
    moveResolution.Reset();
    MechanicSystem::Reset();
}

// Without this, a system that is deactivated in the middle of a move would leave the input locked,
// as its Update would no longer release it.
void MailboxOpenCloseSystem::OnDeactivated() { inputControlData.RemoveLockedBy<MailboxMoveResolutionKeyType>(); }

void MailboxOpenCloseSystem::Update(float dt) {
    // Done before the resolution advances, so that a mailbox destroyed in this frame is neither
    // toggled nor reported.
    for (Ptr<Tile> tile : destroyedObjectsData.tiles)
        if (const Ptr<Mailbox> mailbox = As<Mailbox>(tile)) moveResolution.Remove(*mailbox);

    // Update below may change this state, so the old value is kept for comparison.
    const bool wasResolvingMove = moveResolution.IsResolvingMove();
    for (Ptr<Mailbox> mailbox : moveResolution.Update(IsMoveCounted(), IsMoveOver()))
        presentationHandler->OnOpenStateChanged(*mailbox, mailbox->IsOpen());

    // The lock is touched just when the state changes: added in the frame of the move and removed
    // in the frame in which the mailboxes toggle. These are different frames, because a frame with
    // a counted move never completes the resolution.
    if (moveResolution.IsResolvingMove() && !wasResolvingMove)
        inputControlData.AddLockedBy<MailboxMoveResolutionKeyType>();
    else if (wasResolvingMove && !moveResolution.IsResolvingMove())
        inputControlData.RemoveLockedBy<MailboxMoveResolutionKeyType>();
}

bool MailboxOpenCloseSystem::IsMoveOver() const {
    // The board has to be stable and nobody else may hold an input lock. The system's own key is
    // left out, because it is held during the whole move and would otherwise keep the move from
    // ever being over. With no locks at all, the condition holds as well.
    return boardStabilityCalculator.CalculateIsStable() &&
           std::ranges::all_of(inputControlData.CurrentLocks(),
                               [](const auto* key) { return *key == typeid(MailboxMoveResolutionKeyType); });
}
