#include "map/story/QuickForwardScenarioController.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "analytics/StoryEvents.h"
#include "foundation/base/Authored.h"
#include "kit/ValueType.h"
#include "map/story/Popup_DialogueBox.h"
#include "runtime/scene/Time.h"
#include "shell/framework/GameManager.h"

const Named<Popup_QuickForwardScenario, GameState> named("Popup_QuickForwardScenario");
const Named<SettingsConfigurer<QuickForwardScenarioConfig>, AuthoredConfiguration> namedConfig(
    "QuickForwardScenarioConfig");

void Popup_QuickForwardScenario::Setup(float blinkDelayTime, Delegate<> onQuickForwardButton) {
    blinkDelay = blinkDelayTime;
    onQuickForward = std::move(onQuickForwardButton);
}

void Popup_QuickForwardScenario::QuickForward() {
    isPlaying = true;
    quickForwardButton->SetInteractable(false);
    VHSEffectImage->SetActive(true);
    onQuickForward();
}

void Popup_QuickForwardScenario::Show(bool value) {
    quickForwardButton->GetNode().SetActive(value);
    VHSEffectImage->SetActive(value && isPlaying);
}

void Popup_QuickForwardScenario::Update() {
    if (!isPlaying) return;
    const double round = std::fmod(Time::Now() * blinkDelay, 2.0);
    const float grey = float(round < 1 ? round : 2 - round);
    buttonImage->SetColor({grey, grey, grey, 1});
}

void Popup_QuickForwardScenario::OnDisabled() { Time::SetScale(1); }

void Popup_QuickForwardScenario::Describe(Fields& field) {
    GameState::Describe(field);
    field("quickForwardButton", quickForwardButton);
    field("buttonImage", buttonImage);
    field("VHSEffectImage", VHSEffectImage);
    field.Call("QuickForward", &Popup_QuickForwardScenario::QuickForward);
}

void QuickForwardScenarioConfig::Describe(Fields& field) {
    field("skipSpeed", skipSpeed);
    field("buttonBlinkDelay", buttonBlinkDelay);
    field("dialogueSkipDelay", dialogueSkipDelay);
    field("taskExclusionList", taskExclusionList);
}

QuickForwardScenarioController::QuickForwardScenarioController() : config(Authored<QuickForwardScenarioConfig>()) {}

void QuickForwardScenarioController::OpenPopup(const std::string& scenarioNumber,
                                               const std::string& scenarioConfigName) {
    if (popupQuickForwardScenario) return;
    const auto isThis = [&](int task) { return scenarioNumber == fmt::format("post{}_0_", task); };
    if (std::ranges::any_of(config.taskExclusionList, isThis)) return;
    const auto begin = [this, scenarioConfigName] { Begin(scenarioConfigName); };
    const Ptr<Popup_QuickForwardScenario> popup = GameManager::Instance()->OpenPopup<Popup_QuickForwardScenario>(
        config.buttonBlinkDelay, Delegate<>(*this, begin));
    if (popup) popupQuickForwardScenario = *popup;
}

void QuickForwardScenarioController::Begin(const std::string& scenarioConfigName) {
    if (std::exchange(isPlaying, true)) return;
    Time::SetScale(config.skipSpeed);
    popupQuickForwardScenario->StartRoutine(TapDialogues());
    AnalyticsManager::SendEvent(Fact("Scenario:QuickForwardedScenarios:" + scenarioConfigName));
}

Routine QuickForwardScenarioController::TapDialogues() {
    while (isPlaying) {
        co_await RealSeconds(config.dialogueSkipDelay);
        if (const Ptr<Popup_DialogueBox> box = GameManager::Instance()->GetPopup<Popup_DialogueBox>())
            box->OnButtonClick();
    }
}

void QuickForwardScenarioController::PauseQuickForward() {
    Time::SetScale(1);
    if (popupQuickForwardScenario) popupQuickForwardScenario->Show(false);
}

void QuickForwardScenarioController::ResumeQuickForward() {
    if (!popupQuickForwardScenario) return;
    popupQuickForwardScenario->Show(true);
    if (isPlaying) Time::SetScale(config.skipSpeed);
}

void QuickForwardScenarioController::ClosePopup() {
    isPlaying = false;
    if (!popupQuickForwardScenario) return;
    Time::SetScale(1);
    popupQuickForwardScenario->Close();
    popupQuickForwardScenario = nullptr;
}
