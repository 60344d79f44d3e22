#include <csignal>
#include <fmt/format.h>
#include <fstream>
#include <gmock/gmock.h>
#include <limits>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include "runtime/storage/ValueStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/FullDisk.h"

namespace {

namespace fs = std::filesystem;

struct ValueStoreTest : testing::Test {
    ValueStoreTest() { fs::remove_all(folder); }
    ~ValueStoreTest() override { fs::remove_all(folder); }

    // Makes changes in another process, which is killed after a thousand of them. Returns the number of the last change
    // that had been completed.
    int ChangeUntilKilled(void (*change)(ValueStore& store, int i)) const {
        int returned[2];
        if (pipe(returned) != 0) return -1;
        const pid_t player = fork();
        if (player == 0) {
            ValueStore store(file);
            for (int i = 0;; ++i) {
                change(store, i);
                if (write(returned[1], &i, sizeof i) != sizeof i) _exit(1);
            }
        }
        close(returned[1]);
        int last = 0;
        while (last < 1000 && read(returned[0], &last, sizeof last) == sizeof last) {
        }
        kill(player, SIGKILL);
        waitpid(player, nullptr, 0);
        while (read(returned[0], &last, sizeof last) == sizeof last) {
        }
        close(returned[0]);
        EXPECT_GE(last, 1000);
        return last;
    }

