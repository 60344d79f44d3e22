#pragma once

#include "board/engine/Events.h"
#include "board/view/screen/RewardLossWarning.h"
#include "economy/Rewards.h"
#include "foundation/base/Hears.h"
#include "ui/TextAdapter.h"
#include "ui/level/HookContainer.h"
#include "ui/level/Popup_LevelInfo.h"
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
    void OnLevelInfoOpened(const PopupLevelInfoOpenedEvent& opened);
    void OnLevelStarted(const LevelStartedEvent& started);
    void OnWinSetUp(const PopupWinSetupEvent& setUp);
    void WarnBeforeLeaving(const Popup_ConfirmBox::ConfirmPopupTexts& texts, Delegate<bool> onResult);
    void WarnBeforeGivingUp(const GameOverPopupGeneralDefinitions& general,
                            GameOverPopupResumeCallbackDefinitions resume,
                            GameOverPopupGaveUpCallbackDefinitions gaveUp);

    SeasonPassEventController& season;
    SeasonPassBadgeReward earned;  // as long as it is shown
    RewardLossWarning warning;
    Hears<PopupLevelInfoOpenedEvent> levelInfoOpened{*this, &SeasonPassBadgeHandler::OnLevelInfoOpened};
    Hears<LevelStartedEvent> levelStarted{*this, &SeasonPassBadgeHandler::OnLevelStarted};
    Hears<PopupWinSetupEvent> winSetUp{*this, &SeasonPassBadgeHandler::OnWinSetUp};
};

}  // namespace SeasonPass
