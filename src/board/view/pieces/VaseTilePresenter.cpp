/*
 * Shows a vase with its flowers, and sends a flower to its goal when it is consumed. Setup copies
 * one flower for each in the model, in the same order, with the first open and the others as buds.
 * PopFlower takes the front one, opens the next and closes the gap, so the front of the deque has
 * to be the flower that the model gives up next. The hit that destroys the vase sends its last
 * flower the same way, while the vase fades and moves off.
 */
#include "board/view/pieces/VaseTilePresenter.h"

#include "board/model/kinds/Vase.h"
#include "board/view/BoardDimensions.h"
#include "board/view/PieceDetail.h"
#include "board/view/hud/GoalTargetGatheringPresentationHandlerImp.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Canvas.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Scenes.h"

const Named<VaseFlowerPresenter, Base> namedVaseFlowerPresenter(
    "Zoror3.Presentation.Gameplay.Tiles.VaseFlowerPresenter");
const Named<VaseTilePresenter, TilePresenter> namedVaseTilePresenter(
    "Zoror3.Presentation.Gameplay.Tiles.VaseTilePresenter");

void VaseFlowerPresenter::ApplySkinColor() {
    // The skin's name is misspelled in figures/vase-flower.json.
    flowerRigbone->SetSkin(Color == TileColor::Purple ? "Purpel" : std::string(NameOf(Color)));
}

// Leaves the skin alone: the colour is put on when the flower idles or opens, so a bud does not
// get it here.
void VaseFlowerPresenter::PlayInactive() { flowerRigbone->Play(inactiveAnimation, {.loop = true}); }

void VaseFlowerPresenter::PlayIdle() {
    ApplySkinColor();
    flowerRigbone->Play(idleAnimation, {.loop = true});
}

void VaseFlowerPresenter::PlayActivation() {
    ApplySkinColor();
    flowerRigbone->Play(activationAnimation);
    // Waits behind the opening clip, so the flower goes on idling without a callback.
    flowerRigbone->Queue(idleAnimation, 0, {.loop = true});
}

void VaseFlowerPresenter::PlayPopAnimation(Delegate<> onCompleted) {
    flowerRigbone->Play(popAnimation, {}, std::move(onCompleted));
}

void VaseFlowerPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("flowerRigbone", flowerRigbone);
    field("idleAnimation", idleAnimation);
    field("inactiveAnimation", inactiveAnimation);
    field("activationAnimation", activationAnimation);
    field("popAnimation", popAnimation);
}

void VaseTilePresenter::InternalSetup() {
    // Undoes FadeAway, which leaves the vase at alpha 0, in case this view is set up again.
    GetNode().Get<CanvasGroup>()->SetAlpha(1);
    for (const Ref<VaseFlowerPresenter>& old : flowerPresenters)
        if (old) old->GetNode().Destroy();
    flowerPresenters.clear();
    for (const TileColor color : As<Vase>(GetTile())->GetFlowers()) {
        Node& flower = flowerMolde->GetNode().Copy(*flowersGrid);
        flower.SetActive(true);
        VaseFlowerPresenter& view = *flower.Get<VaseFlowerPresenter>();
        view.SetColor(color);
        // The deque is empty for the first flower alone, so that one is open and the others are
        // buds.
        flowerPresenters.empty() ? view.PlayIdle() : view.PlayInactive();
        flowerPresenters.emplace_back(view);
    }
    ArrangeFlowers(0);
}

// A wide vase is drawn as a row of vases, a high one as a slender vase.
std::vector<PieceDetail> VaseTilePresenter::Details() const {
    constexpr float square = BoardDimensions::CellSize;
    constexpr float margin = 8;  // the vase is drawn a little larger than its squares
    const IntVector2 size = As<Vase>(GetTile())->GetSize().internalSize;
    std::vector<PieceDetail> body;
    // One picture for each column, as high as the whole vase. A vase 3 wide has them at -1, 0 and
    // 1 times the cell size; the margin makes neighbours overlap.
    for (int column = 0; column < size.x; ++column)
        body.push_back({.drawing = "board/vase",
                        .place = {(float(column) - float(size.x - 1) / 2) * square, 0},
                        .size = {square + margin, square * float(size.y) + margin}});
    return body;
}

