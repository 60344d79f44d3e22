#pragma once

#include "tests/support/TestServices.h"

// A store for a device that dies: after the given number of writes, nothing more reaches the disk, but the game runs on
// without noticing. `disk` holds what the next start will find.
//
//     for (int writes = 0; writes < 20; ++writes) {
//         DyingStore store(owned, writes);
class DyingStore : public MemoryStore {
  public:
    DyingStore(const MemoryStore& owned, int writes) : MemoryStore(owned), disk(owned), writes(writes) {}

    void SetInt(std::string_view key, int value) override {
        Together([&] { MemoryStore::SetInt(key, value); });
    }
    void SetFloat(std::string_view key, float value) override {
        Together([&] { MemoryStore::SetFloat(key, value); });
    }
    void SetString(std::string_view key, std::string_view value) override {
        Together([&] { MemoryStore::SetString(key, value); });
    }
    void DeleteKey(std::string_view key) override {
        Together([&] { MemoryStore::DeleteKey(key); });
    }
    void SetSecrets(const std::map<std::string, std::string>& changed) override {
        Together([&] { MemoryStore::SetSecrets(changed); });
    }
    bool Together(const std::function<void()>& change) override {
        ++depth;
        change();
        if (--depth == 0 && writes-- > 0) disk = *this;
        return true;
    }

    MemoryStore disk;

  private:
    int writes;
    int depth = 0;
};
