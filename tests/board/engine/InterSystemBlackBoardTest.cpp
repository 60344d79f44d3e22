/*
 * Checks that the blackboard clears records which were written to, and that input locks are kept
 * per key. Counted counts its calls to Clear, which shows whether the blackboard touched a record
 * at all and not just whether it is empty.
 */
#include <gtest/gtest.h>
#include <memory>
#include <vector>

#include "board/engine/InterSystemBlackBoard.h"
#include "board/engine/Keys.h"
#include "board/engine/Records.h"

namespace {

struct Counted : BlackBoardData {
    void Clear() override {
        BlackBoardData::Clear();
        ++clears;
    }
    RecordList<int> list{*this};
    RecordValue<int> value{*this, 3};
    int clears = 0;
};

}  // namespace

TEST(InterSystemBlackBoard, ClearsOnlyWrittenRecords) {
    InterSystemBlackBoard blackBoard;
    std::vector<std::unique_ptr<Counted>> records;
    // 70 records go past the first 62, for which the blackboard tells written from unwritten.
    // Those from index 62 on are cleared whether written or not.
    for (int i = 0; i < 70; ++i) blackBoard.AddComponent(*records.emplace_back(std::make_unique<Counted>()));

    for (int written : {0, 40, 61, 69}) {
        records[written]->list.push_back(1);
        records[written]->value += 1;
    }
    records[5]->value = 3;  // the same value is no change
    blackBoard.Clear();
    for (int i = 0; i < 70; ++i) {
        EXPECT_TRUE(records[i]->list.empty());
        EXPECT_EQ(records[i]->value, 3);
        EXPECT_EQ(records[i]->clears, i == 0 || i == 40 || i == 61 || i >= 62) << i;
    }
    blackBoard.Clear();
    EXPECT_EQ(records[0]->clears, 1);
}

TEST(InterSystemBlackBoard, InputStaysLockedWhileAnyKeyRemains) {
    InputControlData input;
    input.AddLockedBy<RiverKeyType>();
    // A key is held once however often it is added, so a single removal frees it. Removing a key
    // that was not added changes nothing.
    input.AddLockedBy<RiverKeyType>();
    input.AddLockedBy<ShufflingKeyType>();
    input.RemoveLockedBy<RiverKeyType>();
    input.RemoveLockedBy<HoseKeyType>();
    EXPECT_FALSE(input.IsLockedBy<RiverKeyType>());
    EXPECT_TRUE(input.IsLocked());
    input.Clear();
    EXPECT_FALSE(input.IsLocked());
}
