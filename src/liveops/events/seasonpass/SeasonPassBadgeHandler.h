#pragma once

#include "board/view/screen/RewardLossWarning.h"
#include "economy/Rewards.h"
#include "liveops/events/common/LevelBadge.h"
#include "liveops/events/seasonpass/SeasonPassBadgeEarningManager.h"
#include "liveops/events/seasonpass/SeasonPassLobbyHandler.h"
#include "liveops/events/seasonpass/SeasonPassStepScenarioHandler.h"
#include "ui/TextAdapter.h"
#include "ui/level/HookContainer.h"
#include "ui/level/Popup_WinBase.h"

namespace SeasonPass {

// Shows how many badges a win would bring, on a level's information and beside the board.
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

// Shows which badges are at stake in a level, warns the player before he loses them, and shows them in the win popup.
class SeasonPassBadgeHandler : public Living {
  public:
    SeasonPassBadgeHandler(const SeasonPassEventMetaData& data, SeasonPassBadgeEarningManager& badges,
                           const SeasonPassStepScenarioHandler& scenarios, SeasonPassLobbyHandler& lobby);

  private:
    int AvailableUnlessOver() const;
    void OnWinSetUp(const PopupWinSetupEvent& setUp);

    const SeasonPassEventMetaData& data;
    SeasonPassBadgeEarningManager& badges;
    const SeasonPassStepScenarioHandler& scenarios;
    SeasonPassLobbyHandler& lobby;
    SeasonPassBadgeReward earned;  // the win popup refers to it
    LevelBadge onLevelInfo;
    LevelBadge besideBoard;
    RewardLossWarning warning;
    Hears<PopupWinSetupEvent> winSetUp{*this, &SeasonPassBadgeHandler::OnWinSetUp};
};

}  // namespace SeasonPass
