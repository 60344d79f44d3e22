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

// Whole numbers, floats and texts under text keys, in one file. What was set is read back at once and outlives a crash
// of the process; `Flush` makes it outlive one of the device. One process at a time has the file; for another one the
// constructor throws.
//
// A file that cannot be used is set aside under another name, said in the log and begun anew; where no other can be
// opened either, it stays for the next start. Changes keep some room on the disk, and go on when that is full. What
// cannot be written all the same is said in the log, kept in memory and tried again with each change.
class ValueStore {
  public:
    enum class Access { Usual, OwnerOnly };  // secrets are for the player's account alone

    explicit ValueStore(const std::filesystem::path& file, Access access = Access::Usual);
    ~ValueStore();
    ValueStore(const ValueStore&) = delete;
    ValueStore& operator=(const ValueStore&) = delete;

    // The default also stands for a value of another kind.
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

    // All that changes within the call is written as one: should the process end, there is all of it or nothing.
    // Should the call throw, nothing has changed. False when it could not be written yet; the values hold all the same.
    bool Together(const std::function<void()>& change);
    // The same, but what cannot be written throws, too. Gives back what undoes it, for as long as the store lives.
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
    bool Settle() const;

    std::unique_ptr<sqlite3, Close> database;
    std::unique_ptr<sqlite3_stmt, Close> set;
    std::unique_ptr<sqlite3_stmt, Close> remove;
    std::map<std::string, Value, std::less<>> values;  // all that the file holds
    std::set<std::string> waiting;                     // keys whose last change is not in the file yet
    bool isLasting = true;  // but for a file that could not be opened, nor another begun in its place
    bool isTogether = false;
    Former former;  // what Together has changed so far
};
