#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "board/model/BoardActivity.h"
#include "kit/Random.h"

// Holds all objects of one level: the board, its components, the systems and their records. Single objects are never
// released. At the end of the level, all destructors run, the newest object first, and then the memory is released as a
// whole. So a destructor may only use its own members and objects that were created before it.
class LevelMemory {
  public:
    explicit LevelMemory(std::uint64_t seed = 0);
    ~LevelMemory();
    LevelMemory(const LevelMemory&) = delete;
    LevelMemory& operator=(const LevelMemory&) = delete;

    // The newest memory that is still open. Factories create their pieces there. Throws if there is none.
    static LevelMemory& Newest();

    template <class T, class... Args>
    T& New(Args&&... args);

    std::size_t UsedBytes() const { return usedBytes; }

    Random random;  // every random draw of the level comes from here
    BoardActivity activity;

  private:
    struct Ending {
        Ending* previous;
        void* object;
        void (*destroy)(void* object);
    };

    void* Allocate(std::size_t size, std::size_t alignment);
    void* AllocateElsewhere(std::size_t size, std::size_t alignment);

    std::vector<std::unique_ptr<std::byte[]>> blocks;
    std::vector<std::unique_ptr<std::byte[]>> largeObjects;
    std::byte* free = nullptr;
    std::byte* blockEnd = nullptr;
    std::size_t usedBytes = 0;
    Ending* newestEnding = nullptr;
    LevelMemory* older = nullptr;
};

template <class T, class... Args>
T& LevelMemory::New(Args&&... args) {
    T* object = new (Allocate(sizeof(T), alignof(T))) T(std::forward<Args>(args)...);
    if constexpr (!std::is_trivially_destructible_v<T>)
        newestEnding = new (Allocate(sizeof(Ending), alignof(Ending)))
            Ending{newestEnding, object, [](void* ended) { static_cast<T*>(ended)->~T(); }};
    return *object;
}

inline void* LevelMemory::Allocate(std::size_t size, std::size_t alignment) {
    const auto padding = -reinterpret_cast<std::uintptr_t>(free) & (alignment - 1);
    if (size + padding > static_cast<std::size_t>(blockEnd - free)) [[unlikely]]
        return AllocateElsewhere(size, alignment);
    std::byte* place = free + padding;
    free = place + size;
    usedBytes += size + padding;
    return place;
}
