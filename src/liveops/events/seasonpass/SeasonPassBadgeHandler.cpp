#include "liveops/events/seasonpass/SeasonPassBadgeHandler.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/common/OrdinaryLevel.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"

namespace SeasonPass {

const Named<SeasonPassBadgePresenter, HookItem> named("SeasonPassBadgePresenter");

namespace {

constexpr float MoveAnimationDelay = 0.4f;  // after the coins

void ShowCount(Node& badge, int badgesCount) { badge.Find<SeasonPassBadgePresenter>()->Setup(badgesCount); }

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
      onLevelInfo(LevelBadge::On::LevelInfo, season.Look("LevelInfoBadge"),
                  {*this, &SeasonPassBadgeHandler::AvailableInTime}, {*this, &ShowCount}),
      besideBoard(LevelBadge::On::Board, season.Look("LevelHudBadge"),
                  {season.badges, &SeasonPassBadgeEarningManager::GetAvailableToEarnBadgesCount}, {*this, &ShowCount}),
      warning({.priority = RewardLossWarningsPriorities::SeasonPass,
               .atStake = {season.badges, &SeasonPassBadgeEarningManager::AtStake},
               .look = season.Look("Popup_RewardLoss"),
               .reportedAs = "SeasonPass"}) {}

int SeasonPassBadgeHandler::AvailableInTime() const {
    return season.data.IsOver() ? 0 : season.badges.GetAvailableToEarnBadgesCount();
}

// When a story waits on the track, the way out of the level leads there.
void SeasonPassBadgeHandler::OnWinSetUp(const PopupWinSetupEvent& setUp) {
    earned.count = season.badges.TakeEarnedByWin();
    if (earned.count > 0) setUp.winPopup.CreateRewardPresentationAtBottom(earned, MoveAnimationDelay);
    if (OrdinaryLevel::Current() && season.scenarios.IsAnyPending() && !season.data.IsOver())
        setUp.winPopup.OverrideExiting({season.lobby, &SeasonPassLobbyHandler::OpenLobby});
}

}  // namespace SeasonPass
