/*
 * Puts the spinner's button in the main menu and opens wheels from it. A click first needs a
 * usable clock, so it either goes straight to TryOpenSpinner or syncs with the server and gets
 * there from the callback. TryOpenSpinner picks the first wheel, and each later one opens from the
 * callback that Open handed to the one before, with the current handler kept in openSpinner. The
 * button follows the same clock: changes of the sync state and a claimed free turn both refresh
 * it. A claimed free turn also sends the event from which the notification about the next one is
 * scheduled.
 */
#include "economy/view/luckyspinner/LuckySpinnerMainMenuManager.h"

#include "economy/GameProfiler.h"
#include "economy/view/luckyspinner/Popup_LuckySpinner.h"
#include "kit/ValueType.h"
#include "runtime/templates/Template.h"
#include "server/ITimeManager.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/menu/MainMenuButtonBoard.h"
#include "ui/notifications/Notification.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/tutorial/TutorialManager.h"

const Named<SettingsConfigurer<LuckySpinnerMainMenuSettings>, AuthoredConfiguration> namedSettings(
    "LuckySpinnerMainMenuManagerConfigurer");
const Named<LuckySpinnerMainMenuButton, Base> namedButton("LuckySpinnerMainMenuButton");

namespace {

// Hiding, checking and showing all pass this number, so they have to keep using the same one.
constexpr int TutorialOfSpinner = 27;

}  // namespace

LuckySpinnerMainMenuManager::LuckySpinnerMainMenuManager(Question<bool> newIsWithoutServer)
    : isWithoutServer(std::move(newIsWithoutServer)),
      timeSync(ServerTime().OnTimeSyncWithServerStateChanged.Connect(
          *this, &LuckySpinnerMainMenuManager::UpdateMainMenuButtonState)) {
    // This only registers a way to make the button. CreateButton runs later, when there is a
    // column to put it in.
    ServiceLocator::Find<MainMenuButtonBoard>().RegisterButton("LuckySpinner", MainMenuButtonsSettings::LuckySpinner,
                                                               {*this, &LuckySpinnerMainMenuManager::CreateButton});
}

bool LuckySpinnerMainMenuManager::IsMinRequiredLevelReached() const {
    // Reaching the level exactly is enough: with a setting of 9, a last unlocked level of 9 passes
    // and 8 does not.
    return Profile().LastUnlockedLevel() >= settings.mainMenuSpinnerUnlockLevel;
}

// Before the first free turn was ever used there is no wait to measure, so the clock does not
// matter yet. After that the remaining time counts only with a synced clock, unless the game runs
// without a server.
bool LuckySpinnerMainMenuManager::IsValidToOpenLuckySpinner() const {
    return !TimeBasedLuckySpinnerHandler::IsEverUsed() || ServerTime().IsTimeSyncedWithServer() || isWithoutServer();
}

// --- The button

void LuckySpinnerMainMenuManager::CreateButton(Node& column) {
    // The level is checked when the column is filled. Below it `button` stays empty, which
    // UpdateMainMenuButtonState allows for.
    if (!IsMinRequiredLevelReached()) return;
    button = Template::Find("Moldes/gifts/SpinnerButton")->Place<LuckySpinnerMainMenuButton>(column).Get();
    button->Setup({*this, &LuckySpinnerMainMenuManager::OnButtonClick});
    UpdateMainMenuButtonState();
}

void LuckySpinnerMainMenuManager::UpdateMainMenuButtonState() {
    // The sync signal is connected in the constructor, so it can come while there is no button.
    if (!button) return;
    if (IsValidToOpenLuckySpinner())
        button->GotoValidState();
    else
        button->GotoNotValidState();
}

void LuckySpinnerMainMenuManager::OnButtonClick() {
    Tutorials().CheckAndHideTutorial(TutorialOfSpinner);
    if (IsValidToOpenLuckySpinner())
        TryOpenSpinner();
    else
        SyncTimeWithServer();
}

void LuckySpinnerMainMenuManager::SyncTimeWithServer() {
    waiting.BegingWaiting();
    // The callback gets no result, so it asks for the sync state itself. The waiting screen is
    // closed first, on success and on failure alike, or it would stay over the wheel or the
    // message.
    ServerTime().TrySyncTimeWithServer({*this, [this] {
                                            waiting.CloseWaiting();
                                            if (ServerTime().IsTimeSyncedWithServer())
                                                TryOpenSpinner();
                                            else
                                                Popup_ConfirmBox::Tell(
                                                    Localized("Message/LuckySpinner/SpinnerRequirInternet"));
                                        }});
}

// Chooses between the countdown and the banner. With 90 seconds left the banner is hidden and the
// timer runs, and its end leads to GotoTimerFinishedState. With 0 or less the timer is not started
// at all.
void LuckySpinnerMainMenuButton::GotoValidState() {
    if (TimeBasedLuckySpinnerHandler::GetRemainingTime() <= TimeSpan()) return GotoTimerFinishedState();
    readyBanner->SetActive(false);
    remainedTimePresenter->SetVisible(true);
    remainedTimePresenter->OnTimerFinished = {*this, &LuckySpinnerMainMenuButton::GotoTimerFinishedState};
    // The timer gets a function instead of a fixed span, so it can ask for the remaining time
    // anew.
    remainedTimePresenter->StartTimer({*this, [] { return TimeBasedLuckySpinnerHandler::GetRemainingTime(); }});
}

