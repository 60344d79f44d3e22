#include "board/view/pieces/FireflyJarPresenter.h"

#include "kit/Type.h"

const Named<FireflyJarPresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.FireflyJarPresenter");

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
    const Delegate<> told = std::move(waiting.front());
    waiting.pop_front();
    told();
}

Vector3 FireflyJarPresenter::FireFlyExitPosition() const { return GetRig()->Part("exit")->WorldPosition(); }
