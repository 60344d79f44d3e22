#include "ui/level/RewardLossPopups.h"

#include "board/engine/DoubleRainbowManager.h"
#include "kit/Type.h"

const Named<Popup_ChallengeLevelRewardLosing_GameOver, Popup_GameOver> namedChallengeLevelRewardLosing_GameOver(
    "Popup_ChallengeLevelRewardLosing_GameOver");
const Named<Popup_ChallengeLevelRewardLosing_LevelExitConfirm, Popup_ConfirmBox>
    namedChallengeLevelRewardLosing_LevelExitConfirm("Popup_ChallengeLevelRewardLosing_LevelExitConfirm");
const Named<Popup_DoubleRainbowRewardLoss_GameOver, Popup_GameOver> namedDoubleRainbowRewardLoss_GameOver(
    "Popup_DoubleRainbowRewardLoss_GameOver");
const Named<Popup_DoubleRainbowRewardLoss_CampaignGameOver, Popup_DoubleRainbowRewardLoss_GameOver>
    namedDoubleRainbowRewardLoss_CampaignGameOver("Popup_DoubleRainbowRewardLoss_CampaignGameOver");
const Named<Popup_DoubleRainbowRewardLoss_NeighbourhoodChallengeGameOver, Popup_DoubleRainbowRewardLoss_GameOver>
    namedDoubleRainbowRewardLoss_NeighbourhoodChallengeGameOver(
        "Popup_DoubleRainbowRewardLoss_NeighbourhoodChallengeGameOver");

// The popup may well be gone when it tells, so that the event's sender is only named while it is there.
void Popup_ChallengeLevelRewardLosing_GameOver::Setup(const GameOverPopupGeneralDefinitions& general,
                                                      GameOverPopupResumeCallbackDefinitions resume,
                                                      GameOverPopupGaveUpCallbackDefinitions gaveUp) {
    EventManager& events = ServiceLocator::Find<EventManager>();
    const auto thenTell = [&events](GameOverPopupResult result, auto callback) {
        return decltype(callback)(events, [&events, result, callback](auto&... popup) {
            callback(popup...);
            events.Propagate(ChallengeLevelGameOverPopupResultEvent(result));
        });
    };
    Popup_GameOver::Setup(
        general,
        {thenTell(GameOverPopupResult::CoinResume, resume.OnResume),
         thenTell(GameOverPopupResult::VideoResume, resume.OnVideoResume)},
        {thenTell(GameOverPopupResult::Exit, gaveUp.OnExit), thenTell(GameOverPopupResult::Replay, gaveUp.OnReplay)});
}

void Popup_ChallengeLevelRewardLosing_LevelExitConfirm::Setup(const ConfirmPopupTexts& texts, Delegate<bool> onResult) {
    EventManager& events = ServiceLocator::Find<EventManager>();
    Popup_ConfirmBox::Setup(texts, true, {events, [&events, onResult](bool stays) {
                                              onResult(stays);
                                              events.Propagate(ChallengeLevelExitConfirmEvent(stays));
                                          }});
}

void Popup_DoubleRainbowRewardLoss_GameOver::Setup(const GameOverPopupGeneralDefinitions& general,
                                                   GameOverPopupResumeCallbackDefinitions resume,
                                                   GameOverPopupGaveUpCallbackDefinitions gaveUp) {
    gaveUp.OnReplay = {*this, [onReplay = gaveUp.OnReplay] {
                           ServiceLocator::Find<DoubleRainbowManager>().ResetDoubleRainbowAfterLevelRetry();
                           onReplay();
                       }};
    Popup_GameOver::Setup(general, std::move(resume), std::move(gaveUp));
}
