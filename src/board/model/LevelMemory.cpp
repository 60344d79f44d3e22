#include "board/model/LevelMemory.h"

#include <algorithm>
#include <stdexcept>

namespace {

constexpr std::size_t BlockSize = 64 * 1024;

LevelMemory* newestMemory = nullptr;

}  // namespace

LevelMemory::LevelMemory(std::uint64_t seed) : random(seed), older(std::exchange(newestMemory, this)) {}

LevelMemory::~LevelMemory() {
    for (const Ending* ending = newestEnding; ending; ending = ending->previous) ending->destroy(ending->object);

    LevelMemory** link = &newestMemory;
    while (*link != this) link = &(*link)->older;
    *link = older;
}

LevelMemory& LevelMemory::Newest() {
    if (!newestMemory) throw std::logic_error("No level is open to make pieces in");
    return *newestMemory;
}

void* LevelMemory::AllocateInNewBlock(std::size_t size, std::size_t alignment) {
    const std::size_t blockSize = std::max(BlockSize, size + alignment);
    free = blocks.emplace_back(new std::byte[blockSize]).get();
    blockEnd = free + blockSize;
    return Allocate(size, alignment);
}
