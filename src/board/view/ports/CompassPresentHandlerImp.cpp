#include "board/view/ports/CompassPresentHandlerImp.h"

#include "board/view/pieces/CompassTilePresenter.h"
#include "kit/Type.h"

const Named<CompassPresentHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.CompassPresentHandlerImp");

void CompassPresentHandlerImp::Rotate(const Compasses& allCompassBoard, Direction currentDirection) {
    for (const Ptr<CompassTile> compass : allCompassBoard)
        if (const auto view = As<CompassTilePresenter>(PresenterOf(*compass)))
            view->SetRotationCompass(currentDirection);
}
