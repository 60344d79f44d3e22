/*
 * Builds the shared piece movements out of tweens, rig clips and callbacks. Throw flies one copy
 * to each square and uses AfterAll to join the landings into a single completion. Slide and Hop
 * give the caller's callback a fixed place in the movement, because the model has to change just
 * when the view is in transit or hidden.
 */
#include "board/view/ports/Movements.h"

#include <memory>

#include "board/view/ViewOf.h"
#include "foundation/platform/GlideUtilities.h"

namespace {

class Counter : public Living {
  public:
    Counter(std::size_t amount, Delegate<> onFinished) : amount(amount), onFinished(std::move(onFinished)) {}
    void Decrement() {
        // The zero check keeps surplus calls harmless: with an amount of 2, the second call fires
        // onFinished, and a third does nothing instead of wrapping the unsigned count.
        if (amount > 0 && --amount == 0) onFinished();
    }

  private:
    std::size_t amount;
    Delegate<> onFinished;
};

}  // namespace

Delegate<> Movements::AfterAll(std::size_t count, Delegate<> onFinished) {
    if (count == 0) {
        onFinished();
        return {};
    }
    const auto counter = std::make_shared<Counter>(count, std::move(onFinished));
    // The captured shared pointer keeps the counter alive for as long as a copy of this delegate
    // is held.
    return Delegate<>(*counter, [counter] { counter->Decrement(); });
}

Tween Movements::Fly(Node& view, Vector3 target, const CurvedMovementInfo& movement) {
    return GlideUtilities::DoMoveWithForce(view, movement.force, movement.forceAngle, target.Flat(),
                                           UnitsPerSecond(movement.speed), false)
        .SetEase(movement.curve);
}

void Movements::Throw(const Node& item, Node& container, Vector3 from, Squares targets,
                      const CurvedMovementInfo& movement, Delegate<int> onEachLanded, Delegate<> onCompleted,
                      float interval) {
    // With no targets, onCompleted is called right here and the loop below does nothing.
    const Delegate<> landed = AfterAll(targets.size(), std::move(onCompleted));
    for (std::size_t i = 0; i < targets.size(); ++i) {
        Node& copy = item.Copy(container);
        copy.SetWorldPosition(from);
        // With an interval of 0.1, three copies start after 0, 0.1 and 0.2 seconds; the later two
        // stay inactive until their turn.
        const float delay = interval * float(i);
        copy.SetActive(delay == 0);
        Tween flight = Fly(copy, ViewOf(*targets[i]).WorldPosition(), movement).SetDelay(delay);
        // The callback belongs to the target square and not to the copy, so a landing still counts
        // when the copy is already gone.
        flight.OnComplete({*targets[i], [copy = Ref(copy), onEachLanded, number = int(i), landed] {
                               if (copy) copy->Destroy();
                               // Reported before `landed`, so that the last square is known to the
                               // caller before onCompleted runs.
                               onEachLanded(number);
                               landed();
                           }});
        if (delay > 0) Sequence().Wait(delay).Call({copy, [&copy] { copy.SetActive(true); }});
    }
}

void Movements::Gather(Node& view, Node& container, Vector3 target, const CurvedMovementInfo& movement,
                       Delegate<> onGathered) {
    // Keeping the world position lets the flight start where the view stood on the board, although
    // its parent changes.
    view.SetParent(container, Keep::World);
    Fly(view, target, movement).OnComplete(std::move(onGathered));
}

void Movements::Slide(TileStack& tileStack, const CellStack& destination, TweenTime time, Delegate<> onArrived,
                      Ease ease) {
    TileStackPresenter& view = *tileStack.GetComponent<TileStackPresenter>();
    // Without this the view would be drawn to its model's square while the tween moves it.
    view.SetLogicPositionUpdateFlag(false);
    MoveTo(view.GetNode(), ViewOf(destination).WorldPosition(), time, Space::World)
        .SetEase(ease)
        .OnComplete({tileStack, [view = Ref(view), &tileStack, onArrived] {
                         // During the slide the view may have vanished or been given another
                         // stack; then its flag is left alone.
                         if (view && view->Shows(tileStack)) view->SetLogicPositionUpdateFlag(true);
                         onArrived();
                     }});
}

void Movements::Hop(const Tile& tile, Delegate<> onHidden, std::string_view outClip, std::string_view inClip) {
    const Ptr<TilePresenter> hiding = PresenterOf(tile);
    if (!hiding) return onHidden();
    // The clip name is copied into a string, since the characters behind the string_view may be
    // gone when the first clip ends.
    hiding->Play(outClip, {tile, [&tile, onHidden, inClip = std::string(inClip)] {
                               onHidden();
                               // Looked up again, because onHidden may have removed the piece or
                               // changed its view.
                               const Ptr<TilePresenter> view = PresenterOf(tile);
                               if (!view) return;
                               view->Play(inClip);
                               view->GoOnIdling();
                           }});
}

Tween Movements::Sweep(Node& view, Squares line, UnitsPerSecond speed, Delegate<CellStack&> onPassed,
                       Delegate<> onCompleted) {
    if (line.empty()) {
        onCompleted();
        return {};
    }
    Sequence way;
    Vector3 from = view.WorldPosition();
    for (const Ptr<CellStack> square : line) {
        const Vector3 to = ViewOf(*square).WorldPosition();
        // Each leg lasts its length divided by the speed: 150 units at 300 units a second take 0.5
        // seconds. That keeps the pace even when the squares lie unevenly far apart.
        way.Then(MoveTo(view, to, (to - from).Length() / speed.value, Space::World).SetEase(Ease::Linear))
            .Call({*square, [onPassed, square] { onPassed(*square); }});
        // The whole way is laid out before the view moves, so each leg has to start from the
        // previous square and not from the view's present position.
        from = to;
    }
    return way.OnComplete(std::move(onCompleted));
}

void Movements::PlayClip(Node& view, std::string_view clip, Delegate<> onCompleted) {
    const Ptr<Rig> rig = view.Find<Rig>();
    if (rig)
        rig->Play(clip, {}, std::move(onCompleted));
    else
        onCompleted();
}
