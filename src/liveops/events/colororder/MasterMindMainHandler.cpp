/*
 * Runs the rules of the puzzle and keeps its state. A move loads the stored puzzle, changes this
 * copy and saves it at the end; a refused move returns early and saves nothing. When a pin fills
 * the row, `Evaluate` marks it and either prepares the next row or calls `Win`, which begins the
 * next level. Only the tray and the number of taps without a pin live in memory, so the tray has
 * to be rebuilt whenever the row is replaced.
 */
#include "liveops/events/colororder/MasterMindMainHandler.h"

#include <algorithm>

#include "analytics/ResourcePlace.h"
#include "economy/Counts.h"
#include "kit/Random.h"
#include "kit/Type.h"
#include "liveops/events/colororder/MasterMindPinReward.h"

namespace ColorOrder {

using enum MasterMindSlotState;

const Named<MasterMindPinReward, Reward> namedPins("MasterMindPinReward");

namespace {

PersistentRecord<MasterMindStorageData> RecordOf(const MasterMindMetaData& data) {
    return PersistentRecord<MasterMindStorageData>(data.GetId());
}

// Each colour from 0 up to the length has to occur exactly once: {2, 0, 1} passes and {0, 0, 2}
// does not. An empty answer passes too, so the caller compares the length as well.
bool IsPermutation(const std::vector<MasterMindPinData>& answer) {
    for (int color = 0; color < static_cast<int>(answer.size()); ++color)
        if (std::ranges::count(answer, MasterMindPinData{color}) != 1) return false;
    return true;
}

// Only the correct pins stay in the next row.
MasterMindRowData RowAfter(const MasterMindRowData& row) {
    MasterMindRowData next;
    // Wrong pins leave an empty slot behind. They are not paid back, and only their colours return
    // to the tray.
    for (const MasterMindSlotData& slot : row.slots)
        next.slots.push_back(slot.state == Correct ? slot : MasterMindSlotData());
    return next;
}

}  // namespace

MasterMindMainHandler::MasterMindMainHandler(const MasterMindMetaData& data) : data(data) {
    data.CheckLevels();
    // Runs before the tray is filled, because it may store another row.
    Repair();
    FillTray(Stored());
}

MasterMindStorageData MasterMindMainHandler::Stored(const MasterMindMetaData& data) {
    // The default holds until something is stored for the event. A negative number of pins in the
    // data counts as 0.
    return RecordOf(data).Get({.pins = std::max(data.defaultPins, 0)});
}

bool MasterMindMainHandler::IsFinished(const MasterMindMetaData& data) {
    // Without the first check, an event with no levels would count as finished at level 0.
    return !data.levels.empty() && Stored(data).level >= static_cast<int>(data.levels.size());
}

// Begins the first level. If newer data have changed the length of the current level, it begins anew, and the player
// gets back the pins that lie in its row. If a full row has not been marked yet, this marks it.
void MasterMindMainHandler::Repair() {
    MasterMindStorageData puzzle = Stored();
    puzzle.level = std::max(puzzle.level, 0);
    // A finished puzzle has no current level whose length could be compared.
    if (puzzle.level >= static_cast<int>(data.levels.size())) return;
    const std::size_t length = data.levels[puzzle.level].pins;
    if (puzzle.answer.size() != length || puzzle.row.slots.size() != length || !IsPermutation(puzzle.answer)) {
        // Counts before `BeginLevel` empties the row. With 5 pins left and 2 placed, the player
        // has 7 again; pins that were already marked stay spent.
        puzzle.pins = AddClamped(puzzle.pins, puzzle.row.Count(Placed));
        BeginLevel(puzzle);
        return RecordOf(data).Set(puzzle);
    }
    // Earlier versions could store a new row before its correct pins were marked again.
    for (std::size_t index = 0; index < length; ++index)
        if (MasterMindSlotData& slot = puzzle.row.slots[index]; slot.state == Empty && slot.pin == puzzle.answer[index])
            slot.state = Correct;
    MasterMindMove move;
    if (puzzle.row.Count(Empty) == 0) Evaluate(puzzle, move);
    Store(puzzle, move);
}

// Shuffles the answer by swapping each pin with any pin of the row, perhaps with itself.
void MasterMindMainHandler::BeginLevel(MasterMindStorageData& puzzle) const {
    // `Debug_SetLevel` can pass a level one past the last. The length of the last level is used
    // then.
    const int length = data.levels.at(std::min<std::size_t>(puzzle.level, data.levels.size() - 1)).pins;
    puzzle.row.slots.assign(length, {});
    puzzle.history.clear();
    puzzle.answer.clear();
    for (int color = 0; color < length; ++color) puzzle.answer.push_back({color});
    // Swapping keeps each colour exactly once, which `IsPermutation` demands when the puzzle is
    // loaded again.
    for (MasterMindPinData& pin : puzzle.answer) std::swap(pin, puzzle.answer[Random::Shared().Index(length)]);
}

MasterMindMove MasterMindMainHandler::PlacePin(int color) {
    MasterMindStorageData puzzle = Stored();
    MasterMindMove move{{.left = puzzle.pins}, color};
    const auto pin = std::ranges::find(tray, color);
    const auto slot = std::ranges::find(puzzle.row.slots, Empty, &MasterMindSlotData::state);
    // The colour must still be in the tray, so the same colour cannot be placed twice in a row.
    if (pin == tray.end() || slot == puzzle.row.slots.end()) return move;
    if (puzzle.pins < 1) {
        move.answer = MiniGameMove::Answer::NothingLeft;
        // With `noPinOpenShop` at 2, the third tap in a row without a pin opens the shop, and the
        // count starts again. A placed pin or a newly opened lobby resets it too.
        move.opensShop = ++tapsWithoutPin > data.noPinOpenShop;
        if (move.opensShop) tapsWithoutPin = 0;
        return move;
    }
    tapsWithoutPin = 0;
    move.answer = MiniGameMove::Answer::Done;
    // Worked out now, because `Evaluate` may replace the row and leave the iterator dangling.
    move.slot = static_cast<int>(slot - puzzle.row.slots.begin());
    // Taken before a possible win, so pins from the prize are not included in `left`.
    move.left = --puzzle.pins;
    *slot = {Placed, MasterMindPinData{color}};
    tray.erase(pin);
    if (puzzle.row.Count(Empty) == 0) {
        Evaluate(puzzle, move);
        // Uses the new row, so the colours of wrong pins can be chosen again. After a win it
        // offers the colours of the next level, or none after the last.
        FillTray(puzzle);
    }
    // One save covers the pin, the marks and the next row, so a full row is not stored unmarked.
    Store(puzzle, move);
    return move;
}

MasterMindMove MasterMindMainHandler::RemovePin(int slot) {
    MasterMindStorageData puzzle = Stored();
    MasterMindMove move{{.left = puzzle.pins}, 0, slot};
    if (slot < 0 || slot >= static_cast<int>(puzzle.row.slots.size())) return move;
    MasterMindSlotData& taken = puzzle.row.slots[slot];
    // Correct pins cannot be taken back, only those that have not been marked yet.
    if (taken.state != Placed || !taken.pin) return move;
    move.answer = MiniGameMove::Answer::Done;
    move.color = taken.pin->color;
    move.left = puzzle.pins = AddClamped(puzzle.pins, 1);
    taken = {};
    // The colour joins the end of the tray. The ascending order returns with the next `FillTray`.
    tray.push_back(move.color);
    Store(puzzle, move);
    return move;
}

void MasterMindMainHandler::Evaluate(MasterMindStorageData& puzzle, MasterMindMove& move) const {
    RowFillResult result;
    for (std::size_t index = 0; index < puzzle.row.slots.size(); ++index) {
        MasterMindSlotData& slot = puzzle.row.slots[index];
        // Already marked in an earlier row, so it counts as `placed` and not as newly correct. In
        // a row of five with two such pins, two new hits and one miss, the result is placed 2,
        // correct 2, wrong 1.
        if (slot.state != Placed) {
            ++result.placed;
            continue;
        }
        const bool isCorrect = slot.pin == puzzle.answer[index];
        slot.state = isCorrect ? Correct : Wrong;
        ++(isCorrect ? result.correct : result.wrong);
    }
    // Copies the marked row before it is replaced, so that the move can still show it.
    move.full = {puzzle.row, result};
    // Returns before the row joins the history, so the history holds only failed rows.
    if (puzzle.row.Count(Correct) == static_cast<int>(puzzle.row.slots.size())) return Win(puzzle, move);
    puzzle.history.push_back(puzzle.row);
    puzzle.row = RowAfter(puzzle.row);
}

// After the last level, its rows can still be seen.
void MasterMindMainHandler::Win(MasterMindStorageData& puzzle, MasterMindMove& move) const {
    RewardList prizes = data.levels.at(puzzle.level).reward.GetRewards();
    // Pins in the prize go into the puzzle itself and are saved together with the new level.
    puzzle.pins = AddClamped(puzzle.pins, CountOf<MasterMindPinReward>(prizes));
    ++puzzle.level;
    // The level has already been raised, so winning the one at index 0 reports 1.
    move.win = {puzzle.level, std::move(prizes)};
    if (puzzle.level < static_cast<int>(data.levels.size())) return BeginLevel(puzzle);
    puzzle.answer.clear();
    puzzle.row.slots.clear();
}

void MasterMindMainHandler::Store(const MasterMindStorageData& puzzle, const MasterMindMove& move) const {
    const ResourcePlace from({"MasterMind"});
    // A win hands the write of the puzzle to `GiveWin` along with the prizes, instead of saving it
    // separately.
    if (move.win)
        GiveWin(*move.win, RecordOf(data).To(puzzle));
    else
        RecordOf(data).Set(puzzle);
}

void MasterMindMainHandler::FillTray(const MasterMindStorageData& puzzle) {
    tray.clear();
    if (puzzle.level >= static_cast<int>(data.levels.size())) return;
    // In a row of five that shows the colours 1 and 3, the tray gets 0, 2 and 4.
    for (int color = 0; color < static_cast<int>(puzzle.row.slots.size()); ++color)
        if (!puzzle.row.Shows(color)) tray.push_back(color);
}

// Leaves the tray alone, since it depends on the row and not on the number of pins. The next move
// loads the new number.
void MasterMindMainHandler::GivePins(int pins) const {
    MasterMindStorageData puzzle = Stored();
    puzzle.pins = AddClamped(puzzle.pins, pins);
    RecordOf(data).Set(puzzle);
}

void MasterMindMainHandler::OnLobbyOpened() {
    tapsWithoutPin = 0;
    FillTray(Stored());
}

void MasterMindMainHandler::Debug_SetLevel(int level) {
    MasterMindStorageData puzzle = Stored();
    // The upper end is one past the last index, which stands for a finished puzzle.
    puzzle.level = std::clamp(level, 0, static_cast<int>(data.levels.size()));
    BeginLevel(puzzle);
    RecordOf(data).Set(puzzle);
    FillTray(puzzle);
}

}  // namespace ColorOrder
