#include "social/view/challenge/NeighborhoodChallengeTutorialManager.h"

#include "foundation/base/TimeScheduler.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "ui/tutorial/TutorialManager.h"

const Named<SettingsConfigurer<NeighborhoodChallengeTutorialSettings>, AuthoredConfiguration> named(
    "NeighborhoodChallengeTutorialManagerConfigurer");

namespace {
TutorialManager& Tutorials() { return ServiceLocator::Find<TutorialManager>(); }
}  // namespace

void NeighborhoodChallengeTutorialSettings::Describe(Fields& field) {
    field("tutorialSequence", tutorialSequence);
    field("startDelay", startDelay);
    field("stepDelay", stepDelay);
}

void NeighborhoodChallengeTutorialManager::OnBoardShown() {
    const std::vector<int>& sequence = settings.tutorialSequence;
    if (std::exchange(isBoardKnown, true) || sequence.empty() || Tutorials().IsTutorialShowed(sequence.front())) return;
    BlockTouches();
    ServiceLocator::Find<TimeScheduler>().Schedule(settings.startDelay, {*this, [this] { StartTutorialStep(0); }});
}

void NeighborhoodChallengeTutorialManager::Replay() {
    for (const int tutorial : settings.tutorialSequence) Tutorials().SetTutorialState(tutorial, 0);
    BlockTouches();
    StartTutorialStep(0);
}

void NeighborhoodChallengeTutorialManager::BlockTouches() {
    if (const auto opened = GameManager::Instance()->OpenPopup<Popup_TouchDisabler>()) touchDisabler = *opened;
}

// One that was seen already is passed over. Whoever leaves the lobby closes the blocker, and ends it all.
void NeighborhoodChallengeTutorialManager::StartTutorialStep(std::size_t step) {
    if (!touchDisabler) return;
    for (; step < settings.tutorialSequence.size(); ++step) {
        const auto next = [this, step] { StartTutorialStep(step + 1); };
        if (Tutorials().CheckThenShowTutorial(settings.tutorialSequence[step], settings.stepDelay, {*this, next}, {},
                                              touchDisabler))
            return;
    }
    touchDisabler->Close();
}
