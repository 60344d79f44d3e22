#include "runtime/storage/ValueStore.h"

#include <algorithm>
#include <array>
#include <fcntl.h>
#include <fmt/format.h>
#include <sqlite3.h>
#include <stdexcept>
#include <sys/stat.h>
#include <unistd.h>
#include <utility>

#include "kit/Log.h"

namespace fs = std::filesystem;

namespace {

// Each change is a transaction of its own, which the operating system has as soon as it returns. Only Flush waits for
// the disk, so that nobody waits for it while playing. The pages are small, because each change writes at least one.
// The log of changes keeps its room on the disk, up to the limit, so that changes have some when the disk is full.
constexpr const char* Settings = R"(
    PRAGMA page_size = 1024;
    PRAGMA locking_mode = EXCLUSIVE;
    PRAGMA journal_mode = WAL;
    PRAGMA synchronous = NORMAL;
    PRAGMA wal_autocheckpoint = 16000;
    PRAGMA journal_size_limit = 1048576;
    CREATE TABLE IF NOT EXISTS stored (key TEXT PRIMARY KEY, value) WITHOUT ROWID;
)";
constexpr int MillisecondsToEnd = 1000;  // how long to wait for a game that was closed just before
// The file itself grows by this many bytes at a time. The log can only begin again at its start if the file has room
// for all changes, and the events of a new week alone may take 100 KB more.
constexpr int RoomAhead = 1048576;
constexpr std::array<const char*, 3> FilesOfAStore{"", "-wal", "-shm"};

struct InUse : std::runtime_error {
    using runtime_error::runtime_error;
};

void Check(int result, sqlite3* database) {
    if (result == SQLITE_OK || result == SQLITE_DONE) return;
    if (result == SQLITE_BUSY) throw InUse("another process uses it");
    throw std::runtime_error(sqlite3_errmsg(database));
}

void Execute(sqlite3* database, const char* sql) {
    Check(sqlite3_exec(database, sql, nullptr, nullptr, nullptr), database);
}

sqlite3_stmt* Prepare(sqlite3* database, const char* sql) {
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v3(database, sql, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr), database);
    return statement;
}

void Bind(sqlite3_stmt* statement, int place, const std::string& text) {
    sqlite3_bind_text64(statement, place, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8);
}

std::string TextIn(sqlite3_stmt* row, int column) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row, column));
    return std::string(text ? text : "", sqlite3_column_bytes(row, column));
}

void MakeOwnerOnly(const std::string& file) {
    const int handle = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (handle < 0) return;  // opening the store will say why
    if (fchmod(handle, S_IRUSR | S_IWUSR) != 0)
        LogError(fmt::format("{} holds secrets, but other users of this device can read it", file));
    close(handle);
}

// Moves a store with all its files, and replaces a store that has the new name already.
void Move(const std::string& file, const std::string& to) {
    for (const char* ending : FilesOfAStore) {
        fs::remove(to + ending);
        if (fs::exists(file + ending)) fs::rename(file + ending, to + ending);
    }
}

// Renames a store that cannot be used. Returns its new name.
std::string SetAside(const std::string& file) {
    std::string aside;
    for (int i = 1; aside.empty() || fs::exists(aside); ++i) aside = fmt::format("{}.unusable{}", file, i);
    Move(file, aside);
    return aside;
}

}  // namespace

void ValueStore::Close::operator()(sqlite3* open) const { sqlite3_close(open); }
void ValueStore::Close::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

ValueStore::ValueStore(const fs::path& file, Access access) { Open(file, access); }

ValueStore::~ValueStore() { Flush(); }

void ValueStore::Open(const fs::path& file, Access access) {
    const std::string name = file.string();
    const auto open = [&] {
        if (access == Access::OwnerOnly) MakeOwnerOnly(name);
        TryOpen(name);
        if (access == Access::OwnerOnly)  // so that replaced values cannot be read any more
            Execute(database.get(), "PRAGMA secure_delete = ON; PRAGMA journal_size_limit = 0");
    };
    try {
        if (file.has_parent_path()) fs::create_directories(file.parent_path());
        try {
            open();
        } catch (const InUse&) {
            throw;
        } catch (const std::runtime_error& reason) {
            database.reset();
            const std::string aside = SetAside(name);
            try {
                open();
            } catch (const std::runtime_error&) {  // the file is not at fault, and may open at the next start
                database.reset();
                Move(aside, name);
                throw;
            }
            LogError(fmt::format("The stored values in {} cannot be used ({}) and are now in {}", name, reason.what(),
                                 aside));
        }
    } catch (const InUse& reason) {
        throw std::runtime_error(fmt::format("{} cannot be opened: {}", name, reason.what()));
    } catch (const std::runtime_error& reason) {
        LogError(fmt::format("Values will be lost at the end, as {} cannot be opened: {}", name, reason.what()));
        isLasting = false;
        TryOpen(":memory:");
    }
    set.reset(Prepare(database.get(), "INSERT OR REPLACE INTO stored VALUES (?1, ?2)"));
    remove.reset(Prepare(database.get(), "DELETE FROM stored WHERE key = ?1"));
}

