#pragma once

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Animals.h"
#include "board/model/kinds/Grounds.h"

class GeneralHitActivatingSystem;

class CatManagementSystemPort : public virtual PresentationHandler {
  public:
    // The cat and whatever stands on the target change places.
    virtual void SwapCat(Cat& cat, CellStack& target, Delegate<> onComplete) = 0;
    // Calls onHit when the cat strikes, and onComplete when it is back.
    virtual void Hit(Cat& cat, CellStack& target, Delegate<> onHit, Delegate<> onComplete) = 0;
    virtual void MoveCatToFood(Cat& cat, CatFood& catFood, Delegate<> onComplete) = 0;
};

// Leads the cat along its path to the food, one step for each cat bead that was destroyed. If something on the path
// cannot be moved, the cat strikes it instead.
class CatManagementSystem : public MechanicSystem {
  public:
    explicit CatManagementSystem(GameplayController& gameplayController);

    void Update(float dt) override;

    bool IsActive() const { return static_cast<bool>(managedCat); }  // until the cat has eaten
    Ptr<Cat> TargetCat() const { return managedCat; }
    Ptr<CatPathCell> CurrentPathCell() const { return currentPathCell; }
    void EnequeAction();

  private:
    bool HasWork() const override { return IsActive(); }
    void TakeStepTo(CellStack& target);
    void Walk(CellStack& target);
    void Eat(CatFood& food, CellStack& target);
    void Strike(CellStack& target);
    void FinishStep(CellStack& target);
    void EndWalk();

    CellStack& CatSquare() const { return *managedCat->Parent()->Parent(); }

    Ptr<GeneralHitActivatingSystem> generalHitActivatingSystem;
    Ptr<CatManagementSystemPort> port;
    Ptr<Cat> managedCat;
    Ptr<CatPathCell> currentPathCell;
    int enqueuedActions = 0;
    bool isExecutingAnAction = false;
};
