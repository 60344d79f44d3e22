/*
 * Draws the string between a balloon and a piece tied to it. InternalSetup places, turns and
 * stretches the string; SetRopeParent may later move it to another node. From then on it no longer
 * shares the view's place in the node tree, so the enable, disable and hit methods pass each
 * change on to it.
 */
#include "board/view/pieces/BalloonTiedTilePresenter.h"

#include <cmath>
#include <numbers>

#include "board/model/kinds/Balloon.h"
#include "board/view/BoardDimensions.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<BalloonTiedTilePresenter, TilePresenter> named(
    "Zoror3.Presentation.Gameplay.Tiles.BalloonTiedTilePresenter");

// Stretches the string from the balloon's knot to the one on this piece.
void BalloonTiedTilePresenter::InternalSetup() {
    constexpr Vector2 balloonKnot{0, -20}, knot{0, 15};
    const IntVector2 offset = As<BalloonTiedTile>(GetTile())->GetRelationalDirectionFromItsMainBalloonTile();
    // With an offset of (1, 0) the string starts at (-CellSize, -20), seen from this piece.
    const Vector2 start = Vector2(float(-offset.x), float(offset.y)) * BoardDimensions::CellSize + balloonKnot;
    const Vector2 toKnot = knot - start;
    ropeSkeletonGraphic->Rest();
    Node& rope = ropeSkeletonGraphic->GetNode();
    rope.SetParent(GetNode());
    rope.SetPosition(start);
    // An angle of 0 points along positive y, hence the swapped arguments: a toKnot of (1, 0) gives
    // -90 degrees, and (0, -1) gives 180 in size.
    rope.SetAngle(std::atan2(-toKnot.x, toKnot.y) * 180 / std::numbers::pi_v<float>);
    rope.SetSize({rope.Size().x, toKnot.Length()});
}

void BalloonTiedTilePresenter::SetRopeParent(Node& parent) {
    // Keeping the world placement stops the string from jumping when its parent changes.
    ropeSkeletonGraphic->GetNode().SetParent(parent, Keep::World);
}

void BalloonTiedTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    // The callback goes to the piece's own animation alone, so the string's clip doesn't decide
    // when the hit is over.
    ropeSkeletonGraphic->Play("pop");
    TilePresenter::PlayHitAnimation(std::move(onCompleted));
}

void BalloonTiedTilePresenter::OnEnabled() { ropeSkeletonGraphic->GetNode().SetActive(true); }

void BalloonTiedTilePresenter::OnDisabled() {
    if (ropeSkeletonGraphic) ropeSkeletonGraphic->GetNode().SetActive(false);
}

void BalloonTiedTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("ropeSkeletonGraphic", ropeSkeletonGraphic);
}
