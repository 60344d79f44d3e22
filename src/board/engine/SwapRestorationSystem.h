#pragma once

#include "board/engine/GameplaySystem.h"

class CellStack;
struct CreatedMatchesData;
class EventManager;
struct ExecutedSwapsData;
struct SuccessfulSwapsData;
class SwappingPresentationHandler;

// Keeps a swap that matched something or moved a special piece that goes off, and takes back every other one.
class SwapRestorationSystem : public GameplaySystem {
  public:
    explicit SwapRestorationSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasAchievedSomething(const CellStack& origin, const CellStack& destination) const;
    bool IsMatched(const CellStack& cellStack) const;
    void Restore(CellStack& origin, CellStack& destination);

    EventManager& eventManager;
    ExecutedSwapsData& executedSwapsData;
    CreatedMatchesData& createdMatchesData;
    SuccessfulSwapsData& successfulSwapsData;
    Ptr<SwappingPresentationHandler> presentationHandler;
};
