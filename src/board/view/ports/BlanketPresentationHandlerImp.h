/*
 * Declares the port that shows rope hits on blankets and destroys blankets in rows, each row
 * waiting for the one before it.
 */
#pragma once

#include "board/mechanics/BlanketSystem.h"
#include "foundation/platform/Base.h"

class BlanketPresentationHandlerImp : public Base, public BlanketPresentationHandler {
  public:
    void PlayRopeHitAnimation(Blanket& blanket, BlanketRopeDirection hitDirection, Delegate<> onCompleted) override;
    void Destroy(const Rows& blankets, Delegate<> onAnimationCompleted) override;
    void Describe(Fields& field) override;

  private:
    // An index equal to the number of rows means that all are done.
    void DestroyFrom(std::size_t row, const Rows& blankets, const Delegate<>& onAnimationCompleted);

    float destroyDelay = 0;  // seconds for each row
};
