#include "ui/level/LevelInfoOpener.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/LevelInfoEvents.h"
#include "economy/GameProfiler.h"
#include "economy/view/Popup_Life.h"
#include "shell/data/LevelManager.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "social/NeighborhoodChallengeManager.h"
#include "ui/level/Popup_LevelInfo.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

void StartLevel(int levelIndex) {
    const Ptr<BoardConfig> level = ServiceLocator::Find<LevelManager>().GetLevelConfig(levelIndex);
    AnalyticsManager::SendEvent(AnalyticsData_LevelInfo_Start());
    if (level) Transitions().GoToLevel(*level, levelIndex);
}

void OpenLevelInfo(int levelIndex, Delegate<> onPurchase) {
    const Ptr<BoardConfig> level = ServiceLocator::Find<LevelManager>().GetLevelConfig(levelIndex);
    if (!level) return;
    GameManager& screens = *GameManager::Instance();
    const Delegate<> onPlay(Transitions(), [levelIndex] { StartLevel(levelIndex); });
    if (level->HasChallengeLevel())
        screens.OpenPopup<Popup_LevelInfo_ChallengeLevel>(*level, levelIndex, std::move(onPurchase), onPlay);
    else
        screens.OpenPopup<Popup_LevelInfo>(*level, levelIndex, std::move(onPurchase), onPlay);
}

void TellThatAllIsPlayed() {
    NeighborhoodChallengeManager& challenge = Challenge();
    if (!challenge.IsEnabled()) return Popup_ConfirmBox::Tell(Localized("Message/Campaign/YouFinishedAllLevels"));
    const Popup_ConfirmBox::ConfirmPopupTexts texts{Localized("Message/Campaign/YouFinishedAllLevelsWithNcOffer"),
                                                    Localized("UI/NeighborhoodChallenge/NeighborhoodChallengeName"),
                                                    Localized("UI/General/LeaveIt")};
    const auto answer = [&challenge](bool isAccepted) {
        if (isAccepted) challenge.EnterLobby();
    };
    GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true, Delegate<bool>(challenge, answer));
}

}  // namespace

void LevelInfoOpener::TryToOpenLevelInfo(Delegate<> onPurchase) {
    const GameProfiler& profile = Profile();
    if (profile.LifeCount() < 1)
        GameManager::Instance()->OpenPopup<Popup_Life>(std::move(onPurchase));
    else if (ServiceLocator::Find<LevelManager>().IsPlayerFinishedMainCampaign())
        TellThatAllIsPlayed();
    else
        OpenLevelInfo(profile.LastUnlockedLevel(), std::move(onPurchase));
}
