/*
 * Plays the clips of a bird figure on a Rig and checks poses, completions, fades, tracks and
 * skins. The fixture registers the sprites and loads the rig file, then the tests move time
 * forward with the stage and read the parts' angles and pictures. A Listener collects the names of
 * events and completions in the order in which they arrive. Completions that Play causes are held
 * back until the next step, so the tests step the stage before they look for them.
 */
#include <gmock/gmock.h>

#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Rig.h"
#include "runtime/templates/Reaction.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/runtime/Stage.h"

namespace {

using testing::ElementsAre;

// One Note makes a delegate that records a fixed name, for completions. The other records the name
// it is called with, for rig events. Both are owned by the listener.
struct Listener : virtual Living {
    std::vector<std::string> heard;
    Delegate<> Note(const char* name) {
        return {*this, [this, name] { heard.emplace_back(name); }};
    }
    Delegate<std::string> Note() {
        return {*this, [this](const std::string& name) { heard.push_back(name); }};
    }
};

struct RigTest : testing::Test {
    RigTest() {
        // Every picture is 20 by 10. The names with "-red" belong to a skin and "eye-shut" is a
        // picture the idle clip switches to.
        for (const char* name : {"tail", "body", "body-red", "wing", "head", "head-red", "eye", "eye-shut"})
            stage.GetRuntime().Sprites().Add(std::string("figures/bird/") + name, Picture(20, 10));
        Node& node = stage.Root().AddChild("bird");
        rig = node.AddScript<Rig>();
        rig->SetFile("figures/bird");
    }
    float Turn(std::string_view part) { return rig->Part(part)->Angle(); }

