/*
 * Exercises the helpers that scripts use for presentation: object pools, thrown movement, rig
 * callbacks, timers, grouped reactions, step sequences, text conversion and copying packed assets.
 * Most tests build a stage, start something and advance the stage's time in small amounts,
 * checking just before and just after the expected moment. Callbacks append words to a Diary, so
 * one string comparison shows which of them ran, how often and in what order. Helpers that need
 * prepared objects take them from a template that TemplateStage places.
 */
#include <fstream>
#include <gtest/gtest.h>
#include <unistd.h>

#include "foundation/platform/DelayHandler.h"
#include "foundation/platform/GeneralUtilities.h"
#include "foundation/platform/GlideUtilities.h"
#include "foundation/platform/IEnumeratorSequencePlayer.h"
#include "foundation/platform/ObjectPool.h"
#include "foundation/platform/RigboneUtilities.h"
#include "foundation/platform/TextEx.h"
#include "foundation/platform/VornhalEventDelegator.h"
#include "runtime/drawing/PersianText.h"
#include "runtime/interface/Image.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/runtime/Stage.h"

namespace fs = std::filesystem;

namespace {

// Records what reactions and steps call.
class Diary : public Script {
  public:
    void Write(std::string word) { text += word; }
    // Makes Write callable by name, which is how the reactions stored in the template reach it.
    void Describe(Fields& field) override { field.Call("Write", &Diary::Write); }
    std::string text;
};

// The parameters are taken by value because a coroutine keeps copies of them in its own frame;
// references to the caller's temporaries would dangle after the first wait.
Routine WriteAfter(Ref<Diary> diary, float seconds, std::string word) {
    co_await Seconds(seconds);
    diary->Write(word);
}

// The Diary type has to be registered before the template is placed, since the template contains
// one.
struct TemplateStage : Stage {
    TemplateStage() : Stage(Show::Nothing, "tests/foundation/platform/assets") {
        Types::All().Add<Diary, Script>("Tests.Diary");
        root = Template::Find("Helpers")->Place(Root());
    }
    Ptr<Node> root;
};

}  // namespace

TEST(ObjectPoolTest, HandsOutEachObjectOnceAndSkipsDestroyedOnes) {
    Stage stage;
    Image& original = stage.Root().AddChild("original").AddScript<Image>();
    Node& home = stage.Root().AddChild("home");
    VornhalComponentObjectPool<Image> pool(original, home);
    // Size counts the objects waiting in the pool, not those handed out: 3 reserved minus 2
    // acquired leaves 1.
    pool.Reserve(3);
    Image& first = pool.Acquire();
    Image& second = pool.Acquire();
    EXPECT_EQ(pool.Size(), 1);
    EXPECT_TRUE(first.GetNode().IsActive());

    // Moved away from home so that Release has to bring it back under that node.
    first.GetNode().SetParent(stage.Root());
    pool.Release(second);
    pool.Release(first);
    // Releasing the same object twice must not store it twice, or two later callers would share
    // it. The size is therefore 1 + 2 = 3, not 4.
    pool.Release(first);
    EXPECT_EQ(pool.Size(), 3);
    EXPECT_FALSE(first.GetNode().IsActive());
    EXPECT_EQ(first.GetNode().Parent().Get(), &home);
    // The object released last is handed out first.
    EXPECT_EQ(&pool.Acquire(), &first);
    EXPECT_EQ(&pool.Acquire(), &second);

    // The destroyed object lies on top of the pool, so Acquire has to pass over it.
    pool.Release(first);
    first.GetNode().Destroy();
    EXPECT_NE(&pool.Acquire(), &first);
}

