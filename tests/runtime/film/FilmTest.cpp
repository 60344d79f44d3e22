/*
 * Writes a short film to disk, then reads it back as pictures, as sound and through the player
 * that runs on the game's clock. The fixture makes the film anew for each test and deletes it
 * afterwards. Colours tell which second a picture belongs to, and the length and loudness of the
 * sound tell whether the right part was read.
 */
#include <cmath>

#include "runtime/drawing/Picture.h"
#include "runtime/film/FilmPlayer.h"
#include "runtime/film/FilmWriter.h"
#include "runtime/sound/Sounds.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/runtime/Stage.h"

namespace {

namespace fs = std::filesystem;

// A film of three seconds with a tone: one second red, one green, one blue.
struct FilmTest : testing::Test {
    FilmTest() {
        fs::create_directories(folder / "films");
        FilmWriter writer(folder / "films/colours.webm",
                          {.width = 64, .height = 36, .frameRate = 30, .soundRate = 48000});
        for (int frame = 0; frame < 90; ++frame) {
            Picture picture(64, 36);
            // Frame / 30 is the second, 0 to 2, and so the channel to fill; channel 3 is opacity.
            for (int y = 0; y < 36; ++y)
                for (int x = 0; x < 64; ++x) picture.At(x, y)[frame / 30] = picture.At(x, y)[3] = 255;
            writer.AddPicture(picture);
            std::vector<float> tone;
            // One picture lasts 48000 / 30 = 1600 sound frames. Growing by two adds the same value
            // for left and right.
            for (int i = 0; i < 1600; ++i) tone.resize(tone.size() + 2, std::sin(float(i) * 0.05f) / 4);
            writer.AddSound(tone);
        }
        writer.Finish();
    }
    ~FilmTest() override { fs::remove_all(folder); }

    // The process number keeps test processes that run at the same time out of each other's
    // folder.
    const fs::path folder = fs::temp_directory_path() / ("film-test-" + std::to_string(getpid()));
};

// Returns '-' if the film has no new picture to give. Otherwise the strongest channel of the first
// pixel chooses the letter, so small changes from compression do not matter.
char ColourAt(Film& film, double seconds) {
    std::vector<std::uint8_t> pixels(std::size_t(film.Width()) * film.Height() * 4);
    if (!film.ReadPicture(seconds, pixels.data())) return '-';
    return "RGB"[std::max_element(pixels.begin(), pixels.begin() + 3) - pixels.begin()];
}

TEST_F(FilmTest, ReturnsTheFrameDueAtAnyTime) {
    Film film(folder / "films/colours.webm");
    EXPECT_EQ(film.FrameCount(), 90);
    EXPECT_NEAR(film.FrameRate(), 30, 0.01);
    std::string seen;
    // At 0.001 the first frame is still due, so nothing new is read. The later steps back, from
    // 2.9 to 0.5 and from 2.5 to 1.5, need pictures from before the last one.
    for (const double time : {0.0, 0.001, 0.9, 1.02, 2.9, 0.5, 2.5, 1.5}) seen += ColourAt(film, time);
    EXPECT_EQ(seen, "R-RGBRBG");
}

TEST_F(FilmTest, SoundCanStartAtAnyTime) {
    const Film film(folder / "films/colours.webm");
    for (const double from : {0.0, 2.0}) {
        const std::unique_ptr<SoundFeed> sound = film.OpenSound(from);
        ASSERT_TRUE(sound);
        std::int64_t frames = 0, loudest = 0;
        for (;;) {
            const std::vector<std::int16_t> samples = sound->Read(5000, false);
            if (samples.empty()) break;
            frames += std::ssize(samples) / 2;
            for (const std::int16_t sample : samples) loudest = std::max<std::int64_t>(loudest, sample);
        }
        EXPECT_NEAR(double(frames) / sound->Rate(), 3 - from, 0.05);
        // The tone reaches a quarter of full loudness: 32767 / 4 is about 8192.
        EXPECT_NEAR(double(loudest), 8000, 1500);
        sound->GoTo(0.5f);
        // Time in GoTo counts from where the feed was opened: a feed from second 2 has 0.5 seconds
        // left after it. The amount asked for covers what remains in both turns.
        EXPECT_NEAR(double(sound->Read(5 * sound->Rate(), false).size()) / 2 / sound->Rate(), 2.5 - from, 0.05);
    }
}

TEST_F(FilmTest, FollowsTheGameClockAndStopsOnItsLastFrame) {
    Stage stage(Stage::Show::Pictures, folder);
    Node& node = stage.Root().AddChild("film");
    node.SetSize({320, 180});
    FilmPlayer& player = node.AddScript<FilmPlayer>();
    // -1 means that no frame is shown yet; opening a film does not change that, the first step
    // after Play does.
    EXPECT_EQ(player.Frame(), -1);
    ExpectError("films/none");
    EXPECT_FALSE(player.Open("films/none"));
    EXPECT_EQ(player.FrameCount(), 0);

    ASSERT_TRUE(player.Open("films/colours"));
    EXPECT_EQ(player.Frame(), -1);
    player.Play();
    stage.Step();
    EXPECT_EQ(player.Frame(), 0);
    stage.Run(1.5f);
    EXPECT_NEAR(double(player.Frame()), 45, 1);
    stage.SavePicture("film");
    player.Pause();
    const std::int64_t paused = player.Frame();
    stage.Run(1);
    EXPECT_EQ(player.Frame(), paused);
    // Frames out of range are moved to the nearest end: -3 becomes 0, and 90, one past the last,
    // becomes 89.
    player.SetFrame(-3);
    EXPECT_EQ(player.Frame(), 0);
    player.Play();
    player.SetFrame(90);
    stage.Step();
    EXPECT_EQ(player.Frame(), 89);
    stage.Run(1);
    EXPECT_EQ(player.Frame(), 89);
}

}  // namespace
