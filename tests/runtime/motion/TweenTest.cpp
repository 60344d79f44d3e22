/*
 * Checks tweens, the movements that change a node, an image or a number over time, alone and
 * inside sequences. A test starts tweens on one node, moves time forward with the stage and
 * compares positions with values worked out by hand, while a Waiter counts completions. Much of it
 * is about lifetime: callbacks that start, stop or destroy things, owners and nodes that go away
 * early, and completions that must come exactly once. The sequence tests record names instead of a
 * count, because there the order matters.
 */
#include <gmock/gmock.h>
#include <sanitizer/allocator_interface.h>

#include "kit/EnumNames.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Curve.h"
#include "runtime/motion/Tween.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/runtime/Stage.h"

namespace {

using testing::ElementsAre;

struct Waiter : virtual Living {
    int callCount = 0;
    void Hear() { ++callCount; }
};

struct TweenTest : testing::Test {
    // Length of one frame, added where a tween that ends on the very last frame might otherwise
    // miss it by rounding.
    static constexpr float Frame = 1 / 60.f;
    Stage stage;
    Waiter waiter;
    Node& node = stage.Root().AddChild("coin");

    Delegate<> CountCall() { return {waiter, &Waiter::Hear}; }
    float X() const { return node.Position().x; }
};

TEST_F(TweenTest, StartsFromThePositionAfterItsDelay) {
    MoveTo(node, {100, 0}, 0.5f).SetDelay(0.5f).SetEase(Ease::Linear).OnComplete(CountCall());
    stage.Run(0.25f);
    // Moved during the delay, so the tween must start from 50. At 0.75 seconds it is halfway from
    // 50 to 100, at 75. A start noted when the tween was made would give 50.
    node.SetPosition({50, 0});
    stage.Run(0.5f);
    EXPECT_NEAR(X(), 75, 2);
    EXPECT_EQ(waiter.callCount, 0);
    stage.Run(0.25f + Frame);
    EXPECT_EQ(X(), 100);
    EXPECT_EQ(waiter.callCount, 1);
    EXPECT_FALSE(IsMoving(node));
}

TEST_F(TweenTest, EndsInTheSameFrameAsAnEquallyLongDelay) {
    struct Timed : Script {
        int frames = 0;
        void Update() override { ++frames; }
    };
    Timed& script = node.AddScript<Timed>();
    int atDelay = 0, atEnd = 0;
    script.DelayCall(Seconds(0.5f), [&] { atDelay = script.frames; });
    // A timer and a tween of the same length must agree on the frame, so that code may mix both
    // without one running ahead.
    MoveTo(node, {1, 0}, 0.5f).OnComplete({waiter, [&] { atEnd = script.frames; }});
    stage.Run(1);
    // Without this check, two callbacks that were never called would count as equal.
    EXPECT_GT(atEnd, 0);
    EXPECT_EQ(atDelay, atEnd);
}

TEST_F(TweenTest, SupportsSpeedCurvesAndLoops) {
    // The way is 500 long (3-4-5 triangle), so at 1000 units per second it takes 0.5 seconds.
    Tween fast = MoveTo(node, {300, 400}, UnitsPerSecond(1000)).OnComplete(CountCall());
    stage.Run(0.45f);
    EXPECT_EQ(waiter.callCount, 0);
    stage.Run(0.1f);
    EXPECT_EQ(waiter.callCount, 1);
    EXPECT_FALSE(fast.IsRunning());

    node.SetPosition({});
    // The curve passes its goal: at half time its value is 2, so X is 20 before it comes back to
    // 10.
    MoveTo(node, {10, 0}, 1).SetEase(Curve({{0, 0}, {0.5f, 2}, {1, 1}})).SetRelative();
    stage.Run(0.5f);
    EXPECT_NEAR(X(), 20, 0.5f);
    stage.Run(0.6f);
    EXPECT_EQ(X(), 10);

    // After 1.25 seconds two passes of 0.5 are over and the third is halfway up, at 45. After 1.75
    // the fourth is halfway down, at 45 again. Time counts within the pass.
    Tween swing = RotateTo(node, 90, 0.5f).SetLoops(-1, Loop::BackAndForth).SetEase(Ease::Linear);
    stage.Run(1.25f);
    EXPECT_NEAR(node.Angle(), 45, 4);
    EXPECT_NEAR(swing.Time(), 0.25f, 0.02f);
    stage.Run(0.5f);
    EXPECT_NEAR(node.Angle(), 45, 4);
    swing.Stop();
    node.SetAngle(350);
    // From 350 to 10 it is 20 degrees through 360, not 340 back, so halfway is 360.
    RotateTo(node, 10, 0.5f).SetEase(Ease::Linear);
    stage.Run(0.25f);
    EXPECT_NEAR(node.Angle(), 360, 2) << "rotation takes the short way";
}

TEST_F(TweenTest, CallsItsCompletionOnceAndNotDuringSetup) {
    // Even a tween without length waits for the next step, so that OnComplete can still be set
    // after the call that made it.
    Tween instant = ScaleTo(node, 2, 0).OnComplete(CountCall());
    EXPECT_EQ(waiter.callCount, 0);
    stage.Step();
    EXPECT_EQ(waiter.callCount, 1);
    EXPECT_EQ(node.Scale().x, 2);

    // The tween is already over, so stopping it must not call its completion again. Only the next
    // line adds to the count.
    instant.Stop(Ending::Completing);
    // Completing jumps to the end and calls the completion at once, even during the delay.
    MoveTo(node, {5, 0}, 1).SetDelay(1).OnComplete(CountCall()).Stop(Ending::Completing);
    EXPECT_EQ(X(), 5);
    EXPECT_EQ(waiter.callCount, 2);

    MoveTo(node, {9, 0}, 0.1f).OnComplete(CountCall());
    // By default stopping leaves the node where it is and calls nothing.
    StopMotion(node);
    stage.Run(1);
    EXPECT_EQ(X(), 5);
    EXPECT_EQ(waiter.callCount, 2);
}

TEST_F(TweenTest, CompletionIsCalledWhenTheMovedNodeIsDestroyed) {
    Image& image = node.AddScript<Image>();
    MoveTo(node, {9, 0}, 5).OnComplete(CountCall());
    // Still in its delay when the node goes away, yet its completion is called too.
    FadeTo(image, 0, 5).SetDelay(5).OnComplete(CountCall());
    auto gone = std::make_unique<Waiter>();
    // Here the owner of the callback goes away, not the moved node. The tween runs to its end
    // without calling it.
    Tween unheard = MoveTo(stage.Root(), {}, 0.1f).OnComplete({*gone, [] { FAIL() << "callback outlived its owner"; }});
    // The number belongs to the owner of its setter. When that is gone the tween ends, and the
    // waiter, which still lives, hears of it. With the move and the fade that makes 3.
    Tween number = CountTo(0, 1, 5, {*gone, [](float) {}}).OnComplete(CountCall());
    stage.Step();
    gone.reset();
    node.Destroy();
    stage.Step();
    EXPECT_EQ(waiter.callCount, 3);
    stage.Run(0.2f);
    EXPECT_FALSE(unheard.IsRunning() || number.IsRunning());
}

TEST_F(TweenTest, CallbacksMayStartAndStopTweensAndThrow) {
    auto owner = std::make_unique<Waiter>();
    Node& other = stage.Root().AddChild("other");
    Tween stopped;
    int inner = 0;
    // The first movement stops the second one and starts many others. Then its owner is destroyed inside its own
    // completion call.
    MoveTo(node, {1, 0}, 0.1f)
        .OnUpdate({*owner,
                   [&] {
                       // The first tween is updated before the second, so the second is stopped
                       // before it ever moves the other node.
                       stopped.Stop();
                       MoveTo(other, {1, 0}, 1).OnComplete({waiter, [&] { ++inner; }}).Stop();
                       // Adds tweens while the running ones are being updated. 0.1 seconds are 6
                       // frames, which gives the 6 * 20 completions below.
                       for (int i = 0; i < 20; ++i) ScaleTo(other, 2, 0).OnComplete(CountCall());
                   }})
        .OnComplete({*owner, [&] {
                         // The lambda captures locals of the test by reference, so they remain
                         // valid after the owner of the callback is gone.
                         owner.reset();
                         throw std::runtime_error("nothing left to do");
                     }});
    stopped = MoveTo(other, {5, 0}, 0.1f).OnComplete({waiter, [&] { ++inner; }});
    // The error names the path of the node whose tween failed.
    ExpectError("Stage/Canvas/coin failed: nothing left to do");
    stage.Run(0.5f);
    EXPECT_EQ(inner, 0);
    EXPECT_EQ(waiter.callCount, 6 * 20);
    EXPECT_EQ(other.Position().x, 0);
    EXPECT_FALSE(owner);
}

TEST_F(TweenTest, CapturesMayStartTweensWhileBeingDestroyed) {
    // Deleter of the shared pointer below. A shared pointer made with a deleter calls it even when
    // it holds null, once the last copy is gone, so new tweens start while the finished one is
    // being cleaned up.
    const auto start = [this](void*) {
        for (int i = 0; i < 20; ++i) MoveTo(node, {9, 0}, 0.1f).OnComplete(CountCall());
    };
    MoveTo(node, {1, 0}, 0.1f).OnComplete({waiter, [held = std::shared_ptr<void>(nullptr, start)] {}});
    stage.Run(1);
    EXPECT_EQ(waiter.callCount, 20);
}

TEST_F(TweenTest, StoppingKeepsTweensStartedByCompletions) {
    // Reads X when it is called. All three tweens have put the node at 5 by then, so each new one
    // goes to 6.
    const auto again = [this] { MoveTo(node, {X() + 1, 0}, 1).OnComplete(CountCall()); };
    for (int i = 0; i < 3; ++i) MoveTo(node, {5, 0}, 1).OnComplete({waiter, again});
    // Ends only the tweens that existed before the call. Those started by the completions keep
    // running, otherwise this could go on without end.
    StopMotion(node, Ending::Completing);
    EXPECT_EQ(X(), 5);
    EXPECT_EQ(waiter.callCount, 0);
    EXPECT_TRUE(IsMoving(node));
    stage.Run(1.1f);
    EXPECT_EQ(X(), 6);
    EXPECT_EQ(waiter.callCount, 3);
}

TEST_F(TweenTest, FrameWithTweensAllocatesNoMemory) {
    // Static because the hooks are plain functions that cannot capture. They stay installed, so
    // the static result below also keeps them from being added again when the test is repeated.
    static int allocations;
    static const int isCounting = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, std::size_t) { ++allocations; }, [](const volatile void*) {});
    ASSERT_NE(isCounting, 0);
    const BezierStep path[] = {{{0, 55}, {45, 100}, {100, 100}}};
    Node& other = stage.Root().AddChild("other");
    // Lets the stage settle first, so that its own setup is not counted.
    stage.Step(2);
    MoveAlong(other, path, 0.5f).SetNose().OnComplete(CountCall());
    ShakeAngle(node, 5, 1);
    Sequence().Then(MoveTo(node, {1, 0}, 0.2f)).Then(ScaleTo(node, 2, 0.2f)).SetLoops(-1);
    FadeTo(node.AddScript<Image>(), 0, 1).OnUpdate(CountCall());
    stage.Step();
    // Starting tweens may allocate. This shows that the hooks work and sets the count back to
    // zero.
    EXPECT_GT(std::exchange(allocations, 0), 0) << "allocations are counted";
    // Long enough for the path to end at 0.5 seconds and the sequence of 0.4 to loop, so
    // completion and restart are covered too.
    stage.Run(0.6f);
    EXPECT_EQ(allocations, 0);
}

