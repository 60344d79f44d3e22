#include "ui/tutorial/TutorialManager.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/PlayerEvents.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Type.h"
#include "shell/framework/GameManager.h"
#include "ui/tutorial/Popup_Tutorial.h"

const Named<TutorialManager, Base> named("TutorialManager");

namespace {

std::unique_ptr<TutorialConfig> FindConfig(int tutorialIndex) {
    auto config = Load<TutorialConfig>("tutorials/" + std::to_string(tutorialIndex));
    if (!config) throw std::invalid_argument("There is no tutorial " + std::to_string(tutorialIndex));
    return config;
}

void SendAnalytics(int step) {
    if (step == 1) AnalyticsManager::SendEvent(AnalyticsData_Tutorial_Start());
    if (step == 21) AnalyticsManager::SendEvent(AnalyticsData_Tutorial_Finish());
    if (step >= 0) AnalyticsManager::SendEvent(AnalyticsData_Tutorial_Step(step));
}

}  // namespace

bool TutorialManager::CheckThenShowTutorial(int tutorialIndex, float delay, Delegate<> onHide, Delegate<> onComplete) {
    if (IsTutorialShowed(tutorialIndex)) return false;
    FindConfig(tutorialIndex);  // one that does not exist does not count as shown
    SetTutorialShowed(tutorialIndex);
    const Ref<GameState> screen = GameManager::Instance()->CurrentState().Get();
    waiting.insert(tutorialIndex);
    DelayCall(Seconds(delay), [this, tutorialIndex, screen, onHide, onComplete] {
        if (waiting.erase(tutorialIndex) && screen == Ref<GameState>(GameManager::Instance()->CurrentState().Get()))
            ShowTutorial(tutorialIndex, onHide, onComplete);
    });
    return true;
}

void TutorialManager::ShowTutorial(int tutorialIndex, Delegate<> onHide, Delegate<> onComplete) {
    const std::unique_ptr<TutorialConfig> config = FindConfig(tutorialIndex);
    SendAnalytics(config->analyticId);
    popup = *GameManager::Instance()->OpenPopup<Popup_Tutorial>();
    currentShowingTutorialIndex = tutorialIndex;
    if (onComplete) popup->OnCloseEvent.Add(std::move(onComplete));
    popup->Setup(*config, {*this, [this, tutorialIndex, onHide] {
                               onHide();
                               CheckAndHideTutorial(tutorialIndex);
                           }});
}

bool TutorialManager::CheckAndHideTutorial(int tutorialIndex) {
    waiting.erase(tutorialIndex);
    if (!popup || currentShowingTutorialIndex != tutorialIndex) return false;
    currentShowingTutorialIndex = -1;
    popup->Close();
    return true;
}

bool TutorialManager::IsTutorialShowed(int tutorialIndex) const {
    return PersistentInt(TutorialShowedString(tutorialIndex)).Get() == 1;
}

void TutorialManager::SetTutorialState(int tutorialIndex, int state) {
    PersistentInt(TutorialShowedString(tutorialIndex)).Set(state);
}

std::string TutorialManager::TutorialShowedString(int tutorialIndex) {
    return "Tutorial_" + std::to_string(tutorialIndex);
}
