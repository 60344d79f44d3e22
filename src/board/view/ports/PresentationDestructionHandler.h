#pragma once

#include "board/engine/DestructionSystem.h"
#include "board/view/GameplayFeedback.h"

// Takes off the board what the rules have destroyed.
class PresentationDestructionHandler : public Base, public DefaultDestructionPresentationHandler {
  public:
    void Destroy(Tile& tile, Delegate<> onComplete) override;
    void Destroy(Cell& cell) override;
    void Destroy(HitableCellAttachment& attachment) override;

    void Describe(Fields& field) override;

  private:
    Ref<ExplosionPresentationFeedbackHandler> explosionPresentationFeedbackHandler;
    Ref<Node> destructionTopContainer;  // for what was buried and now lies above the board
};