TEST_F(TweenTest, PunchesAndShakesReturnToTheStart) {
    node.SetScale(1);
    PunchScale(node, 0.4f, 0.3f, 2, 0);
    stage.Run(0.1f);
    EXPECT_GT(node.Scale().x, 1.2f);
    // Starts while the first punch is still swinging.
    PunchScale(node, 0.4f, 0.3f, 2, 0).OnComplete(CountCall());
    ShakePosition(node, {10, 10}, 0.4f, 40);
    stage.Run(0.2f);
    EXPECT_NE(X(), 0);
    // By 0.6 seconds the second punch, over at 0.4, and the shake, over at 0.5, have both ended.
    stage.Run(0.3f);
    EXPECT_EQ(node.Scale(), Vector3(1, 1, 1)) << "second punch starts at the rest scale, not where the first had swung";
    EXPECT_EQ(node.Position(), Vector3());
}

TEST_F(TweenTest, FollowsAPathAndTurnsAlongIt) {
    // Almost a quarter of a circle.
    const BezierStep path[] = {{{0, 55}, {45, 100}, {100, 100}}};
    MoveAlong(node, path, 1, Space::Local).SetEase(Ease::Linear).SetNose(90).OnComplete(CountCall());
    stage.Run(0.5f);
    // The path bends around (100, 0) with a radius of about 100. Its middle lies on the diagonal,
    // where x = 100 - y, and heads 45 degrees up. The nose angle of 90 is taken off that.
    EXPECT_NEAR((node.Position() - Vector3(100, 0)).Length(), 100, 1);
    EXPECT_NEAR(node.Position().x, 100 - node.Position().y, 3);
    EXPECT_NEAR(node.Angle(), 45 - 90, 3);
    stage.Run(0.6f);
    EXPECT_EQ(node.Position(), Vector3(100, 100));
    JumpTo(node, {200, 100}, 50, 1).SetEase(Ease::Linear);
    stage.Run(0.5f);
    // The jump adds its full height of 50 at half time to the 100 it starts from.
    EXPECT_NEAR(node.Position().y, 150, 1);
}

