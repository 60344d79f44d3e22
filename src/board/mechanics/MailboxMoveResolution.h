#pragma once

#include <vector>

#include "board/model/kinds/Mailbox.h"

// Knows which mailboxes open or close at the end of a move: those that were already unlocked when the move was made.
class MailboxMoveResolution {
  public:
    explicit MailboxMoveResolution(std::vector<Ptr<Mailbox>> mailboxes) : mailboxes(std::move(mailboxes)) {}

    // To be called in each frame. Returns the mailboxes that have just opened or closed.
    std::vector<Ptr<Mailbox>> Update(bool moveHappened, bool moveResolutionCompleted);
    void Remove(const Mailbox& mailbox);
    void Reset();

    bool IsResolvingMove() const { return isResolvingMove; }
    bool IsEmpty() const { return mailboxes.empty(); }

  private:
    void CaptureNextMoveToggleCandidates();
    std::vector<Ptr<Mailbox>> CompleteMoveResolution();

    std::vector<Ptr<Mailbox>> mailboxes;
    std::vector<Ptr<Mailbox>> nextMoveToggleCandidates;
    std::vector<Ptr<Mailbox>> currentMoveToggleCandidates;
    bool isResolvingMove = false;
};
