/*
 * Declares the handlers for pieces that throw something onto other squares, in three families.
 * Those on `PlaceholderThrowingPort` use its throw as it is, those on `ElementThrowingPort` throw
 * elements that burst, and the duck builds its own flight on `FlyingPort`. Handlers with several
 * targets report each by its index in `targets` and then the whole batch.
 */
#pragma once

#include "board/mechanics/ChickenNestSystem.h"
#include "board/mechanics/DuckDestructionSystem.h"
#include "board/mechanics/DuckMovementSystem.h"
#include "board/mechanics/GardenGenerationSystem.h"
#include "board/mechanics/IceMakerSystem.h"
#include "board/mechanics/LemonadeTraySystem.h"
#include "board/view/ports/FlyingPort.h"
#include "board/view/ports/PlaceholderThrowingPort.h"

// Names are enough here, as the header uses these two only by reference or inside `Ref`.
class IceMakerElementPresenter;
class ThrownElementPresenter;

// Those who throw pieces onto other squares.

class ChickenNestPresentationHandlerImp : public PlaceholderThrowingPort, public ChickenNestPresentationHandler {
  public:
    void PlaceGeneratedTilesIn(CellStack& origin, const std::vector<Ptr<CellStack>>& targets,
                               Delegate<int> onTargetReached, Delegate<> onCompleted) override;
    // Without a delegate: the rules can't wait for this animation.
    void StartRemoving(ChickenNest& chickenNest) override;
};

class GardenGenerationPresentationHandlerImp : public PlaceholderThrowingPort,
                                               public GardenGenerationPresentationHandler {
  public:
    void PlaceGeneratedTiles(CellStack& origin, const std::vector<Ptr<CellStack>>& targets,
                             Delegate<int> onTargetReached, Delegate<> onCompleted) override;
};

// Of those that throw what bursts where it lands.
class ElementThrowingPort : public FlyingPort {
  protected:
    // Calls `onBurst` after the destroy effect, not at the moment of landing, and also if the
    // element is gone by then.
    void Throw(ThrownElementPresenter& element, const CellStack& target, Delegate<> onBurst);
};

class IceMakerPresentationHandlerImp : public ElementThrowingPort, public IceMakerPresentationHandler {
  public:
    // The ice maker must be able to pop at least as many cubes as there are `targets`.
    void StartPoping(IceMakerMainTile& mainTile, const std::vector<Ptr<CellStack>>& targets,
                     Delegate<int> onTargetReached, Delegate<> onCompleted) override;
    void StartRemoving(IceMakerMainTile& mainTile, Delegate<> onRemoveCompleted) override;
    void Describe(Fields& field) override;

  private:
    // Copied for each cube thrown and never thrown itself, so it must be set through `Describe`
    // before the first throw.
    Ref<IceMakerElementPresenter> iceElementMolde;
};

class LemonadeTrayPresentationHandler : public ElementThrowingPort, public LemonadeTrayPresentationHandlerPort {
  public:
    // A tray throws one lemonade at a time, so the target is reported without an index.
    void StartPoping(LemonadeTray& mainTile, CellStack& target, Delegate<> onTargetReached,
                     Delegate<> onComplete) override;
    void StartRemoving(LemonadeTray& mainTile, Delegate<> onRemoveCompleted) override;
};

// A duck also swims from one square to another, under water.
class DuckPresentationHandlerImp : public FlyingPort,
                                   public DuckDestructionPresentationHandler,
                                   public DuckMovementPresentationHandler {
  public:
    void PlaceGeneratedTilesIn(Duck& duck, CellStack& origin, const std::vector<Ptr<CellStack>>& targets,
                               Delegate<int> onTargetReached, Delegate<> onCompleted) override;
    void StartRemoving(Duck& duck) override;
    // Calls `onCompleted` for each duck when it has disappeared, before it shows up again.
    void Move(const std::vector<SwimmingData<Duck>>& movementData,
              Delegate<const SwimmingData<Duck>&> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    // Applied during the flight; 1 is the full size.
    float scaleAmount = 1;  // of the items when they land
    float scaleSpeed = 0;   // seconds until they have it
};
