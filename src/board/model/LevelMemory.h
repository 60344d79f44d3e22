#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "board/model/BoardActivity.h"
#include "kit/Random.h"

// Holds everything of one level: the board, its components, the systems and their records. Nothing in it is released
// singly. When it closes, destructors run, newest first, and then the memory goes at once; so a destructor may touch
// only its own members and what was made before it.
class LevelMemory {
  public:
    explicit LevelMemory(std::uint64_t seed = 0);
    ~LevelMemory();
    LevelMemory(const LevelMemory&) = delete;
    LevelMemory& operator=(const LevelMemory&) = delete;

    // The newest one that is still open, where factories make their pieces. Throws when there is none.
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
