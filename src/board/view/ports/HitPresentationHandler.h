#pragma once

#include "board/engine/HitApplyingSystem.h"
#include "board/view/ports/GivingPorts.h"

// Whatever was hit and is still there shows it.
class HitPresentationHandler : public GivingPort,
                               public TileStackHitPresentationHandler,
                               public CellStackHitPresentationHandler,
                               public CellAttachmentHitPresentationHandler {
  public:
    void ExecuteEffectOn(Tile& tile, Delegate<> onCompleted) override;
    void ExecuteEffectOn(CellStack& cellStack) override;
    void ExecuteEffectOn(HitableCellAttachment& cellAttachment) override;

  private:
    void GiveAway(const Tile& tile);  // what goals count with each hit
};
