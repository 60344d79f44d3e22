#pragma once

#include "board/model/CompositeTile.h"
#include "kit/Ordered.h"
#include "kit/Question.h"
#include "kit/Signal.h"

// Every third hit throws one of its lemonades onto the board. Hits never destroy it.
class LemonadeTray : public CompositeTile {
  public:
    static constexpr int HITS_NEEDED_TO_POP = 3;

    LemonadeTray(int lemonadeCount, const OrderedSet<IntVector2>& targets);

    int GetRemainingLemonadesToPop() const { return remainingLemonadesToPop; }
    bool IsEmpty() const { return remainingLemonadesToPop < 1; }
    const OrderedSet<IntVector2>& GetTargetCellsToGenerateLemonade() const { return targetCellsToGenerateLemonade; }
    bool IsHitted() const { return isHitted; }  // whether the last hit counted

    Question<bool> canGetHit;  // set by the tray mechanic before the first hit
    Signal<> onLemonadePopped;
    Signal<> onLemonadesFinished;

  protected:
    void InternalHit(HitType hitType, HitCause hitCause) override;

  private:
    int remainingLemonadesToPop;
    OrderedSet<IntVector2> targetCellsToGenerateLemonade;
    int currentInternalHitsCount = 0;
    bool isHitted = false;
};
