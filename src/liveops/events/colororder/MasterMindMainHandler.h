#pragma once

#include "liveops/events/colororder/MasterMindMetaData.h"
#include "liveops/events/colororder/MasterMindStorageData.h"
#include "liveops/events/common/minigame/MiniGameMove.h"

namespace ColorOrder {

// How many pins of a full row got which mark.
struct RowFillResult {
    int correct = 0;
    int wrong = 0;
    int placed = 0;  // correct since an earlier row

    friend bool operator==(const RowFillResult&, const RowFillResult&) = default;
};

// What the lobby plays for a move:
//
//  - The pin flies between tray and slot, and the counter shows `left`.
//  - If the row is full now, its new marks appear one by one, and then a comment on the result.
//  - After a full row, the next one begins with the correct pins, and the full one joins the history.
//  - With a `win`, the row is the answer instead: the prizes are handed over, and the next level begins.
//
// After that, the lobby shows the stored state.
struct MasterMindMove : MiniGameMove {
    int color = 0;  // of the pin that moves
    int slot = 0;
    struct FullRow {
        MasterMindRowData row;  // with its marks
        RowFillResult result;
    };
    std::optional<FullRow> full = {};
    bool opensShop = false;  // the player has tapped without a pin too often
};

// The rules: the player has to find a hidden order of colours, row by row. Placing a pin costs one. A correct pin stays
// in the next rows.
class MasterMindMainHandler : public Living {
  public:
    explicit MasterMindMainHandler(const MasterMindMetaData& data);

    // The puzzle as it is stored, including pins that were bought a moment ago.
    static MasterMindStorageData Stored(const MasterMindMetaData& data);
    MasterMindStorageData Stored() const { return Stored(data); }
    static bool IsFinished(const MasterMindMetaData& data);
    bool IsFinished() const { return IsFinished(data); }
    const std::vector<int>& Tray() const { return tray; }  // the colours that the row lacks

    // For a tap on a pin in the tray, or on one in the row. A colour can only be placed if the row lacks it, and it
    // goes to the first free slot.
    MasterMindMove PlacePin(int color);
    MasterMindMove RemovePin(int slot);
    void GivePins(int pins) const;
    void OnLobbyOpened();  // puts the tray in order, and counts taps without a pin anew

    void Debug_SetLevel(int level);

  private:
    void Repair();
    void BeginLevel(MasterMindStorageData& puzzle) const;
    void Evaluate(MasterMindStorageData& puzzle, MasterMindMove& move) const;
    void Win(MasterMindStorageData& puzzle, MasterMindMove& move) const;
    void Store(const MasterMindStorageData& puzzle, const MasterMindMove& move) const;
    void FillTray(const MasterMindStorageData& puzzle);

    const MasterMindMetaData& data;
    std::vector<int> tray;
    int tapsWithoutPin = 0;
};

}  // namespace ColorOrder