    Stage stage;
    Ptr<Rig> rig;
    Listener listener;
};

TEST_F(RigTest, PlaysClipsRelativeToTheRestPose) {
    EXPECT_EQ(rig->Part("eye")->Parent(), rig->Part("head"));
    // The part is half as large as its 20 by 10 picture.
    EXPECT_EQ(rig->Part("body")->Size(), Vector2(10, 5));
    rig->Play("idle", {.loop = true});
    stage.Run(1.2f);
    EXPECT_NEAR(Turn("head"), 8, 0.01f);
    // Clips add to the rest pose: the tail rests at -14 and the clip swings it by up to 6 from
    // there.
    EXPECT_NEAR(Turn("tail"), -14 + 6 * Eased(Ease::InOutSine, 0.8f), 0.1f);
    rig->Part("head")->SetAngle(30);  // code turns the head while the clip holds it still
    stage.Run(0.1f);
    EXPECT_EQ(Turn("head"), 30);
    stage.Run(1);
    EXPECT_EQ(Turn("head"), 30) << "angle set by code is the new rest pose";
    EXPECT_EQ(rig->Part("eye")->Get<Image>()->SpritePath(), "figures/bird/eye-shut");
    stage.Run(1);
    // 1.2 + 0.1 + 1 + 1 = 3.3 seconds were played, and looping has taken off the 3 whole ones.
    EXPECT_NEAR(rig->Time(), 0.3f, 0.02f);

    rig->Play("hop");
    EXPECT_EQ(Turn("tail"), -14) << "part that the new clip does not move returns to rest";
    EXPECT_EQ(rig->Part("eye")->Get<Image>()->SpritePath(), "figures/bird/eye");
    EXPECT_NEAR(rig->Part("body")->Scale().y, 0.85f, 0.001f) << "first frame of the clip shows at once";
}

TEST_F(RigTest, EachCompletionIsCalledOnce) {
    const Connection events = rig->EventHappened.Connect(listener.Note());
    rig->Play("idle", {.loop = true}, listener.Note("idle done"));
    // Replacing idle ends it, so its completion becomes due although a looping clip has no end of
    // its own.
    rig->Play("hop", {}, listener.Note("hop done"));
    // The queued clip starts 0.2 seconds after the hop before it has ended.
    rig->Queue("hop", 0.2f, {}, listener.Note("second done"));
    EXPECT_TRUE(listener.heard.empty());
    stage.Step();
    EXPECT_THAT(listener.heard, ElementsAre("idle done"));
    // The hop ends within this time. Its "landed" event comes before its completion.
    stage.Run(0.62f);
    EXPECT_THAT(listener.heard, ElementsAre("idle done", "landed", "hop done"));
    EXPECT_EQ(rig->PlayingClip(), "");
    stage.Run(0.2f);
    EXPECT_EQ(rig->PlayingClip(), "hop");
    stage.Run(0.7f);
    EXPECT_THAT(listener.heard, ElementsAre("idle done", "landed", "hop done", "landed", "second done"));
    listener.heard.clear();

    ExpectError("has no clip fly");
    // A clip that does not exist reports an error but still calls its completion in the next step,
    // so a caller that waits for it does not hang.
    rig->Play("fly", {}, listener.Note("no such clip"));
    EXPECT_TRUE(listener.heard.empty());
    stage.Step();
    EXPECT_THAT(listener.heard, ElementsAre("no such clip"));

    // The rig is hidden and then destroyed with one clip playing and one queued. Each completion
    // is still called once, even for the clip that never began.
    rig->Play("hop", {}, listener.Note("gone"));
    rig->Queue("idle", 0, {}, listener.Note("never begun"));
    rig->GetNode().SetActive(false);
    stage.Run(0.1f);
    rig->GetNode().Destroy();
    stage.Step(2);
    EXPECT_THAT(listener.heard, ElementsAre("no such clip", "gone", "never begun"));
}

TEST_F(RigTest, CallbacksMayPlayClipsAndDestroyTheRig) {
    // The first completion starts another clip from within the rig's own update. The second
    // destroys the rig at once and then throws, so the rig must not touch itself after a callback
    // returns or fails. At double speed the second hop takes half as long, and both fit into the
    // second run below.
    rig->Play("hop", {}, {listener, [this] {
                              rig->Play("hop", {.speed = 2}, {listener, [this] {
                                                                  rig->GetNode().DestroyNow();
                                                                  throw std::runtime_error("enough");
                                                              }});
                          }});
    ExpectError("enough");
    stage.Run(1);
    EXPECT_FALSE(Scenes::FindNode("bird"));
}

TEST_F(RigTest, FadesBetweenClipsAndCombinesTracks) {
    rig->Play("idle", {.loop = true});
    stage.Run(1.2f);
    // The hop leaves the head at rest, so the fade takes it from idle's 8 degrees to 0: 4 after
    // half of the 0.2 seconds, 0 when the fade is over.
    rig->Play("hop", {.fade = 0.2f});
    EXPECT_NEAR(Turn("head"), 8, 0.01f);
    stage.Run(0.1f);
    EXPECT_NEAR(Turn("head"), 4, 0.5f);
    stage.Run(0.15f);
    EXPECT_EQ(Turn("head"), 0);

    rig->Play("idle", {.loop = true});
    // A clip on another track does not replace idle. The hop does not move the head, so idle's 8
    // degrees remain.
    rig->Play("hop", {.track = 1});
    stage.Run(1.2f);
    EXPECT_NEAR(Turn("head"), 8, 0.01f);
    // Rest takes effect at once, without a step in between.
    rig->Rest();
    EXPECT_EQ(Turn("head"), 0);
    EXPECT_EQ(rig->GetNode().Position(), Vector3());
    EXPECT_FALSE(stage.Step(3)) << "nothing is redrawn while the rig rests";
}

TEST_F(RigTest, ChangesSkins) {
    rig->GetNode().AddScript<Image>().SetSprite("figures/bird/head");
    const auto body = [this] { return rig->Part("body")->Get<Image>()->SpritePath(); };
    // An unknown skin is refused, and the result says so.
    EXPECT_FALSE(rig->SetSkin("green"));
    EXPECT_TRUE(rig->SetSkin("red"));
    EXPECT_EQ(body(), "figures/bird/body-red");
    EXPECT_EQ(rig->GetNode().Get<Image>()->SpritePath(), "figures/bird/head-red")
        << "skin also changes the picture on the rig's own node";
    // Clips that play and end must not bring the plain pictures back while a skin is on.
    rig->Play("hop");
    stage.Run(1);
    EXPECT_EQ(body(), "figures/bird/body-red");
    EXPECT_TRUE(rig->SetSkin(""));
    EXPECT_EQ(body(), "figures/bird/body");
}

}  // namespace
