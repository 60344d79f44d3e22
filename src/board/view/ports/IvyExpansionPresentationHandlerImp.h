/*
 * Declares the port that shows ivy growing as a bush or a root, without completion callbacks.
 */
#pragma once

#include "board/mechanics/IvyExpansionSystem.h"
#include "foundation/platform/Base.h"

class IvyExpansionPresentationHandlerImp : public Base, public IvyExpansionPresentationHandler {
  public:
    void ShowBushGrowIn(CellStack& cellStack) override;
    void ShowRootGrowIn(CellStack& cellStack) override;
};
