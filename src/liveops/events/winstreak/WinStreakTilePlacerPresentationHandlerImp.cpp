/*
 * Shows the pieces of a win streak step and lets them fly to their cells on the board. PlaceAll
 * waits, ShowTiles lets the pack of pictures appear, and MoveTilesToBoard sends each picture to
 * its target. The callbacks given to PlaceAll travel along in a Placement: one is called for each
 * landed tile, the other when all have landed. After that the node destroys itself.
 */
#include "liveops/events/winstreak/WinStreakTilePlacerPresentationHandlerImp.h"

#include "board/view/ViewOf.h"
#include "board/view/ports/Movements.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace WinStreak {

const Named<WinStreakTilePlacerPresentationHandlerImp, Base> named("WinStreakTilePlacerPresentationHandlerImp");

namespace {

constexpr float EndingTime = 2;  // seconds in which the animation and the sound can end

// Grows the piece to one and a half times its size and returns it to the scale it had at the call.
void Pulse(Node& piece) {
    const Vector3 scale = piece.Scale();
    Sequence().Then(ScaleTo(piece, scale * 1.5f, 0.3f)).Then(ScaleTo(piece, scale, 0.25f));
}

}  // namespace

// Waits, because the board has no views yet when its level starts.
void WinStreakTilePlacerPresentationHandlerImp::PlaceAll(std::span<const TileToPlace> tilesToPlace,
                                                         Delegate<TileToPlace> onEachTilePlaced,
                                                         Delegate<> onCompleted) {
    // The tiles are copied out of the span, because they are used long after this call has
    // returned.
    const Placement placement{
        {tilesToPlace.begin(), tilesToPlace.end()}, std::move(onEachTilePlaced), std::move(onCompleted)};
    Sequence().Wait(delay).OnComplete({*this, [this, placement] { ShowTiles(placement); }});
}

void WinStreakTilePlacerPresentationHandlerImp::ShowTiles(const Placement& placement) {
    // Without a pack there is nothing to animate, so all tiles are reported at once and in order.
    if (!tilesPack) {
        for (const TileToPlace& tile : placement.tiles) placement.onEachPlaced(tile);
        return placement.onAllPlaced();
    }
    if (mainRigbone) {
        mainRigbone->GetNode().SetActive(true);
        mainRigbone->Play(mainRigboneAnimation, {}, {*mainRigbone, [this] { mainRigbone->GetNode().Destroy(); }});
    }

    std::vector<const Type*> types;
    // The types keep the order of the tiles, since MoveTilesToBoard pairs pictures and tiles by
    // index.
    for (const TileToPlace& tile : placement.tiles) types.push_back(&TypeOf(*tile.tile));
    tilesPack->Setup(types);
    const Vector2 size = ViewOf(*placement.tiles.front().targetCellStack).Size();
    for (const Ref<Node>& picture : tilesPack->Pictures()) picture->SetSize(size);
    Node& pack = tilesPack->GetNode();
    // Scaled to nothing before it is activated, so the pack isn't seen at full size during the
    // delay.
    pack.SetScale(0);
    pack.SetActive(true);
    if (giftSound) giftSound->Play(appearingDelay);
    ScaleTo(pack, 1, appearingDuration)
        .SetDelay(appearingDelay)
        .SetEase(Ease::OutBack)
        .OnComplete({*this, [this, placement] { MoveTilesToBoard(placement); }});
}

void WinStreakTilePlacerPresentationHandlerImp::MoveTilesToBoard(const Placement& placement) {
    // With three tiles, the third call of arrived reports that all are placed.
    const Delegate<> arrived = Movements::AfterAll(placement.tiles.size(), {*this, [this, placement] {
                                                                                placement.onAllPlaced();
                                                                                GetNode().Destroy(EndingTime);
                                                                            }});
    const std::vector<Ref<Node>> pictures = tilesPack->Pictures();
    for (std::size_t i = 0; i < placement.tiles.size(); ++i) {
        const TileToPlace tile = placement.tiles[i];
        // Everything is captured by value, because the landing happens after this loop has ended.
        const auto land = [tile, picture = pictures[i], placement, arrived] {
            // The tile is reported first, so that it is on the board when its view is looked up
            // for the pulse below.
            placement.onEachPlaced(tile);
            arrived();
            if (picture) picture->Destroy();
            Pulse(ViewOf(*tile.targetCellStack->CurrentTileStack()));
        };
        Movements::Gather(*pictures[i], GetNode(), ViewOf(*tile.targetCellStack).WorldPosition(), movementInfo,
                          {*this, land});
    }
}

void WinStreakTilePlacerPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("delay", delay);
    field("mainRigbone", mainRigbone, {.optional = true});
    field("mainRigboneAnimation", mainRigboneAnimation);
    field("tilesPack", tilesPack, {.optional = true});
    field("giftSound", giftSound, {.optional = true});
    field("appearingDelay", appearingDelay);
    field("appearingDuration", appearingDuration);
    field("movementInfo", movementInfo);
}

}  // namespace WinStreak
