#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

// Keeps whole numbers, floats and texts under text keys in one file. What was set can be read back at once and survives
// a crash of the process. After `Flush` it also survives a crash of the device. Only one process at a time can have the
// file open; for any other the constructor throws.
//
// If the file cannot be used, it is renamed, that is logged, and a new one is begun. If no new one can be opened
// either, the old one gets its name back for the next start, and values are only kept in memory. The store reserves
// some room on the disk, so that changes can be written even when the disk is full. A change that still cannot be
// written is logged, kept in memory and tried again with each further change.
class ValueStore {
  public:
    enum class Access { Usual, OwnerOnly };  // OwnerOnly is for secrets, which only the player's account may read

    explicit ValueStore(const std::filesystem::path& file, Access access = Access::Usual);
    ~ValueStore();
    ValueStore(const ValueStore&) = delete;
    ValueStore& operator=(const ValueStore&) = delete;

    // They return the default also if the value is of another kind.
    std::int64_t GetInt(std::string_view key, std::int64_t defaultValue = 0) const;
    float GetFloat(std::string_view key, float defaultValue = 0) const;
    std::string GetString(std::string_view key, std::string_view defaultValue = {}) const;
    void SetInt(std::string_view key, std::int64_t value);
    void SetFloat(std::string_view key, float value);
    void SetString(std::string_view key, std::string_view value);

    bool HasKey(std::string_view key) const;
    std::vector<std::string> KeysWith(std::string_view part) const;
    void Rename(std::string_view key, std::string_view newKey);
    void DeleteKey(std::string_view key);
    void DeleteAll();
    void Flush();

    // Writes everything that `change` changes as one: if the process ends meanwhile, the file has either all of it or
    // nothing. If `change` throws, nothing is changed; a call within another one then takes back only its own part.
    // False if it could not be written yet; the values hold all the same.
    bool Together(const std::function<void()>& change);
    // The same, but if it cannot be written, this throws, too, and nothing is changed. Returns a function that undoes
    // the change. It may be called as long as the store exists.
    std::function<void()> TogetherWithUndo(const std::function<void()>& change);

  private:
    struct Close {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    using Value = std::variant<std::int64_t, float, std::string>;
    using Former = std::map<std::string, std::optional<Value>, std::less<>>;  // none: there was no such key

    void Open(const std::filesystem::path& file, Access access);
    void TryOpen(const std::string& file);
    void ReadAll();
    template <class T>
    const T* Find(std::string_view key) const;
    void Set(std::string_view key, Value value);
    void PutBack(const Former& replaced);
    void Remember(std::string_view key);
    void WriteChange(const std::string& key);
    bool Write(const std::string& key);
    bool WriteWaiting();
    bool Try(const char* sql) const;
    bool Checkpoint() const;

    std::unique_ptr<sqlite3, Close> database;
    std::unique_ptr<sqlite3_stmt, Close> set;
    std::unique_ptr<sqlite3_stmt, Close> remove;
    std::map<std::string, Value, std::less<>> values;  // all that the file holds
    std::set<std::string> waiting;                     // keys whose last change is not in the file yet
    bool isLasting = true;                             // false if neither the file nor a new one could be opened
    bool isTogether = false;
    Former former;  // the old values of what Together has changed so far
};
