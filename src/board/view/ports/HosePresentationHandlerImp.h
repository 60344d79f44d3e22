/*
 * Declares the port for rolling up a hose: Roll hides the head, so SetHoseHeadVisual has to follow
 * to show it again.
 */
#pragma once

#include "board/mechanics/HoseSystem.h"
#include "foundation/platform/Base.h"

class HosePresentationHandlerImp : public Base, public HosePresentationHandler {
  public:
    void Roll(HoseHead& hoseHead, Direction directionFromNextTile, Delegate<> onComplete) override;
    void SetHoseHeadVisual(HoseHead& hoseHead, Direction directionToNextTile) override;
    void Destroy(HoseHead& hoseHead, Delegate<> onComplete) override;
};
