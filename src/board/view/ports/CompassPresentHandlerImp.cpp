#include "board/view/ports/CompassPresentHandlerImp.h"

#include "board/view/pieces/CompassTilePresenter.h"

void CompassPresentHandlerImp::Rotate(const Compasses& allCompassBoard, Direction currentDirection) {
    for (const Ptr<CompassTile> compass : allCompassBoard)
        if (const auto view = As<CompassTilePresenter>(PresenterOf(*compass)))
            view->SetRotationCompass(currentDirection);
}
