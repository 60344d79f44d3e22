/*
 * Declares the port that shows honey growing, with the node it copies and the parent for the
 * copies as settings.
 */
#pragma once

#include "board/mechanics/HoneyExpansionSystem.h"
#include "foundation/platform/Base.h"

class HoneyExpansionPresentationHandlerImp : public Base, public HoneyExpansionPresentationHandler {
  public:
    void HandleGrowth(CellStack& cellStack, Delegate<> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    Ref<Node> honeyExpansionEffectMolde;
    Ref<Node> targetTransform;
};
