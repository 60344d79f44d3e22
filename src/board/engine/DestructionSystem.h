#pragma once

#include <deque>
#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/PresentationHandler.h"
#include "kit/Delegate.h"

class Cell;
class DestructionHandler;
struct DestructionData;
struct DestroyedObjectsData;
class ExplosionCreationSystem;
class HitableCellAttachment;
class Tile;
class TileStack;

class DefaultDestructionPresentationHandler : public virtual PresentationHandler {
  public:
    // Calls onComplete when the tile has left its square.
    virtual void Destroy(Tile& tile, Delegate<> onComplete) = 0;
    virtual void Destroy(Cell& cell) = 0;
    virtual void Destroy(HitableCellAttachment& attachment) = 0;
};

// Records what is destroyed and sends it off the board. The stack of a tile is locked while the tile leaves. If the
// stack is empty afterwards, it is destroyed as well, which frees its square, unless an explosive is to come there.
class DestructionSystem : public GameplaySystem {
  public:
    explicit DestructionSystem(GameplayController& gameplayController);

    void Start() override;
    void Update(float dt) override;

    // Destroys the tile when this system runs next. This is for systems that run after it.
    void DestroyOnNextUpdate(Tile& tile);

  private:
    void Record(Tile& tile);
    void SendOff(Tile& tile);
    void OnTileLeft(TileStack& tileStack);
    void Destroy(Cell& cell);
    void Destroy(HitableCellAttachment& attachment);

    DestructionData& destructionData;
    DestroyedObjectsData& destroyedObjectsData;
    Ptr<DefaultDestructionPresentationHandler> presentationHandler;
    Ptr<ExplosionCreationSystem> explosionCreationSystem;
    std::vector<DestructionHandler*> destructionHandlers;
    std::vector<Tile*> toDestroyOnNextUpdate;
    std::deque<Tile*> leaving;  // destroyed, but not yet handed to the view
};
