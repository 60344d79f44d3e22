/*
 * Plays a shuffle as a routine: two messages one after the other, then all flights together, then
 * the completion callback. While the pieces fly, their views stop following the model, so that the
 * tweens alone move them.
 */
#include "board/view/hud/BoardShufflingPresentationHandlerImp.h"

#include "board/view/TileStackPresenter.h"
#include "board/view/ViewOf.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<BoardShufflingPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.BoardShufflingPresentationHandlerImp");

void BoardShufflingPresentationHandlerImp::Shuffle(std::span<const ShuffleData> shuffles, Delegate<> onCompleted) {
    // The routine reads the span after it has been suspended, and a span owns nothing. The
    // caller's data must therefore last until `onCompleted` is called.
    StartRoutine(Play(shuffles, std::move(onCompleted)));
}

Routine BoardShufflingPresentationHandlerImp::Play(std::span<const ShuffleData> shuffles, Delegate<> onCompleted) {
    co_await Say(*noMovesFeedback);
    co_await Say(*shufflingFeedback);

    std::vector<Tween> flights;
    for (const ShuffleData& shuffle : shuffles) {
        TileStackPresenter& view = *shuffle.origin.GetComponent<TileStackPresenter>();
        // Otherwise `UpdatePosition()` would set the node back to its logical position during the
        // flight.
        view.SetLogicPositionUpdateFlag(false);
        // The speed is fixed, not the duration: at 10 units per second, a path of 5 units takes
        // half a second.
        flights.push_back(MoveTo(view.GetNode(), ViewOf(shuffle.destination).WorldPosition(),
                                 UnitsPerSecond(movementSpeed), Space::World));
    }
    // The flights already run side by side, so awaiting them in turn holds the routine until the
    // last one has ended.
    for (const Tween& flight : flights) co_await flight.Ended();

    // The views follow their model again before the caller is told that the shuffle is over.
    for (const ShuffleData& shuffle : shuffles)
        shuffle.origin.GetComponent<TileStackPresenter>()->SetLogicPositionUpdateFlag(true);
    onCompleted();
}

Routine BoardShufflingPresentationHandlerImp::Say(const AnimationPlayer& feedback) {
    Node& shown = feedback.GetNode().Copy(*targetTransform);
    shown.SetActive(true);
    // Shared by the callback and the wait below, so the flag lives as long as either of them needs
    // it.
    const auto isOver = std::make_shared<bool>(false);
    shown.Get<AnimationPlayer>()->Play("show", {*this, [isOver] { *isOver = true; }});
    co_await Until([isOver] { return *isOver; });
    shown.Destroy();
}

void BoardShufflingPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("noMovesFeedback", noMovesFeedback);
    field("shufflingFeedback", shufflingFeedback);
    field("movementSpeed", movementSpeed);
    field("targetTransform", targetTransform);
}
