#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMinePanelHandler.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/players/SoundPlayers.h"

namespace ChickenClicker {

class ChickenClickerEventController;

// Describes a farm, and what its next level costs and brings. After a purchase it stays open for the following level.
class Popup_ChickenClickerFarm : public GameState {
  public:
    void Setup(ChickenClickerEventController& newEvent, const ChickenClickerFarm& newFarm);
    void OnPurchaseClick();

    void Describe(Fields& field) override;

  private:
    void UpdateCardVisuals();

    Ptr<ChickenClickerEventController> event;
    Ptr<const ChickenClickerFarm> farm;
    Ref<Image> icon;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> descriptionText;
    Ref<TextAdapter> levelText;
    Ref<TextAdapter> profitText;
    Ref<TextAdapter> priceText;
    Ref<Button> purchaseButton;
    Ref<RandomAudioPlayer> purchaseSound;
    Connection dataChanged;
};

// Says that a farm of the day's combination was found.
class Popup_ChickenClickerDailyComboUnlocked : public GameState {
  public:
    void Setup(ChickenClickerEventController& newEvent, const ChickenClickerFarm& farm, int foundBefore);
    void OnClaimClick();

    void Describe(Fields& field) override;

  private:
    Ptr<ChickenClickerEventController> event;
    Ref<Image> icon;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> rewardText;
    std::vector<Ref<Node>> levels;  // one for the first farm, one for the second …; each with its sound
};

}  // namespace ChickenClicker
