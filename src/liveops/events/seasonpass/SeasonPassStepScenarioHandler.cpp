/*
 * Finds the stories of passed steps that have not been shown yet and plays them on the map one
 * after another. Nothing is queued: PlayNext works out the pending list anew for each story, and
 * the saved index of the last one shown moves the search forward. `onComplete` is called once the
 * list is empty, or at once if no map scenarios are available.
 */
#include "liveops/events/seasonpass/SeasonPassStepScenarioHandler.h"

#include <algorithm>

#include "liveops/events/seasonpass/Events.h"
#include "map/story/ScenarioConfig.h"
#include "shell/framework/GameManager.h"
#include "ui/rewards/RewardScenarioPlayer.h"
#include "ui/transitions/GameTransitionManager.h"

namespace SeasonPass {

// If a step has several stories, the first one counts. Stories that cannot be loaded are skipped.
std::vector<Ptr<const SeasonPassStepScenarioData>> SeasonPassStepScenarioHandler::Pending() const {
    const bool isPremium = stored.isGoldenTicketPurchased.Get();
    const StepScenarioType type = isPremium ? StepScenarioType::Premium : StepScenarioType::Free;
    const std::vector<SeasonPassStep>& all = steps.GetSteps();
    std::vector<Ptr<const SeasonPassStepScenarioData>> pending;
    // Keeps a saved index that does not fit this track from reaching outside it: with 30 steps, a
    // saved 45 becomes 30, and the loop does not run.
    const int lastShown = std::clamp(stored.lastShownScenario.Get(-1), -1, static_cast<int>(all.size()));
    for (int i = lastShown + 1; i < std::ssize(all); ++i) {
        if (!(isPremium ? all[i].PremiumRewardBundle : all[i].FreeRewardBundle).IsPassed()) continue;
        const auto& stories = data.stepScenarios;
        const auto story = std::ranges::find_if(stories, [i, type](const SeasonPassStepScenarioData& one) {
            return one.stepIndex == i && one.type == type;
        });
        if (story != stories.end() && story->rewardScenario.Load()) pending.push_back(*story);
    }
    return pending;
}

// Goes to the map without its main menu, which would open popups above the story.
void SeasonPassStepScenarioHandler::PlayAllPendingScenarios(Delegate<> onComplete) {
    if (!IsAnyPending() || !ServiceLocator::Has<MapScenarios>()) return onComplete();
    const auto play = [this, onComplete] { PlayNext(onComplete); };
    if (ServiceLocator::Find<MapScenarios>().IsInMap()) return play();
    GameManager::Instance()->ClosePopup(true);
    Transitions().GoToLastMap<DarkInTransitionEffect>(true, {*this, play});
}

void SeasonPassStepScenarioHandler::PlayAllPremiumPendingScenarios(Delegate<> onComplete) {
    if (stored.isGoldenTicketPurchased.Get())
        PlayAllPendingScenarios(std::move(onComplete));
    else
        onComplete();
}

void SeasonPassStepScenarioHandler::PlayNext(const Delegate<>& onComplete) {
    const auto pending = Pending();
    if (pending.empty()) return onComplete();
    // The entry lives in `data`, so the reference that `goOn` holds outlasts the local list.
    const SeasonPassStepScenarioData& story = *pending.front();
    Events().Propagate(SeasonPassStepScenarioPlayedEvent(story.stepIndex), this);
    const auto goOn = [this, &story, onComplete] {
        // Saved in the callback, so a story that is cut off before it stays pending. This must
        // come before PlayNext, which would otherwise find the same story again.
        stored.lastShownScenario.Set(story.stepIndex);
        PlayNext(onComplete);
    };
    ServiceLocator::Find<MapScenarios>().PlayScenario(story.rewardScenario, {*this, goOn}, false);
}

}  // namespace SeasonPass