struct SequenceTest : TweenTest {
    std::vector<std::string> calls;
    Delegate<> Note(const char* name) {
        return {waiter, [this, name] { calls.emplace_back(name); }};
    }
};

TEST_F(SequenceTest, PlaysItsPartsInOrder) {
    Image& image = node.AddScript<Image>();
    image.SetAlpha(0);
    // The move takes 0 to 0.2 and the fade runs beside it until 0.1. After the wait "called" comes
    // at 0.3, and the way back runs from 0.4 to 0.5, since 10 units at 100 per second take 0.1.
    // Insert counts from the start of the sequence, so the scaling ends at 0.1 together with the
    // fade, which was added earlier and is told first.
    Sequence()
        .Then(MoveTo(node, {10, 0}, 0.2f).OnComplete(Note("moved")))
        .Together(FadeTo(image, 1, 0.1f).OnComplete(Note("faded")))
        .Wait(0.1f)
        .Call(Note("called"))
        .Then(MoveTo(node, {0, 0}, UnitsPerSecond(100)).SetDelay(0.1f))
        .Insert(0.05f, ScaleTo(node, 2, 0.05f).OnComplete(Note("scaled")))
        .OnComplete(Note("done"));
    stage.Run(0.2f + Frame);
    EXPECT_EQ(X(), 10);
    stage.Run(0.1f);
    EXPECT_EQ(X(), 10);
    stage.Run(0.5f);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(node.Scale().x, 2);
    EXPECT_THAT(calls, ElementsAre("faded", "scaled", "moved", "called", "done"));
}

