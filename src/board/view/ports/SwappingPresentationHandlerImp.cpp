#include "board/view/ports/SwappingPresentationHandlerImp.h"

#include "board/model/CellStack.h"
#include "board/model/TileStack.h"
#include "board/view/ports/Movements.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<SwappingPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.SwappingPresentationHandlerImp");

void SwappingPresentationHandlerImp::HandleSwap(CellStack& origin, CellStack& destination, Delegate<> onComplete) {
    HandleSwap(origin, destination, defaultMovementDuration, defaultMovementAnimationCurve, std::move(onComplete));
}

void SwappingPresentationHandlerImp::HandleSwap(CellStack& origin, CellStack& destination, float duration, Ease curve,
                                                Delegate<> onComplete) {
    const Delegate<> arrived =
        Movements::AfterAll(std::size_t(origin.HasTileStack()) + destination.HasTileStack(), std::move(onComplete));
    if (origin.HasTileStack()) Movements::Slide(*origin.CurrentTileStack(), destination, duration, arrived, curve);
    if (destination.HasTileStack()) Movements::Slide(*destination.CurrentTileStack(), origin, duration, arrived, curve);
    if (ServiceLocator::Has<GameplaySoundManager>()) ServiceLocator::Find<GameplaySoundManager>().PlaySwapSoundEffect();
}

void SwappingPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("defaultMovementDuration", defaultMovementDuration);
    field("defaultMovementAnimationCurve", defaultMovementAnimationCurve);
}
