#pragma once

#include "board/model/Direction.h"
#include "kit/Ptr.h"

class GameplayController;
class TileStack;

// What the player did, told to InputSystem::Apply. Executing it only writes a request: the systems decide.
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

// The player tapped a tile. Nothing comes of it while the tile is empty or locked.
class ActivteCommandInput : public GameplayInputCommand {
  public:
    explicit ActivteCommandInput(Ptr<TileStack> tileStack) : tileStack(tileStack) {}
    void Execute(GameplayController& gameplayController) override;

  private:
    Ptr<TileStack> tileStack;
};
