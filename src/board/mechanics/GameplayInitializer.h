#pragma once

#include "foundation/base/EventManager.h"
#include "kit/Ptr.h"

class BoardConfig;
class GameplayController;
class LifeConsumer;

// A level is ready and about to start. Live events join it now.
struct GameplayInitializationFinishedEvent : GameEvent {};

// Turns a level into a running one. The view has registered its handlers with the controller before.
class GameplayInitializer : public virtual Living {
  public:
    // False when the level is refused for its rules, which is logged; then nothing was spent and nothing runs.
    bool Initialize(GameplayController& newController, const BoardConfig& newBoardConfig, LifeConsumer& lifeConsumer);

  private:
    void InitialTileGenerationData();
    void InitialGoals();
    void InitialSwimmers(int buoyants);
    void InitialStoppingCondition();
    void InitialRainbowValues();
    void InitialBoosters();
    void InitialBoostersWithIndex(int index);
    void InitialRocketBoxPriorities();

    Ptr<GameplayController> controller;
    Ptr<const BoardConfig> boardConfig;
};
