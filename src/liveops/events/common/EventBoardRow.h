#pragma once

#include <vector>

#include "clan/screens/TeamAvatarImage.h"
#include "economy/Reward.h"
#include "kit/Question.h"
#include "liveops/events/common/BoardPlaces.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

// A place on an event's board. The template is Moldes/parts/EventBoardRow; a look adds the pictures of its prizes, and
// an event the nodes that only it has. What is optional is not on each event's rows.
class EventBoardRow : public Base {
  public:
    // `prizeOf` says by rank what there is to get, and is asked again at each tap.
    void Show(const BoardPlace& place, const Question<RewardList, int>& prizeOf);
    void ShowDivider();  // in place of a place: those below have no points yet
    bool HasDivider() const { return bool(divider); }

    void OnPrizeClick();

    void Describe(Fields& field) override;

  private:
    void ShowAvatar(const std::string& avatar);
    void ShowRank(int newRank);
    void ShowPrize();

    int rank = 0;
    Question<RewardList, int> prizeOf;

    std::vector<std::string> specialRankSprites = {"menu/rank-1", "menu/rank-2", "menu/rank-3"};  // the first one first
    std::string usualRankSprite = "menu/rank-other";
    std::vector<std::string> prizeSprites;  // the same; the last one stands for all further ranks
    Ref<Node> place;                        // all but the divider
    Ref<Node> divider;
    Ref<Node> mine;  // marks the player's own
    Ref<Image> rankImage;
    Ref<TextAdapter> rankText;
    Ref<Image> playerAvatar;
    Ref<Clan::TeamAvatarImage> teamAvatar;  // in place of a player's
    Ref<TextAdapter> nameText;
    Ref<TextAdapter> scoreText;
    Ref<Node> prizeButton;
    Ref<Image> prizeImage;
};
