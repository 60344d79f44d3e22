#pragma once

#include "foundation/base/EventManager.h"
#include "ui/level/Popup_GameOver.h"
#include "ui/popups/Popup_ConfirmBox.h"

// The popups of a lost or abandoned level, for players who would lose a reward with it.

enum class GameOverPopupResult { VideoResume = 0, CoinResume = 1, Replay = 2, Exit = 3 };

// Set up a popup so that it raises the event with the player's choice, after what the choice does. The popup may well
// be gone by then, and so it is no sender.
template <class ResultEvent>
void SetupThenTell(Popup_GameOver& popup, const GameOverPopupGeneralDefinitions& general,
                   const GameOverPopupResumeCallbackDefinitions& resume,
                   const GameOverPopupGaveUpCallbackDefinitions& gaveUp) {
    EventManager& events = ServiceLocator::Find<EventManager>();
    const auto thenTell = [&events](GameOverPopupResult result, auto callback) {
        return decltype(callback)(events, [&events, result, callback](auto&... opened) {
            callback(opened...);
            events.Propagate(ResultEvent(result));
        });
    };
    popup.Popup_GameOver::Setup(
        general,
        {thenTell(GameOverPopupResult::CoinResume, resume.OnResume),
         thenTell(GameOverPopupResult::VideoResume, resume.OnVideoResume)},
        {thenTell(GameOverPopupResult::Exit, gaveUp.OnExit), thenTell(GameOverPopupResult::Replay, gaveUp.OnReplay)});
}
template <class AnswerEvent>
void SetupThenTell(Popup_ConfirmBox& popup, const Popup_ConfirmBox::ConfirmPopupTexts& texts, Delegate<bool> onResult) {
    EventManager& events = ServiceLocator::Find<EventManager>();
    popup.Popup_ConfirmBox::Setup(texts, true, {events, [&events, onResult](bool stays) {
                                                    onResult(stays);
                                                    events.Propagate(AnswerEvent(stays));
                                                }});
}

// A level that is played as a challenge, which tells what the player chose.
class Popup_ChallengeLevelRewardLosing_GameOver : public Popup_GameOver {
  public:
    void Setup(const GameOverPopupGeneralDefinitions& general, GameOverPopupResumeCallbackDefinitions resume,
               GameOverPopupGaveUpCallbackDefinitions gaveUp) override;
};
class Popup_ChallengeLevelRewardLosing_LevelExitConfirm : public Popup_ConfirmBox {
  public:
    void Setup(const ConfirmPopupTexts& texts, Delegate<bool> onResult);
};

struct ChallengeLevelGameOverPopupResultEvent : GameEvent {
    explicit ChallengeLevelGameOverPopupResultEvent(GameOverPopupResult result) : Result(result) {}

    GameOverPopupResult Result;
};
struct ChallengeLevelExitConfirmEvent : GameEvent {
    explicit ChallengeLevelExitConfirmEvent(bool result) : Result(result) {}

    bool Result;  // true for staying in the level
};

// The double rainbow, which a replay ends at once.
class Popup_DoubleRainbowRewardLoss_GameOver : public Popup_GameOver {
  public:
    void Setup(const GameOverPopupGeneralDefinitions& general, GameOverPopupResumeCallbackDefinitions resume,
               GameOverPopupGaveUpCallbackDefinitions gaveUp) override;
};
class Popup_DoubleRainbowRewardLoss_CampaignGameOver : public Popup_DoubleRainbowRewardLoss_GameOver {};
class Popup_DoubleRainbowRewardLoss_NeighbourhoodChallengeGameOver : public Popup_DoubleRainbowRewardLoss_GameOver {};
