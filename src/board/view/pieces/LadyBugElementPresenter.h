#pragma once

#include "board/view/ports/CurvedMovementInfo.h"
#include "foundation/platform/Base.h"
#include "kit/Delegate.h"

class CellStack;

// Shows lady bugs that fly to the board or away from it. Each picture exists only during its flight.
class LadyBugElementPresenter : public Base {
  public:
    void MoveTilePresentationTo(const CellStack& targetCellStack, Node& movementContainer,
                                const CurvedMovementInfo& movementInfo, Delegate<> onPlaced);
    // The flying picture replaces the view that sits on the board.
    void MoveTilePresentationOut(Node& view, Node& movementContainer, const CurvedMovementInfo& movementInfo,
                                 Delegate<> onComplete);

    void Describe(Fields& field) override;

  private:
    void Fly(Node& ladyBug, Vector3 target, const CurvedMovementInfo& movementInfo, Delegate<> onComplete);

    std::string animationName;
    float moveDelay = 0.4f;
    Ref<Node> removeTarget;
    Ref<Node> movingVisualMolde;
};
