#include "liveops/events/colororder/State_MasterMindLobby.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/colororder/MasterMindEventController.h"
#include "runtime/interface/Layout.h"
#include "shell/framework/Localization.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/transitions/GameTransitionManager.h"

namespace ColorOrder {

const Named<State_MasterMindLobby, GameState> named("State_MasterMindLobby");

void State_MasterMindLobby::Setup(MasterMindEventController& newEvent) {
    event = newEvent;
    remainedTimePresenter->StartTimer({event->Data(), &BrisquelEventMetaData::GetRemainedTime});
    hintText->SetText(Localized("MasterMind/Lobby/Hint"));
    UpdateView();
}

void State_MasterMindLobby::Play(const MasterMindMove& move) {
    if (move.answer == MiniGameMove::Answer::Ignored) return;
    if (move.answer == MiniGameMove::Answer::NothingLeft)
        hintText->SetText(Localized("MasterMind/Lobby/NoPins"));
    else if (move.full)
        hintText->SetText(Localized("MasterMind/Lobby/Right", move.full->result.correct + move.full->result.placed));
    if (move.opensShop) event->shop.OpenPopup();
    UpdateView();
    if (move.win) Rewards::Show(move.win->prizes);
}

void State_MasterMindLobby::UpdateView() {
    const MasterMindStorageData now = event->puzzle.Stored();
    const int levels = static_cast<int>(event->Data().levels.size());
    pinsText->SetText(std::to_string(now.pins));
    levelText->SetText(Localized("MasterMind/Lobby/Level", std::min(now.level + 1, levels), levels));
    finished->SetActive(event->puzzle.IsFinished());
    notFinished->SetActive(!event->puzzle.IsFinished());

    Clear(*history->Content());
    for (const MasterMindRowData& past : now.history) {
        Node& shown = rowMolde->Copy(*history->Content());
        shown.SetActive(true);
        ShowRow(shown, past);
    }
    Layout::Rebuild(*history->Content());
    history->SetPosition({0, 0});
    ShowCurrentRow(now.row);
    ShowTray();
}

void State_MasterMindLobby::ShowRow(Node& list, const MasterMindRowData& shown) {
    for (const MasterMindSlotData& slot : shown.slots) AddSlot(list, slot);
}

void State_MasterMindLobby::ShowCurrentRow(const MasterMindRowData& shown) {
    Clear(*row);
    for (int index = 0; const MasterMindSlotData& slot : shown.slots) {
        AddSlot(*row, slot, {*this, [this, index] { Play(event->puzzle.RemovePin(index)); }});
        ++index;
    }
}

void State_MasterMindLobby::ShowTray() {
    Clear(*tray);
    for (const int color : event->puzzle.Tray()) {
        Node& pin = pinMolde->GetNode().Copy(*tray);
        pin.SetActive(true);
        pin.Get<MasterMindSlotView>()->Setup({MasterMindSlotState::Empty, MasterMindPinData{color}},
                                             {*this, [this, color] { Play(event->puzzle.PlacePin(color)); }});
    }
}

MasterMindSlotView& State_MasterMindLobby::AddSlot(Node& list, const MasterMindSlotData& slot, Delegate<> onClick) {
    Node& added = slotMolde->GetNode().Copy(list);
    added.SetActive(true);
    MasterMindSlotView& view = *added.Get<MasterMindSlotView>();
    view.Setup(slot, std::move(onClick));
    return view;
}

void State_MasterMindLobby::Clear(Node& list) {
    for (Node& child : list.Children()) child.Destroy();
}

void State_MasterMindLobby::OnShopClick() { event->shop.OpenPopup(); }

void State_MasterMindLobby::Back() {
    ServiceLocator::Find<GameTransitionManager>().GoToLastMap<DarkInTransitionEffect>();
}

void State_MasterMindLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("pinsText", pinsText);
    field("levelText", levelText);
    field("hintText", hintText);
    field("remainedTimePresenter", remainedTimePresenter);
    field("finished", finished);
    field("notFinished", notFinished);
    field("history", history);
    field("rowMolde", rowMolde);
    field("row", row);
    field("tray", tray);
    field("slotMolde", slotMolde);
    field("pinMolde", pinMolde);
    field.Call("OnShopClick", &State_MasterMindLobby::OnShopClick);
}

}  // namespace ColorOrder