void ValueStore::TryOpen(const std::string& file) {
    sqlite3* opened = nullptr;
    const int flags = SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX;
    const int result = sqlite3_open_v2(file.c_str(), &opened, flags, nullptr);
    database.reset(opened);
    Check(result, opened);
    sqlite3_busy_timeout(opened, MillisecondsToEnd);
    sqlite3_db_config(opened, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);  // which would remove the log
    int room = RoomAhead;
    sqlite3_file_control(opened, nullptr, SQLITE_FCNTL_CHUNK_SIZE, &room);
    Execute(opened, Settings);
    ReadAll();
    // The file of an earlier version has less room. SQLite is told to reserve it now. Otherwise the file would grow by
    // a hole, which takes no room on the disk until it is written.
    std::error_code none;
    auto size = static_cast<sqlite3_int64>(fs::file_size(file, none));
    if (!none) sqlite3_file_control(opened, nullptr, SQLITE_FCNTL_SIZE_HINT, &size);
}

void ValueStore::ReadAll() {
    values.clear();
    const std::unique_ptr<sqlite3_stmt, Close> check(Prepare(database.get(), "PRAGMA quick_check(1)"));
    if (sqlite3_step(check.get()) == SQLITE_ROW)
        if (const std::string damage = TextIn(check.get(), 0); damage != "ok") throw std::runtime_error(damage);

    const std::unique_ptr<sqlite3_stmt, Close> row(Prepare(database.get(), "SELECT key, value FROM stored"));
    int result;
    while ((result = sqlite3_step(row.get())) == SQLITE_ROW) {
        Value& value = values[TextIn(row.get(), 0)];
        const int type = sqlite3_column_type(row.get(), 1);
        if (type == SQLITE_INTEGER)
            value = std::int64_t(sqlite3_column_int64(row.get(), 1));
        else if (type == SQLITE_FLOAT)
            value = static_cast<float>(sqlite3_column_double(row.get(), 1));
        else
            value = TextIn(row.get(), 1);
    }
    Check(result, database.get());
}

template <class T>
const T* ValueStore::Find(std::string_view key) const {
    const auto found = values.find(key);
    return found == values.end() ? nullptr : std::get_if<T>(&found->second);
}

std::int64_t ValueStore::GetInt(std::string_view key, std::int64_t defaultValue) const {
    const auto* value = Find<std::int64_t>(key);
    return value ? *value : defaultValue;
}

float ValueStore::GetFloat(std::string_view key, float defaultValue) const {
    const auto* value = Find<float>(key);
    return value ? *value : defaultValue;
}

std::string ValueStore::GetString(std::string_view key, std::string_view defaultValue) const {
    const auto* value = Find<std::string>(key);
    return value ? *value : std::string(defaultValue);
}

void ValueStore::SetInt(std::string_view key, std::int64_t value) { Set(key, value); }
void ValueStore::SetFloat(std::string_view key, float value) { Set(key, value); }
void ValueStore::SetString(std::string_view key, std::string_view value) { Set(key, std::string(value)); }
bool ValueStore::HasKey(std::string_view key) const { return values.contains(key); }

void ValueStore::Set(std::string_view key, Value value) {
    Remember(key);
    auto place = values.find(key);
    if (place == values.end())
        place = values.emplace(key, std::move(value)).first;
    else if (place->second == value)
        return;
    else
        place->second = std::move(value);
    WriteChange(place->first);
}

std::vector<std::string> ValueStore::KeysWith(std::string_view part) const {
    std::vector<std::string> found;
    for (const auto& [key, value] : values)
        if (key.find(part) != std::string::npos) found.push_back(key);
    return found;
}

void ValueStore::Rename(std::string_view key, std::string_view newKey) {
    const auto place = values.find(key);
    if (place == values.end() || key == newKey) return;
    Set(newKey, place->second);
    DeleteKey(key);
}

void ValueStore::DeleteKey(std::string_view key) {
    const auto place = values.find(key);
    if (place == values.end()) return;
    Remember(key);
    const std::string name = place->first;
    values.erase(place);
    WriteChange(name);
}