TEST(ObjectPoolTest, FinishedEffectReturnsToItsPool) {
    TemplateStage stage;
    ParticleObjectPool& pool = *stage.root->Find<ParticleObjectPool>();
    ASSERT_EQ(pool.Size(), 1);
    // The pool holds a single effect, so the second round plays the one that came back and shows
    // that it can be reused.
    for (int time = 0; time < 2; ++time) {
        Particles& effect = pool.Acquire();
        effect.Play();
        stage.Run(0.1f);
        EXPECT_EQ(pool.Size(), 0);
        stage.Run(0.5f);
        EXPECT_EQ(pool.Size(), 1);
        EXPECT_FALSE(effect.GetNode().IsActive());
    }
}

TEST(GlideUtilitiesTest, ThrownObjectStartsAtAnAngleAndReachesItsTarget) {
    Stage stage;
    // The throw turns 30 degrees away from the straight line to the target. To the right that
    // gives 0 + 30, upwards 90 + 30 and downwards 270 + 30, but to the left it turns the other
    // way, 180 - 30 = 150, so that both sideways throws rise first.
    struct {
        Vector2 end;
        float angle;  // of the starting direction
    } const cases[] = {{{100, 0}, 30}, {{-100, 0}, 150}, {{0, 100}, 120}, {{0, -100}, 300}};
    for (const auto& [end, angle] : cases) {
        Node& node = stage.Root().AddChild("thrown");
        node.SetWorldPosition({});
        GlideUtilities::DoMoveWithForce(node, 0.5f, 30, end, 1, false).SetEase(Ease::Linear);
        stage.Step(2);
        // The direction is measured from the origin shortly after the start, when the path has
        // already begun to bend, hence the tolerance of 4 degrees.
        EXPECT_NEAR(GlideUtilities::CalculateAngle(node.WorldPosition().Flat(), {}), angle, 4)
            << end.x << ", " << end.y;
        stage.Run(1.1f);
        EXPECT_NEAR((node.WorldPosition().Flat() - end).Length(), 0, 0.01f);
    }
}

TEST(RigboneUtilitiesTest, EachClipCallsItsCallbackOnce) {
    // Has to be announced before the missing clip is requested below.
    ExpectError("has no clip missing");
    Stage stage(Stage::Show::Nothing, "tests/foundation/platform/assets");
    Diary& diary = stage.Root().AddChild("diary").AddScript<Diary>();
    Rig& flag = stage.Root().AddChild("flag").AddScript<Rig>();
    flag.SetFile("Flag");
    // The inner lambda is called long after this one returns. That works because word points to a
    // string literal and diary refers to the script itself, not to a local copy.
    const auto write = [&diary](const char* word) { return Delegate<>(diary, [&diary, word] { diary.Write(word); }); };

    RigboneUtilities::SetAnimation(flag, 0, "up", write("up "));
    RigboneUtilities::SetAnimation(flag, 1, "wave", write("wave "));
    stage.Run(0.2f);
    EXPECT_EQ(diary.text, "wave ") << "only the track whose clip has ended calls its callback";
    // Queued behind the clip still playing on track 0, so its callback comes after that of "up".
    RigboneUtilities::AddAnimation(flag, 0, "wave", write("queued "));
    stage.Run(0.6f);
    EXPECT_EQ(diary.text, "wave up queued ");

    RigboneUtilities::SetAnimation(flag, 0, "up", write("replaced "));
    // A clip that does not exist still calls its callback, so code waiting for it goes on. It
    // comes before the callback of the clip requested earlier.
    RigboneUtilities::SetAnimation(flag, 0, "missing", write("missing "));
    stage.Run(1);
    EXPECT_EQ(diary.text, "wave up queued missing replaced ");
}