void LuckySpinnerMainMenuButton::GotoTimerFinishedState() {
    // This clears the countdown and its callback, but hides the banner too, so the banner must be
    // switched on afterwards.
    GotoNotValidState();
    readyBanner->SetActive(true);
}

void LuckySpinnerMainMenuButton::GotoNotValidState() {
    // Without this, a countdown that was already running could still end in GotoTimerFinishedState
    // and show the banner while the time is unknown.
    remainedTimePresenter->OnTimerFinished = {};
    remainedTimePresenter->SetVisible(false);
    readyBanner->SetActive(false);
}

void LuckySpinnerMainMenuButton::Describe(Fields& field) {
    Base::Describe(field);
    field("readyBanner", readyBanner);
    field("remainedTimePresenter", remainedTimePresenter);
    field.Call("OnClick", &LuckySpinnerMainMenuButton::OnClick);
}

// --- One wheel after another

void LuckySpinnerMainMenuManager::TryOpenSpinner() {
    auto free = std::make_unique<TimeBasedLuckySpinnerHandler>();
    // If the free turn is not ready, this handler is simply dropped at the end of the method.
    if (free->IsAvailable()) return Open(std::move(free), {*this, &LuckySpinnerMainMenuManager::OnFreeSpinClaimed});
    AdsBasedLuckySpinnerHandler::WasInterrupted() ? OpenAdsBasedSpinner() : OpenCoinBasedSpinner();
}

void LuckySpinnerMainMenuManager::OnFreeSpinClaimed() {
    // The free turn is spent by now, so the refresh moves the button from the banner to the
    // countdown.
    UpdateMainMenuButtonState();
    Events().Propagate(TimeBasedLuckSpinnerRewardClaimedEvent(), this);
    OpenAdsBasedSpinner();
}

void LuckySpinnerMainMenuManager::OpenAdsBasedSpinner() {
    auto forAdvert = std::make_unique<AdsBasedLuckySpinnerHandler>();
    // Without an advert to offer, the chain skips to the wheel for coins instead of ending here.
    if (!forAdvert->IsAvailable()) return OpenCoinBasedSpinner();
    Open(std::move(forAdvert), {*this, &LuckySpinnerMainMenuManager::OpenCoinBasedSpinner});
}

void LuckySpinnerMainMenuManager::OpenCoinBasedSpinner() {
    const Delegate<> onFreeTurnReady(*this, &LuckySpinnerMainMenuManager::ReplaceByFreeSpinner);
    // No follower is passed, so the chain ends with this wheel.
    Open(std::make_unique<CoinBasedLuckySpinnerHandler>(onFreeTurnReady));
}

// The player may have left the wheel open overnight.
void LuckySpinnerMainMenuManager::ReplaceByFreeSpinner() {
    // The wheel for coins has to go before another one opens. OnButtonClick then repeats the check
    // of the clock, and TryOpenSpinner finds the free turn ready.
    GameManager::Instance()->GetPopup<Popup_LuckySpinner>()->Close();
    OnButtonClick();
}

void LuckySpinnerMainMenuManager::Open(std::unique_ptr<LuckySpinnerHandler> handler, Delegate<> next) {
    // The manager owns the handler, as the turn goes on after this method returns. Storing a new
    // one destroys the previous one, so at most one is alive here.
    openSpinner = std::move(handler);
    openSpinner->OpenSpinner(std::move(next));
}

// --- The tutorial

bool LuckySpinnerMainMenuManager::IsTutorialDue() const {
    // CreateButton has the same level check, so the tutorial is not due at a level that has no
    // button.
    return IsMinRequiredLevelReached() && !Tutorials().IsTutorialShowed(TutorialOfSpinner);
}

// Waits until the menu's buttons have reached their places.
void LuckySpinnerMainMenuManager::ShowTutorial(MenuTurn turn) {
    constexpr float Delay = 0.7f;
    // The callback holds its own copy of the turn and ends it there, not when this method returns.
    Tutorials().CheckThenShowTutorial(TutorialOfSpinner, Delay, {}, {*this, [turn] { turn.End(); }});
}

namespace {

struct LuckySpinnerReadyNotification : Notification {
    bool CheckEvent(const GameEvent& event) const override {
        return bool(As<TimeBasedLuckSpinnerRewardClaimedEvent>(event));
    }
    // The event comes from a free turn that was just used, so the whole waiting time is taken, not
    // what is left of an older one.
    TimeSpan GetScheduleTime() const override { return TimeBasedLuckySpinnerHandler::WaitingDuration(); }
};
const Named<LuckySpinnerReadyNotification, Notification> namedLuckySpinnerReadyNotification(
    "LuckySpinnerReadyNotification");

}  // namespace
