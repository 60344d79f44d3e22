/*
 * Declares one port for three kinds of hits, told apart by the argument type; the tile overload is
 * the one with a callback for its end.
 */
#pragma once

#include "board/engine/HitApplyingSystem.h"
#include "foundation/platform/Base.h"

// Whatever was hit and is still there shows it.
class HitPresentationHandler : public Base,
                               public TileStackHitPresentationHandler,
                               public CellStackHitPresentationHandler,
                               public CellAttachmentHitPresentationHandler {
  public:
    void ExecuteEffectOn(Tile& tile, Delegate<> onCompleted) override;
    void ExecuteEffectOn(CellStack& cellStack) override;
    void ExecuteEffectOn(HitableCellAttachment& cellAttachment) override;
};
