#pragma once

#include <vector>

#include "board/engine/GameplayController.h"
#include "board/engine/TilePlacerPresentationHandler.h"
#include "kit/Type.h"

// Replaces random beads with special pieces when a level begins or is continued. Live events have their own placers,
// which create other tiles and show them in another way.
class TileRandomPlacer : public virtual Living {
  public:
    TileRandomPlacer(GameplayController& gameplayController, int priority,
                     Ptr<TilePlacerPresentationHandler> presentationHandler)
        : priority(priority), gameplayController(gameplayController), presentationHandler(presentationHandler) {}

    template <class T>
    void AddTilesToPlace() {
        AddTilesToPlace(TypeOf<T>());
    }
    void AddTilesToPlace(const Type& tileType);
    bool AnyTileToPlace() const { return !rainbowsToPlace.empty() || !nonRainbowsToPlace.empty(); }
    // Tiles for which there is no room are dropped.
    void StartTilePlacing(Delegate<> onComplete);

    const int priority;  // the lowest comes first

  protected:
    virtual Tile& CreateTileFor(const Type& type) = 0;

  private:
    void Prepare(const std::vector<const Type*>& types, const std::vector<Ptr<CellStack>>& targets);
    void ApplyPlacing(const TileToPlace& placed);
    void Finish();

    GameplayController& gameplayController;
    Ptr<TilePlacerPresentationHandler> presentationHandler;
    std::vector<const Type*> rainbowsToPlace;
    std::vector<const Type*> nonRainbowsToPlace;
    std::vector<TileToPlace> tilesToPlace;
    Delegate<> onComplete;
};

// Places boosters, and the gifts for a player who continues a lost level.
class DefaultTileRandomPlacer : public TileRandomPlacer {
  public:
    explicit DefaultTileRandomPlacer(GameplayController& gameplayController);

    static bool IsSupported(const Type& type);

  protected:
    Tile& CreateTileFor(const Type& type) override;
};
