/*
 * Runs a MusicManager on short sound files made for the test and follows the volume and clip of
 * its SoundSource over time. Scenes 0 and 1 have a clip each, and scene 2 has none. The tests
 * cover fades, requests that overtake each other, and the switches for music and effects, which
 * must outlast the manager.
 */
#include <filesystem>
#include <gtest/gtest.h>
#include <sndfile.h>

#include "foundation/base/DynamicConfigurer.h"
#include "kit/ValueType.h"
#include "runtime/sound/Sounds.h"
#include "shell/framework/MusicManager.h"
#include "tests/support/OwnFolder.h"
#include "tests/support/shell/ScreenStage.h"

namespace {

struct MusicManagerTest : testing::Test {
    MusicManagerTest() {
        for (const char* name : {"map", "level"}) {
            SF_INFO info{0, 100, 1, SF_FORMAT_WAV | SF_FORMAT_PCM_16, 0, 0};
            SNDFILE* file = sf_open((folder.Path() / name).replace_extension("wav").c_str(), SFM_WRITE, &info);
            // At 100 samples per second this is 30 s of silence, longer than a test runs.
            const std::vector<short> samples(30 * 100);
            sf_write_short(file, samples.data(), std::ssize(samples));
            sf_close(file);
        }
        const auto setClips = [this](MusicSettings& settings) { settings.clipDatas = {{{Map}}, {{Level}}, {}}; };
        configurer.AddConfigAction({configurer, setClips});
        // Must come before Add, so that the manager finds the clips when it starts.
        configurer.RegisterSelf(stage.configurations);
        music = Add();
    }

    MusicManager& Add() {
        const Ptr<const Template> source = Template::Find("../tests/shell/framework/assets/Music");
        MusicManager& added = *source->Place<MusicManager>(stage.Root());
        // Points to the newest manager's source, so a test that adds a second manager checks that
        // one.
        track = added.GetNode().Find<SoundSource>().Get();
        return added;
    }

    const OwnFolder folder{"music"};
    // These use folder.name and must therefore be declared after folder.
    const std::string Map = "../build/" + folder.name + "/map", Level = "../build/" + folder.name + "/level";
    ScreenStage stage;
    DynamicConfigurer<MusicSettings> configurer;
    Ref<MusicManager> music;
    Ref<SoundSource> track;
};

}  // namespace

TEST_F(MusicManagerTest, TracksFadeIntoEachOther) {
    EXPECT_EQ(track->Volume(), 0);
    music->StartSceneMusic(0, 2);
    EXPECT_EQ(track->Clip(), Map);
    stage.Run(0.5f);
    // Half of the 2 s is for fading in, so after 0.5 s the volume is half of its full 0.8.
    EXPECT_NEAR(track->Volume(), 0.4f, 0.03f);
    stage.Run(0.6f);
    EXPECT_FLOAT_EQ(track->Volume(), 0.8f);

    music->StartSceneMusic(1, 2);
    stage.Run(0.9f);
    // The old track takes the first second to fade out. The clip changes after that, between 0.9
    // and 1.1 s.
    EXPECT_EQ(track->Clip(), Map);
    stage.Run(0.2f);
    EXPECT_EQ(track->Clip(), Level);
    stage.Run(1);
    EXPECT_FLOAT_EQ(track->Volume(), 0.8f);
    music->StartSceneMusic(2, 2);  // this scene has no clips
    stage.Run(2);
    // A scene without clips lets the present music go on.
    EXPECT_EQ(track->Clip(), Level);
}

TEST_F(MusicManagerTest, LastRequestWinsWhileMusicFades) {
    music->StartSceneMusic(0, 2);
    stage.Run(0.5f);
    music->StartSceneMusic(1, 2);  // while the first one still fades in
    stage.Run(0.2f);
    music->StartSceneMusic(0, 2);
    music->StartSceneMusic(1, 2);
    music->MuteMusicForDuration(1, 0.5f, 0.5f);
    stage.Run(0.9f);
    // The mute silences the music while the tracks change, and afterwards the last track asked for
    // comes back at full volume.
    EXPECT_EQ(track->Volume(), 0);
    stage.Run(0.7f);
    EXPECT_EQ(track->Clip(), Level);
    EXPECT_FLOAT_EQ(track->Volume(), 0.8f);

    music->MuteMusicForDuration(1, 0, 0);
    int stops = 0;
    Living owner;
    music->StopMusic(0.5f, {owner, [&stops] { ++stops; }});  // the end of the mute must not bring it back
    stage.Run(2);
    EXPECT_EQ(track->Volume(), 0);
    EXPECT_EQ(stops, 1);
    music->StartSceneMusic(0, 0);
    stage.Step(3);
    EXPECT_FLOAT_EQ(track->Volume(), 0.8f);
    music->StopMusic(0.5f, {owner, [&stops] { ++stops; }});
    music->StartSceneMusic(0, 1);
    stage.Run(2);
    // The stop is overtaken by a new start, but its callback is still called.
    EXPECT_EQ(stops, 2);
    EXPECT_FLOAT_EQ(track->Volume(), 0.8f);
}

TEST_F(MusicManagerTest, RemembersWhetherMusicAndEffectsAreOn) {
    EXPECT_TRUE(music->IsMusicOn() && music->IsFxOn());
    music->StartSceneMusic(0, 0);
    music->SetMusicOn(false);
    music->SetFxOn(false);
    EXPECT_TRUE(track->IsPlaying() && track->IsMuted());
    EXPECT_EQ(Sounds::EffectVolume(), 0);

    // Set to full by hand, so the 0 below can only come from the new manager reading the stored
    // choice.
    Sounds::SetEffectVolume(1);
    music->GetNode().DestroyNow();
    music = Add();  // as at the next start of the game
    EXPECT_TRUE(track->IsMuted());
    EXPECT_EQ(Sounds::EffectVolume(), 0);
    music->SetMusicOn(true);
    EXPECT_FALSE(track->IsMuted());
    EXPECT_EQ(stage.store.GetInt("IsMusicOn"), 1);
    // The default of 1 shows that the 0 was really stored.
    EXPECT_EQ(stage.store.GetInt("IsFxOn", 1), 0);
}
