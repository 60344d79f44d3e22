#pragma once

#include "board/view/ports/CurvedMovementInfo.h"
#include "foundation/platform/Base.h"
#include "kit/Delegate.h"

class CellStack;

// Lady bugs on their way to the board, and away from it. Each is seen only for its flight.
class LadyBugElementPresenter : public Base {
  public:
    void MoveTilePresentationTo(const CellStack& targetCellStack, Node& movementContainer,
                                const CurvedMovementInfo& movementInfo, Delegate<> onPlaced);
    // In place of the view that sits there.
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
