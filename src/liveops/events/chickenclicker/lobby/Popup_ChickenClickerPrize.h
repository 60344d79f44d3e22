/*
 * Declares the popup for one raffle prize, the row that shows a ticket in it, and the popup that
 * follows a purchase. Setup has to come before anything else is called, as the other methods use
 * the event and the prize without a check.
 */
#pragma once

#include "liveops/events/chickenclicker/ChickenClickerServerModels.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/widgets/RowList.h"

namespace ChickenClicker {

class ChickenClickerEventController;
struct ChickenClickerPrize;

class ChickenClickerTicketListItem : public Base {
  public:
    struct Ticket {
        // Counts from 1 in the order of the list.
        int number;
        std::string code;
    };
    void Setup(const Ticket& ticket);

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> numberText;
    Ref<TextAdapter> codeText;
};

// A prize of the raffle, the player's tickets for it, and what another one costs.
class Popup_ChickenClickerPrize : public GameState {
  public:
    void Setup(ChickenClickerEventController& newEvent, const ChickenClickerPrize& newPrize);
    void OnPurchaseClick();

    void Describe(Fields& field) override;

  private:
    // Runs without an end, so Setup starts it just once.
    Routine AskForTickets();
    void UpdatePrize();
    void OnPurchased();

    Ptr<ChickenClickerEventController> event;
    Ptr<const ChickenClickerPrize> prize;
    Ref<Image> icon;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> countText;
    Ref<TextAdapter> priceText;
    Ref<Button> purchaseButton;
    Ref<ChickenClickerTicketListItem> ticketMolde;
    Ref<RowList> tickets;
    Ref<Node> noTickets;
    Connection dataChanged;
};

// Needs no data and thus no Setup. The type exists so that it can be registered and opened by
// name.
class Popup_ChickenClickerTicketPurchaseSucceed : public GameState {};

}  // namespace ChickenClicker
