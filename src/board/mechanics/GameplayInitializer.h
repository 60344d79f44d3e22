#pragma once

#include "board/engine/Booster.h"
#include "foundation/base/EventManager.h"
#include "kit/Ptr.h"

class BoardConfig;
class GameplayController;
class LifeConsumer;

// A level is ready and about to start. Live events join it now.
struct GameplayInitializationFinishedEvent : GameEvent {};

// Sets up and starts a level. The view must have registered its handlers with the controller before.
class GameplayInitializer : public virtual Living {
  public:
    // If the rules of the level are invalid, logs the reason and returns false. Nothing is spent or started then.
    bool Initialize(GameplayController& newController, const BoardConfig& newBoardConfig, LifeConsumer& lifeConsumer);

  private:
    void InitialTileGenerationData();
    void InitialGoals();
    void InitializeSwimmers(int buoyants);
    void InitialStoppingCondition();
    void InitialRainbowValues();
    void InitialBoosters();
    void InitialBoostersWithIndex(Booster booster);
    void InitialRocketBoxPriorities();

    Ptr<GameplayController> controller;
    Ptr<const BoardConfig> boardConfig;
};
