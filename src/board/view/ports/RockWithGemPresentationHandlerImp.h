/*
 * Declares the listener for gems extracted from rocks; it has no callback to answer.
 */
#pragma once

#include "board/mechanics/RockWithGemSystem.h"
#include "foundation/platform/Base.h"

class RockWithGemPresentationHandlerImp : public Base, public RockWithGemPresentationHandler {
  public:
    void OnGemExtracted(RockWithGem& rockWithGem) override;
};
