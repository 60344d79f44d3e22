/*
 * Asks the player again before a level with something at stake is lost. An event registers the
 * warning with the running level and starts the download of its look. When the level later wants a
 * warning, Open shows the usual popup or a special one with the stake on it. Its callbacks are
 * wrapped by Telling, which informs the feature, carries the answer out and then reports it.
 */
#include "board/view/screen/RewardLossWarning.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/LevelEvents.h"
#include "board/view/screen/GameplayState.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "kit/EnumNames.h"
#include "shell/framework/GameManager.h"

namespace {

// Stay and Leave are sent as a level-exit event, with true for Stay. The four answers about a lost
// level are sent as a game-over event with the text from NameOf.
void Report(std::string_view feature, RewardLossAnswer answer) {
    if (feature.empty()) return;
    if (answer == RewardLossAnswer::Stay || answer == RewardLossAnswer::Leave)
        AnalyticsManager::SendEvent(AnalyticsData_Warning_LevelExit(feature, answer == RewardLossAnswer::Stay));
    else
        AnalyticsManager::SendEvent(AnalyticsData_Warning_GameOver(feature, NameOf(answer)));
}

}  // namespace

RewardLossWarning::RewardLossWarning(Settings settings) : settings(std::move(settings)) {}

// This and OnFirstMove test the same flag in opposite ways, so one of the two events leads to
// JoinLevel and the other does nothing.
void RewardLossWarning::OnLevelStarted() {
    if (settings.isAtStakeFromStart) JoinLevel();
}

void RewardLossWarning::OnFirstMove() {
    if (!settings.isAtStakeFromStart) JoinLevel();
}

void RewardLossWarning::JoinLevel() {
    const Ptr<GameplayState> level = As<GameplayState>(GameManager::Instance()->CurrentState());
    if (!level) return;
    level->RegisterRewardLossWarning(*this);
    // Downloaded in advance, so that the player need not wait for it before he can leave.
    ServiceLocator::Find<BrisquelFetchableService>().Download(
        settings.look, {*this, [this](bool isThere) { isLookDownloaded = isThere; }});
}

void RewardLossWarning::WarnBeforeLeaving(const Popup_ConfirmBox::ConfirmPopupTexts& texts,
                                          const Delegate<bool>& onResult) const {
    // One popup callback covers two answers. With true it runs stay, which tells the feature Stay,
    // passes true on to onResult and reports; with false it runs leave in the same way.
    const auto answer = [stay = Telling(RewardLossAnswer::Stay, onResult),
                         leave = Telling(RewardLossAnswer::Leave, onResult)](bool stays) {
        (stays ? stay : leave)(stays);
    };
    Open<Popup_ConfirmBox>("Moldes/UI/Popup_RewardLoss_LevelExitConfirm", texts, true,
                           Delegate<bool>(*GameManager::Instance(), answer));
}

void RewardLossWarning::WarnBeforeGivingUp(const GameOverPopupGeneralDefinitions& general,
                                           const GameOverPopupResumeCallbackDefinitions& resume,
                                           const GameOverPopupGaveUpCallbackDefinitions& gaveUp) const {
    Open<Popup_GameOver>(
        "Moldes/UI/Popup_RewardLoss_GameOver", general,
        GameOverPopupResumeCallbackDefinitions{Telling(RewardLossAnswer::CoinResume, resume.OnResume),
                                               Telling(RewardLossAnswer::VideoResume, resume.OnVideoResume)},
        GameOverPopupGaveUpCallbackDefinitions{Telling(RewardLossAnswer::Exit, gaveUp.OnExit),
                                               Telling(RewardLossAnswer::Replay, gaveUp.OnReplay)});
}

template <class Popup, class... Args>
void RewardLossWarning::Open(std::string_view warningPopup, const Args&... args) const {
    GameManager& screens = *GameManager::Instance();
    // Null until the download has succeeded, or if the template is not found; the popup then opens
    // in its usual form.
    const Ptr<const Template> look = isLookDownloaded ? Template::Find(settings.look) : nullptr;
    if (!look) {
        screens.OpenPopup<Popup>(args...);
        return;
    }
    // The callback refers to the arguments and locals of this call, so it has to run before Open
    // returns.
    screens.OpenPopup<Popup>(*Template::Find(warningPopup), [&](Popup& popup) {
        popup.Setup(args...);
        // The stake is asked for here, so the popup shows the amount at the time of opening.
        if (const Ptr<Node> placed = look->Place(*popup.GetNode().FindNode("atStake")))
            settings.show(*placed, settings.atStake());
    });
}

// Carrying out the answer may destroy the popup, the level and this warning, so the delegate keeps copies.
template <class... Args>
Delegate<Args...> RewardLossWarning::Telling(RewardLossAnswer answer, const Delegate<Args...>& carryOut) const {
    // Bound to the GameManager, not to this warning, which may be gone when the player answers. Of
    // reportedAs the view is copied, not the characters, so those must live on, as a string
    // literal's do.
    return {*GameManager::Instance(),
            [answer, carryOut, tell = settings.onAnswer, feature = settings.reportedAs](Args... args) {
                tell(answer);
                carryOut(std::forward<Args>(args)...);
                Report(feature, answer);
            }};
}
