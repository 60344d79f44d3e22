#pragma once

#include "board/view/screen/RewardLossWarning.h"
#include "economy/Rewards.h"
#include "liveops/events/common/LevelBadge.h"
#include "ui/TextAdapter.h"
#include "ui/level/HookContainer.h"
#include "ui/level/Popup_WinBase.h"

namespace SeasonPass {

class SeasonPassEventController;

// How many badges a win would bring, on the information of a level and beside the board.
class SeasonPassBadgePresenter : public HookItem {
  public:
    void Setup(int badgesCount);

    void Describe(Fields& field) override;

  private:
    struct BadgeSprite {
        DifficultyLevel levelDifficulty = DifficultyLevel::Normal;
        std::string sprite;

        void Describe(Fields& field);
    };
    std::vector<BadgeSprite> badgeSprites;
    std::string challengeLevelBadgeSprite;
    Ref<Image> badgeImage;
    Ref<TextAdapter> countText;
};

// Shows what is at stake in a level, warns before it is lost, and hands it out in the win popup.
class SeasonPassBadgeHandler : public Living {
  public:
    explicit SeasonPassBadgeHandler(SeasonPassEventController& season);

  private:
    int AvailableInTime() const;
    void OnWinSetUp(const PopupWinSetupEvent& setUp);

    SeasonPassEventController& season;
    SeasonPassBadgeReward earned;  // as long as it is shown
    LevelBadge onLevelInfo;
    LevelBadge besideBoard;
    RewardLossWarning warning;
    Hears<PopupWinSetupEvent> winSetUp{*this, &SeasonPassBadgeHandler::OnWinSetUp};
};

}  // namespace SeasonPass
