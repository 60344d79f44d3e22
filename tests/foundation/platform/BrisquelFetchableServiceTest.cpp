/*
 * Tests the loading of downloadable assets at two levels. The splash tests use a fake source whose
 * answers the test gives by hand, to follow when a splash is fetched and when it may be shown. The
 * web tests run the real downloader against a local server and a temporary directory, and cover
 * catalogues, folder versions, failed downloads and use without a network. In both, results arrive
 * through delegates, so a test must first let the answer come in.
 */
#include <fmt/format.h>
#include <fstream>
#include <gtest/gtest.h>
#include <unistd.h>

#include "foundation/base/SequentialSortedTaskChain.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "foundation/platform/FetchableAssets.h"
#include "runtime/network/Web.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/TestServices.h"
#include "tests/support/runtime/Stage.h"

namespace fs = std::filesystem;

namespace {

// A source of assets that records what is fetched. The test gives its answers.
struct FakeAssets : FetchableAssets {
    // Nothing is answered here: the delegate is kept until the test calls it. A later request
    // overwrites the earlier delegate.
    void UpdateCatalogue(Delegate<bool> onDone) override { onCatalogue = std::move(onDone); }
    void Fetch(std::string_view assetRef, Delegate<bool> onDone) override {
        fetched.emplace_back(assetRef);
        onFetched = std::move(onDone);
    }
    Delegate<bool> onCatalogue;
    Delegate<bool> onFetched;
    std::vector<std::string> fetched;
};

struct SplashTest : testing::Test {
    // The service finds the main menu chain through the locator, so the chain must be registered
    // before a service is created.
    SplashTest() { ServiceLocator::Register(mainMenu); }

    // Asks for the splash screen. Returns the name of the new node, or "built-in" if the built-in one is to be shown.
    std::string Ask(BrisquelFetchableService& service) {
        // Stays in place if neither delegate is called, which tells a pending request from both
        // outcomes.
        answer = "nothing yet";
        service.InstantiateSplashScreen("Splash", stage.Root(),
                                        {stage.Root(), [this](Node& node) { answer = node.Name(); }},
                                        {stage.Root(), [this] { answer = "built-in"; }});
        return answer;
    }

    // Declared first and so destroyed last, after the objects that use the services.
    TestServices services;
    MainMenuTaskChainService mainMenu;
    Stage stage{Stage::Show::Nothing, "tests/foundation/platform/assets"};
    FakeAssets assets;
    std::string answer;
};

}  // namespace

TEST_F(SplashTest, IsShownAtTheNextStartOnceLoaded) {
    {
        BrisquelFetchableService first(assets);
        // False means that there is no new catalogue, in which case the splash is fetched as soon
        // as it is asked for.
        assets.onCatalogue(false);
        EXPECT_EQ(Ask(first), "built-in");
        ASSERT_EQ(assets.fetched.size(), 1u);
        assets.onFetched(false);
        EXPECT_EQ(Ask(first), "built-in") << "failed load of the splash is retried";
        ASSERT_EQ(assets.fetched.size(), 2u);
        // Success comes too late for this service, but is remembered beyond its lifetime.
        assets.onFetched(true);
    }
    // A second service object plays the part of the next start of the game.
    BrisquelFetchableService next(assets);
    // The result is not checked yet, because the node is created only after the fetch below has
    // been answered.
    Ask(next);
    assets.onFetched(true);
    EXPECT_EQ(answer, "Splash");
}

TEST_F(SplashTest, IsLoadedInTheMainMenuAfterTheCatalogueChanged) {
    BrisquelFetchableService service(assets);
    // With a changed catalogue, loading is left to the main menu chain.
    assets.onCatalogue(true);
    int ended = 0;
    const Delegate<> onEnd(assets, [&ended] { ++ended; });
    mainMenu.Execute(onEnd, {});
    EXPECT_TRUE(assets.fetched.empty()) << "nothing is loaded before a splash is requested";

    EXPECT_EQ(Ask(service), "built-in");
    EXPECT_TRUE(assets.fetched.empty()) << "splash is not loaded before the main menu opens";
    // Now that a splash has been requested, opening the menu fetches it. The chain ends although
    // the fetch is never answered, so a slow download does not hold up the menu.
    mainMenu.Execute(onEnd, {});
    EXPECT_EQ(assets.fetched, std::vector<std::string>{"Splash"});
    EXPECT_EQ(ended, 2);
}

