#include "board/view/ports/MachinePorts.h"

#include "board/model/kinds/ColorCollectors.h"
#include "board/view/TilePresenter.h"
#include "board/view/TileStackPresenter.h"
#include "board/view/pieces/BeachBallTilePresenter.h"
#include "board/view/pieces/CompassTilePresenter.h"
#include "kit/ValueType.h"

void VacuumCleanerActivationPresentationHandlerImp::Activate(VacuumCleaner& vacuumCleaner,
                                                             const std::vector<Ptr<CellStack>>& path,
                                                             Delegate<CellStack&> onCellStackReached,
                                                             Delegate<> onCompleted) {
    TilePresenter& view = *PresenterOf(vacuumCleaner);
    view.GetNode().SetParent(*targetContainer, Keep::World);
    view.Play("charge", {*this, [this, &vacuumCleaner, path, onCellStackReached, onCompleted] {
                             const Ptr<TilePresenter> moving = PresenterOf(vacuumCleaner);
                             Movements::Sweep(moving ? moving->GetNode() : GetNode(), path, UnitsPerSecond(moveSpeed),
                                              onCellStackReached, onCompleted);
                         }});
}

void VacuumCleanerActivationPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("moveSpeed", moveSpeed);
    field("targetContainer", targetContainer);
}

// --- Hoses: the head takes the place of the piece that it swallows.

void HosePresentationHandlerImp::Roll(HoseHead& hoseHead, Direction, Delegate<> onComplete) {
    PresenterOf(*hoseHead.NextTile())->Play("disappear");
    Movements::Slide(*hoseHead.Parent(), *hoseHead.NextTile()->Parent()->Parent(), 0.2f, std::move(onComplete));
}

void HosePresentationHandlerImp::SetHoseHeadVisual(HoseHead& hoseHead, Direction directionToNextTile) {
    PresenterOf(hoseHead)->Turn(directionToNextTile);
}

void HosePresentationHandlerImp::Destroy(HoseHead& hoseHead, Delegate<> onComplete) {
    Roll(hoseHead, Direction::None, std::move(onComplete));
}

void BeachBallActivationPresentationHandlerImp::Activate(BeachBallMainTile& beachBallMainTile, Delegate<> onCompleted) {
    DelayCall(Seconds(activationDelay), [&beachBallMainTile, onCompleted] {
        As<BeachBallTilePresenter>(PresenterOf(beachBallMainTile))->PlayActivationEffect(onCompleted);
    });
}

void BeachBallActivationPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("activationDelay", activationDelay);
}

void CompassPresentHandlerImp::Rotate(const Compasses& allCompassBoard, Direction currentDirection) {
    for (const Ptr<CompassTile> compass : allCompassBoard)
        if (const auto view = As<CompassTilePresenter>(PresenterOf(*compass)))
            view->SetRotationCompass(currentDirection);
}
