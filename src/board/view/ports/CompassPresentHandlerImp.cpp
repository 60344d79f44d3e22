/*
 * Passes the current direction to the view of each compass it is given. Compasses without a
 * CompassTilePresenter are skipped. Nothing is reported back, so a caller cannot wait here for a
 * turn to end.
 */
#include "board/mechanics/CompassRotationSystem.h"
#include "board/view/pieces/CompassTilePresenter.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"

namespace {

class CompassPresentHandlerImp : public Base, public CompassPresentationPort {
  public:
    void Rotate(const Compasses& allCompassBoard, Direction currentDirection) override;
};

const Named<CompassPresentHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.CompassPresentHandlerImp");

}  // namespace

void CompassPresentHandlerImp::Rotate(const Compasses& allCompassBoard, Direction currentDirection) {
    for (const Ptr<CompassTile> compass : allCompassBoard)
        if (const auto view = As<CompassTilePresenter>(PresenterOf(*compass)))
            view->SetRotationCompass(currentDirection);
}
