#pragma once

#include "board/model/Direction.h"
#include "kit/Ptr.h"

class GameplayController;
class TileStack;

// Something that the player did, to be passed to InputSystem::Apply. Executing it only writes a request; the systems
// decide what happens.
class GameplayInputCommand {
  public:
    virtual ~GameplayInputCommand() = default;
    virtual void Execute(GameplayController& gameplayController) = 0;
};

// The player pushed a tile towards a neighbour.
class SwapCommandInput : public GameplayInputCommand {
  public:
    SwapCommandInput(Ptr<TileStack> tileStack, Direction direction) : tileStack(tileStack), direction(direction) {}
    void Execute(GameplayController& gameplayController) override;

  private:
    Ptr<TileStack> tileStack;
    Direction direction;
};

// The player tapped a tile. This does nothing if the tile stack is empty or locked.
class ActivteCommandInput : public GameplayInputCommand {
  public:
    explicit ActivteCommandInput(Ptr<TileStack> tileStack) : tileStack(tileStack) {}
    void Execute(GameplayController& gameplayController) override;

  private:
    Ptr<TileStack> tileStack;
};
