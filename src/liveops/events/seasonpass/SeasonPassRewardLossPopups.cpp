#include "liveops/events/seasonpass/SeasonPassRewardLossPopups.h"

#include "kit/Type.h"
#include "liveops/events/seasonpass/Events.h"

namespace SeasonPass {

const Named<Popup_SeasonPassRewardLoss_LevelExitConfirm, Popup_ConfirmBox> namedLevelExitConfirm(
    "Popup_SeasonPassRewardLoss_LevelExitConfirm");
const Named<Popup_SeasonPassRewardLoss_GameOver, Popup_GameOver> namedGameOver("Popup_SeasonPassRewardLoss_GameOver");
const Named<Popup_SeasonPassRewardLoss_CampaignGameOver, Popup_SeasonPassRewardLoss_GameOver> namedCampaignGameOver(
    "Popup_SeasonPassRewardLoss_CampaignGameOver");
const Named<Popup_SeasonPassRewardLoss_NeighbourhoodChallengeGameOver, Popup_SeasonPassRewardLoss_GameOver>
    namedNeighbourhoodChallengeGameOver("Popup_SeasonPassRewardLoss_NeighbourhoodChallengeGameOver");

// The popup may well be gone when it tells, and so it is no sender.
void Popup_SeasonPassRewardLoss_LevelExitConfirm::Setup(const ConfirmPopupTexts& texts, Delegate<bool> onResult) {
    EventManager& events = ServiceLocator::Find<EventManager>();
    Popup_ConfirmBox::Setup(texts, true, {events, [&events, onResult](bool stays) {
                                              onResult(stays);
                                              events.Propagate(SeasonPassLevelExitConfirmEvent(stays));
                                          }});
}

void Popup_SeasonPassRewardLoss_GameOver::Setup(const GameOverPopupGeneralDefinitions& general,
                                                GameOverPopupResumeCallbackDefinitions resume,
                                                GameOverPopupGaveUpCallbackDefinitions gaveUp) {
    EventManager& events = ServiceLocator::Find<EventManager>();
    const auto thenTell = [&events](GameOverPopupResult result, auto callback) {
        return decltype(callback)(events, [&events, result, callback](auto&... popup) {
            callback(popup...);
            events.Propagate(SeasonPassGameOverPopupResultEvent(result));
        });
    };
    Popup_GameOver::Setup(
        general,
        {thenTell(GameOverPopupResult::CoinResume, resume.OnResume),
         thenTell(GameOverPopupResult::VideoResume, resume.OnVideoResume)},
        {thenTell(GameOverPopupResult::Exit, gaveUp.OnExit), thenTell(GameOverPopupResult::Replay, gaveUp.OnReplay)});
}

}  // namespace SeasonPass
