#pragma once

#include "liveops/events/colororder/MasterMindMainHandler.h"
#include "liveops/events/colororder/MasterMindSlotView.h"
#include "runtime/interface/ScrollView.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/TextAdapter.h"

namespace ColorOrder {

class MasterMindEventController;

// The sewing table on which the order of colours is looked for.
class State_MasterMindLobby : public GameState {
  public:
    void Setup(MasterMindEventController& newEvent);  // right after it was opened

    void Play(const MasterMindMove& move);
    void UpdateView();  // to what is so now

    void OnShopClick();
    void Back() override;
    ScreenPlace ReportedAs() const override { return {.port = {"MasterMind"}}; }

    void Describe(Fields& field) override;

  private:
    void ShowRow(Node& row, const MasterMindRowData& shown);
    void ShowCurrentRow(const MasterMindRowData& shown);
    void ShowTray();
    MasterMindSlotView& AddSlot(Node& row, const MasterMindSlotData& slot, Delegate<> onClick = {});
    static void Clear(Node& list);

    Ptr<MasterMindEventController> event;
    Ref<TextAdapter> pinsText;
    Ref<TextAdapter> levelText;
    Ref<TextAdapter> hintText;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Node> finished;
    Ref<Node> notFinished;
    Ref<ScrollView> history;
    Ref<Node> rowMolde;
    Ref<Node> row;
    Ref<Node> tray;
    Ref<MasterMindSlotView> slotMolde;
    Ref<MasterMindSlotView> pinMolde;  // in the tray
};

}  // namespace ColorOrder
