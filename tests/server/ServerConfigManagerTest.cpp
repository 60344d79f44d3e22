/*
 * Checks where a configuration block is read from: the built-in asset, the last answer that Take
 * accepted, or the one saved in an earlier run. The fixture registers its TimeManager before a
 * manager is built, and Start registers the manager, so that ServerConfig::Block answers from it.
 * The tests feed it JSON through Take and compare the blocks, the header data and the clock.
 */
#include <gtest/gtest.h>

#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "server/TimeManager.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"

namespace {

struct Settings {
    int price = 5;
    std::string text = "default";

    void Describe(Fields& field) {
        field("price", price);
        field("text", text);
    }
};

struct ServerConfigManagerTest : testing::Test {
    TestServices services;
    TimeManager time;
    std::unique_ptr<ServerConfigManager> manager;

    ServerConfigManagerTest() {
        services.assets.texts["server/config/settings"] = R"({"text": "built-in"})";
        ServiceLocator::Register(time);
    }
    // Replacing the manager leaves the stored data alone, so a second call with the same number
    // acts as a restart, and a call with another number as a game update.
    void Start(int versionCode = 7) {
        manager = std::make_unique<ServerConfigManager>(versionCode);
        ServiceLocator::Register(*manager);
    }
    static std::string Text() { return ServerConfig::Block<Settings>("settings").text; }
};

constexpr const char* Document = R"({"status": "UPDATE", "cohort": "blue", "serverTimeUtc": 1760000000,
    "links": {"instagram": "https://example.org/"}, "config": {"settings": {"price": 9}}})";

TEST_F(ServerConfigManagerTest, UsesTheBuiltInDocumentUntilAServerAnswers) {
    Start();
    EXPECT_EQ(Text(), "built-in");
    EXPECT_FALSE(manager->IsPlayerGotAtLeastOneServerData());
    // None of these has an object under config, so Take refuses each one and the built-in text
    // stays.
    for (const char* broken : {"", "<html>", "[]", "null", "{}", R"({"config": 5})"})
        EXPECT_FALSE(manager->Take(broken)) << broken;
    EXPECT_EQ(Text(), "built-in");

    EXPECT_TRUE(manager->Take(Document));
    EXPECT_EQ(services.recorded.Count<ServerConfigEvent>(), 1u);
    EXPECT_EQ(Text(), "default") << "field missing in the server's block is not taken from the built-in one";
    EXPECT_EQ(ServerConfig::Block<Settings>("settings").price, 9);

    Start();
    EXPECT_EQ(ServerConfig::Block<Settings>("settings").price, 9) << "server's document is kept after a restart";
    EXPECT_EQ(manager->Data().status, "UPDATE");
    EXPECT_EQ(manager->Data().cohort, "blue");
    EXPECT_EQ(manager->Data().links.instagram, "https://example.org/");

    Start(8);
    EXPECT_EQ(Text(), "built-in") << "built-in document is used again after a game update";
    EXPECT_EQ(manager->Data().status, "OK");
}

TEST_F(ServerConfigManagerTest, UsesTheBuiltInBlockWhenTheServerOmitsIt) {
    Start();
    for (const char* document : {R"({"config": {}})", R"({"config": {"settings": null}})"}) {
        EXPECT_TRUE(manager->Take(document));
        EXPECT_EQ(Text(), "built-in") << document;
    }
}

TEST_F(ServerConfigManagerTest, StoresTheCohortsBlocksInPlaceOfGeneralOnes) {
    Start();
    manager->Take(R"({"cohort": "blue", "config": {"clanServerConfig": {"price": 1, "text": "general"}},
        "cohortConfig": {"clanServerCohortConfig": {"isDataValid": true, "config": {"price": 2}}}})");
    // The first pass reads from the manager that took the answer, the second from one that Start
    // built anew. Price is 2 and text is "default", not "general", so the cohort's block replaces
    // the general one as a whole and is not merged into it.
    for (int run = 0; run < 2; ++run, Start()) {
        EXPECT_EQ(ServerConfig::Block<Settings>("clanServerConfig").price, 2);
        EXPECT_EQ(ServerConfig::Block<Settings>("clanServerConfig").text, "default");
    }
}

TEST_F(ServerConfigManagerTest, OnlyANewServerAnswerSetsTheClock) {
    Start();
    manager->Take(Document);
    EXPECT_EQ(time.GetCurrentServerUnixTime(), 1760000000);
    manager->Take(R"({"config": {}})");
    EXPECT_EQ(time.GetCurrentServerUnixTime(), 1760000000) << "answer without a time does not set the clock";
    EXPECT_EQ(services.store.GetString("serverTimeKey"), "1760000000");

    // Without this the clock would still count as synced from the first Take, and the check below
    // could not hold.
    time.MarkTimeNotSyncedWithServer();
    Start();
    EXPECT_FALSE(time.IsTimeSyncedWithServer());
}

TEST_F(ServerConfigManagerTest, ReportsInvalidFieldsAndUsesTheRest) {
    Start();
    manager->Take(R"({"config": {"settings": {"price": "much", "text": "new"}}})");
    // Describe names price before text, so the fault in price must not stop the reading of text.
    ExpectError("The server's settings has faults");
    EXPECT_EQ(Text(), "new");
}

}  // namespace
