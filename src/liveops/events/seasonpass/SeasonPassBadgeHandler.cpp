#include "liveops/events/seasonpass/SeasonPassBadgeHandler.h"

#include <algorithm>

#include "board/view/screen/GameplayState.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "kit/ValueType.h"
#include "liveops/events/common/OrdinaryLevel.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "liveops/events/seasonpass/SeasonPassRewardLossPopups.h"
#include "shell/framework/GameManager.h"
#include "ui/transitions/GameTransitionManager.h"

namespace SeasonPass {

const Named<SeasonPassBadgePresenter, HookItem> named("SeasonPassBadgePresenter");

namespace {

constexpr int WarningPriority = 6;
constexpr float MoveAnimationDelay = 0.4f;  // after the coins

}  // namespace

void SeasonPassBadgePresenter::Setup(int badgesCount) {
    countText->SetText(std::to_string(badgesCount));
    const OrdinaryLevel level = OrdinaryLevel::Current().value_or(OrdinaryLevel());
    const auto look = std::ranges::find(badgeSprites, level.difficulty, &BadgeSprite::levelDifficulty);
    if (level.isChallenge)
        badgeImage->SetSprite(challengeLevelBadgeSprite);
    else if (look != badgeSprites.end())
        badgeImage->SetSprite(look->sprite);
}

void SeasonPassBadgePresenter::BadgeSprite::Describe(Fields& field) {
    field("levelDifficulty", levelDifficulty);
    field("sprite", sprite);
}

void SeasonPassBadgePresenter::Describe(Fields& field) {
    HookItem::Describe(field);
    field("badgeSprites", badgeSprites);
    field("challengeLevelBadgeSprite", challengeLevelBadgeSprite);
    field("badgeImage", badgeImage);
    field("countText", countText);
}

SeasonPassBadgeHandler::SeasonPassBadgeHandler(SeasonPassEventController& season)
    : season(season),
      warning(WarningPriority, {*this, &SeasonPassBadgeHandler::WarnBeforeLeaving},
              {*this, &SeasonPassBadgeHandler::WarnBeforeGivingUp}) {}

void SeasonPassBadgeHandler::OnLevelInfoOpened(const PopupLevelInfoOpenedEvent& opened) {
    const int badges = season.badges.GetAvailableToEarnBadgesCount();
    if (badges == 0 || season.data.IsOver()) return;
    HookContainer& hooks = opened.levelInfoPopup.GetHookContainer();
    const auto hang = [badges, &hooks](Node& hook) {
        const Ptr<SeasonPassBadgePresenter> presenter = hook.Find<SeasonPassBadgePresenter>();
        presenter->Setup(badges);
        hooks.AddHookItem(*presenter);
    };
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(season.Look("LevelInfoBadge"), hooks.GetNode(),
                                                                      {hooks, hang});
}

void SeasonPassBadgeHandler::OnLevelStarted(const LevelStartedEvent& started) {
    const Ptr<GameplayState> screen = As<GameplayState>(started.currentGameplayState);
    const int badges = season.badges.GetAvailableToEarnBadgesCount();
    if (!screen || badges == 0) return;
    screen->RegisterRewardLossWarning(warning);
    const auto show = [badges](Node& badge) { badge.Find<SeasonPassBadgePresenter>()->Setup(badges); };
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(season.Look("LevelHudBadge"), screen->GetNode(),
                                                                      {*screen, show});
}

// When a story waits on the track, the way out of the level leads there.
void SeasonPassBadgeHandler::OnWinSetUp(const PopupWinSetupEvent& setUp) {
    earned.count = season.badges.TakeEarnedByWin();
    if (earned.count > 0) setUp.winPopup.CreateRewardPresentationAtBottom(earned, MoveAnimationDelay);
    if (OrdinaryLevel::Current() && season.scenarios.IsAnyPending() && !season.data.IsOver())
        setUp.winPopup.OverrideExiting({season.lobby, &SeasonPassLobbyHandler::OpenLobby});
}

void SeasonPassBadgeHandler::WarnBeforeLeaving(const Popup_ConfirmBox::ConfirmPopupTexts& texts,
                                               Delegate<bool> onResult) {
    GameManager::Instance()->OpenPopup<Popup_SeasonPassRewardLoss_LevelExitConfirm>(texts, std::move(onResult));
}

void SeasonPassBadgeHandler::WarnBeforeGivingUp(const GameOverPopupGeneralDefinitions& general,
                                                GameOverPopupResumeCallbackDefinitions resume,
                                                GameOverPopupGaveUpCallbackDefinitions gaveUp) {
    GameManager& screens = *GameManager::Instance();
    if (ServiceLocator::Find<GameTransitionManager>().IsInCampaign())
        screens.OpenPopup<Popup_SeasonPassRewardLoss_CampaignGameOver>(general, std::move(resume), std::move(gaveUp));
    else
        screens.OpenPopup<Popup_SeasonPassRewardLoss_NeighbourhoodChallengeGameOver>(general, std::move(resume),
                                                                                     std::move(gaveUp));
}

}  // namespace SeasonPass
