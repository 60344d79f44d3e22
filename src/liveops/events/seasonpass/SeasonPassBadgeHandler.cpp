/*
 * Connects the badge count to the level screens. The presenter draws a number on a picture that
 * fits the level's difficulty, and the handler feeds it through two LevelBadge members, each with
 * its own source for the count. After a win, the handler takes the gain from the earning manager
 * once, passes it to the win popup, and may redirect the popup's exit to the lobby.
 */
#include "liveops/events/seasonpass/SeasonPassBadgeHandler.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/common/OrdinaryLevel.h"

namespace SeasonPass {

const Named<SeasonPassBadgePresenter, HookItem> named("SeasonPassBadgePresenter");

namespace {

constexpr float MoveAnimationDelay = 0.4f;  // seconds after the coins

void ShowCount(Node& badge, int badgesCount) { badge.Find<SeasonPassBadgePresenter>()->Setup(badgesCount); }

}  // namespace

void SeasonPassBadgePresenter::Setup(int badgesCount) {
    countText->SetText(std::to_string(badgesCount));
    // Outside an ordinary level a default OrdinaryLevel stands in, so the picture is chosen by its
    // default values.
    const OrdinaryLevel level = OrdinaryLevel::Current().value_or(OrdinaryLevel());
    const auto look = std::ranges::find(badgeSprites, level.difficulty, &BadgeSprite::levelDifficulty);
    // A challenge level takes its own picture whatever its difficulty is. If no entry fits the
    // difficulty, the image keeps the sprite it has.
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

// Only the count on the level's information drops to 0 when the season is over. The badge beside
// the board and the warning ask the earning manager directly, without that check.
SeasonPassBadgeHandler::SeasonPassBadgeHandler(const SeasonPassEventMetaData& data,
                                               SeasonPassBadgeEarningManager& badges,
                                               const SeasonPassStepScenarioHandler& scenarios,
                                               SeasonPassLobbyHandler& lobby)
    : data(data),
      badges(badges),
      scenarios(scenarios),
      lobby(lobby),
      onLevelInfo(LevelBadge::On::LevelInfo, data.Look("LevelInfoBadge"),
                  {*this, &SeasonPassBadgeHandler::AvailableUnlessOver}, {*this, &ShowCount}),
      besideBoard(LevelBadge::On::Board, data.Look("LevelHudBadge"),
                  {badges, &SeasonPassBadgeEarningManager::GetAvailableToEarnBadgesCount}, {*this, &ShowCount}),
      warning({.priority = RewardLossWarningsPriorities::SeasonPass,
               .atStake = {badges, &SeasonPassBadgeEarningManager::AtStake},
               .look = data.Look("RewardLoss"),
               .reportedAs = "SeasonPass"}) {}

int SeasonPassBadgeHandler::AvailableUnlessOver() const {
    return data.IsOver() ? 0 : badges.GetAvailableToEarnBadgesCount();
}

// If a story is waiting, the player goes from the level to the season's lobby, which plays it.
void SeasonPassBadgeHandler::OnWinSetUp(const PopupWinSetupEvent& setUp) {
    // Taking the number sets it to 0, so another win popup doesn't show the same badges again.
    // AnnounceWin reads the same number, so a win announced after this point would report a gain
    // of 0.
    earned.count = badges.TakeEarnedByWin();
    if (earned.count > 0) setUp.winPopup.CreateRewardPresentationAtBottom(earned, MoveAnimationDelay);
    // The exit stays as it was outside ordinary levels, and also once the season is over, even if
    // a story is still pending.
    if (OrdinaryLevel::Current() && scenarios.IsAnyPending() && !data.IsOver())
        setUp.winPopup.OverrideExiting({lobby, &SeasonPassLobbyHandler::OpenLobby});
}

}  // namespace SeasonPass
