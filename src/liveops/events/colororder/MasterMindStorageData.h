#pragma once

#include <optional>
#include <vector>

#include "foundation/base/PersistentTypes.h"

namespace ColorOrder {

enum class MasterMindSlotState {
    Empty = 0,
    Placed = 1,  // can still be taken back
    Correct = 2,
    Wrong = 3,
};

struct MasterMindPinData {
    int color = 0;  // 0 to 6: blue, green, orange, pink, purple, red, yellow

    void Describe(Fields& field);
    friend bool operator==(const MasterMindPinData&, const MasterMindPinData&) = default;
};

struct MasterMindSlotData {
    MasterMindSlotState state = MasterMindSlotState::Empty;
    std::optional<MasterMindPinData> pin;

    void Describe(Fields& field);
    friend bool operator==(const MasterMindSlotData&, const MasterMindSlotData&) = default;
};

struct MasterMindRowData {
    int Count(MasterMindSlotState state) const;
    bool Shows(int color) const;
    void Describe(Fields& field);

    std::vector<MasterMindSlotData> slots;
};

// Everything that is stored for a run of the event, under its id.
struct MasterMindStorageData {
    void Describe(Fields& field);

    int pins = 0;   // that the player can place
    int level = 0;  // from 0; the number of levels once all are solved
    std::vector<MasterMindPinData> answer = {};
    MasterMindRowData row = {};  // that is being filled
    std::vector<MasterMindRowData> history = {};
};

}  // namespace ColorOrder
