#include "ui/menu/LifeHudController.h"

#include <fmt/format.h>

#include "economy/GameProfiler.h"
#include "economy/LifeManager.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/Utilities.h"
#include "ui/CounterUI.h"

const Named<LifeHudController, Base> named("Zoror3.Presentation.LifeHudController");

void LifeHudController::OnEnabled() {
    counts = Profile().OnLifeCountChangeEvent.Connect(*this, &LifeHudController::OnLifeCountChanged);
    timers = Profile().OnLifeTimerChangeEvent.Connect(*this, &LifeHudController::OnLifeTimerChanged);
    infiniteTimers =
        Profile().OnInfiniteLifeTimerChangeEvent.Connect(*this, &LifeHudController::OnInfiniteLifeTimerChanged);
}

void LifeHudController::OnDisabled() {
    counts = {};
    timers = {};
    infiniteTimers = {};
}

void LifeHudController::SetHeld(bool isHeld) {
    if (isHeld) {
        counts = {};
        infiniteTimers = {};
        return;
    }
    OnEnabled();
    Start();
}

void LifeHudController::Start() {
    OnLifeCountChanged(Profile().LifeCount());
    OnLifeTimerChanged(static_cast<int>(Profile().LifeRefillTimer()));
    OnInfiniteLifeTimerChanged(ServiceLocator::Find<LifeManager>().GetInInfiniteLifeRemainingTime());
}

void LifeHudController::OnLifeCountChanged(int count) {
    const bool isFull = count >= Profile().GetMaxLifeCount();
    fullLifeTextSceneNode->SetActive(isFull);
    addLifeCounterText->GetNode().SetActive(!isFull);
    ShowCount(count);
}

void LifeHudController::ShowCount(int count) {
    const bool isInfinite = count > 9;  // infinite lives are reported as a very high number
    lifeCountText->GetNode().SetActive(!isInfinite);
    GetNode().Get<CounterUI>()->UpdateAmount();  // without lives that are still flying here
    infiniteLifeImage->GetNode().SetActive(isInfinite);
    infiniteLifeRemainTime->GetNode().SetActive(isInfinite);
    if (!isInfinite) return;
    fullLifeTextSceneNode->SetActive(false);
    addLifeCounterText->GetNode().SetActive(false);
}

void LifeHudController::OnLifeTimerChanged(int seconds) {
    addLifeCounterText->SetText(fmt::format("{:02}:{:02}", seconds / 60, seconds % 60));
}

void LifeHudController::OnInfiniteLifeTimerChanged(int seconds) {
    infiniteLifeRemainTime->SetText(Quorvix::Utilities::GetFormatedTime(seconds));
}

void LifeHudController::Describe(Fields& field) {
    Base::Describe(field);
    field("fullLifeTextSceneNode", fullLifeTextSceneNode);
    field("infiniteLifeImage", infiniteLifeImage);
    field("lifeCountText", lifeCountText);
    field("addLifeCounterText", addLifeCounterText);
    field("infiniteLifeRemainTime", infiniteLifeRemainTime);
}
