/*
 * Declares the two leaderboards and the rows they show. The shared template holds the player's own
 * place and the row to copy, while each board supplies its data source through GetContent. A row
 * takes its data in Setup and hands its rank to the RankedRow base.
 */
#pragma once

#include "clan/screens/ClanSubTab.h"
#include "clan/screens/RankedRow.h"
#include "clan/screens/TeamAvatarImage.h"

namespace Clan {

class TeamLeaderboardRow : public RankedRow {
  public:
    void Setup(const LeaderboardTeam& team);
    void OnClick();

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> teamNameText;
    Ref<TextAdapter> scoreText;
    Ref<TextAdapter> membersCountText;
    Ref<TeamAvatarImage> teamAvatarImage;
    // Empty until Setup has run; OnClick passes it on.
    std::string teamId;
};

class PlayerLeaderboardRow : public RankedRow {
  public:
    void Setup(const LeaderboardUser& player);

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> profileNameText;
    Ref<TextAdapter> teamNameText;
    Ref<TextAdapter> scoreText;
    Ref<TextAdapter> helpPointsText;
    Ref<Image> playerAvatarImage;
    Ref<TeamAvatarImage> teamAvatarImage;
};

// One of the server's boards, with the player's own place above it.
template <class TLeaderboardRow>
class LeaderboardSubTab : public ClanSubTab {
  public:
    void Describe(Fields& field) override;

  protected:
    // Called with an empty rank and 0 to clear both texts, and with the model's values once a
    // board is filled.
    void ShowMyState(const std::string& rank, int score);

    // Typed by the row class, so that each board can pass that row's own Setup to the list.
    Ref<TLeaderboardRow> rowMolde;  // inactive, to be copied

  private:
    Ref<TextAdapter> myRankText;
    Ref<TextAdapter> myScoreText;
};

class TeamLeaderboardSubTab : public LeaderboardSubTab<TeamLeaderboardRow> {
  public:
    void OnSearchClick();

    void Describe(Fields& field) override;

  protected:
    ClanContentContainer::Content GetContent() override;
};

class PlayerLeaderboardSubTab : public LeaderboardSubTab<PlayerLeaderboardRow> {
  protected:
    ClanContentContainer::Content GetContent() override;
};

}  // namespace Clan
