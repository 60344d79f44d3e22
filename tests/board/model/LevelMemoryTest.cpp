/*
 * Exercises LevelMemory's destruction order, alignment and record of open memories. The helper
 * types log their letters into a string declared before the memory, since destructors still write
 * to it when the memory closes.
 */
#include <array>
#include <gtest/gtest.h>
#include <stdexcept>
#include <string>

#include "board/model/LevelMemory.h"

namespace {

struct RecordsDestruction {
    std::string& destroyed;
    char name;
    ~RecordsDestruction() { destroyed += name; }
};

struct Failing {
    // The member inner is complete before the body throws, so unwinding destroys it and logs 'i'.
    // The Failing object itself never finishes construction, and the memory must not destroy it
    // later.
    explicit Failing(std::string& destroyed) : inner{destroyed, 'i'} { throw std::runtime_error("no"); }
    RecordsDestruction inner;
};

}  // namespace

TEST(LevelMemory, DestroysItsObjectsNewestFirst) {
    std::string destroyed;
    {
        LevelMemory memory;
        memory.New<RecordsDestruction>(destroyed, 'a');
        memory.New<RecordsDestruction>(destroyed, 'b');
        EXPECT_THROW(memory.New<Failing>(destroyed), std::runtime_error);
        EXPECT_EQ(destroyed, "i");
        memory.New<RecordsDestruction>(destroyed, 'c');
    }
    EXPECT_EQ(destroyed, "icba");
}

TEST(LevelMemory, HoldsAndAlignsObjectsOfAnySize) {
    struct alignas(64) Wide {
        std::byte bytes[64];
    };
    LevelMemory memory;
    for (int i = 0; i < 3000; ++i) {
        // One char between the wide objects moves the next free address off a multiple of 64, so
        // each New<Wide> has to pad.
        memory.New<char>('x');
        EXPECT_EQ(reinterpret_cast<std::uintptr_t>(&memory.New<Wide>()) % 64, 0u);
    }
    auto& large = memory.New<std::array<int, 100'000>>();
    large.back() = 1;
    EXPECT_GE(memory.UsedBytes(), 3000 * 64 + sizeof large);
}

TEST(LevelMemory, NewestReturnsTheLatestOpenMemory) {
    EXPECT_THROW(LevelMemory::Newest(), std::logic_error);
    auto first = std::make_unique<LevelMemory>();
    auto second = std::make_unique<LevelMemory>();
    auto third = std::make_unique<LevelMemory>();
    EXPECT_EQ(&LevelMemory::Newest(), third.get());
    // Closing a memory in the middle must leave the newest one in place, and closing the newest
    // must then skip the closed one.
    second.reset();
    EXPECT_EQ(&LevelMemory::Newest(), third.get());
    third.reset();
    EXPECT_EQ(&LevelMemory::Newest(), first.get());
}