TEST_F(SequenceTest, LoopsFromTheStartOrBackAndForth) {
    Tween again = Sequence()
                      .Then(MoveTo(node, {10, 0}, 0.5f).SetEase(Ease::Linear))
                      .Then(MoveTo(node, {10, 10}, 0.5f).SetEase(Ease::Linear))
                      .Call(Note("end"))
                      .SetLoops(-1);
    // Two passes of one second are over and the third is halfway through its first move. Y is 0
    // because each pass begins where the first one did.
    stage.Run(2.25f);
    EXPECT_NEAR(X(), 5, 0.4f);
    EXPECT_EQ(node.Position().y, 0);
    EXPECT_EQ(calls.size(), 2u);
    again.Stop();

    node.SetPosition({});
    Sequence()
        .Then(MoveTo(node, {10, 0}, 0.5f).SetEase(Ease::Linear))
        .Then(MoveTo(node, {10, 10}, 0.5f).SetEase(Ease::Linear))
        .SetLoops(2, Loop::BackAndForth)
        .OnComplete(Note("back"));
    // The second pass runs backwards, so at 1.25 seconds the last move is half undone: Y is 5 and
    // X still 10.
    stage.Run(1.25f);
    EXPECT_NEAR(node.Position().y, 5, 0.4f);
    EXPECT_EQ(X(), 10);
    stage.Run(0.8f);
    EXPECT_EQ(node.Position(), Vector3());
    EXPECT_EQ(calls.back(), "back");
}

