/*
 * Declares the nest mechanic as a set of hooks for a generic volley system, together with the port
 * that shows it. The base class decides when a volley runs, and the hooks say how many pieces are
 * thrown, what lands and what becomes of the nest.
 */
#pragma once

#include "board/engine/CreationController.h"
#include "board/engine/Keys.h"
#include "board/engine/PresentationHandler.h"
#include "board/mechanics/VolleySystem.h"
#include "board/model/kinds/Animals.h"

class TileFactory;

class ChickenNestPresentationHandler : public virtual PresentationHandler {
  public:
    // Throws from the origin, the nest's own square, to all targets in one call. Both delegates
    // come from the volley logic and are passed on as they are.
    virtual void PlaceGeneratedTilesIn(CellStack& origin, const std::vector<Ptr<CellStack>>& targets,
                                       Delegate<int> onTargetReached, Delegate<> onCompleted) = 0;
    virtual void StartRemoving(ChickenNest& chickenNest) = 0;  // called first, even if no chick comes out
};

// A nest that is worn out throws three chicks onto beads and disappears.
class ChickenNestSystem : public VolleySystem<ChickenNest, ChickenNestGenerationKeyType> {
  public:
    static constexpr int GenerationAmountPerChickenNest = 3;

    explicit ChickenNestSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    // Both parts are needed: a nest leaves chickenNests when it is queued, so an empty list alone
    // would let the system deactivate during a volley.
    bool HasWork() const override { return !chickenNests.empty() || IsAnyInVolley(); }
    void OnVolleyStarted(ChickenNest& nest) override;
    int PiecesOf(const ChickenNest&) const override { return GenerationAmountPerChickenNest; }
    void Throw(ChickenNest& nest, const Targets& targets, Delegate<int> onTargetReached,
               Delegate<> onCompleted) override;
    void Land(ChickenNest& nest, int index, CellStack& target) override;
    void OnVolleyEnded(ChickenNest& nest) override;

    TileFactory& tileFactory;
    CreationController& creationController;
    Ptr<ChickenNestPresentationHandler> presentationHandler;
    std::vector<Ptr<ChickenNest>> chickenNests;  // those that are not worn out yet
};
