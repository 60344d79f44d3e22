#pragma once

#include <vector>

#include "clan/screens/TeamAvatarImage.h"
#include "economy/Reward.h"
#include "kit/Question.h"
#include "liveops/events/common/BoardPlaces.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

// A row of an event's board. Its template is Moldes/parts/EventBoardRow. The event's own template adds the pictures of
// the prizes and the nodes that only this event needs. Optional nodes are missing from some events' rows.
class EventBoardRow : public Base {
  public:
    // `prizeOf` returns the prize for a rank. It is asked again at each tap.
    void Show(const BoardPlace& place, const Question<RewardList, int>& prizeOf);
    void ShowDivider();  // instead of a place; the players below have no points yet
    bool HasDivider() const { return bool(divider); }

    void OnPrizeClick();

    void Describe(Fields& field) override;

  private:
    void ShowAvatar(const std::string& avatar);
    void ShowRank(int newRank);
    void ShowPrize();

    int rank = 0;
    Question<RewardList, int> prizeOf;

    std::vector<std::string> specialRankSprites = {"menu/rank-1", "menu/rank-2", "menu/rank-3"};  // best rank first
    std::string usualRankSprite = "menu/rank-other";
    std::vector<std::string> prizeSprites;  // best rank first; further ranks use the last one
    Ref<Node> place;                        // everything but the divider
    Ref<Node> divider;
    Ref<Node> mine;  // marks the player's own place
    Ref<Image> rankImage;
    Ref<TextAdapter> rankText;
    Ref<Image> playerAvatar;
    Ref<Clan::TeamAvatarImage> teamAvatar;  // in place of a player's
    Ref<TextAdapter> nameText;
    Ref<TextAdapter> scoreText;
    Ref<Node> prizeButton;
    Ref<Image> prizeImage;
};
