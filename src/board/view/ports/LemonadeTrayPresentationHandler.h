/*
 * Declares the view side of the lemonade tray port, which throws lemonades at cell stacks through
 * ElementThrowingPort and removes the tray when asked.
 */
#pragma once

#include "board/mechanics/LemonadeTraySystem.h"
#include "board/view/ports/ElementThrowingPort.h"

class LemonadeTrayPresentationHandler : public ElementThrowingPort, public LemonadeTrayPresentationHandlerPort {
  public:
    void StartPoping(LemonadeTray& mainTile, CellStack& target, Delegate<> onTargetReached,
                     Delegate<> onComplete) override;
    void StartRemoving(LemonadeTray& mainTile, Delegate<> onRemoveCompleted) override;
};
