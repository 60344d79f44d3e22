#include <array>
#include <gtest/gtest.h>
#include <stdexcept>
#include <string>

#include "board/model/LevelMemory.h"

namespace {

struct Speaking {
    std::string& said;
    char name;
    ~Speaking() { said += name; }
};

struct Failing {
    explicit Failing(std::string& said) : inner{said, 'i'} { throw std::runtime_error("no"); }
    Speaking inner;
};

}  // namespace

TEST(LevelMemory, EndsWhatItHoldsNewestFirst) {
    std::string said;
    {
        LevelMemory memory;
        memory.New<Speaking>(said, 'a');
        memory.New<Speaking>(said, 'b');
        EXPECT_THROW(memory.New<Failing>(said), std::runtime_error);
        EXPECT_EQ(said, "i");
        memory.New<Speaking>(said, 'c');
    }
    EXPECT_EQ(said, "icba");
}

TEST(LevelMemory, AlignsAndHoldsAnySize) {
    struct alignas(64) Wide {
        std::byte bytes[64];
    };
    LevelMemory memory;
    for (int i = 0; i < 3000; ++i) {
        memory.New<char>('x');
        EXPECT_EQ(reinterpret_cast<std::uintptr_t>(&memory.New<Wide>()) % 64, 0u);
    }
    auto& large = memory.New<std::array<int, 100'000>>();
    large.back() = 1;
    EXPECT_GE(memory.UsedBytes(), 3000 * 64 + sizeof large);
}

TEST(LevelMemory, FactoriesUseTheNewestThatIsOpen) {
    EXPECT_THROW(LevelMemory::Newest(), std::logic_error);
    auto first = std::make_unique<LevelMemory>();
    auto second = std::make_unique<LevelMemory>();
    auto third = std::make_unique<LevelMemory>();
    EXPECT_EQ(&LevelMemory::Newest(), third.get());
    second.reset();
    EXPECT_EQ(&LevelMemory::Newest(), third.get());
    third.reset();
    EXPECT_EQ(&LevelMemory::Newest(), first.get());
}
