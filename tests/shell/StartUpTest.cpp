#include <unistd.h>

#include "runtime/network/Web.h"
#include "runtime/sound/SoundSource.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/shell/GameStage.h"
#include "ui/popups/Popup_PrivacyPolicy.h"

// The loading screen waits for them before the game itself exists.
TEST(StartUpTest, TimersAndWebAnswersArriveOnTheLoadingScreen) {
    MemoryStore store;
    GameStageServices services(store);
    Stage stage;
    services.startUp->Drive(stage.GetRuntime());
    LoopbackServer server;
    server.answer = [](const std::string&) { return "HTTP/1.1 200 OK\r\nContent-Length: 3\r\n\r\nyes"; };
    int calls = 0;
    ServiceLocator::Find<TimeScheduler>().Schedule(0.5f,
                                                   {ServiceLocator::Find<TimeScheduler>(), [&calls] { ++calls; }});
    const WebExchange asked = ServiceLocator::Find<Web>().Send({.url = server.Url("/time")});

    stage.Run(0.4f);
    EXPECT_EQ(calls, 0);
    stage.Run(0.2f);
    EXPECT_EQ(calls, 1);
    while (asked.IsRunning()) {
        server.Poll();
        stage.Step();
    }
    EXPECT_TRUE(asked.Answer().IsGood());
}

struct Failing : BasicTask {
    enum Way { Throws, GivesUp, NeverAnswers };
    explicit Failing(Way way) : way(way) {}
    void InternalExecute(Delegate<>, Delegate<> onAbort) override {
        if (way == Throws) throw std::runtime_error("broken");
        if (way == GivesUp) onAbort();
    }
    Way way;
};

TEST(StartUpTest, FailedTasksDoNotBlockTheStart) {
    MemoryStore store;
    GameStart start(store);
    using enum Failing::Way;
    for (const char* reason : {"broken", "it gave up", "no answer", "no answer", "no answer"}) ExpectError(reason);
    for (const Failing::Way way : {Throws, GivesUp, NeverAnswers, NeverAnswers, NeverAnswers})
        start.startUp->splashTasks->AddTask(std::make_shared<SplashTask>("test", std::make_unique<Failing>(way)));
    EXPECT_TRUE(start.LeadsToTheMap(SplashTask::Patience + 1 + 1 + 3))
        << "only the first silent task is waited for in full";
}

TEST(StartUpTest, OnlyTheFirstStartAsksForTheLanguage) {
    MemoryStore store;
    store.SetInt("_FirstTimePlay", 0);
    {
        GameStart first(store, Stage::Show::Pictures);
        first.device.language = "fa";
        EXPECT_FALSE(first.LeadsToTheMap(1));
        first.SavePicture("loading-first");
        EXPECT_TRUE(ServiceLocator::Find<LocalizationService>().IsPersian());
        first.Tap("english");
        EXPECT_EQ(ServiceLocator::Find<LocalizationService>().CurrentLanguageCode(), "en");
        first.Step(2);
        first.SavePicture("loading-first-en");
        first.Tap("confirmButton");
        EXPECT_TRUE(first.LeadsToTheMap(3));
    }
    GameStart second(store);
    EXPECT_TRUE(second.LeadsToTheMap(3));
}

TEST(StartUpTest, EachStartIsStoredAsASession) {
    MemoryStore store;
    for (const int number : {1, 2}) {
        GameStart start(store);
        start.Step(2);
        start.GetRuntime().SetFocused(false);
        EXPECT_EQ(store.GetInt("PlayerStats_CurrentSession"), number);
    }
}

TEST(StartUpTest, MissingAssetsAreDownloaded) {
    LoopbackServer server;
    server.answer = [](const std::string& request) {
        const std::string body = request.starts_with("GET /catalogue.json ")
                                     ? R"({"folders": {"fair": {"version": "1", "files": ["Lobby.json"]}}})"
                                     : R"({"name": "the fair"})";
        return fmt::format("HTTP/1.1 200 OK\r\nContent-Length: {}\r\n\r\n{}", body.size(), body);
    };
    MemoryStore store;
    GameStageServices services(store);
    services.startUp.reset();
    services.device.cacheFolder = std::filesystem::temp_directory_path() / fmt::format("looks-{}", getpid());
    services.assets.texts["configurations/FetchableAssets"] =
        fmt::format(R"({{"$type": "FetchableAssetsConfigurer", "url": "{}"}})", server.Url(""));
    services.startUp.emplace();
    Stage stage;
    services.startUp->Drive(stage.GetRuntime());
    const auto hasCome = [&] {
        const FetchableLoad lobby = ServiceLocator::Find<BrisquelFetchableService>().LoadAssetAsync("fair/Lobby");
        return stage.RunUntil(
            [&] {
                server.Poll();
                return bool(lobby.Asset());
            },
            0.2f);
    };
    EXPECT_TRUE(stage.RunUntil(hasCome, 5));
    std::filesystem::remove_all(services.device.cacheFolder);
}

TEST(StartUpTest, MusicPlaysDuringTheQuestionsOfTheFirstStart) {
    MemoryStore store;
    for (const char* key : {"_FirstTimePlay", "privacyPolicy"}) store.SetInt(key, 0);
    GameStart start(store);
    const auto hasMusic = [] {
        const SoundSource& music = *Scenes::FindNode("music")->Get<SoundSource>();
        return music.IsPlaying() && music.Volume() > 0;
    };
    EXPECT_FALSE(start.LeadsToTheMap(1));
    EXPECT_TRUE(hasMusic()) << "music plays while the language is asked for";
    start.Tap("confirmButton");
    ASSERT_TRUE(start.LeadsToTheMap(3));
    start.Run(1);
    EXPECT_TRUE(GameManager::Instance()->GetPopup<Popup_PrivacyPolicy>());
    EXPECT_TRUE(hasMusic()) << "music plays while consent is asked for";
}
