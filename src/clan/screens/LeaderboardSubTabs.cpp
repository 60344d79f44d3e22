/*
 * Fills the team and player leaderboards and their rows from the shared clan models. A board hands
 * its container a refresh that asks the leaderboard controller for new data, a test that the
 * model's list has entries, and a fill that reads that same model. The success callback carries no
 * data, so the fill relies on the controller having updated the models first. It writes the
 * player's own rank and score, then lets the list node's RowList make rows from the inactive
 * template through the row's Setup.
 */
#include "clan/screens/LeaderboardSubTabs.h"

#include "clan/client/ClanController.h"
#include "clan/screens/Popup_AboutTeam.h"
#include "clan/screens/Popup_ClanSearch.h"
#include "kit/ValueType.h"
#include "server/profile/UserProfileNameManager.h"
#include "shell/framework/Localization.h"
#include "ui/widgets/RowList.h"

namespace Clan {

const Named<TeamLeaderboardRow, RankedRow> namedTeamRow("TeamLeaderboardRow");
const Named<PlayerLeaderboardRow, RankedRow> namedPlayerRow("PlayerLeaderboardRow");
const Named<TeamLeaderboardSubTab, ClanSubTab> namedTeams("TeamLeaderboardSubTab");
const Named<PlayerLeaderboardSubTab, ClanSubTab> namedPlayers("PlayerLeaderboardSubTab");

// --- Rows

void TeamLeaderboardRow::Setup(const LeaderboardTeam& team) {
    // Kept for OnClick, which opens the team's popup with it, so Setup has to run before the row
    // is touched.
    teamId = team.id;
    teamNameText->SetText(team.name);
    scoreText->SetText(std::to_string(team.score));
    membersCountText->SetText(MembersCountText(team.membersCount));
    teamAvatarImage->SetupBasedFromServerResponse(team.avatar);
    // The test for a team of one's own comes first: without one, no row is marked as the player's,
    // whatever id the model still holds.
    SetupRank(team.rank, Clan().models.myTeam && team.id == Clan().models.myTeam.id);
}

void TeamLeaderboardRow::OnClick() { GameManager::Instance()->OpenPopup<Popup_AboutTeam>(teamId); }

void TeamLeaderboardRow::Describe(Fields& field) {
    RankedRow::Describe(field);
    field("teamNameText", teamNameText);
    field("scoreText", scoreText);
    field("membersCountText", membersCountText);
    field("teamAvatarImage", teamAvatarImage);
    field.Call("OnClick", &TeamLeaderboardRow::OnClick);
}

void PlayerLeaderboardRow::Setup(const LeaderboardUser& player) {
    profileNameText->SetText(ShownName(player.profileName));
    teamNameText->SetText(player.teamName);
    scoreText->SetText(std::to_string(player.score));
    helpPointsText->SetText(std::to_string(player.helpPoints));
    playerAvatarImage->SetSprite(ClanAvatarsUtilities::GetPlayerAvatarSpriteFromServerPlayerAvatar(player.avatar));
    // Set both ways, so a row that is filled again after a player without a team shows the avatar
    // once more. With an empty team name the avatar data is not read.
    teamAvatarImage->SetVisible(!player.teamName.empty());
    if (!player.teamName.empty()) teamAvatarImage->SetupBasedFromServerResponse(player.teamAvatar);
    SetupRank(player.rank, player.Is(Clan().models.me.id));
}

void PlayerLeaderboardRow::Describe(Fields& field) {
    RankedRow::Describe(field);
    field("profileNameText", profileNameText);
    field("teamNameText", teamNameText);
    field("scoreText", scoreText);
    field("helpPointsText", helpPointsText);
    field("playerAvatarImage", playerAvatarImage);
    field("teamAvatarImage", teamAvatarImage);
}

// --- Boards

template <class TLeaderboardRow>
void LeaderboardSubTab<TLeaderboardRow>::ShowMyState(const std::string& rank, int score) {
    // An empty rank and "0" both become a dash, and so does a score of 0. Rank "12" with score 340
    // is shown as it is, while "" with 0 gives two dashes, which is how the boards clear these
    // texts.
    myRankText->SetText(Localized("Clan/Tab/Leaderboard/MyRank", rank.empty() || rank == "0" ? "-" : rank));
    myScoreText->SetText(Localized("Clan/Tab/Leaderboard/MyScore", score == 0 ? "-" : std::to_string(score)));
}

// The template's bodies stand in this source file, so a board for another row type that is defined
// elsewhere would not link without an explicit instantiation here.
template <class TLeaderboardRow>
void LeaderboardSubTab<TLeaderboardRow>::Describe(Fields& field) {
    ClanSubTab::Describe(field);
    field("rowMolde", rowMolde);
    field("myRankText", myRankText);
    field("myScoreText", myScoreText);
}

ClanContentContainer::Content TeamLeaderboardSubTab::GetContent() {
    // Puts dashes in place until the fill runs, so that no earlier rank stands there while the
    // board loads.
    ShowMyState("", 0);
    const auto refresh = [](OnSuccess onSuccess, OnFail onFail) {
        Clan().leaderboards.RefreshTeamGlobalLeaderboard(std::move(onSuccess), std::move(onFail));
    };
    const auto fill = [this](Node& list) {
        const TeamLeaderboard& board = Clan().models.teamLeaderboard;
        ShowMyState(board.myTeamRank, board.myTeamScore);
        list.Get<RowList>()->Show(*rowMolde, board.topGlobalTeams, &TeamLeaderboardRow::Setup);
    };
    // The fill gives the whole board to RowList, and keepsRows is set with it. Fills that append
    // rows with AddRow leave it unset.
    return {.refresh = {*this, refresh},
            .isAvailable = {*this, [] { return !Clan().models.teamLeaderboard.topGlobalTeams.empty(); }},
            .fill = {*this, fill},
            .keepsRows = true};
}

void TeamLeaderboardSubTab::OnSearchClick() { GameManager::Instance()->OpenPopup<Popup_ClanSearch>(); }

void TeamLeaderboardSubTab::Describe(Fields& field) {
    LeaderboardSubTab::Describe(field);
    field.Call("OnSearchClick", &TeamLeaderboardSubTab::OnSearchClick);
}

ClanContentContainer::Content PlayerLeaderboardSubTab::GetContent() {
    ShowMyState("", 0);
    const auto refresh = [](OnSuccess onSuccess, OnFail onFail) {
        Clan().leaderboards.RefreshPlayerGlobalLeaderboard(std::move(onSuccess), std::move(onFail));
    };
    const auto fill = [this](Node& list) {
        // Looked up inside the fill and not when the content is built, so the rows and the
        // player's place come from the same state of the model.
        const PlayerLeaderboard& board = Clan().models.playerLeaderboard;
        ShowMyState(board.myRank, board.myScore);
        list.Get<RowList>()->Show(*rowMolde, board.topGlobalPlayers, &PlayerLeaderboardRow::Setup);
    };
    return {.refresh = {*this, refresh},
            .isAvailable = {*this, [] { return !Clan().models.playerLeaderboard.topGlobalPlayers.empty(); }},
            .fill = {*this, fill},
            .keepsRows = true};
}

}  // namespace Clan
