#include "ui/tutorial/ExternalTutorialManager.h"

#include "foundation/base/TimeScheduler.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

// Lets touches through again once the owner is gone, for example because its event has ended and closed the lobby.
Routine CloseWhenGone(Ref<ExternalTutorialManager> owner, Ref<Popup_TouchDisabler> touchDisabler) {
    co_await Until([owner] { return !owner; });
    touchDisabler->Close();
}

}  // namespace

void ExternalTutorialSettings::Describe(Fields& field) {
    field("tutorialSequence", tutorialSequence);
    field("startDelay", startDelay);
    field("stepDelay", stepDelay);
}

ExternalTutorialManager::ExternalTutorialManager(ExternalTutorialSettings settings) : settings(std::move(settings)) {}

void ExternalTutorialManager::TryStartTutorials() {
    const std::vector<int>& sequence = settings.tutorialSequence;
    if (touchDisabler || sequence.empty() || Tutorials().IsTutorialShowed(sequence.front())) return;
    BlockTouches();
    ServiceLocator::Find<TimeScheduler>().Schedule(settings.startDelay, {*this, [this] { StartTutorialStep(0); }});
}

void ExternalTutorialManager::Replay() {
    ResetTutorialsShowState();
    BlockTouches();
    StartTutorialStep(0);
}

void ExternalTutorialManager::ResetTutorialsShowState() {
    for (int tutorial : settings.tutorialSequence) Tutorials().SetTutorialState(tutorial, 0);
}

void ExternalTutorialManager::BlockTouches() {
    if (touchDisabler) return;
    touchDisabler = GameManager::Instance()->OpenPopup<Popup_TouchDisabler>().Get();
    if (touchDisabler) touchDisabler->StartRoutine(CloseWhenGone(*this, touchDisabler));
}

// Skips tutorials that the player has already seen elsewhere, so that the others still come and touches work again in
// the end. A tutorial waits while something else lies above the touch disabler. If the player is taken elsewhere, the
// tutorials end with the touch disabler.
void ExternalTutorialManager::StartTutorialStep(std::size_t step) {
    if (!touchDisabler) return;
    for (; step < settings.tutorialSequence.size(); ++step)
        if (Tutorials().CheckThenShowTutorial(settings.tutorialSequence[step], settings.stepDelay,
                                              {*this, [this, step] { StartTutorialStep(step + 1); }}, {},
                                              touchDisabler))
            return;
    touchDisabler->Close();
}
