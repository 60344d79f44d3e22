#include <AL/al.h>
#include <AL/alc.h>
#include <algorithm>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <sndfile.h>
#include <unistd.h>

#include "runtime/motion/Tween.h"
#include "runtime/sound/SoundSource.h"
#include "runtime/sound/Sounds.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/runtime/Stage.h"

namespace {
bool hasDevice = true;
}

// Replaces OpenAL's own function, to say whether the sound device is still there.
void alcGetIntegerv(ALCdevice*, ALCenum, ALCsizei, ALCint* value) { *value = hasDevice; }

namespace {

namespace fs = std::filesystem;

// The test's sounds have one constant value in both channels, so that the output is easy to check.
struct SoundTest : testing::Test {
    static constexpr float Level = 0.25f;

    SoundTest() {
        fs::create_directories(folder);
        Write("pop", 0.5f);
        Write("song", 12);
        source = stage.Root().AddChild("sound").AddScript<SoundSource>();
    }
    ~SoundTest() override { fs::remove_all(folder); }

    void Write(const std::string& name, float seconds) {
        SF_INFO info{};
        info.samplerate = SoundOutput::RenderedRate;
        info.channels = 2;
        info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
        SNDFILE* file = sf_open((folder / (name + ".wav")).c_str(), SFM_WRITE, &info);
        const std::vector<float> samples(std::size_t(seconds * float(info.samplerate)) * 2, Level);
        sf_write_float(file, samples.data(), sf_count_t(samples.size()));
        sf_close(file);
    }

    // Runs frames with their sound. Returns how loud the last one was, relative to the level of the clips.
    float Hear(float seconds) {
        float last = 0;
        for (int i = 0; i < int(seconds * 60 + 0.5f); ++i) {
            stage.Step();
            last = Sounds::Output().Render(SoundOutput::RenderedRate / 60).at(800);
        }
        return last / Level;
    }

    const fs::path folder = fs::temp_directory_path() / fmt::format("sound-test-{}", getpid());
    Stage stage{Stage::Show::Nothing, folder};
    Ptr<SoundSource> source;
};

TEST_F(SoundTest, IsFoundInTheBuildFolder) {
    SoundOutput output("assets", folder);
    const SoundClip* clip = output.Find("pop");
    ASSERT_TRUE(clip);
    EXPECT_NEAR(clip->length, 0.5f, 0.01f);
}

TEST_F(SoundTest, FollowsItsVolumeMuteAndPitch) {
    ASSERT_TRUE(Sounds::Output().Open(SoundOutput::To::Memory));
    source->SetVolume(0.5f);
    source->Play("pop");
    EXPECT_NEAR(Hear(0.1f), 0.5f, 0.01f);
    Sounds::SetEffectVolume(0.5f);
    EXPECT_NEAR(Hear(0.1f), 0.25f, 0.01f);
    source->SetMuted(true);
    EXPECT_NEAR(Hear(0.1f), 0, 0.01f);
    source->SetMuted(false);
    EXPECT_TRUE(source->IsPlaying());
    source->SetMusic(true);
    EXPECT_NEAR(Hear(0.1f), 0.5f, 0.01f);
    EXPECT_NEAR(Hear(0.3f), 0, 0.01f);
    EXPECT_FALSE(source->IsPlaying());

    source->SetMusic(false);
    Sounds::SetEffectVolume(1);
    source->SetPitch(2);
    source->PlayOnce("pop", 0.5f);
    source->PlayOnce("pop");
    EXPECT_NEAR(Hear(0.1f), 0.75f, 0.01f);
    Sounds::SetEffectsPaused(true);
    EXPECT_NEAR(Hear(1), 0, 0.01f);
    Sounds::SetEffectsPaused(false);
    EXPECT_NEAR(Hear(0.1f), 0.75f, 0.01f);
    EXPECT_NEAR(Hear(0.2f), 0, 0.01f) << "sound at twice the pitch takes half the time";
}

// Many tiles can land in the same frame.
TEST_F(SoundTest, PlaysOnceWhenStartedManyTimesInAFrame) {
    ASSERT_TRUE(Sounds::Output().Open(SoundOutput::To::Memory));
    for (int i = 0; i < 12; ++i) source->Play("pop");
    EXPECT_NEAR(std::ranges::max(Sounds::Output().Render(SoundOutput::RenderedRate / 60)), Level, 0.01f);
}

TEST_F(SoundTest, LongSoundsStreamAndLoop) {
    ASSERT_TRUE(Sounds::Output().Open(SoundOutput::To::Memory));
    source->SetMusic(true);
    source->SetLooping(true);
    source->Play("song");
    for (int second = 0; second < 15; ++second) EXPECT_NEAR(Hear(1), 1, 0.01f) << second;
    Sounds::Output().Render(3 * SoundOutput::RenderedRate);  // as if a frame had taken too long
    Hear(0.1f);
    EXPECT_NEAR(Hear(0.1f), 1, 0.01f);
    source->GetNode().SetActive(false);
    EXPECT_NEAR(Hear(0.1f), 0, 0.01f);
}

// A sound device disappears when headphones are unplugged.
TEST_F(SoundTest, ContinuesAfterTheSoundDeviceIsReplaced) {
    ASSERT_TRUE(Sounds::Output().Open(SoundOutput::To::Memory));
    source->SetMusic(true);
    source->Play("song");
    Hear(10.8f);
    source->PlayOnce("pop");
    EXPECT_NEAR(Hear(0.2f), 2, 0.01f);
    hasDevice = false;
    alListenerf(AL_GAIN, 0);  // what still plays on the old device is silent from now on
    stage.Step();
    hasDevice = true;
    EXPECT_NEAR(Hear(0.2f), 2, 0.01f);
    EXPECT_NEAR(Hear(0.3f), 1, 0.01f);
    EXPECT_NEAR(Hear(0.6f), 0, 0.01f);
}

TEST_F(SoundTest, ReadsNothingFromATruncatedFile) {
    SoundReader song(folder / "song.wav");
    fs::resize_file(folder / "song.wav", 44);  // only its header is left
    EXPECT_TRUE(song.Read(song.Rate(), true).empty());
}

TEST_F(SoundTest, KeepsItsTimingWithoutSoundOutput) {
    EXPECT_FLOAT_EQ(Sounds::LengthOf("pop"), 0.5f);
    source->SetClip("pop");
    source->Play(0.5f);
    stage.Run(0.95f);
    EXPECT_TRUE(source->IsPlaying());
    stage.Run(0.1f);
    EXPECT_FALSE(source->IsPlaying());

    source->SetLooping(true);
    source->Play();
    FadeVolume(*source, 0, 1).OnComplete({*source, [this] { source->Stop(); }});
    stage.Run(0.9f);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_LT(source->Volume(), 0.1f);
    stage.Run(0.2f);
    EXPECT_FALSE(source->IsPlaying());

    ExpectError("There is no sound missing");
    source->Play("missing");
    source->PlayOnce("missing");
    EXPECT_FALSE(source->IsPlaying());
}

}  // namespace
