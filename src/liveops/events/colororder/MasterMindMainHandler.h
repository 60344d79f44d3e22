#pragma once

#include "liveops/events/colororder/MasterMindMetaData.h"
#include "liveops/events/colororder/MasterMindStorageData.h"
#include "liveops/events/common/minigame/MiniGameMove.h"

namespace ColorOrder {

// What the marks of a full row say.
struct RowFillResult {
    int correct = 0;
    int wrong = 0;
    int placed = 0;  // that were known before

    friend bool operator==(const RowFillResult&, const RowFillResult&) = default;
};

// What there is to see of a move:
//
//  - the pin flies between tray and slot, and the counter shows `left`;
//  - of a row that is full now each new mark comes, then what the result says of them;
//  - the row joins the history, and the next one begins with the pins that are right; or
//  - with a `win` the row's pins are the answer, the prizes are handed over, and the next level begins.
//
// Then the lobby shows what is so now.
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

// The rules: find a hidden order of colours, row by row. A pin costs one, and one that is right stays for the next
// rows.
class MasterMindMainHandler : public Living {
  public:
    explicit MasterMindMainHandler(const MasterMindMetaData& data);

    // As it is stored, with pins that were bought a moment ago.
    static MasterMindStorageData Stored(const MasterMindMetaData& data);
    MasterMindStorageData Stored() const { return Stored(data); }
    static bool IsFinished(const MasterMindMetaData& data);
    bool IsFinished() const { return IsFinished(data); }
    const std::vector<int>& Tray() const { return tray; }  // the colours that the row lacks

    // A tap on a pin in the tray, or on one in the row. Only what the row lacks can be placed, in its first free slot.
    MasterMindMove PlacePin(int color);
    MasterMindMove RemovePin(int slot);
    void GivePins(int pins) const;
    void OnLobbyOpened();  // the tray is in order again, and taps without a pin count anew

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
