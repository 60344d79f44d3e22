#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/chickenclicker/ChickenClickerMinePanelHandler.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

namespace ChickenClicker {

class ChickenClickerEventController;

// A farm of the day's combination. A tap on it says how to find it.
class ChickenClickerDailyComboListItem : public Base {
  public:
    void Setup(const ChickenClickerMinePanelHandler::ComboItem& item);
    void OnBubbleClick();

    void Describe(Fields& field) override;

  private:
    Ref<Image> icon;
    Ref<Node> found;
    std::string farmTitle;
};

// The farms of the day's combination, and a button that leads to the cards once all of them are found.
class DailyComboPresentation : public Base {
  public:
    void Setup(ChickenClickerEventController& newEvent);
    void UpdateData();
    void OnClaimClick();

    void Describe(Fields& field) override;

  private:
    Ptr<ChickenClickerEventController> event;
    Ref<ChickenClickerDailyComboListItem> comboMolde;
    Ref<Node> items;
    float itemsWidth = 0;  // the room for all farms together
    Ref<TextAdapter> leftTimeText;
    Ref<TextAdapter> rewardText;
    Ref<Button> claimButton;
    Ref<Node> shine;
    Ref<Node> claim;
    Ref<Node> claimed;
};

}  // namespace ChickenClicker
