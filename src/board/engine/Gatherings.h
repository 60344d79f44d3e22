#pragma once

#include <cstddef>

#include "kit/Delegate.h"

class CellStack;
class GameplayController;

// What flies to a piece that gathers it, or as a rocket or a hammer to its target. It may hold no square, and yet a
// level is not lost before it has arrived: it may be the last one that was missing. The level has one,
// GameplayController::Shared<Gatherings>().
class Gatherings : public virtual Living {
  public:
    explicit Gatherings(GameplayController&) {}

    // To be called in place of onGathered, once.
    Delegate<> Await(Delegate<> onGathered) {
        ++onTheirWay;
        return {*this, [this, onGathered] {
                    --onTheirWay;
                    onGathered();
                }};
    }
    // To be called in place of onTargetHit, once for each rocket.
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
