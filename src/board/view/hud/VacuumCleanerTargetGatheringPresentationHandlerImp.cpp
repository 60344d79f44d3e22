#include "board/view/hud/VacuumCleanerTargetGatheringPresentationHandlerImp.h"

#include "board/model/kinds/VacuumCleaner.h"
#include "board/view/hud/ViewOf.h"
#include "board/view/ports/Movements.h"
#include "kit/ValueType.h"

void VacuumCleanerTargetGatheringPresentationHandlerImp::Gather(Tile& tile, VacuumCleaner& vacuumCleaner,
                                                                Delegate<> onDetached, Delegate<> onGathered) {
    TilePresenter& view = *PresenterOf(tile);
    ScaleTo(view.GetNode(), scaleAmount, UnitsPerSecond(scaleSpeed));
    Movements::Gather(view.GetNode(), *effectContainer, ViewOf(vacuumCleaner).WorldPosition(), movementInfo,
                      {*this, [&view, onGathered] {
                           onGathered();
                           view.Destroy();
                       }});
    DelayCall(Seconds(0.2f), [onDetached] { onDetached(); });
}

void VacuumCleanerTargetGatheringPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("movementInfo", movementInfo);
    field("scaleSpeed", scaleSpeed);
    field("scaleAmount", scaleAmount);
    field("effectContainer", effectContainer);
}
