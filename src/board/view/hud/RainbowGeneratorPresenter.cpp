/*
 * Draws the rainbow meter and sends copies of its pieces flying to the board. Setup must come
 * before Start and UpdateFillAmount, which use the system and the flag it fetches. The fill is not
 * watched: whoever changes the energy has to call UpdateFillAmount afterwards.
 * MoveTilePresentationTo picks a visual through NextVisualFor and moves a copy, so the original
 * stays in the meter for later flights.
 */
#include "board/view/hud/RainbowGeneratorPresenter.h"

#include <algorithm>

#include "board/engine/DoubleRainbowManager.h"
#include "board/engine/RainbowGenerationSystem.h"
#include "board/model/CoreGameplayLogTag.h"
#include "board/view/ports/CurvedMovementInfo.h"
#include "foundation/base/DebugPro.h"
#include "foundation/platform/GlideUtilities.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<RainbowGeneratorPresenter, Base> named("Zoror3.Presentation.Gameplay.RainbowGeneratorPresenter");

namespace {
// Shared by two steps that must agree: the copy becomes visible at the moment its flight begins.
constexpr float TILE_MOVING_INITIAL_DELAY = 0.5f;
}

void RainbowGeneratorPresenter::Setup(GameplayController& gameplayController) {
    rainbowGenerationSystem = gameplayController.GetSystem<RainbowGenerationSystem>();
    isDoubleRainbowActive = ServiceLocator::Find<DoubleRainbowManager>().IsDoubleRainbowActive();
}

void RainbowGeneratorPresenter::Start() {
    for (const Ref<Image>& image : imagesWithRainbowSprite)
        image->SetSprite(isDoubleRainbowActive ? doubleRainbowSprite : regularRainbowSprite);
    UpdateFillAmount();
}

void RainbowGeneratorPresenter::UpdateFillAmount() {
    // An owed rainbow shows as a full meter, whatever the current fill amount says.
    const float amount =
        rainbowGenerationSystem->HasToBeCreatedRainbow() ? 1 : rainbowGenerationSystem->CurrentFillAmount();
    for (const Ref<Image>& image : fillerImages) image->SetFillAmount(amount);
}

void RainbowGeneratorPresenter::MoveTilePresentationTo(const Type& tileTypeToMove, Vector3 target,
                                                       Node& movementContainer, const CurvedMovementInfo& movementInfo,
                                                       Delegate<> onPlaced) {
    const Node& visual = NextVisualFor(tileTypeToMove);
    Node& tile = visual.Copy(movementContainer);
    // The copy hangs under another parent than the visual, so its place is carried over in world
    // coordinates.
    tile.SetWorldPosition(visual.WorldPosition());
    tile.SetActive(false);
    // Counted from the call, the copy appears and sets off at 0.5 seconds, turns upright from 0.7
    // to 1.0 and reaches its full scale between 0.8 and 1.1.
    Sequence().Wait(TILE_MOVING_INITIAL_DELAY).Call({tile, [&tile] { tile.SetActive(true); }});
    ScaleTo(tile, 1, 0.3f).SetDelay(0.8f);
    RotateTo(tile, 0, 0.3f).SetDelay(0.7f);
    GlideUtilities::DoMoveWithForce(tile, movementInfo.force, movementInfo.forceAngle, target.Flat(),
                                    UnitsPerSecond(movementInfo.speed), false)
        .SetEase(movementInfo.curve)
        .SetDelay(TILE_MOVING_INITIAL_DELAY)
        .OnComplete({movementContainer, [tile = Ref(tile), onPlaced] {  // another meter may have replaced this by then
                         // The copy may be gone already, but onPlaced runs either way, so whoever
                         // waits for the landing still hears of it.
                         if (tile) tile->Destroy();
                         onPlaced();
                     }});
}

// Several visuals of the same kind take turns.
Node& RainbowGeneratorPresenter::NextVisualFor(const Type& tileType) {
    // Moves the first entry to the end before the search. With the entries A1, A2, B, a request
    // for A turns the list into A2, B, A1 and takes A2; the next one turns it into B, A1, A2 and
    // takes A1. The list must not be empty, here or for the fallback below.
    std::ranges::rotate(movingTilesPresentations, movingTilesPresentations.begin() + 1);
    // The stored name is resolved to a type and compared by address, so an entry serves exactly
    // its own kind and not kinds derived from it.
    for (const MovingTilePresentation& moving : movingTilesPresentations)
        if (Types::All().Find(moving.tileType) == &tileType) return *moving.movingVisual;
    DebugPro::LogError<CoreGameplayLogTag>("While generating tiles from rainbow generation, No MovingVisual find for " +
                                           tileType.FullName());
    // The first visual stands in for the missing one, so the flight still takes place and its
    // callback still comes.
    return *movingTilesPresentations.front().movingVisual;
}

void RainbowGeneratorPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("center", center);
    field("imagesWithRainbowSprite", imagesWithRainbowSprite);
    field("fillerImages", fillerImages);
    field("movingTilesPresentations", movingTilesPresentations);
    field("doubleRainbowSprite", doubleRainbowSprite);
    field("regularRainbowSprite", regularRainbowSprite);
}

void RainbowGeneratorPresenter::MovingTilePresentation::Describe(Fields& field) {
    field("tileType", tileType);
    field("movingVisual", movingVisual);
}
