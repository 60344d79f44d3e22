#pragma once

#include <vector>

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Blanket.h"
#include "kit/Delegate.h"
#include "kit/Ordered.h"

class BlanketPresentationHandler : public virtual PresentationHandler {
  public:
    // The blankets of each row of the board, the top row first.
    using Rows = OrderedMap<int, std::vector<Ptr<Blanket>>>;

    virtual void PlayRopeHitAnimation(Blanket& blanket, BlanketRopeDirection hitDirection, Delegate<> onCompleted) = 0;
    // Called once for each blanket that is removed, with all blankets that are sewn together with it.
    virtual void Destroy(const Rows& blankets, Delegate<> onAnimationCompleted) = 0;
};

// A hit on a blanket cuts a rope on the side from which the hit comes. Blankets that are sewn together are removed when
// none of them has a rope left.
class BlanketSystem : public MechanicSystem {
  public:
    explicit BlanketSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    using Blankets = OrderedSet<Ptr<Blanket>>;

    bool HasWork() const override { return !inBoardBlankets.empty(); }
    void HitRopeOf(Blanket& blanket);
    Direction HitSideOf(const Blanket& blanket) const;
    void RemoveReadyBlankets();
    static Blankets ChainOf(Blanket& blanket);
    void Remove(Blanket& blanket);
    BlanketPresentationHandler::Rows RowsOf(const Blankets& chain) const;
    void FinishRemoving(Blanket& blanket);

    Ptr<BlanketPresentationHandler> presentationHandler;
    Blankets inBoardBlankets;  // those whose removal has not started
};
