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
class HitableCellAttachment;
class Tile;
class TileStack;

class DefaultDestructionPresentationHandler : public virtual PresentationHandler {
  public:
    // Answers when the tile has left its square.
    virtual void Destroy(Tile& tile, Delegate<> onComplete) = 0;
    virtual void Destroy(Cell& cell) = 0;
    virtual void Destroy(HitableCellAttachment& attachment) = 0;
};

// Makes it official that something is destroyed, and sends it off the board. While a tile leaves, its stack is locked;
// a stack that is empty then is destroyed, too, and frees its square.
class DestructionSystem : public GameplaySystem {
  public:
    explicit DestructionSystem(GameplayController& gameplayController);

    void Start() override;
    void Update(float dt) override;

    // Wears the tile out in the next frame, for systems that run after this one.
    void WearOutNext(Tile& tile);

  private:
    void Record(Tile& tile);
    void SendOff(Tile& tile);
    void OnTileLeft(TileStack& tileStack);
    void Destroy(Cell& cell);
    void Destroy(HitableCellAttachment& attachment);

    DestructionData& destructionData;
    DestroyedObjectsData& destroyedObjectsData;
    Ptr<DefaultDestructionPresentationHandler> presentationHandler;
    std::vector<DestructionHandler*> destructionHandlers;
    std::vector<Tile*> wornOutNext;
    std::deque<Tile*> leaving;  // destroyed, and not yet handed to the view
};
