/*
 * Tells waiting listeners when fireflies leave. A hit queues a clip, and each "exit" event of the
 * rig refreshes the jar and calls the listener that has waited longest. An event that finds nobody
 * waiting is not kept, so listeners must register before it comes.
 */
#include "board/view/pieces/FireflyJarPresenter.h"

#include "kit/Type.h"

const Named<FireflyJarPresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.FireflyJarPresenter");

void FireflyJarPresenter::InternalSetup() {
    listeners.clear();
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
    if (listeners.empty()) return;
    // Taken out of the queue before it is called, so that it may register another listener from
    // inside.
    const Delegate<> onExited = std::move(listeners.front());
    listeners.pop_front();
    onExited();
}

Vector3 FireflyJarPresenter::FireFlyExitPosition() const { return GetRig()->Part("exit")->WorldPosition(); }
