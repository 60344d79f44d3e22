/*
 * Checks where the client gets its server addresses: a saved list, the built-in list of the
 * environment, or repositories asked in order over HTTP. Each test prepares the store and then
 * builds the service, because the addresses are chosen at construction. Downloads finish later,
 * while the game runs, and a valid list is saved for the next start.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "server/client/URLRepositoryService.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/client/OnlineGame.h"

namespace {

using testing::Contains;
using testing::HasSubstr;

struct URLRepositoryServiceTest : testing::Test {
    OnlineGame game;

    // Starts the service as the next start of the game would, with repositories at these paths on the test server.
    std::unique_ptr<URLRepositoryService> Start(const std::vector<std::string>& paths) {
        std::string repositories;
        for (const std::string& path : paths)
            repositories += fmt::format("{}\"{}\"", repositories.empty() ? "" : ", ", game.server.Url(path));
        game.services.assets.texts["addresses"] =
            fmt::format(R"({{"$type": "URLRepositoryConfigurer", "productionURLRepositories": [{}],
                "productionURLS": {{"JWTServer": "built-in"}}, "stageURLS": {{"JWTServer": "stage"}}}})",
                        repositories);
        game.Configure("addresses");
        return std::make_unique<URLRepositoryService>();
    }
    std::string Stored() { return game.services.store.GetString("GAME_SERVER_URLS"); }
};

TEST_F(URLRepositoryServiceTest, KeepsTheFirstValidAddressList) {
    // A saved list would be preferred to the built-in addresses expected below.
    game.services.store.DeleteAll();
    game.server.Next("GET /gone", {.status = 404});
    game.server.Next("GET /login", {.status = 200, .body = "<html>"});
    game.server.Next("GET /empty", {.status = 200, .body = R"({"error": "none"})"});
    RecordedLog log;
    const auto urls = Start({"/gone", "/login", "/empty", "/urls", "/never"});
    EXPECT_EQ(urls->CurrentUrls().JWTServer, "built-in");
    // Built-in addresses serve at once but are not saved, so they can't pass for a downloaded list
    // at the next start.
    EXPECT_EQ(Stored(), "");

    const std::string token = game.server.Url("/token/");
    game.RunUntil([&] { return urls->CurrentUrls().JWTServer == token; });
    // Three unusable answers and the valid one from "/urls" make four requests; "/never" is not
    // asked, since the search ends at the first valid list.
    EXPECT_EQ(game.server.requests.size(), 4u);
    // This start has no repositories, so the token can only come from the store.
    EXPECT_EQ(Start({})->CurrentUrls().JWTServer, token) << "address list is kept for the next start";
}

TEST_F(URLRepositoryServiceTest, PrefersStoredAddressesToBuiltInOnes) {
    game.services.store.SetString("GAME_SERVER_URLS", R"({"QuillmarkServer": "game"})");
    const auto urls = Start({});
    EXPECT_EQ(urls->CurrentUrls().QuillmarkServer, "game");
    // A saved list replaces the built-in one as a whole: an address it lacks stays empty and is
    // not filled in with "built-in".
    EXPECT_EQ(urls->CurrentUrls().JWTServer, "");

    RecordedLog log;
    game.services.store.SetString("GAME_SERVER_URLS", "<html>");
    // Changing the environment reads the saved list again. It is unreadable now, so the built-in
    // addresses of the new environment apply.
    urls->SetServerEnvironment(ServerEnvironment::Stage);
    EXPECT_EQ(urls->CurrentUrls().JWTServer, "stage");
    EXPECT_THAT(log.Take(), Contains(HasSubstr("Failed to deserialize saved URLs. Using default.")));
}

}  // namespace