    const fs::path folder = fs::temp_directory_path() / fmt::format("value-store-test-{}", getpid());
    const fs::path file = folder / "data" / "values";
};

TEST_F(ValueStoreTest, KeepsValuesOfAllTypesAfterARestart) {
    const std::string persian = "سلام";
    {
        ValueStore store(file);
        store.SetInt("coins", std::numeric_limits<std::int64_t>::min());
        store.SetFloat("volume", 0.1f);
        store.SetString("نام", persian);
        store.SetString("", std::string("a\0b", 3));
        store.SetInt("gone", 1);
        store.SetInt("changed", 1);
        store.SetString("changed", "now a text");
        store.DeleteKey("gone");
        EXPECT_EQ(store.GetInt("changed", 7), 7);
    }
    ValueStore store(file);
    EXPECT_EQ(store.GetInt("coins"), std::numeric_limits<std::int64_t>::min());
    EXPECT_EQ(store.GetFloat("volume"), 0.1f);
    EXPECT_EQ(store.GetString("نام"), persian);
    EXPECT_EQ(store.GetString(""), std::string("a\0b", 3));
    EXPECT_EQ(store.GetString("changed"), "now a text");
    EXPECT_FALSE(store.HasKey("gone"));
    EXPECT_EQ(store.GetString("gone", "default"), "default");
    store.DeleteAll();
    EXPECT_FALSE(store.HasKey("coins"));
}

TEST_F(ValueStoreTest, KilledProcessLosesNoCompletedChange) {
    const int last = ChangeUntilKilled([](ValueStore& store, int i) { store.SetInt(fmt::format("key{}", i), i); });
    const ValueStore store(file);
    for (int i = 0; i <= last; ++i) ASSERT_EQ(store.GetInt(fmt::format("key{}", i), -1), i);
}

TEST_F(ValueStoreTest, ChangesMadeTogetherAreStoredAllOrNone) {
    const int last = ChangeUntilKilled([](ValueStore& store, int i) {
        store.Together([&] {
            store.SetInt("coins", i);
            store.SetInt("claimed", i);
        });
    });
    ValueStore store(file);
    const std::int64_t coins = store.GetInt("coins");
    EXPECT_GE(coins, last);
    EXPECT_EQ(store.GetInt("claimed"), coins);
    const auto failing = [&] {
        store.SetInt("coins", 0);
        store.SetInt("new", 1);
        throw std::runtime_error("no reward");
    };
    const fs::path written = file.string() + "-wal";
    const auto size = fs::file_size(written);
    EXPECT_THROW(store.Together(failing), std::runtime_error);
    EXPECT_EQ(store.GetInt("coins"), coins);
    EXPECT_FALSE(store.HasKey("new"));
    EXPECT_EQ(fs::file_size(written), size) << "failed change is never written to the file";
}

TEST_F(ValueStoreTest, FailedInnerChangeIsUndoneAlone) {
    std::optional<ValueStore> store(file);
    store->SetInt("coins", 5);
    store->Together([&] {
        store->SetInt("coins", 6);
        const auto failing = [&] {
            for (const char* key : {"coins", "badges"}) store->SetInt(key, 100);
            throw std::runtime_error("no reward");
        };
        EXPECT_THROW(store->Together(failing), std::runtime_error);
        store->SetInt("stars", 1);
    });
    store.emplace(file);
    EXPECT_EQ(store->GetInt("coins"), 6);
    EXPECT_EQ(store->GetInt("stars"), 1);
    EXPECT_FALSE(store->HasKey("badges"));
}

TEST_F(ValueStoreTest, UndoRestoresOldValuesAndKeepsLaterChanges) {
    ValueStore store(file);
    store.SetInt("coins", 5);
    store.SetInt("stars", 1);
    const auto undo = store.TogetherWithUndo([&] {
        store.SetInt("coins", 7);
        store.SetString("name", "Anna");
        store.DeleteKey("stars");
    });
    store.SetInt("lives", 3);
    undo();
    EXPECT_EQ(store.GetInt("coins"), 5);
    EXPECT_EQ(store.GetInt("stars"), 1);
    EXPECT_EQ(store.GetInt("lives"), 3);
    EXPECT_FALSE(store.HasKey("name"));
}

TEST_F(ValueStoreTest, UnusableFileIsSetAside) {
    fs::create_directories(file.parent_path());
    for (const char* name : {"values.unusable1", "values.unusable2"}) {
        const std::string content = fmt::format("no database, to become {}", name);
        std::ofstream(file) << content;
        ExpectError("cannot be used");
        ValueStore(file).SetInt("coins", 5);
        EXPECT_EQ(ValueStore(file).GetInt("coins"), 5);

        std::ifstream aside(file.parent_path() / name);
        EXPECT_EQ(std::string(std::istreambuf_iterator<char>(aside), {}), content);
    }

    rlimit usual{};
    getrlimit(RLIMIT_NOFILE, &usual);
    const int next = dup(STDIN_FILENO);
    close(next);
    const rlimit oneMore{static_cast<rlim_t>(next + 1), usual.rlim_max};  // one more file, but a store needs two
    setrlimit(RLIMIT_NOFILE, &oneMore);
    ExpectError("Values will be lost at the end");
    EXPECT_EQ(ValueStore(file).GetInt("coins"), 0);
    setrlimit(RLIMIT_NOFILE, &usual);
    EXPECT_EQ(ValueStore(file).GetInt("coins"), 5) << "file is kept if no other file can be opened either";
}

TEST_F(ValueStoreTest, SecondStoreForTheSameFileIsRefused) {
    ValueStore first(file);
    EXPECT_THROW(ValueStore{file}, std::runtime_error);
    first.SetInt("coins", 5);
    EXPECT_TRUE(first.Together([&first] { first.SetInt("stars", 1); }));
}

TEST_F(ValueStoreTest, SecretsAreReadableOnlyByTheOwner) {
    const mode_t usual = umask(0);
    fs::create_directories(file.parent_path());
    std::ofstream(file).flush();
    ValueStore store(file, ValueStore::Access::OwnerOnly);
    store.SetString("token", "secret");
    store.SetString("token", "newer");
    store.Flush();
    umask(usual);
    for (const auto& entry : fs::directory_iterator(file.parent_path())) {
        EXPECT_EQ(entry.status().permissions(), fs::perms::owner_read | fs::perms::owner_write) << entry.path();
        const std::string content(std::istreambuf_iterator<char>(std::ifstream(entry.path()).rdbuf()), {});
        EXPECT_EQ(content.find("secret"), content.npos) << entry.path();
    }
}

TEST_F(ValueStoreTest, ChangesDuringAFullDiskAreWrittenLater) {
    const std::string text(100'000, 'x');
    {
        ValueStore store(file);
        store.SetInt("before", 1);
        {
            const FullDisk full;
            ExpectError("cannot be written, beginning with text");
            store.SetString("text", text);
            EXPECT_EQ(store.GetString("text"), text);
            for (int i = 0; i < 2; ++i) ExpectError("values cannot be written yet");
            const auto change = [&store] { store.SetInt("before", 2); };
            EXPECT_THROW(store.TogetherWithUndo(change), std::runtime_error);
            EXPECT_EQ(store.GetInt("before"), 1) << "change with undo fails at once on a full disk";
        }
        store.Flush();
    }
    const ValueStore store(file);
    EXPECT_EQ(store.GetInt("before"), 1);
    EXPECT_EQ(store.GetString("text"), text);
}

TEST_F(ValueStoreTest, RepeatedChangesAreStoredOnAFullDisk) {
    {
        ValueStore store(file);
        for (int i = 0; i < 100; ++i) store.SetInt("coins", i);
    }
    const FullDisk full(fs::file_size(file.string() + "-wal"));
    const int last = ChangeUntilKilled([](ValueStore& store, int i) { store.SetInt("coins", i); });
    EXPECT_GE(ValueStore(file).GetInt("coins"), last);
}

TEST_F(ValueStoreTest, NewKeysAreStoredOnAFullDisk) {
    {
        ValueStore store(file);
        for (int i = 0; i < 3000; ++i) store.SetInt("key " + std::to_string(i), i);
    }
    fs::remove(file.string() + "-wal");  // everything in it has been moved into the main file
    const FullDisk full(fs::file_size(file));
    static const auto key = [](int i) { return "new key " + std::to_string(i % 100); };
    const int last = ChangeUntilKilled([](ValueStore& store, int i) { store.SetInt(key(i), i); });
    EXPECT_GE(ValueStore(file).GetInt(key(last)), last);
}

// A hole in a file counts towards its length but reserves no space on the disk.
TEST_F(ValueStoreTest, FileOfAnEarlierVersionReservesDiskSpace) {
    ValueStore(file).SetInt("coins", 1);
    fs::resize_file(file, 4096);
    ValueStore(file).SetInt("coins", 2);
    struct stat now{};
    ASSERT_EQ(stat(file.c_str(), &now), 0);
    EXPECT_GE(now.st_blocks * 512, 200'000);
    EXPECT_EQ(ValueStore(file).GetInt("coins"), 2);
}

}  // namespace