TEST(TemplateHelpersTest, TimerRunsAfterItsDelayAndReactionsRunByGroup) {
    TemplateStage stage;
    Diary& diary = *stage.root->Get<Diary>();
    DelayHandler& timer = *stage.root->Find<DelayHandler>();

    stage.Run(0.3f);
    // The delay lies between 0.4 and 0.6 seconds. Had the first start still counted, 0.3 + 0.4
    // seconds would have been enough to write "late ".
    timer.StartTimer();
    stage.Run(0.4f);
    EXPECT_EQ(diary.text, "") << "starting the timer again restarts its delay";
    stage.Run(0.2f);
    EXPECT_EQ(diary.text, "late ");
    timer.StartTimer();
    timer.StopTimer();
    stage.Run(1);

    diary.text.clear();
    VornhalEventDelegator& groups = *stage.root->Find<VornhalEventDelegator>();
    groups.DelegateTo("x");
    EXPECT_EQ(diary.text, "x1 x2 ");
    // All reactions run in their stored order, x1 y x2, and are not gathered by group.
    groups.DelegateAll();
    EXPECT_EQ(diary.text, "x1 x2 x1 y x2 ");
}

TEST(IEnumeratorSequencePlayerTest, StepsRunInOrderAndTheirRoutinesInParallel) {
    Stage stage;
    Diary& diary = stage.Root().AddChild("diary").AddScript<Diary>();
    IEnumeratorSequencePlayer player;
    const Delegate<> finish(diary, [&diary] { diary.Write("end"); });
    // Without any steps the finish callback runs at once, within this call.
    player.PlayAllSequences(finish);
    EXPECT_EQ(diary.text, "end");
    EXPECT_FALSE(player.IsRunningSequence());

    diary.text.clear();
    std::vector<Routine> step;
    // Both routines belong to one step and start together, so the shorter one writes first
    // although it was added second. The step ends with its longest routine, after 0.2 seconds.
    step.push_back(WriteAfter(diary, 0.2f, "b "));
    step.push_back(WriteAfter(diary, 0.1f, "a "));
    player.AddSequence(std::move(step));
    player.AddDelay(0.1f);
    player.PlayAllSequences(finish);
    // A step added while the sequence is playing still runs before the finish callback.
    player.AddAction({diary, [&diary] { diary.Write("c "); }});
    diary.GetNode().SetActive(false);  // the sequence must continue without the node
    // At 0.25 seconds the player is inside the delay, which lasts from 0.2 to 0.3.
    stage.Run(0.25f);
    EXPECT_EQ(diary.text, "a b ");
    EXPECT_TRUE(player.IsRunningSequence());
    stage.Run(0.15f);
    EXPECT_EQ(diary.text, "a b c end");

    player.AddSequence(WriteAfter(diary, 0.1f, " last"));
    player.AddSequence(WriteAfter(diary, 0.1f, " never"));
    player.PlayAllSequences(finish);
    // A reset lets the routine that is already running write its word, but drops the steps still
    // waiting and the finish callback.
    player.ResetSequencePlayer();
    stage.Run(1);
    EXPECT_EQ(diary.text, "a b c end last");
}

TEST(TextExTest, PersianTextGetsPersianLettersAndRightAlignment) {
    Stage stage;
    Text& text = stage.Root().AddChild("text").AddScript<Text>();
    text.SetAlignment(TextAlignment::UpperLeft);
    // The Arabic yeh and the Arabic digits are replaced by their Persian forms. The last argument
    // also aligns the text by its script: left turns to right for Persian and back for Latin,
    // while centred text stays centred.
    TextEx::SetText(text, "يک ١٢", true);
    EXPECT_EQ(text.GetText(), "یک ۱۲");
    EXPECT_EQ(text.Style().alignment, TextAlignment::UpperRight);
    TextEx::SetText(text, "one", true);
    EXPECT_EQ(text.Style().alignment, TextAlignment::UpperLeft);
    text.SetAlignment(TextAlignment::MiddleCenter);
    TextEx::SetText(text, "یک", true);
    EXPECT_EQ(text.Style().alignment, TextAlignment::MiddleCenter);
    // Here Western digits are converted too. Those inside a tag must stay, or the tag could no
    // longer be read.
    TextEx::SetText(text, "مرحله 12: <size=20>3/10</size>\nAB12 9:05 +4.5", false, true);
    EXPECT_EQ(text.GetText(), "مرحله ۱۲: <size=20>۳/۱۰</size>\nAB12 ۹:۰۵ ۴٫۵+") << "codes like AB12 keep their digits";
    // Commas between digits become the Persian thousands separator, while the one followed by a
    // space remains a comma.
    TextEx::SetText(text, "1,250,000, $4.99?", false, true);
    EXPECT_EQ(text.GetText(), "۱٬۲۵۰٬۰۰۰, $۴٫۹۹؟");
}

