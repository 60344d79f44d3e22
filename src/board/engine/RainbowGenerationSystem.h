#pragma once

#include <typeinfo>
#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/PresentationHandler.h"
#include "kit/Delegate.h"
#include "kit/Signal.h"

class CellStack;
struct DestroyedObjectsData;
struct ExplosionActivationData;
class ExplosiveTile;
struct InputControlData;
class LevelStoppingSystem;
struct StabilityData;
class Tile;
class TileFactory;
class Type;

class RainbowGenerationPresentationHandler : public virtual PresentationHandler {
  public:
    // Shows energy flowing from an explosive that left the board to the meter.
    virtual void HandleEnergyFlow(ExplosiveTile& tile, Delegate<> onCompleted) = 0;
    // Flies a new tile of this type from the meter to the square where it will stand.
    virtual void MoveTo(const Type& tileTypeToMove, CellStack& target, Delegate<> onPlacedAction) = 0;
    // comboNumber special pieces set each other off, beginning with this tile.
    virtual void HandleCombo(Tile& tile, int comboNumber) = 0;
};

// The rainbow meter. Explosives that leave the board fill it, and longer chains fill it more. Each time the meter is
// full, a rainbow replaces a random bead as soon as the board rests. The player has to wait until the rainbow is in
// place.
class RainbowGenerationSystem : public GameplaySystem {
  public:
    struct TileToCreate {
        const Type& tileType;  // what the view shows on the way
        Tile& (*tileCreation)(TileFactory& factory);
    };

    explicit RainbowGenerationSystem(GameplayController& gameplayController);

    void Start() override;
    void Update(float dt) override;

    // What one T adds to the meter when it explodes alone.
    template <class T>
    void SetExplosiveValue(float value) {
        SetExplosiveValue(typeid(T), value);
    }
    void AddBonusTileTypeToCreateWithEachRainBow(TileToCreate bonusTile) { bonusTiles.push_back(std::move(bonusTile)); }

    float CurrentFillAmount() const { return currentFillValue; }
    bool HasToBeCreatedRainbow() const { return toCreateRainbows > 0; }
    std::vector<const Type*> GetBonusTilesTypes() const;

    Signal<int> onTileExplosion;  // how many special pieces set each other off

  private:
    struct ExplosiveValue {
        const std::type_info* type;
        float value;
    };
    struct ChainFactor {
        const ExplosiveTile* tile;
        float factor;
    };

    void SetExplosiveValue(const std::type_info& type, float value);
    void CountChains();
    void SendEnergyOf(ExplosiveTile& explosive);
    float TakeChainFactorOf(const ExplosiveTile& explosive);
    void FillMeter(float energy);
    void CreateRainbows();
    bool CanReceiveRainbow(const CellStack& cellStack) const;
    void SendToBoard(const Type& tileType, Tile& tile, CellStack& target);
    void OnPlaced(Tile& tile, CellStack& target);
    void TryUnlockInput();

    ExplosionActivationData& explosionActivationData;
    DestroyedObjectsData& destroyedObjectsData;
    StabilityData& stabilityData;
    InputControlData& inputControlData;
    Ptr<RainbowGenerationPresentationHandler> presentationHandler;
    Ptr<LevelStoppingSystem> levelStoppingSystem;

    float currentFillValue = 0;
    int toCreateRainbows = 0;  // earned, and waiting for the board to rest
    std::vector<ExplosiveValue> explosiveValues;
    std::vector<ChainFactor> chainFactors;  // of explosives that went off and are still on the board
    std::vector<TileToCreate> bonusTiles;
    std::vector<Ptr<const CellStack>> rainbowTargets;  // a tile is on its way to each
};
