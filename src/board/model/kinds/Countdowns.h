#pragma once

#include "board/model/Tile.h"
#include "board/model/TileColor.h"
#include "board/model/components/Goals.h"
#include "kit/Signal.h"

// Ends the level when its countdown runs out.
class GasCylinder : public Tile {
  public:
    explicit GasCylinder(int startCountdown) : currentCountdown(startCountdown) {}

    int CurrentCountdown() const { return currentCountdown; }
    void DecrementCountdown() { AddCountdown(-1); }
    void AddCountdown(int moves) {
        currentCountdown += moves;
        onCountdownChanged.Raise(currentCountdown);
    }

    Signal<int> onCountdownChanged;

  private:
    int currentCountdown;
};

// Needs as many hits as its counter says, and changes its colour after each of them.
class EightBall : public Tile, public DestructionBasedGoalObject {
  public:
    explicit EightBall(int counter, TileColor previousColor = TileColor::None)
        : Tile(counter), counter(counter), previousColor(previousColor) {}

    bool IsDestroyed() const override { return CurrentLevel() < 1 && hitCount >= counter; }

    const int counter;
    const TileColor previousColor;  // before the latest hit, which replaced the ball by one of another colour
    int hitCount = 0;

  protected:
    void InternalHit(HitType, HitCause) override {
        DecrementLevel();
        ++hitCount;
    }
};
