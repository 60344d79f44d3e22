#pragma once

#include <vector>

#include "board/engine/BoardBlockageController.h"
#include "board/engine/CreationController.h"
#include "board/engine/PresentationHandler.h"
#include "board/engine/RandomCellStackChooser.h"
#include "board/mechanics/MechanicSystem.h"

class CellFactory;
class TileFactory;

class IvyExpansionPresentationHandler : public virtual PresentationHandler {
  public:
    // Both are called when the ivy is already there.
    virtual void ShowBushGrowIn(CellStack& cellStack) = 0;
    virtual void ShowRootGrowIn(CellStack& cellStack) = 0;
};

// Whether the ground and what stands on it let ivy root here.
bool CanIvyRootIn(const CellStack& cellStack);

// Ivy grows twice after each move that did not hit any ivy. Roots spread over the ground, and bushes grow on roots.
class IvyExpansionSystem : public MechanicSystem {
  public:
    explicit IvyExpansionSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    using CellStacks = std::vector<Ptr<CellStack>>;

    bool HasWork() const override;
    bool NoIvyDestroyed() const;
    bool NoIvyIsBeingDestroyed() const;
    void StartGrowingTheIvy();
    void UpdateValidCellStacksForGrowing();
    Ptr<CellStack> TryChooseOneFrom(const CellStacks& preferred, const CellStacks& others);
    void ApplyGrowthIn(Ptr<CellStack> cellStack);

    CellFactory& cellFactory;
    TileFactory& tileFactory;
    CreationController& creationController;
    RandomCellStackChooser& randomCellStackChooser;
    BoardBlockageController& boardBlockageController;
    Ptr<IvyExpansionPresentationHandler> presentationHandler;
    CellStacks validCellStacksToGrowBush;
    CellStacks validCellStacksToGrowRoot;
};
