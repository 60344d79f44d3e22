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
    if (level) ServiceLocator::Find<GameTransitionManager>().GoToLevel(*level, levelIndex);
}

void OpenLevelInfo(int levelIndex, Delegate<> onPurchase) {
    const Ptr<BoardConfig> level = ServiceLocator::Find<LevelManager>().GetLevelConfig(levelIndex);
    if (!level) return;
    GameManager& screens = *GameManager::Instance();
    const Ptr<Popup_LevelInfo> popup = level->HasChallengeLevel() ? screens.OpenPopup<Popup_LevelInfo_ChallengeLevel>()
                                                                  : screens.OpenPopup<Popup_LevelInfo>();
    popup->Setup(*level, levelIndex, std::move(onPurchase), {*popup, [levelIndex] { StartLevel(levelIndex); }});
}

void TellThatAllIsPlayed() {
    const bool offersChallenge = ServiceLocator::Find<NeighborhoodChallengeManager>().IsEnabled();
    const Ptr<Popup_ConfirmBox> box = GameManager::Instance()->OpenPopup<Popup_ConfirmBox>();
    if (!offersChallenge)
        return box->Setup({Localized("Message/Campaign/YouFinishedAllLevels"), Localized("UI/General/Ok")}, true);
    const auto answer = [](bool isAccepted) {
        if (isAccepted) ServiceLocator::Find<NeighborhoodChallengeManager>().EnterLobby();
    };
    box->Setup({Localized("Message/Campaign/YouFinishedAllLevelsWithNcOffer"),
                Localized("UI/NeighborhoodChallenge/NeighborhoodChallengeName"), Localized("UI/General/LeaveIt")},
               true, {ServiceLocator::Find<NeighborhoodChallengeManager>(), answer});
}

}  // namespace

void LevelInfoOpener::TryToOpenLevelInfo(Delegate<> onPurchase) {
    const GameProfiler& profile = ServiceLocator::Find<GameProfiler>();
    if (profile.LifeCount() < 1)
        GameManager::Instance()->OpenPopup<Popup_Life>()->Setup(std::move(onPurchase));
    else if (ServiceLocator::Find<LevelManager>().IsPlayerFinishedMainCampaign())
        TellThatAllIsPlayed();
    else
        OpenLevelInfo(profile.LastUnlockedLevel(), std::move(onPurchase));
}
