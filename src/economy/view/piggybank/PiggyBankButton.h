#pragma once

#include "economy/piggybank/PiggyBankManager.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Rig.h"
#include "ui/menu/MainMenuButtonBoard.h"

struct UpdateGUIEvent;

// Shows for a while that the bank is full. Further calls of Show are ignored meanwhile.
class PiggyBankFullNotifBubbleController : public Base {
  public:
    void Show() {
        if (!showing.IsRunning()) showing = StartRoutine(ShowForAWhile());
    }
    void InstantClose();

    void Describe(Fields& field) override;

  private:
    Routine ShowForAWhile();

    RunningRoutine showing;
    float showDelay = 1;
    float presentingTime = 4;
    Ref<Node> bubbleObject;
    Ref<Rig> bubbleAnimation;
};

// The bank's button in the main menu, which shows how full it is.
class PiggyBankMainMenuController : public Base {
  public:
    void OpenPiggyBankPopup();

    void Describe(Fields& field) override;

  protected:
    void Start() override { UpdatePiggyBankIcon(); }

  private:
    void UpdatePiggyBankIcon();

    Ref<PiggyBankFullNotifBubbleController> fullBankNotifController;
    Ref<Image> buttonImage;
    std::string emptyIcon;
    std::string halfFullIcon;
    std::string fullIcon;
    Hears<UpdateGUIEvent> guiUpdated{*this, &PiggyBankMainMenuController::UpdatePiggyBankIcon};
};

// The bank, and its place among the menu's buttons once it is unlocked.
class PiggyBankServices : public Living {
  public:
    PiggyBankServices();

  private:
    void CreateButton(Node& column);

    PiggyBankManager manager;
};
