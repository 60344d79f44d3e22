#pragma once

#include "kit/Delegate.h"

class GameplayController;

// What flies to a piece that gathers it. It holds no square, and yet a level is not lost before it has arrived: it may
// be the last one that was missing. The level has one, GameplayController::Shared<Gatherings>().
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
    bool IsAnyOnItsWay() const { return onTheirWay > 0; }

  private:
    int onTheirWay = 0;
};
