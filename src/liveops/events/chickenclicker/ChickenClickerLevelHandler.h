#pragma once

#include "board/view/screen/RewardLossWarning.h"
#include "economy/Reward.h"
#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"
#include "liveops/events/common/LevelBadge.h"
#include "runtime/interface/Image.h"
#include "ui/level/Popup_WinBase.h"

namespace ChickenClicker {

// Only shows how much wheat was won. ChickenClickerMainHandler has already added it.
struct ChickenClickerWheatReward : RewardKind<ChickenClickerWheatReward> {
    using RewardKind::RewardKind;
    void Apply() override {}
};

// Shows on a level's information what a win brings: wheat, and more eggs for each tap.
class ChickenClickerLevelInfoPresenter : public HookItem {
  public:
    void Setup(std::int64_t wheats, std::int64_t eggsPerTap, int level);

    void Describe(Fields& field) override;

  private:
    Ref<LocalText> wheatsText;
    Ref<LocalText> eggsPerTapText;
    Ref<Image> chicken;
    std::vector<std::string> chickenSprites;  // one for each level
};

// What the player sees of the event in the campaign's and the neighbourhood challenge's levels.
class ChickenClickerLevelHandler : public Living {
    using Handler = ChickenClickerLevelHandler;

  public:
    explicit ChickenClickerLevelHandler(ChickenClickerMainHandler& main) : main(main) {}

  private:
    bool DoesWinCount() const;  // one that brings no wheat may still bring more eggs for each tap
    void ShowNextWin(Node& badge, int) const;
    int RunAtStake() const;
    static void ShowRunAtStake(Node& warning, int wins);
    void OnWinSetUp(const PopupWinSetupEvent& setUp);

    ChickenClickerMainHandler& main;
    ChickenClickerWheatReward wonWheats;  // the win popup refers to it
    LevelBadge levelInfo{LevelBadge::On::LevelInfo,
                         "liveops/chickenclicker/LevelInfoBadge",
                         {*this, &Handler::DoesWinCount},
                         {*this, &Handler::ShowNextWin}};
    RewardLossWarning warning{{.priority = RewardLossWarningsPriorities::ChickenClicker,
                               .atStake = {*this, &Handler::RunAtStake},
                               .look = "liveops/chickenclicker/RewardLoss",
                               .show = {*this, &Handler::ShowRunAtStake}}};
    Hears<PopupWinSetupEvent> winSetUp{*this, &Handler::OnWinSetUp};
};

}  // namespace ChickenClicker
