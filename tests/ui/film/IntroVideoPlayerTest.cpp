#include "foundation/base/AssetReader.h"
#include "foundation/base/AuthoredConfiguration.h"
#include "foundation/base/Provided.h"
#include "runtime/film/FilmWriter.h"
#include "server/ServerConfigManager.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/OwnFolder.h"
#include "tests/support/shell/ScreenStage.h"
#include "ui/film/CustomVideoPlayer.h"
#include "ui/film/IntroVideoPlayer.h"
#include "ui/film/Popup_VideoPlayerController.h"

namespace {

// The game's own film player, with a film of two seconds.
struct IntroVideoPlayerTest : testing::Test {
    IntroVideoPlayerTest() {
        FilmWriter writer(folder.Path() / "film.webm", {.width = 160, .height = 90, .frameRate = 30});
        for (int frame = 0; frame < 60; ++frame) {
            Picture picture(160, 90);
            for (int x = 0; x < 160; ++x)
                for (int y = 0; y < 90; ++y) picture.At(x, y)[x * 60 < frame * 160 ? 1 : 2] = 200;
            writer.AddPicture(picture);
        }
        writer.Finish();
        Configure(R"("timeOut": 1)", folder.name + "/film");
    }
    void Configure(const std::string& more, const std::string& path) {
        stage.assets.texts["film"] =
            R"({"$type": "IntroVideoPlayerConfigurer", "videoPlayer": "Zoror3.Main.VideoPlayer.CustomVideoPlayer", "introVideoLocalizedPath": ")" +
            path + "\", " + more + "}";
        configuration = Load<AuthoredConfiguration>("film");
        configuration->RegisterSelf(stage.configurations);
    }
    void Play() {
        film->Play({stage.scheduler, [this](bool hasPlayed) { reported += hasPlayed ? "played; " : "failed; "; }});
        Step(1);
    }
    void Step(int frames) {
        for (int i = 0; i < frames; ++i) {
            stage.scheduler.AdvanceTime(1 / 60.f);
            stage.Step();
        }
    }
    bool IsShown() { return stage.manager->GetPopup<Popup_VideoPlayerController>() || stage.manager->CurrentPopup(); }

    const OwnFolder folder{"film"};
    ScreenStage stage;
    Provided<ServerConfigManager> config{0};
    std::unique_ptr<AuthoredConfiguration> configuration;
    Provided<IntroVideoPlayer> film{true};
    std::string reported;
};

TEST_F(IntroVideoPlayerTest, PlaysToItsEndAndReportsOnce) {
    Play();
    Step(60);
    EXPECT_TRUE(IsShown());
    EXPECT_EQ(reported, "");
    Step(80);
    EXPECT_EQ(reported, "played; ");
    EXPECT_FALSE(IsShown());
    Step(60);
    EXPECT_EQ(reported, "played; ");
}

TEST_F(IntroVideoPlayerTest, CanBePausedAndScrubbed) {
    Play();
    Step(10);
    FilmPlayer& player = stage.manager->GetPopup<Popup_VideoBlackUnderlay>()->Film();
    stage.Tap("pauseButton");
    const std::int64_t paused = player.Frame();
    Step(60);
    EXPECT_EQ(player.Frame(), paused);
    stage.Tap("playButton");
    EXPECT_TRUE(player.IsPlaying());
    stage.Touch("progressPresentation");
    EXPECT_NEAR(double(player.Frame()), 30, 1);
    EXPECT_FALSE(player.IsPlaying());
    Input::Release(0, Input::Position());
    Step(1);
    EXPECT_TRUE(player.IsPlaying());
    stage.Tap("stepForwardButton");
    Step(2);
    EXPECT_EQ(reported, "played; ");
}

TEST_F(IntroVideoPlayerTest, ServerMayAllowOnlyToSkipIt) {
    config->Take(R"({"config": {"introVideoPlayerServerConfig": {"controlOptions": 1}}})");
    Play();
    Step(10);
    for (const char* control : {"pauseButton", "playButton", "stepForwardButton", "progressPresentation"})
        EXPECT_FALSE(Scenes::FindNode(control)->IsActive()) << control;
    stage.Tap("skipButton");
    Step(2);
    EXPECT_EQ(reported, "played; ");
}

TEST_F(IntroVideoPlayerTest, PlaysTheFallbackFilmOrReportsFailure) {
    Configure(R"("needFallbackPlayer": true, "fallbackVideoPlayer": "Zoror3.Main.VideoPlayer.CustomVideoPlayer",
              "introFallbackVideoLocalizedPath": ")" +
                  folder.name + "/film\"",
              "films/missing");
    ExpectError("films/missing");
    Play();
    Step(200);
    EXPECT_EQ(reported, "played; ") << "fallback film is played instead of a missing one";

    Configure(R"("timeOut": 1)", "films/missing");
    ExpectError("films/missing");
    Play();
    Step(2);
    EXPECT_EQ(reported, "played; failed; ");
    EXPECT_FALSE(IsShown());

    Configure(R"("timeOut": 1)", folder.name + "/film");
    Play();
    stage.manager->ClosePopup(true);  // happens when the game moves to another screen
    Step(5);
    EXPECT_EQ(reported, "played; failed; failed; ");
}

}  // namespace
