/*
 * Lets pieces hand out what they lose. The cake and the jar each keep a queue, oldest first, which
 * setup empties: the cake stores removed colours until a caller asks for a slice, and the jar
 * stores callbacks until its clip sends "exit". The rock just offers its gemFlyerMolde node.
 */
#include "board/view/pieces/GivingPresenters.h"

#include "board/model/kinds/ColorCollectors.h"
#include "board/view/PieceState.h"
#include "kit/ValueType.h"

void CakeTilePresenter::InternalSetup() {
    pendingToRemoveCakeSlices.clear();
    removed = As<Cake>(GetTile())->onColorRemoved.Connect(
        *this, [this](TileColor color) { pendingToRemoveCakeSlices.push_back(color); });
}

// Each slice is the same node with another sprite, so the next call changes what an earlier one
// returned. With two colours waiting, two calls give their slices in order and the third gives
// null.
Ptr<Node> CakeTilePresenter::GetPendingToRemoveCakeSlice() {
    if (pendingToRemoveCakeSlices.empty()) return nullptr;
    leavingSlice->SetSprite("board/cake-slice-" + LowerNameOf(pendingToRemoveCakeSlices.front()) + "-3");
    pendingToRemoveCakeSlices.pop_front();
    return leavingSlice->GetNode();
}

void CakeTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("leavingSlice", leavingSlice);
}

void FireflyJarPresenter::InternalSetup() {
    waiting.clear();
    events = GetRig()->EventHappened.Connect(*this, &FireflyJarPresenter::HandleEvent);
}

void FireflyJarPresenter::PlayHitAnimation(Delegate<> onCompleted) {
    constexpr float delay = 0.1f;
    ShowHitEffects();
    GetRig()->Queue(GetTile().IsDestroyed() ? "pop" : "hit", delay, {}, std::move(onCompleted));
}

void FireflyJarPresenter::HandleEvent(const std::string& event) {
    if (event != "exit") return;
    Refresh();
    if (waiting.empty()) return;
    // Moved out and popped before the call, so that the callback can register the next one without
    // upsetting the queue.
    const Delegate<> told = std::move(waiting.front());
    waiting.pop_front();
    told();
}

Vector3 FireflyJarPresenter::FireFlyExitPosition() const { return GetRig()->Part("exit")->WorldPosition(); }

void RockWithGemTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("gemFlyerMolde", gemFlyerMolde);
}
