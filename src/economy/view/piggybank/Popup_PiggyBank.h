#pragma once

#include <array>

#include "economy/piggybank/PiggyBankManager.h"
#include "economy/shop/ShopPackages.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/menu/HudPresentationController.h"

// Shows the coins that the player has saved, and sells them once the first goal is reached.
class Popup_PiggyBank : public GameState {
  public:
    static void TryPiggyBankShop(Delegate<Popup_PiggyBank&> onOpen = {});  // opens it, if anything can be bought now

    void Setup(std::shared_ptr<PiggyBankPackage> newPackage);
    void OnPurchaseButtonClick();

    void Describe(Fields& field) override;

  private:
    void UpdatePiggyBankUI();
    void SetBackgroundImageAndDescription();
    void SetProgressBars();
    void SetCheckPoints();
    void ShowOpenedBank();

    std::shared_ptr<PiggyBankPackage> package;

    Ref<Image> imagePlaceholder;
    std::string fullImage;
    std::string halfImage;
    std::string emptyImage;
    std::string brokenImage;
    Ref<Image> firstHalfProgressBar;
    Ref<Image> secondHalfProgressBar;
    std::vector<Ref<Image>> checkpointsBoxPlaceholders;  // the start, the first goal, full
    std::vector<std::string> checkpointsNormalBox;       // their sprites
    std::vector<std::string> checkpointsReachedBox;
    Ref<TextAdapter> middleCheckpointText;
    Ref<TextAdapter> lastCheckpointText;
    Ref<TextAdapter> currentSavedCoinText;
    Ref<TextAdapter> descriptionText;
    Ref<TextAdapter> buyButtonPriceText;
    Ref<Button> buyButton;
    Ref<Node> currentSavedCoinsBubble;
    Ref<HudPresentationController> hudPresentationController;
};

struct PiggyBankIsOnBuy : GameEvent {};  // the player asks to buy it
