#include "liveops/events/colororder/State_MasterMindLobby.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/colororder/ItemList.h"
#include "liveops/events/colororder/MasterMindEventController.h"
#include "liveops/events/colororder/Popup_MasterMindLevels.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/transitions/GameTransitionManager.h"

namespace ColorOrder {

using enum MasterMindSlotState;

namespace {

class Popup_MasterMindInfo : public GameState {};

const Named<State_MasterMindLobby, GameState> named("State_MasterMindLobby");
const Named<Popup_MasterMindInfo, GameState> namedInfo("Popup_MasterMindInfo");

}  // namespace

void State_MasterMindLobby::Setup(MasterMindEventController& newEvent) {
    event = newEvent;
    remainedTimePresenter->StartTimer({event->Data(), &BrisquelEventMetaData::GetRemainedTime});
    currentPinsList->Setup({*this, [this](int color) { Play(event->puzzle.PlacePin(color)); }});
    UpdateView();
    if (!event->puzzle.IsFinished()) speaker->Greet();
}

// --- Pins

void State_MasterMindLobby::Play(MasterMindMove move) {
    if (move.answer == MiniGameMove::Answer::Ignored) return;
    if (move.answer == MiniGameMove::Answer::NothingLeft) return ShowNoPin(move);
    if (fullRow.IsRunning()) {  // only developers' commands can be that fast
        if (move.win) Rewards::Show(move.win->prizes);
        return;
    }
    pinsText->SetText(std::to_string(move.left));
    if (rowTransform->Slot(move.slot).Shown().state == Empty)
        PlacePin(move.color, move.slot);
    else
        RemovePin(move.color, move.slot);
    if (move.full) fullRow = StartRoutine(PlayFullRow(std::move(move)));
}

void State_MasterMindLobby::ShowNoPin(const MasterMindMove& move) {
    noPinSound->Play();
    if (event->Data().IsOver())
        speaker->SayLastPin();
    else
        speaker->SayNoPin();
    if (move.opensShop) event->shop.OpenPopup();
}

void State_MasterMindLobby::PlacePin(int color, int slot) {
    SlotListItem& target = rowTransform->Slot(slot);
    target.Setup({Placed, MasterMindPinData{color}});
    Fly(color, currentPinsList->Take(color), target.Pin());
    CountTo(historyList->Position().y, 0, 0.3f, {*this, [this](float place) { historyList->SetPosition({0, place}); }});
}

void State_MasterMindLobby::RemovePin(int color, int slot) {
    SlotListItem& left = rowTransform->Slot(slot);
    const Vector3 from = left.Pin().WorldPosition();
    left.Setup({});
    Fly(color, from, currentPinsList->Add(color).Pin());
}

void State_MasterMindLobby::Fly(int color, Vector3 from, Node& to) {
    pinOutSound->Play();
    Node& effect = placeEffectMolde->GetNode().Copy(*placeEffectMolde->GetNode().Parent());
    effect.SetActive(true);
    effect.Get<PlaceEffect>()->Setup(color, from, to, {*this, &State_MasterMindLobby::OnPinArrived});
}

// --- A full row

Routine State_MasterMindLobby::PlayFullRow(MasterMindMove move) {
    historyList->SetEnabled(false);  // it stays at the last row, clipped by its ClipArea
    co_await Seconds(0.7f);
    const std::vector<MasterMindSlotData>& marked = move.full->row.slots;
    for (std::size_t index = 0; index < marked.size(); ++index) {
        SlotListItem& slot = rowTransform->Slot(index);
        if (slot.Shown() == marked[index]) continue;
        slot.Mark(marked[index]);
        co_await Seconds(0.3f);
    }
    speaker->SayAbout(move.full->result);
    co_await Seconds(0.4f);
    if (move.win)
        co_await PlayWin(move.full->row, std::move(move.win->prizes));
    else
        co_await PlayNextRow();
    ShowTable(event->puzzle.Stored());  // a developer's command may have changed it
    currentPinsList->Show(event->puzzle.Tray());
    historyList->SetEnabled(true);
}

// The full row joins the history, and the next one rises into place with the correct pins.
Routine State_MasterMindLobby::PlayNextRow() {
    const MasterMindStorageData now = event->puzzle.Stored();
    ShowRows(now);
    Node& row = rowTransform->GetNode();
    const Vector3 place = row.Position();
    row.SetPosition(place - Vector3(0, rowDistance));
    for (std::size_t index = 0; index < now.row.slots.size(); ++index) rowTransform->Slot(index).Setup({});
    co_await MoveTo(row, place, 0.5f).SetEase(Ease::OutBack).Ended();
    for (std::size_t index = 0; index < now.row.slots.size(); ++index) {
        if (now.row.slots[index].state != Correct) continue;
        rowTransform->Slot(index).Mark(now.row.slots[index]);
        co_await Seconds(0.2f);
    }
}

Routine State_MasterMindLobby::PlayWin(MasterMindRowData answer, RewardList prizes) {
    co_await Seconds(0.6f);
    co_await answerPinsList->Reveal(std::move(answer));
    winSound->Play();
    co_await Seconds(0.7f);
    arePrizesShown = false;
    Rewards::Show(prizes, {*this, &State_MasterMindLobby::OnPrizesShown}, {.fliesToHud = false});
    co_await Until([this] { return arePrizesShown; });
    co_await Seconds(0.8f);
    co_await transition->Close();
    ShowTable(event->puzzle.Stored());
    co_await transition->Open();
}

// --- The current state

void State_MasterMindLobby::UpdateView() {
    const MasterMindStorageData now = event->puzzle.Stored();
    pinsText->SetText(std::to_string(now.pins));
    if (fullRow.IsRunning()) return;
    ShowTable(now);
    currentPinsList->Show(event->puzzle.Tray());
}

void State_MasterMindLobby::ShowTable(const MasterMindStorageData& now) {
    const int levels = static_cast<int>(event->Data().levels.size());
    shownLevel = now.level;
    pinsText->SetText(std::to_string(now.pins));
    levelText->SetText(Localized("MasterMind/Lobby/Level", std::min(now.level + 1, levels), levels));
    finished->SetActive(event->puzzle.IsFinished());
    notFinished->SetActive(!event->puzzle.IsFinished());
    remainedTimePresenter->GetNode().SetActive(!event->Data().IsOver());
    morePins->SetActive(event->shop.IsOpen());
    ShowLevels(now.level);
    if (event->puzzle.IsFinished()) return;
    answerPinsList->Hide(now.answer.size());
    ShowRows(now);
}

// The first level is at the bottom. If there are many, all but the current one are smaller.
void State_MasterMindLobby::ShowLevels(int currentLevel) {
    const std::vector<MasterMindLevel>& levels = event->Data().levels;
    const std::vector<Ref<LevelListItem>> items = ResizeList(*levelsList, *levelMolde, levels.size());
    const float count = static_cast<float>(items.size());
    const float size = levelMolde->GetNode().Size().y;
    const float frame = strip->Size().y - levelsList->Size().y;
    const float pitch = std::min(size, (stripHeight - frame) / count);
    strip->SetHeight(frame + pitch * count);
    for (int level = 0; level < static_cast<int>(items.size()); ++level) {
        Node& item = items[level]->GetNode();
        item.SetPosition({0, (static_cast<float>(level) + 0.5f - count / 2) * pitch});
        item.SetScale(level == currentLevel ? 1 : pitch / size);
        items[level]->Setup(level, currentLevel, levels[level].reward);
    }
}

void State_MasterMindLobby::ShowRows(const MasterMindStorageData& now) {
    const int past = static_cast<int>(now.history.size());
    const std::vector<Ref<RowListItem>> rows = ResizeList(*historyList->Content(), *historyMolde, past);
    for (int index = 0; index < past; ++index) rows[index]->Setup(index + 1, now.history[index]);
    historyList->SetPosition({0, 0});

    rowTransform->Setup(past + 1, now.row, {*this, [this](int slot) {
                                                if (!fullRow.IsRunning()) Play(event->puzzle.RemovePin(slot));
                                            }});

    MasterMindRowData empty;
    empty.slots.resize(now.row.slots.size());
    int number = past + 1;
    for (const Ref<RowListItem>& row : ResizeList(*rowPreviewList, *previewMolde, previewRowsCount))
        row->Setup(++number, empty);
}

// --- Beside the table

void State_MasterMindLobby::OnShopClick() { event->shop.OpenPopup(); }

void State_MasterMindLobby::OnLevelsClick() {
    const auto setUp = [this](Popup_MasterMindLevels& popup) { popup.Setup(event->Data().levels, shownLevel); };
    OpenPopupAsync<Popup_MasterMindLevels>("liveops/colororder/Popup_MasterMindLevels", {*this, setUp});
}

void State_MasterMindLobby::OnInfoClick() {
    OpenPopupAsync<Popup_MasterMindInfo>("liveops/colororder/Popup_MasterMindInfo",
                                         {*this, [](Popup_MasterMindInfo&) {}});
}

void State_MasterMindLobby::Back() {
    if (!fullRow.IsRunning()) Transitions().GoToLastMap<DarkInTransitionEffect>();
}

void State_MasterMindLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("pinsText", pinsText);
    field("morePins", morePins);
    field("levelText", levelText);
    field("remainedTimePresenter", remainedTimePresenter);
    field("finished", finished);
    field("notFinished", notFinished);
    field("speaker", speaker);
    field("transition", transition);
    field("strip", strip);
    field("levelsList", levelsList);
    field("levelMolde", levelMolde);
    field("answerPinsList", answerPinsList);
    field("historyList", historyList);
    field("historyMolde", historyMolde);
    field("rowTransform", rowTransform);
    field("rowPreviewList", rowPreviewList);
    field("previewMolde", previewMolde);
    field("currentPinsList", currentPinsList);
    field("placeEffectMolde", placeEffectMolde);
    field("pinOutSound", pinOutSound);
    field("pinInSound", pinInSound);
    field("noPinSound", noPinSound);
    field("winSound", winSound);
    field("previewRowsCount", previewRowsCount);
    field("stripHeight", stripHeight);
    field("rowDistance", rowDistance);
    field.Call("OnShopClick", &State_MasterMindLobby::OnShopClick);
    field.Call("OnLevelsClick", &State_MasterMindLobby::OnLevelsClick);
    field.Call("OnInfoClick", &State_MasterMindLobby::OnInfoClick);
}

}  // namespace ColorOrder
