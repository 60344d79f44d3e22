#pragma once

#include <filesystem>
#include <optional>

#include "foundation/base/KeyValueStore.h"
#include "foundation/base/SecretStore.h"
#include "foundation/base/UndoableStore.h"
#include "runtime/storage/ValueStore.h"

// The game's state in a file of the device, and the player's secrets in one beside it.
class StoredValues : public KeyValueStore, public SecretStore, public UndoableStore {
  public:
    explicit StoredValues(const std::filesystem::path& file) : values(file), secretsFile(file.string() + ".secrets") {}

    int GetInt(std::string_view key, int defaultValue = 0) const override;
    float GetFloat(std::string_view key, float defaultValue = 0) const override;
    std::string GetString(std::string_view key, std::string_view defaultValue = {}) const override;
    void SetInt(std::string_view key, int value) override { values.SetInt(key, value); }
    void SetFloat(std::string_view key, float value) override { values.SetFloat(key, value); }
    void SetString(std::string_view key, std::string_view value) override { values.SetString(key, value); }

    bool Together(const std::function<void()>& change) override { return values.Together(change); }
    std::function<void()> TogetherWithUndo(const std::function<void()>& change) override {
        return values.TogetherWithUndo(change);
    }

    bool HasKey(std::string_view key) const override { return values.HasKey(key); }
    std::vector<std::string> KeysWith(std::string_view part) const override { return values.KeysWith(part); }
    void Rename(std::string_view key, std::string_view newKey) override { values.Rename(key, newKey); }
    void DeleteKey(std::string_view key) override { values.DeleteKey(key); }
    void DeleteAll() override {
        values.DeleteAll();
        Secrets().DeleteAll();
    }
    void Flush() override {
        values.Flush();
        if (secrets) secrets->Flush();
    }

    std::string GetSecret(std::string_view key) const override { return Secrets().GetString(key); }
    void SetSecrets(const std::map<std::string, std::string>& changed) override;

  private:
    ValueStore& Secrets() const;

    ValueStore values;
    std::filesystem::path secretsFile;
    mutable std::optional<ValueStore> secrets;  // opened when first needed, not to delay the first picture
};
