/*
 * Plays the rope hit on a blanket and takes blankets away row after row. Destroy starts a chain at
 * row 0: DestroyFrom plays the animations of one row together, and the last of them to finish
 * starts the next row. The caller's delegate is carried along the chain and called when no row is
 * left.
 */
#include "board/mechanics/BlanketSystem.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/BlanketTilePresenter.h"
#include "board/view/ports/Movements.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

class BlanketPresentationHandlerImp : public Base, public BlanketPresentationHandler {
  public:
    void PlayRopeHitAnimation(Blanket& blanket, BlanketRopeDirection hitDirection, Delegate<> onCompleted) override;
    void Destroy(const Rows& blankets, Delegate<> onAnimationCompleted) override;
    void Describe(Fields& field) override;

  private:
    void DestroyFrom(std::size_t row, const Rows& blankets, const Delegate<>& onAnimationCompleted);

    float destroyDelay = 0;  // seconds for each row
};

const Named<BlanketPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.BlanketPresentationHandlerImp");

}  // namespace

void BlanketPresentationHandlerImp::PlayRopeHitAnimation(Blanket& blanket, BlanketRopeDirection hitDirection,
                                                         Delegate<> onCompleted) {
    ViewOf<BlanketTilePresenter>(blanket).PlayRopeHitAnimation(hitDirection, std::move(onCompleted));
}

void BlanketPresentationHandlerImp::Destroy(const Rows& blankets, Delegate<> onAnimationCompleted) {
    DestroyFrom(0, blankets, onAnimationCompleted);
}

void BlanketPresentationHandlerImp::DestroyFrom(std::size_t row, const Rows& blankets,
                                                const Delegate<>& onAnimationCompleted) {
    // Ends the chain, and also covers an empty list, for which completion is reported at once.
    if (row == blankets.size()) return onAnimationCompleted();
    const std::vector<Ptr<Blanket>>& together = (blankets.begin() + std::ptrdiff_t(row))->second;
    // With rows of three and one blankets, row 0 waits for three finishes, row 1 for one, and
    // index 2 then equals the size. The rows are copied into the lambda because the reference may
    // no longer be valid when an animation ends.
    const Delegate<> rowIsGone = Movements::AfterAll(
        together.size(),
        {*this, [this, row, blankets, onAnimationCompleted] { DestroyFrom(row + 1, blankets, onAnimationCompleted); }});
    for (const Ptr<Blanket> blanket : together)
        ViewOf<BlanketTilePresenter>(*blanket).PlayDestroyAnimation(rowIsGone, destroyDelay);
}

void BlanketPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("destroyDelay", destroyDelay);
}
