#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "social/ChallengeData.h"
#include "ui/TextAdapter.h"

// The pictures in a row of the board, beside its names and numbers.
struct RankLook {
    std::string rankIcon;
    std::string giftBox;
    std::string specialIcon;  // may be empty
};

// One player's row on the challenge's board. Its button shows what that rank wins.
class LeaderboardScoreBoxPresentationController : public Base {
  public:
    void Fill(const LeaderboardRanking& ranking, const RankLook& look, Delegate<int, Node&> newOnGiftBoxClick);
    int Rank() const { return rank; }
    void SetUsername(std::string_view name) { usernameText->SetText(name); }
    void OnGiftBoxClick() { onGiftBoxClick(rank, giftBoxImage->GetNode()); }

    void Describe(Fields& field) override;

  private:
    Ref<Image> underRankImage;
    Ref<TextAdapter> rankText;
    Ref<TextAdapter> usernameText;
    Ref<TextAdapter> scoreText;
    Ref<Image> giftBoxImage;
    Ref<Image> specialRewardIcon;
    int rank = 0;
    Delegate<int, Node&> onGiftBoxClick;
};
