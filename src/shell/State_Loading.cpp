#include "shell/State_Loading.h"

#include <algorithm>

#include "kit/Log.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"
#include "shell/SplashTask.h"
#include "shell/framework/Localization.h"
#include "shell/framework/MusicManager.h"

const Named<State_Loading, GameState> named("State_Loading");

Routine State_Loading::BeginLoading() {
    UpdateLoadingBar();
    co_await NextFrame();
    game = Scenes::LoadInBackground("Game");
    game->SetMayActivate(false);
    SplashTaskChain& tasks = ServiceLocator::Find<SplashTaskChain>();
    // This belongs to the tasks, as the screen itself is gone by then.
    game->Completed.Add({tasks, [] { LogInfo("Scene Management | Scene Loading COMPLETED!"); }});
    tasks.Execute({}, {});
}

void State_Loading::Update() {
    if (!game) return;
    const float step = progressSpeed * Time::Delta();
    currentProgress += std::clamp(GetActualProgress() - currentProgress, -step, step);
    UpdateLoadingBar();
    if (currentProgress < 1 || std::exchange(isSceneChangeAllowed, true)) return;
    if (const Ptr<MusicManager> music = Scenes::Find<MusicManager>()) music->StopMusic(1);
    DelayCall(Seconds(1), [this] { game->SetMayActivate(true); });
}

float State_Loading::GetActualProgress() const {
    constexpr float ReadyToActivate = 0.9f;
    return std::min(ServiceLocator::Find<SplashTaskChain>().Progress(), game->Progress() / ReadyToActivate);
}

void State_Loading::UpdateLoadingBar() {
    loadingImage->SetFillAmount(currentProgress);
    percentageText->SetText(Localized("Misc/Percent", static_cast<int>(std::min(currentProgress, 1.f) * 100)));
}

void State_Loading::Describe(Fields& field) {
    GameState::Describe(field);
    field("loadingImage", loadingImage);
    field("percentageText", percentageText);
    field("progressSpeed", progressSpeed);
}
