/*
 * Plays the flight of a tile's view into a vacuum cleaner's tank. Gather starts shrinking and
 * movement together and reports back twice: onDetached after a fixed delay, onGathered on arrival.
 * The view is destroyed at the end of the flight.
 */
#include "board/view/hud/VacuumCleanerTargetGatheringPresentationHandlerImp.h"

#include "board/model/kinds/VacuumCleaner.h"
#include "board/view/pieces/VacuumCleanerTilePresenter.h"
#include "board/view/ports/Movements.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<VacuumCleanerTargetGatheringPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.VacuumCleanerTargetGatheringPresentationHandlerImp");

void VacuumCleanerTargetGatheringPresentationHandlerImp::Gather(Tile& tile, VacuumCleaner& vacuumCleaner,
                                                                Delegate<> onDetached, Delegate<> onGathered) {
    TilePresenter& view = *PresenterOf(tile);
    ScaleTo(view.GetNode(), scaleAmount, UnitsPerSecond(scaleSpeed));
    // Read once, at the start: the flight aims at where the tank is now and won't follow it if it
    // moves.
    const Vector3 tank = As<VacuumCleanerTilePresenter>(PresenterOf(vacuumCleaner))->TankTransform().WorldPosition();
    Movements::Gather(view.GetNode(), *effectContainer, tank, movementInfo, {*this, [&view, onGathered] {
                                                                                 // The view is held by reference, so it must live
                                                                                 // until this runs. onGathered comes first, while the
                                                                                 // view still exists.
                                                                                 onGathered();
                                                                                 view.Destroy();
                                                                             }});
    constexpr float detachDelay = 0.2f;  // until the rules may fill the place of the bead
    // The delay counts from the start of the flight, not from its end, so the speed of the
    // movement doesn't change it.
    DelayCall(Seconds(detachDelay), [onDetached] { onDetached(); });
}

void VacuumCleanerTargetGatheringPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("movementInfo", movementInfo);
    field("scaleSpeed", scaleSpeed);
    field("scaleAmount", scaleAmount);
    field("effectContainer", effectContainer);
}
