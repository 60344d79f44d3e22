#include "board/model/LevelMemory.h"

#include <stdexcept>

namespace {

LevelMemory* newestMemory = nullptr;

// The blocks of closed levels are kept for the next level, since new memory from the system costs more than anything
// else here. With the address sanitizer none are kept, so that it finds code that still uses a closed level.
constexpr std::size_t BlockSize = 64 * 1024;
#if __has_feature(address_sanitizer)
constexpr std::size_t MostSpareBlocks = 0;
#else
constexpr std::size_t MostSpareBlocks = 64;
#endif
std::vector<std::unique_ptr<std::byte[]>> spareBlocks;

}  // namespace

LevelMemory::LevelMemory(std::uint64_t seed) : random(seed), older(std::exchange(newestMemory, this)) {}

LevelMemory::~LevelMemory() {
    for (const DestructorCall* call = newestDestructorCall; call; call = call->previous) call->destroy(call->object);

    while (!blocks.empty() && spareBlocks.size() < MostSpareBlocks) {
        spareBlocks.push_back(std::move(blocks.back()));
        blocks.pop_back();
    }

    // Takes this memory out of the list of open ones. It need not be the newest.
    LevelMemory** link = &newestMemory;
    while (*link != this) link = &(*link)->older;
    *link = older;
}

LevelMemory& LevelMemory::Newest() {
    if (!newestMemory) throw std::logic_error("No LevelMemory is open, so no piece can be created");
    return *newestMemory;
}

void* LevelMemory::AllocateElsewhere(std::size_t size, std::size_t alignment) {
    if (size + alignment > BlockSize) {
        const auto place = largeObjects.emplace_back(new std::byte[size + alignment]).get();
        usedBytes += size;
        return place + (-reinterpret_cast<std::uintptr_t>(place) & (alignment - 1));
    }
    if (spareBlocks.empty()) {
        blocks.emplace_back(new std::byte[BlockSize]);
    } else {
        blocks.push_back(std::move(spareBlocks.back()));
        spareBlocks.pop_back();
    }
    nextFree = blocks.back().get();
    blockEnd = nextFree + BlockSize;
    return Allocate(size, alignment);
}
