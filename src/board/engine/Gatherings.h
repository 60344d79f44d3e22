#pragma once

#include <cstddef>

#include "kit/Delegate.h"

class CellStack;
class GameplayController;

// Counts what is in flight: pieces on their way to whatever collects them, and rockets and hammers on their way to
// their targets. They do not always lock a square, but the level must not be lost before they arrive, as one of them
// may bring the last piece that a goal needs. Each level has one: GameplayController::Shared<Gatherings>().
class Gatherings : public virtual Living {
  public:
    explicit Gatherings(GameplayController&) {}

    // Returns a delegate that must be called once, in place of onGathered.
    Delegate<> Await(Delegate<> onGathered) {
        ++onTheirWay;
        return {*this, [this, onGathered] {
                    --onTheirWay;
                    onGathered();
                }};
    }
    // Returns a delegate that must be called once for each rocket, in place of onTargetHit.
    Delegate<CellStack&> AwaitRockets(std::size_t count, Delegate<CellStack&> onTargetHit) {
        onTheirWay += static_cast<int>(count);
        return {*this, [this, onTargetHit](CellStack& target) {
                    --onTheirWay;
                    onTargetHit(target);
                }};
    }
    bool IsAnyOnItsWay() const { return onTheirWay > 0; }

  private:
    int onTheirWay = 0;
};
