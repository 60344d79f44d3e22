/*
 * Declares the handler that drives a vacuum cleaner along its path, with its speed and the node
 * that holds it on the way.
 */
#pragma once

#include "board/mechanics/VacuumCleanerActivationSystem.h"
#include "foundation/platform/Base.h"

class VacuumCleanerActivationPresentationHandlerImp : public Base, public VacuumCleanerActivationPresentationHandler {
  public:
    void Activate(VacuumCleaner& vacuumCleaner, const std::vector<Ptr<CellStack>>& path,
                  Delegate<CellStack&> onCellStackReached, Delegate<> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    float moveSpeed = 0;
    Ref<Node> targetContainer;
};