// The next flower to leave is on the left, or on top.
void VaseTilePresenter::ArrangeFlowers(float duration) {
    const IntVector2 size = As<Vase>(GetTile())->GetSize().internalSize;
    const bool isRow = size.x > size.y;
    const Vector2 step = isRow ? Vector2(flowerDistance, 0) : Vector2(0, -flowerDistance);
    constexpr float rowHeight = 16;  // above the middle of the vase
    // Starts half the length of the line before its middle: 3 flowers that are 30 apart in a row
    // stand at x = -30, 0 and 30. In a column the step points down, so the first is on top. For an
    // empty deque the size wraps around, but then the loop places nothing.
    Vector2 place = Vector2(0, isRow ? rowHeight : 0) - step * (float(flowerPresenters.size() - 1) / 2);
    for (const Ref<VaseFlowerPresenter>& flower : flowerPresenters) {
        ::MoveTo(flower->GetNode(), place, duration);
        place += step;
    }
}

void VaseTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    ShowHitEffects();
    // While the vase stands, a hit shows its effects and no more; flowers leave through
    // AnimateFlowerConsumption.
    if (!GetTile().IsDestroyed()) return onCompleted();
    if (flowerPresenters.empty()) {
        FadeAway();
        return onCompleted();
    }
    Node& last = flowerPresenters.front()->GetNode();
    // ArrangeFlowers may still be moving this flower to a place inside the grid, which would mean
    // another spot under the new parent.
    StopMotion(last);
    last.SetParent(*GetNode().Parent(), Keep::World);  // the flower does not fade with the vase
    FadeAway();
    PopFlower(VaseFlower(flowerPresenters.front()->GetColor()), std::move(onCompleted));
}

void VaseTilePresenter::FadeAway() {
    // Despite its name, disappearDelay is how long the fade and the move last, not a wait before
    // them. Both run at the same time.
    FadeTo(*GetNode().Get<CanvasGroup>(), 0, disappearDelay);
    ::MoveTo(GetNode(), GetNode().Position() + Vector3(0, disappearMoveOffset, 0), disappearDelay)
        .SetEase(Ease::OutQuad);
}

// The flower that leaves is the front one, whatever is passed in; consumedFlower serves to find
// the goal. With no flower left it completes at once.
void VaseTilePresenter::PopFlower(const VaseFlower& consumedFlower, Delegate<> onCompleted) {
    if (flowerPresenters.empty()) return onCompleted();
    VaseFlowerPresenter& flower = *flowerPresenters.front();
    flowerPresenters.pop_front();
    if (!flowerPresenters.empty()) {
        flowerPresenters.front()->PlayActivation();
        ArrangeFlowers(0.3f);
    }
    const auto gathering = Scenes::Find<GoalTargetGatheringPresentationHandlerImp>();
    // Asked for now and not in the callback below: consumedFlower may be a temporary, as in
    // PlayHitAnimation, and is gone by the time the clip ends. The goal is null when there is no
    // gathering handler.
    const Ptr<GoalPresenter> goal = gathering ? gathering->Expect(consumedFlower) : nullptr;
    // The flower has left the deque by now, so setup will not clean it up. Both ways through this
    // callback must destroy its node and pass onCompleted on.
    flower.PlayPopAnimation({*this, [&flower, goal, onCompleted] {
                                 constexpr Vector3 GoalAnimationOffset{0, 100, 0};
                                 constexpr float witheringTime = 0.15f;
                                 Node& view = flower.GetNode();
                                 if (!goal) {
                                     // Without a goal to fly to, the flower shrinks away in 0.15
                                     // seconds, and its node goes when that time is over.
                                     ScaleTo(view, 0, witheringTime).OnComplete(onCompleted);
                                     return view.Destroy(witheringTime);
                                 }
                                 // A copy makes the flight and takes the callback along, so the
                                 // flower itself can go at once.
                                 Scenes::Find<GoalTargetGatheringPresentationHandlerImp>()->SendCopy(
                                     *goal, view, GoalAnimationOffset, onCompleted);
                                 view.Destroy();
                             }});
}

void VaseTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("flowersGrid", flowersGrid);
    field("flowerMolde", flowerMolde);
    field("flowerDistance", flowerDistance);
    field("disappearDelay", disappearDelay);
    field("disappearMoveOffset", disappearMoveOffset);
}
