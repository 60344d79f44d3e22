/*
 * Declares the system that follows up executed swaps: Update asks HasAchievedSomething about each
 * one and passes the failures to Restore, which finishes in a callback from the view.
 */
#pragma once

#include "board/engine/GameplaySystem.h"

class CellStack;
struct CreatedMatchesData;
class EventManager;
struct ExecutedSwapsData;
struct SuccessfulSwapsData;
class SwappingPresentationHandler;

// Takes back every swap that neither matched anything nor set off a special piece.
class SwapRestorationSystem : public GameplaySystem {
  public:
    explicit SwapRestorationSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasAchievedSomething(const CellStack& origin, const CellStack& destination) const;
    bool IsMatched(const CellStack& cellStack) const;
    // Both squares must outlive the view's callback, which holds them by reference.
    void Restore(CellStack& origin, CellStack& destination);

    EventManager& eventManager;
    ExecutedSwapsData& executedSwapsData;
    CreatedMatchesData& createdMatchesData;
    SuccessfulSwapsData& successfulSwapsData;
    Ptr<SwappingPresentationHandler> presentationHandler;
};
