/*
 * Plugs gardens into VolleySystem through its overridden hooks. Update queues a full garden, the
 * start of the volley empties it, and the presentation handler receives the targets together with
 * the delegates for arrivals and completion. The board itself changes in Land, not in the
 * presentation.
 */
#pragma once

#include "board/engine/CreationController.h"
#include "board/engine/Keys.h"
#include "board/engine/PresentationHandler.h"
#include "board/mechanics/VolleySystem.h"
#include "board/model/kinds/Garden.h"

class TileFactory;

class GardenGenerationPresentationHandler : public virtual PresentationHandler {
  public:
    virtual void PlaceGeneratedTiles(CellStack& origin, const std::vector<Ptr<CellStack>>& targets,
                                     Delegate<int> onTargetReached, Delegate<> onCompleted) = 0;
};

// A garden that is full turns four beads of other colours into pink ones, and is then empty again.
class GardenGenerationSystem : public VolleySystem<Garden, GardenGenerationKeyType> {
  public:
    static constexpr int GenerationAmountPerGarden = 4;

    explicit GardenGenerationSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    // The list is filled in the constructor and not changed afterwards, so this stays true for a
    // level that began with a garden.
    bool HasWork() const override { return !gardens.empty(); }
    // Emptying at the start rather than at the end means that what the garden gathers during its
    // own volley is not wiped out when that volley completes.
    void OnVolleyStarted(Garden& garden) override { garden.Reset(); }
    int PiecesOf(const Garden&) const override { return GenerationAmountPerGarden; }
    bool IsTarget(const Garden& garden, const CellStack& freeBead) const override;
    void Throw(Garden& garden, const Targets& targets, Delegate<int> onTargetReached, Delegate<> onCompleted) override;
    void Land(Garden& garden, int index, CellStack& target) override;

    TileFactory& tileFactory;
    CreationController& creationController;
    Ptr<GardenGenerationPresentationHandler> presentationHandler;
    std::vector<Ptr<Garden>> gardens;
};
