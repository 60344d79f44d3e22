#pragma once

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Animals.h"
#include "board/model/kinds/Obstacles.h"

class MolePresentationHandler : public virtual PresentationHandler {
  public:
    virtual void HandleMoleMoved(Mole& mole, CellStack& destinationCellStack) = 0;  // called after the move
    virtual void HandleMoleCaptured(Mole& mole, CellStack& sourceCellStack) = 0;
};

// When the sand right above a mole is hit, the mole flees under the sand of a neighbouring square. If there is no such
// square, it is caught as soon as its own sand is gone.
class MoleSystem : public MechanicSystem {
  public:
    explicit MoleSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return IsOnBoard<Mole>(); }
    static Ptr<Mole> FindMoleUnder(const Sand& sand);
    void ProcessMole(Mole& mole, bool coveringSandRemains);
    Ptr<CellStack> FindDestination(const CellStack& source);
    static bool IsEligibleDestination(const CellStack& cellStack);
    void MoveMole(Mole& mole, CellStack& destination);
    void CaptureMole(Mole& mole);

    Ptr<MolePresentationHandler> presentationHandler;
};
