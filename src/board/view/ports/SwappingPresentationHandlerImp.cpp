/*
 * Slides the tile stacks of two squares to each other's place and plays the swap sound. The short
 * `HandleSwap` fills in the default duration and curve and leaves the work to the long one, which
 * reports once the stacks that hold tiles have arrived.
 */
#include "board/view/ports/SwappingPresentationHandlerImp.h"

#include <algorithm>

#include "board/engine/QueryUtilities.h"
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
    const std::pair<CellStack&, CellStack&> slides[] = {{origin, destination}, {destination, origin}};
    const auto hasTiles = [](const auto& slide) { return QueryUtilities::HasAnyTile(slide.first); };
    // The count must match the number of slides that get `arrived` below: 2 if both squares have
    // tiles, 1 if one is empty. A slide counted but not given it would leave the swap waiting.
    const Delegate<> arrived = Movements::AfterAll(std::ranges::count_if(slides, hasTiles), std::move(onComplete));
    for (const auto& slide : slides)  // a stack without tiles slides along, but nobody waits for it
        if (slide.first.HasTileStack())
            Movements::Slide(*slide.first.CurrentTileStack(), slide.second, duration,
                             hasTiles(slide) ? arrived : Delegate<>(), curve);
    // Sound is optional here: without a registered manager the swap still runs.
    if (ServiceLocator::Has<GameplaySoundManager>()) ServiceLocator::Find<GameplaySoundManager>().PlaySwapSoundEffect();
}

void SwappingPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("defaultMovementDuration", defaultMovementDuration);
    field("defaultMovementAnimationCurve", defaultMovementAnimationCurve);
}