void ValueStore::DeleteAll() {
    constexpr const char* All = "DELETE FROM stored";
    if (!Try(All)) {
        Checkpoint();  // this may make room on a full disk
        Execute(database.get(), All);
    }
    values.clear();
    waiting.clear();
}

bool ValueStore::Together(const std::function<void()>& change) {
    const bool isPart = std::exchange(isTogether, true);  // of an outer one, which writes it
    Former outer = std::exchange(former, {});
    const std::set<std::string> waitingBefore = waiting;
    try {
        change();
    } catch (...) {
        PutBack(former);
        former = std::move(outer);
        waiting = waitingBefore;  // everything else is as it is in the file
        isTogether = isPart;
        throw;
    }
    isTogether = isPart;
    if (isPart) outer.merge(former);
    former = std::move(outer);
    if (isPart) return true;
    const bool isWritten = WriteWaiting();
    if (!isWritten) LogError(fmt::format("{} values cannot be written yet", waiting.size()));
    return isWritten && isLasting;
}

std::function<void()> ValueStore::TogetherWithUndo(const std::function<void()>& change) {
    Former replaced;
    const bool isWritten = Together([&] {
        change();
        replaced = former;
    });
    const auto undo = [this, replaced = std::move(replaced)] { Together([&] { PutBack(replaced); }); };
    if (isWritten) return undo;
    undo();
    throw std::runtime_error("the values cannot be written");
}

void ValueStore::PutBack(const Former& replaced) {
    for (const auto& [key, value] : replaced)
        if (value)
            Set(key, *value);
        else
            DeleteKey(key);
}

void ValueStore::Remember(std::string_view key) {
    if (!isTogether || former.contains(key)) return;
    const auto place = values.find(key);
    former.emplace(key, place == values.end() ? std::optional<Value>() : place->second);
}

void ValueStore::WriteChange(const std::string& key) {
    if (waiting.empty() && !isTogether && Write(key)) return;
    const bool isFirst = waiting.empty();
    const std::string reason = sqlite3_errmsg(database.get());
    waiting.insert(key);
    if (!isTogether && !WriteWaiting() && isFirst)
        LogError(fmt::format("Values cannot be written, beginning with {}: {}", key, reason));
}

bool ValueStore::Write(const std::string& key) {
    const auto place = values.find(key);
    sqlite3_stmt* statement = place == values.end() ? remove.get() : set.get();
    Bind(statement, 1, key);
    if (place != values.end()) {
        const Value& value = place->second;
        if (const auto* whole = std::get_if<std::int64_t>(&value)) sqlite3_bind_int64(statement, 2, *whole);
        if (const auto* real = std::get_if<float>(&value)) sqlite3_bind_double(statement, 2, *real);
        if (const auto* text = std::get_if<std::string>(&value)) Bind(statement, 2, *text);
    }
    sqlite3_step(statement);
    return sqlite3_reset(statement) == SQLITE_OK;
}

bool ValueStore::Try(const char* sql) const {
    return sqlite3_exec(database.get(), sql, nullptr, nullptr, nullptr) == SQLITE_OK;
}

// Writes all waiting changes as one, so that the file never has half of what belongs together. If the disk is full, the
// earlier changes are moved from the log to the file first, and the new ones get their room in the log.
bool ValueStore::WriteWaiting() {
    const auto write = [this] {
        const bool isWritten =
            Try("BEGIN") && std::ranges::all_of(waiting, [this](auto& key) { return Write(key); }) && Try("COMMIT");
        if (!isWritten) Try("ROLLBACK");
        return isWritten;
    };
    const bool isWritten = waiting.empty() || write() || (Checkpoint() && write());
    if (isWritten) waiting.clear();
    return isWritten;
}

// Moves all changes from the log to the file itself. The next change then begins at the start of the log and uses its
// room again.
bool ValueStore::Checkpoint() const {
    return sqlite3_wal_checkpoint_v2(database.get(), nullptr, SQLITE_CHECKPOINT_RESTART, nullptr, nullptr) == SQLITE_OK;
}

// Setting the version is a change that makes the log begin at its start again. A log that is this short takes no time
// to read when the game starts next.
void ValueStore::Flush() {
    if (!WriteWaiting()) LogError(fmt::format("{} values still cannot be written", waiting.size()));
    if (!Checkpoint() || !Try("PRAGMA user_version = 1"))
        LogError(fmt::format("Stored values were not flushed: {}", sqlite3_errmsg(database.get())));
}
