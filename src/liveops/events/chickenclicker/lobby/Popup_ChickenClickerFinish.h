#pragma once

#include "liveops/events/chickenclicker/ChickenClickerLeaderboardPanelHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerServerModels.h"
#include "liveops/events/common/EventBoard.h"
#include "shell/framework/GameState.h"

namespace ChickenClicker {

class FinishTicketListItem : public Base {
  public:
    struct FinishTicketListItemData {
        ChickenClickerTicketModel Model;
        Ptr<const ChickenClickerPrize> Prize;  // none if the data no longer contain it
    };
    void Setup(const FinishTicketListItemData& data);

    void Describe(Fields& field) override;

  private:
    std::string unknownPrize;  // the picture for it
    Ref<Image> icon;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> codeText;
};

// How the event ended: the board, and the tickets for the raffle.
class Popup_ChickenClickerFinish : public GameState {
  public:
    void Setup(const ChickenClickerEventMetaData& data, const ChickenClickerLeaderboardPanelHandler& leaderboard,
               const std::vector<ChickenClickerTicketModel>& owned, EventBoard::Content content);
    void SetTab(int index);

    void Describe(Fields& field) override;

  private:
    std::vector<Ref<Node>> pages;     // the board, and the tickets
    std::vector<Ref<Node>> selected;  // on the button of each
    Ref<EventBoard> board;
    Ref<FinishTicketListItem> ticketMolde;
    Ref<RowList> tickets;
    Ref<Node> noTickets;
};

}  // namespace ChickenClicker
