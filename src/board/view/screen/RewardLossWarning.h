#pragma once

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "kit/Question.h"
#include "ui/level/Popup_GameOver.h"
#include "ui/popups/Popup_ConfirmBox.h"

// If several features have something at stake in a level, the one with the lowest number warns.
namespace RewardLossWarningsPriorities {

constexpr int ChallengeLevel = 1;
constexpr int DoubleRainbow = 2;
constexpr int SwampQuest = 3;
constexpr int Archery = 4;
constexpr int ChickenClicker = 5;
constexpr int SeasonPass = 6;
constexpr int HearbaruimCandy = 7;
constexpr int WinStreak = 8;
constexpr int Racing = 9;
constexpr int DogTraining = 100;
constexpr int SquidGame = 200;

}  // namespace RewardLossWarningsPriorities

// The player's answer to a warning. The first four are about a lost level, the others about a running one.
enum class RewardLossAnswer { VideoResume = 0, CoinResume = 1, Replay = 2, Exit = 3, Stay = 4, Leave = 5 };

// Asks once more before the player leaves or gives up a level in which a feature has something at stake:
//
//     RewardLossWarning warning{{.priority = RewardLossWarningsPriorities::SeasonPass,
//                                .atStake = {season.badges, &Badges::AtStake},
//                                .look = season.Look("RewardLoss")}};
//
// It takes part in a level from the first move on, and lets others warn when nothing is at stake. It is not the place
// to react to the result of the level: a warned player may still win, and only one of several features warns.
class RewardLossWarning : public virtual Living {
  public:
    struct Settings {
        int priority;
        Question<int> atStake;  // how much, asked when the player wants to leave; 0 for nothing
        // A template like Moldes/parts/RewardLoss, which is placed on the popup that asks. Without one, or until it is
        // downloaded, the popup looks as usual.
        std::string look = {};
        Delegate<Node&, int> show = {};            // shows how much is at stake in that template
        Delegate<RewardLossAnswer> onAnswer = {};  // called before the answer is carried out
        std::string_view reportedAs = {};          // the name of the feature in analytics; empty if it is not reported
        bool isAtStakeFromStart = false;           // if so, it warns even before the first move
    };
    explicit RewardLossWarning(Settings settings);

    int Priority() const { return settings.priority; }
    bool IsAnythingAtStake() const { return settings.atStake() > 0; }

    // These replace the popups that the level would open.
    void WarnBeforeLeaving(const Popup_ConfirmBox::ConfirmPopupTexts& texts, const Delegate<bool>& onResult) const;
    void WarnBeforeGivingUp(const GameOverPopupGeneralDefinitions& general,
                            const GameOverPopupResumeCallbackDefinitions& resume,
                            const GameOverPopupGaveUpCallbackDefinitions& gaveUp) const;

  private:
    void OnLevelStarted();
    void OnFirstMove();
    void JoinLevel();
    template <class Popup, class... Args>
    void Open(std::string_view warningPopup, const Args&... args) const;
    template <class... Args>
    Delegate<Args...> Telling(RewardLossAnswer answer, const Delegate<Args...>& carryOut) const;

    const Settings settings;
    bool isLookDownloaded = false;
    Hears<LevelStartedEvent> levelStarted{*this, &RewardLossWarning::OnLevelStarted};
    Hears<LevelStartResourceConsumingEvent> firstMove{*this, &RewardLossWarning::OnFirstMove};
};