namespace {

struct WebAssetsTest : testing::Test {
    WebAssetsTest() {
        // The first folder has two files that depend on each other. The second has a path that
        // leads out of the download directory, and nothing may be written there.
        files["/catalogue.json"] =
            R"({"folders": {"events/race": {"version": "1", "files": ["Lobby.json", "parts/car.json"]},
                            "../outside": {"version": "1", "files": ["a"]}}})";
        files["/events/race/Lobby.json"] = R"({"name": "first", "children": [{"base": "events/race/parts/car"}]})";
        files["/events/race/parts/car.json"] = R"({"size": [10, 10]})";
        server.answer = [this](const std::string& request) {
            // Takes the path from the request line: in "GET /catalogue.json HTTP/1.1" it starts
            // after the 4 characters of "GET " and ends at the next space.
            const std::string path = request.substr(4, request.find(' ', 4) - 4);
            const auto file = files.find(path);
            if (file == files.end()) return std::string("HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n");
            return fmt::format("HTTP/1.1 200 OK\r\nContent-Length: {}\r\n\r\n{}", file->second.size(), file->second);
        };
    }
    ~WebAssetsTest() override { fs::remove_all(kept); }

    // Runs until the request is answered, and returns the answer.
    template <class Request>
    bool Wait(Request request) {
        // Empty until the answer comes, so that a false answer is not mistaken for none.
        std::optional<bool> told;
        request(Delegate<bool>(stage.Root(), [&told](bool answer) { told = answer; }));
        // The answer must not arrive during the request itself.
        EXPECT_FALSE(told);
        // Server and client share this thread, so each needs its turn to make progress. Time also
        // moves by 0.01 seconds a round, which lets time limits run out when the server gives no
        // useful answer.
        while (!told) {
            server.Poll();
            web.Poll();
            services.scheduler.AdvanceTime(0.01f);
        }
        return *told;
    }
    bool Update(WebAssets& assets) {
        return Wait([&](Delegate<bool> onDone) { assets.UpdateCatalogue(onDone); });
    }
    // Gives events/race version 2 on the server and loads the new catalogue. Only the first "1" in
    // the text is replaced, so the other folder keeps its version. It works once per test, as no
    // second search for the race version would find it.
    void Renew(WebAssets& assets) {
        std::string& catalogue = files["/catalogue.json"];
        catalogue.replace(catalogue.find("\"1\""), 3, "\"2\"");
        Update(assets);
    }
    bool Fetch(WebAssets& assets, std::string_view path) {
        return Wait([&](Delegate<bool> onDone) { assets.Fetch(path, onDone); });
    }

    TestServices services;
    Stage stage{Stage::Show::Nothing, "tests/foundation/platform/assets"};
    LoopbackServer server;
    std::map<std::string, std::string> files;
    Web web;
    // The process id keeps test runs that take place at the same time apart.
    const fs::path kept = fs::temp_directory_path() / ("fetched-" + std::to_string(getpid()));
};

}  // namespace

TEST_F(WebAssetsTest, DownloadsWholeFoldersOnce) {
    {
        WebAssets assets(web, server.Url(""), kept);
        EXPECT_TRUE(Update(assets));
        EXPECT_FALSE(Update(assets)) << "catalogue has not changed";
        EXPECT_TRUE(Fetch(assets, "Splash")) << "asset that came with the game is available";
        EXPECT_FALSE(Fetch(assets, "events/race/Missing"));

        const Ptr<const Template> lobby = Template::Find("events/race/Lobby");
        ASSERT_TRUE(lobby);
        const Ptr<Node> placed = lobby->Place(stage.Root());
        ASSERT_TRUE(placed);
        // The size comes from parts/car.json, which shows that fetching Lobby brought the rest of
        // its folder too.
        EXPECT_EQ(placed->ChildAt(0).Size(), Vector2(10, 10));
    }
    // A new object with an unreachable server but the same directory has to manage with the
    // catalogue and files kept there.
    WebAssets offline(web, "http://127.0.0.1:1", kept);
    EXPECT_FALSE(Update(offline));
    const std::size_t asked = server.requests.size();
    EXPECT_TRUE(Fetch(offline, "events/race/Lobby"));
    EXPECT_EQ(server.requests.size(), asked);
}

// A new event's assets are needed as soon as the game starts, when the catalogue may not have arrived yet.
TEST_F(WebAssetsTest, FetchOfAnUnknownAssetWaitsForTheCatalogue) {
    WebAssets assets(web, server.Url(""), kept);
    // Started but not waited for, so the fetch below begins while the catalogue is still on its
    // way.
    assets.UpdateCatalogue({});
    EXPECT_TRUE(Fetch(assets, "events/race/Lobby"));
    // An empty answer brings no catalogue. The waiting fetch must then end with false instead of
    // waiting forever.
    server.answer = [](const std::string&) { return ""; };
    assets.UpdateCatalogue({});
    EXPECT_FALSE(Fetch(assets, "events/unheard-of/Lobby")) << "fetch of an unknown asset fails if no catalogue comes";
}

