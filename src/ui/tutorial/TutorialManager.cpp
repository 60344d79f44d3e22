/*
 * Decides whether and when a tutorial appears, and remembers which ones were shown.
 * CheckThenShowTutorial accepts an id and starts a routine, which waits until the subject is on
 * top and then opens the popup. Ids are in `waiting` from acceptance until opening, and `shown`
 * holds the popup after that. CheckAndHideTutorial looks in both, so it can call off a tutorial
 * that has not opened yet.
 */
#include "ui/tutorial/TutorialManager.h"

#include <utility>

#include "analytics/AnalyticsManager.h"
#include "analytics/PlayerEvents.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Type.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/GameManager.h"
#include "ui/menu/MainMenu.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_WaitBox.h"
#include "ui/transitions/TransitionEffectController.h"
#include "ui/tutorial/Popup_Tutorial.h"

const Named<TutorialManager, Base> named("TutorialManager");

namespace {

std::unique_ptr<TutorialConfig> FindConfig(int tutorialIndex) {
    auto config = Load<TutorialConfig>("tutorials/" + std::to_string(tutorialIndex));
    // Throws instead of returning null, so callers use the result unchecked.
    if (!config) throw std::invalid_argument("There is no tutorial " + std::to_string(tutorialIndex));
    return config;
}

Ref<GameState> OnTop() {
    const GameManager& screens = *GameManager::Instance();
    const Ptr<GameState> popup = screens.CurrentPopup();
    return (popup ? popup : screens.CurrentState()).Get();
}

// The default subject of a tutorial. It is never a message, nor another tutorial that is just closing.
Ref<GameState> FindSubject() {
    for (const Ref<GameState>& popup : GameManager::Instance()->GetAllPopup<GameState>())
        if (!As<Popup_Tutorial>(popup) && !As<Popup_ConfirmBox>(popup) && !As<Popup_WaitBox>(popup)) return popup;
    return GameManager::Instance()->CurrentState().Get();
}

bool IsSeen(const Node& around, std::string_view name) {
    // Does not look below an inactive node, as nothing there can be seen.
    for (const Node& node : around.Children())
        if (node.IsActiveInTree() && (node.Name() == name || IsSeen(node, name))) return true;
    return false;
}

// The target of a tutorial may lie on another page of its subject, where the player could not touch it.
bool IsHidden(const GameState& subject, std::string_view target) {
    // A target that is not in the subject at all does not count as hidden, so it does not hold the
    // tutorial back.
    return !target.empty() && subject.GetNode().FindNode(target) && !IsSeen(subject.GetNode(), target);
}

constexpr int FirstAnalyticsStep = 1, LastAnalyticsStep = 21;

// Step 1 sends the start and the step, step 21 the finish and the step, step 5 only the step, and
// -1 nothing.
void SendAnalytics(int step) {
    if (step == FirstAnalyticsStep) AnalyticsManager::SendEvent(AnalyticsData_Tutorial_Start());
    if (step == LastAnalyticsStep) AnalyticsManager::SendEvent(AnalyticsData_Tutorial_Finish());
    if (step >= 0) AnalyticsManager::SendEvent(AnalyticsData_Tutorial_Step(step));
}

}  // namespace

bool TutorialManager::CheckThenShowTutorial(int tutorialIndex, float delay, Delegate<> onHide, Delegate<> onComplete,
                                            Ref<GameState> subject) {
    // A tutorial is marked as shown only when it opens, so `waiting` keeps a second request from
    // starting it twice. After false neither callback comes, and the caller has to go on by
    // itself.
    if (IsTutorialShowed(tutorialIndex) || waiting.contains(tutorialIndex)) return false;
    FindConfig(tutorialIndex);  // throws at once if there is no such tutorial
    waiting.insert(tutorialIndex);
    StartRoutine(ShowInTime(tutorialIndex, delay, std::move(onHide), std::move(onComplete), subject));
    return true;
}

Routine TutorialManager::ShowInTime(int tutorialIndex, float delay, Delegate<> onHide, Delegate<> onComplete,
                                    Ref<GameState> subject) {
    if (!subject) subject = FindSubject();
    // Noted before the delay, since the reference may be empty afterwards and then tells nothing.
    const bool isOfMenu = bool(As<MainMenu>(subject));
    co_await Seconds(delay);
    // If a story ended on another day, a new menu has opened for that day. The tutorial then belongs to the new one.
    if (const Ptr<GameState> menu = As<GameState>(MainMenu::Instance()); isOfMenu && !subject && menu) subject = *menu;
    // While the screen darkens, the player leaves the subject. The tutorial would open in the dark and count as seen.
    const auto isDue = [subject, target = FindConfig(tutorialIndex)->targetObjectName] {
        // A subject that is gone ends the wait as well, which could otherwise never end.
        return !subject ||
               (OnTop() == subject && !IsHidden(*subject, target) && !Scenes::Find<BaseTransitionEffectController>());
    };
    if (!isDue()) co_await Until(isDue);
    // The id is missing if CheckAndHideTutorial called the tutorial off during the wait. It then
    // counts as complete without having opened.
    if (!waiting.erase(tutorialIndex)) co_return onComplete();
    // The subject is gone, so the tutorial stays unmarked and can be requested again.
    if (OnTop() != subject) co_return;
    SetTutorialShowed(tutorialIndex);
    ShowTutorial(tutorialIndex, std::move(onHide), std::move(onComplete));
    // A tutorial does not outlive its subject.
    if (subject) subject->OnCloseEvent.Add({*this, [this, tutorialIndex] { CheckAndHideTutorial(tutorialIndex); }});
}

void TutorialManager::ShowTutorial(int tutorialIndex, Delegate<> onHide, Delegate<> onComplete) {
    const std::unique_ptr<TutorialConfig> config = FindConfig(tutorialIndex);
    SendAnalytics(config->analyticId);
    const Ptr<Popup_Tutorial> popup = GameManager::Instance()->OpenPopup<Popup_Tutorial>();
    shown[tutorialIndex] = *popup;
    // Called however the popup closes, while onHide below is called only for a touch that cancels
    // it.
    if (onComplete) popup->OnCloseEvent.Add(std::move(onComplete));
    popup->Setup(*config, {*this, [this, tutorialIndex, onHide] {
                               // Comes before the closing, so a next tutorial requested here is
                               // already waiting when this one goes.
                               onHide();
                               CheckAndHideTutorial(tutorialIndex);
                           }});
}

bool TutorialManager::CheckAndHideTutorial(int tutorialIndex) {
    // Calling off a waiting tutorial marks it as shown, and the missing id tells its routine to
    // stop. The result is still false, as no popup was open.
    if (waiting.erase(tutorialIndex)) SetTutorialShowed(tutorialIndex);
    // The entry is emptied before Close, so a call that comes back here during the closing finds
    // nothing to close again.
    const Ref<Popup_Tutorial> popup = std::exchange(shown[tutorialIndex], {});
    if (!popup) return false;
    popup->Close();
    return true;
}

bool TutorialManager::IsTutorialShowed(int tutorialIndex) const {
    return PersistentInt(TutorialShowedString(tutorialIndex)).Get() == 1;
}

void TutorialManager::SetTutorialState(int tutorialIndex, int state) {
    PersistentInt(TutorialShowedString(tutorialIndex)).Set(state);
}

// Tutorial 5 is stored under "Tutorial_5". With another form of key, tutorials that players have
// already seen would appear again.
std::string TutorialManager::TutorialShowedString(int tutorialIndex) {
    return "Tutorial_" + std::to_string(tutorialIndex);
}