TEST(TextExTest, NamesInsidePersianTextStayUnchanged) {
    Stage stage;
    Text& text = stage.Root().AddChild("text").AddScript<Text>();
    // Text with Latin letters and no Persian ones keeps its digits, unlike the price above, which
    // has no letters at all.
    TextEx::SetText(text, "Rose <b> 12", false, true);
    EXPECT_EQ(text.GetText(), "Rose <b> 12");
    // AsWritten encloses the name in the Unicode marks U+2068 and U+2069. The digits and the
    // exclamation mark between them stay as they are, while the 12 outside is converted.
    TextEx::SetText(text, "سلام " + TextEx::AsWritten("Ali 12!") + " 12", false, true);
    EXPECT_EQ(text.GetText(), "سلام \u2068Ali 12!\u2069 ۱۲");
    EXPECT_NE(ToVisualOrder(ToLetters(text.GetText())).find(U"Ali 12!"), std::u32string::npos)
        << "exclamation mark is shown behind the name";

    text.SetStyle({.marks = false});
    TextEx::SetText(text, "Rose گل +12", false, true);
    EXPECT_EQ(text.GetText(), "Rose گل +۱۲") << "text of a player that runs to the right keeps its plus";
}

TEST(GeneralUtilitiesTest, PackedAssetsAreCopiedToTheDataFolder) {
    const fs::path data = fs::temp_directory_path() / ("packed-" + std::to_string(getpid()));
    Stage stage(Stage::Show::Nothing, "tests/foundation/platform/assets");
    const auto extract = [&](std::string_view path) {
        return GeneralUtilities::ExtractStreamingAssetFilePath(path, data, true);
    };
    // Assets that are not packed are used where they lie, so the path points into the asset
    // folder.
    EXPECT_EQ(GeneralUtilities::ExtractStreamingAssetFilePath("Helpers.json", data, false),
              fs::path("tests/foundation/platform/assets/Helpers.json"));
    EXPECT_EQ(extract("Helpers.json"), data / "Helpers.json");
    EXPECT_EQ(fs::file_size(data / "Helpers.json"), fs::file_size("tests/foundation/platform/assets/Helpers.json"));

    // Makes the copy differ in size from the asset, so that overwriting it would be noticed.
    std::ofstream(data / "Helpers.json") << "mine";
    EXPECT_EQ(extract("Helpers.json"), data / "Helpers.json");
    EXPECT_EQ(fs::file_size(data / "Helpers.json"), 4u) << "existing copy is not overwritten";

    fs::remove_all(data);
    // A plain file now stands where the data folder should be, so creating the folder fails and
    // the result is empty.
    std::ofstream(data) << "no folder can be made here";
    EXPECT_FALSE(extract("Helpers.json"));
    EXPECT_FALSE(extract("missing.json"));
    fs::remove(data);
}

TEST(IEnumeratorSequencePlayerTest, StepMayDestroyThePlayer) {
    Stage stage;
    Diary& diary = stage.Root().AddChild("diary").AddScript<Diary>();
    auto player = std::make_unique<IEnumeratorSequencePlayer>();
    // The action deletes the player that is calling it. The player must not touch its own members
    // afterwards, and neither the next action nor the finish callback may run.
    player->AddAction({diary, [&player] { player.reset(); }});
    player->AddAction({diary, [&diary] { diary.Write("never"); }});
    player->PlayAllSequences({diary, [&diary] { diary.Write("never"); }});
    stage.Run(0.1f);
    EXPECT_EQ(diary.text, "");
}
