#pragma once

#include "board/engine/Events.h"
#include "economy/shop/PurchaseEvents.h"
#include "economy/specialoffer/DynamicSpecialOfferManager.h"
#include "foundation/base/Hears.h"
#include "foundation/platform/Base.h"
#include "ui/TextAdapter.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/menu/MenuTask.h"

class Popup_DynamicSpecialOffer;

// The offer's button in the main menu, with its discount and the time that is left.
class DynamicSpecialOfferMenuUI : public Base {
  public:
    void Setup(std::string_view discount, Question<std::optional<int>> newRemainingTime, Delegate<> newOnClick);
    void OnClick() { onClick(); }

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override { StartRoutine(CountDown()); }

  private:
    Routine CountDown();

    Ref<LocalText> offerTimerText;
    Ref<LocalText> offAmountText;
    Question<std::optional<int>> remainingTime;
    Delegate<> onClick;
};

// The dynamic special offer in the main menu: its button, and a popup that opens by itself now and then.
class DynamicSpecialOfferMenu : public virtual Service {
  public:
    DynamicSpecialOfferMenu();

    void ForceShowDynamicSpecialOffer(int offerIndex);
    // There are three pictures. Which one an offer has depends on its place in the list; the first-time offer has the
    // first.
    static int GetOfferPopupFeatureArtIndex(int previousOfferIndex, int repeatingOffersCount);

  private:
    void CheckForOffer();
    void OnPricesTold();
    void PlaceButton();  // at once, if the menu is open
    void CreateButton(Node& column);
    void HideButton();

    bool CanShowDynamicSpecialOffer() const;
    void ShowByItself(MenuTurn turn);
    void OnButtonClick();
    void OpenSpecialOfferPopup(MenuTurn turn);
    void Buy();

    DynamicSpecialOfferManager manager;
    DynamicSpecialOfferManager::Offer offer;
    Ref<Node> button;
    Ref<Popup_DynamicSpecialOffer> popup;
    std::optional<double> lastOpenedByItself;  // on the run's clock

    Hears<MainMenuOpenEvent> menuOpened{*this, &DynamicSpecialOfferMenu::CheckForOffer};
    MenuTask task{MainMenuTasksPriorities::DynamicSpecialOfferTask,
                  {*this, &DynamicSpecialOfferMenu::CanShowDynamicSpecialOffer},
                  {*this, &DynamicSpecialOfferMenu::ShowByItself},
                  "DynamicSpecialOfferTask"};
};
