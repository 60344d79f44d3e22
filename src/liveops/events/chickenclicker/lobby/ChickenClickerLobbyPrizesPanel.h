/*
 * Declares the lobby panel that lists the raffle's prizes, and the row that shows one of them. The
 * panel keeps the controller it gets in Setup. A row's data pairs that controller with a prize, so
 * that a tap on the row can be handled without going back to the panel.
 */
#pragma once

#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyPanel.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"
#include "ui/widgets/RowList.h"

namespace ChickenClicker {

struct ChickenClickerPrizeListItemData {
    Ptr<ChickenClickerEventController> farm;
    Ptr<const ChickenClickerPrize> prize;
};

class ChickenClickerPrizeListItem : public Base {
  public:
    void Setup(const ChickenClickerPrizeListItemData& newData);
    void OnOpenClick();

    void Describe(Fields& field) override;

  private:
    // Has to be set by Setup before OnOpenClick can run.
    ChickenClickerPrizeListItemData data;
    Ref<Image> icon;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> countText;
    Ref<TextAdapter> priceText;
};

// The raffle's prizes.
class ChickenClickerLobbyPrizesPanel : public ChickenClickerLobbyPanel {
  public:
    void Setup(ChickenClickerEventController& newFarm) override;
    void UpdateData() override;
    void Reload();

    void Describe(Fields& field) override;

  private:
    Ptr<ChickenClickerEventController> farm;
    Ref<ChickenClickerPrizeListItem> prizeMolde;
    Ref<RowList> prizes;
    Ref<Node> nothing;
    Ref<Node> loading;
};

}  // namespace ChickenClicker
