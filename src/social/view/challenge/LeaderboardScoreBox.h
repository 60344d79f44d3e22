#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "social/ChallengeData.h"
#include "ui/TextAdapter.h"

// What a row of the board shows beside its names and numbers.
struct RankLook {
    std::string rankIcon;
    std::string giftBox;
    std::string specialIcon;  // empty: none
};

// One player on the challenge's board. The button beside it tells what his rank wins.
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
