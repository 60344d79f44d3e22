#pragma once

#include "board/engine/BoardStabilityCalculator.h"
#include "board/mechanics/MailboxMoveResolution.h"
#include "board/mechanics/MailboxSystem.h"

// Opens or closes the unlocked mailboxes after each move, once everything that the move caused is over. The player has
// to wait until then.
class MailboxOpenCloseSystem : public MechanicSystem {
  public:
    explicit MailboxOpenCloseSystem(GameplayController& gameplayController);

    void Reset() override;
    void OnDeactivated() override;
    void Update(float dt) override;

  private:
    bool HasWork() const override { return !moveResolution.IsEmpty(); }
    bool IsMoveOver() const;

    Ptr<MailboxPresentationHandler> presentationHandler;
    BoardStabilityCalculator& boardStabilityCalculator;
    MailboxMoveResolution moveResolution;
};