TEST_F(WebAssetsTest, IncompleteDownloadIsNotUsedAndResumesLater) {
    WebAssets assets(web, server.Url(""), kept);
    Update(assets);
    // Keeps the content for later. The entry must be erased as well, because an empty one would be
    // served as an empty file with status 200.
    const std::string car = std::exchange(files["/events/race/parts/car.json"], {});
    files.erase("/events/race/parts/car.json");
    EXPECT_FALSE(Fetch(assets, "events/race/Lobby"));
    // The folder does not appear under its own name until all its files are there.
    EXPECT_FALSE(fs::exists(kept / "events/race"));

    files["/events/race/parts/car.json"] = car;
    // Lobby.json has already arrived, so from here on a single request should complete the folder.
    server.requests.clear();
    EXPECT_TRUE(Fetch(assets, "events/race/Lobby"));
    EXPECT_EQ(server.requests.size(), 1u) << "only the missing file is requested again";
    EXPECT_FALSE(fs::exists(kept.parent_path() / "outside"));
}

TEST_F(WebAssetsTest, OldVersionIsUsedUntilTheNewOneIsDownloaded) {
    WebAssets assets(web, server.Url(""), kept);
    Update(assets);
    EXPECT_TRUE(Fetch(assets, "events/race/Lobby"));
    Renew(assets);
    const auto network = std::exchange(server.answer, [](const std::string&) { return "no answer"; });
    // The new version cannot be loaded, and the fetch succeeds with the old one.
    EXPECT_TRUE(Fetch(assets, "events/race/Lobby"));
    server.answer = network;
    server.requests.clear();
    EXPECT_TRUE(Fetch(assets, "events/race/Lobby"));
    // The failed attempt did not mark the new version as present: both of its files are requested
    // now.
    EXPECT_EQ(server.requests.size(), 2u);
}

TEST_F(WebAssetsTest, LoadsTheOldVersionWhenTheNewOneIsSlow) {
    MainMenuTaskChainService mainMenu;
    ServiceLocator::Register(mainMenu);
    WebAssets assets(web, server.Url(""), kept);
    // The old version must be on disk before Renew announces the new one, otherwise there would be
    // nothing to fall back on.
    Update(assets);
    Fetch(assets, "events/race/Lobby");
    Renew(assets);
    server.answer = [](const std::string&) { return ""; };
    BrisquelFetchableService service(assets);
    const FetchableLoad lobby = service.LoadAssetAsync("events/race/Lobby");
    // By now the service has stopped waiting for the new version and has loaded the old one.
    services.scheduler.AdvanceTime(3.1f);
    EXPECT_TRUE(lobby.Asset());
}

TEST_F(WebAssetsTest, LateSplashIsKeptForTheNextStart) {
    MainMenuTaskChainService mainMenu;
    ServiceLocator::Register(mainMenu);
    WebAssets assets(web, server.Url(""), kept);
    Update(assets);
    Fetch(assets, "events/race/Lobby");
    Renew(assets);
    BrisquelFetchableService service(assets);
    service.InstantiateSplashScreen("events/race/Lobby", stage.Root(), {}, {});
    // Lets the time for showing the splash pass before its download has finished.
    services.scheduler.AdvanceTime(3.1f);
    // Runs the server and client until the new version is there. The late download must still set
    // the flag checked below, which is what lets the next start use the splash.
    EXPECT_TRUE(Fetch(assets, "events/race/Lobby"));
    EXPECT_TRUE(PersistentBool("BrisquelFetchableService_IsSplashCachedFromLastCatalog").Get());
}

TEST_F(WebAssetsTest, CaptivePortalPageIsNotTakenForAFile) {
    WebAssets assets(web, server.Url(""), kept);
    Update(assets);
    // The status is 200 and the length of 6 matches "<html>", so neither shows that this is not
    // the requested file.
    const auto network = std::exchange(server.answer, [](const std::string&) {
        return "HTTP/1.1 200 OK\r\nContent-Type: text/html; charset=utf-8\r\nContent-Length: 6\r\n\r\n<html>";
    });
    EXPECT_FALSE(Fetch(assets, "events/race/Lobby"));

    server.answer = network;
    // The page was not stored in place of a file, so the same fetch works once the real server
    // answers.
    EXPECT_TRUE(Fetch(assets, "events/race/Lobby"));
    EXPECT_TRUE(Template::Find("events/race/Lobby"));
}
