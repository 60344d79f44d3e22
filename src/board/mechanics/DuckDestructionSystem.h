/*
 * Fits ducks into the general course of a volley. The duck's child items are the pieces, the view
 * does the throwing, and each landing turns an item into a tile on the board. VolleySystem calls
 * the overrides, while Update adds the ducks that were hit and reports them to the generation
 * system.
 */
#pragma once

#include "board/engine/CreationController.h"
#include "board/engine/DestructionSystem.h"
#include "board/engine/Keys.h"
#include "board/engine/PresentationHandler.h"
#include "board/mechanics/DuckGenerationSystem.h"
#include "board/mechanics/VolleySystem.h"
#include "board/model/kinds/Duck.h"

class DuckDestructionPresentationHandler : public virtual PresentationHandler {
  public:
    // The origin is the cell stack in which the duck stands. Both delegates come straight from the
    // volley, which learns of landings and of the end only when the view calls them.
    virtual void PlaceGeneratedTilesIn(Duck& duck, CellStack& origin, const std::vector<Ptr<CellStack>>& targets,
                                       Delegate<int> onTargetReached, Delegate<> onCompleted) = 0;
    virtual void StartRemoving(Duck& duck) = 0;  // called first, even if the duck drops nothing
};

// A duck that is worn out drops what it carries onto beads and disappears.
class DuckDestructionSystem : public VolleySystem<Duck, DuckDestructionKeyType> {
  public:
    explicit DuckDestructionSystem(GameplayController& gameplayController);

    void Start() override;
    void Update(float dt) override;

  private:
    bool HasWork() const override { return true; }  // a level without ducks has no such system
    void OnVolleyStarted(Duck& duck) override;
    // A duck with three child items throws three pieces, and Land finds each of them by its index
    // in the same list.
    int PiecesOf(const Duck& duck) const override { return static_cast<int>(duck.GetChildItems().size()); }
    void Throw(Duck& duck, const Targets& targets, Delegate<int> onTargetReached, Delegate<> onCompleted) override;
    void Land(Duck& duck, int index, CellStack& target) override;
    void OnVolleyEnded(Duck& duck) override;

    TileFactory& tileFactory;
    CreationController& creationController;
    // Found in Start, unlike the other members, which the constructor sets.
    Ptr<DestructionSystem> destructionSystem;
    Ptr<DuckGenerationSystem> duckGenerationSystem;
    Ptr<DuckDestructionPresentationHandler> presentationHandler;
};