TEST_F(SequenceTest, KeepsItsLengthWhenPartsAreStopped) {
    Node& other = stage.Root().AddChild("other");
    Tween whole = Sequence()
                      .Then(MoveTo(other, {10, 0}, 0.5f).OnComplete(Note("other")))
                      .Then(MoveTo(node, {10, 0}, 0.5f).OnComplete(Note("node")))
                      .OnComplete(Note("done"));
    stage.Run(0.1f);
    // Stops the second part before its turn, so "node" is never called. Destroying the other node
    // ends the first part early with its completion. The sequence still takes its full second: it
    // runs at 0.8 and is done by 1.1.
    StopMotion(node);
    other.Destroy();
    stage.Run(0.7f);
    EXPECT_TRUE(whole.IsRunning());
    stage.Run(0.3f);
    EXPECT_THAT(calls, ElementsAre("other", "done"));
    EXPECT_EQ(X(), 0);
}

TEST_F(SequenceTest, PlaysATweenAddedTwiceOnlyOnce) {
    const Tween once = MoveTo(node, {10, 0}, 0.1f).OnComplete(Note("once"));
    Sequence().Then(once).Then(once);
    stage.Run(0.2f);
    // Tweens started afterwards must each complete once, so the repeated part leaves nothing
    // behind that could end or replace them.
    for (const char* later : {"a", "b", "c"})
        MoveTo(stage.Root().AddChild(later), {10, 0}, 0.1f).OnComplete(Note(later));
    stage.Run(0.2f);
    EXPECT_THAT(calls, ElementsAre("once", "a", "b", "c"));
}

TEST_F(SequenceTest, MayEndInItsFirstFrame) {
    // A sequence made only of a call has no length, so the call and the completion come in the
    // same step, in this order.
    Sequence().Call(Note("short")).OnComplete(Note("done"));
    stage.Step();
    Sequence().Then(MoveTo(node, {10, 0}, 0.1f)).Then(MoveTo(node, {}, 0.1f)).OnComplete(Note("next"));
    stage.Run(0.3f);
    EXPECT_THAT(calls, ElementsAre("short", "done", "next"));
}

TEST(Ease, StartsAtZeroAndEndsAtOne) {
    // Goes through the names of the enum, so a new ease is checked without a change here. The wide
    // tolerance leaves room for eases that are steep near their ends.
    for (const auto& [ease, name] : NamesOf(Ease{})) {
        EXPECT_NEAR(Eased(ease, 0.0001f), 0, 0.02f) << name;
        EXPECT_NEAR(Eased(ease, 0.9999f), 1, 0.02f) << name;
        if (name.starts_with("InOut")) EXPECT_NEAR(Eased(ease, 0.5f), 0.5f, 0.001f) << name;
    }
    // 1 - (1 - 0.5)² = 0.75.
    EXPECT_FLOAT_EQ(Eased(Ease::OutQuad, 0.5f), 0.75f);
    // OutBack swings past its goal before it settles at 1.
    EXPECT_GT(Eased(Ease::OutBack, 0.7f), 1.05f);
}

}  // namespace
