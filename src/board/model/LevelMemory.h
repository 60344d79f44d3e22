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
    struct DestructorCall {
        DestructorCall* previous;
        void* object;
        void (*destroy)(void* object);
    };

    void* Allocate(std::size_t size, std::size_t alignment);
    void* AllocateElsewhere(std::size_t size, std::size_t alignment);  // when the newest block has no room

    std::vector<std::unique_ptr<std::byte[]>> blocks;
    std::vector<std::unique_ptr<std::byte[]>> largeObjects;
    std::byte* nextFree = nullptr;  // in the newest block
    std::byte* blockEnd = nullptr;
    std::size_t usedBytes = 0;
    DestructorCall* newestDestructorCall = nullptr;
    LevelMemory* older = nullptr;  // the next older memory that is still open
};

template <class T, class... Args>
T& LevelMemory::New(Args&&... args) {
    T* object = new (Allocate(sizeof(T), alignof(T))) T(std::forward<Args>(args)...);
    if constexpr (!std::is_trivially_destructible_v<T>)
        newestDestructorCall = new (Allocate(sizeof(DestructorCall), alignof(DestructorCall)))
            DestructorCall{newestDestructorCall, object, [](void* pointer) { static_cast<T*>(pointer)->~T(); }};
    return *object;
}

inline void* LevelMemory::Allocate(std::size_t size, std::size_t alignment) {
    const auto padding = -reinterpret_cast<std::uintptr_t>(nextFree) & (alignment - 1);
    if (size + padding > static_cast<std::size_t>(blockEnd - nextFree)) [[unlikely]]
        return AllocateElsewhere(size, alignment);
    std::byte* place = nextFree + padding;
    nextFree = place + size;
    usedBytes += size + padding;
    return place;
}
