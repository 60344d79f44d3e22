/*
 * Tests routines, which are coroutines that a script starts and the stage resumes frame by frame.
 * Player's routines write words into one shared log as they pass their waits, and a Guest among
 * the local variables shows when a routine's frame is destroyed. The tests step the stage and take
 * the log, which also empties it, to see which words came in between.
 */
#include <gtest/gtest.h>

#include "tests/support/ExpectedErrors.h"
#include "tests/support/runtime/Stage.h"

namespace {

std::string told;
void Tell(std::string_view what) { told += (told.empty() ? "" : " ") + std::string(what); }

// Reports when a routine's local variables are destroyed.
struct Guest {
    ~Guest() { Tell("gone"); }
};

class Player : public Script {
  public:
    // Calling this runs none of the body; StartRoutine runs it up to the first wait.
    Routine Wait(float seconds) {
        Tell("begin");
        co_await Seconds(seconds);
        Tell("end");
    }
    Routine Outer() {
        // Goes on after Inner has ended and its local variables are gone, in the same frame.
        co_await Inner(2);
        Tell("outer");
    }
    Routine Inner(int frames) {
        const Guest guest;
        co_await Frames(frames);
        Tell("inner");
    }
    // Destroying its own node doesn't cut the routine off in the middle: it runs on to its next
    // wait and is then destroyed there.
    Routine Suicide() {
        const Guest guest;
        GetNode().Destroy();
        Tell("on");
        co_await NextFrame();
        Tell("never");
    }
    Routine Fail(bool caught) {
        if (caught) {
            try {
                // Awaits itself as the failing case, whose exception comes out of this co_await
                // and can be caught as from a normal call.
                co_await Fail(false);
            } catch (const std::runtime_error&) {
                Tell("caught");
            }
            co_return;
        }
        co_await NextFrame();
        throw std::runtime_error("no luck");
    }
    // Passes through three kinds of wait, which react differently when the time scale is 0.
    Routine Places() {
        co_await EndOfFrame();
        Tell("drawn");
        co_await NextFixedStep();
        Tell("fixed");
        co_await RealSeconds(0.1f);
        Tell("real");
    }
    Routine StartsAnother() {
        // Started as a routine of its own and awaited through its handle, so stopping this one
        // doesn't stop it.
        another = StartRoutine(Wait(0.1f));
        co_await another;
        Tell("both");
    }
    RunningRoutine another;
};

struct RoutineTest : testing::Test {
    RoutineTest() { told.clear(); }
    std::string TakeLog() { return std::exchange(told, {}); }
    Stage stage;
    Player& player = stage.Root().AddChild("player").AddScript<Player>();
};

}  // namespace

TEST_F(RoutineTest, StartsImmediatelyAndResumesAfterItsWait) {
    const RunningRoutine running = player.StartRoutine(player.Wait(0.5f));
    EXPECT_EQ(TakeLog(), "begin");
    // A step lasts 1/60 second, so 0.5 seconds take 30 steps: 29 aren't enough, and the next one
    // ends the wait. At double speed 15 will do.
    stage.Step(29);
    EXPECT_EQ(TakeLog(), "");
    EXPECT_TRUE(running.IsRunning());
    stage.Step();
    EXPECT_EQ(TakeLog(), "end");
    EXPECT_FALSE(running.IsRunning());

    Time::SetScale(2);
    player.StartRoutine(player.Wait(0.5f));
    stage.Step(15);
    EXPECT_EQ(TakeLog(), "begin end");

    // Zero frames means a call right away, while zero seconds still waits for the next step.
    player.DelayCall(Frames(0), [] { Tell("now"); });
    EXPECT_EQ(TakeLog(), "now");
    player.DelayCall(Seconds(0), [] { Tell("later"); });
    player.DelayCall(Frames(2), [] { Tell("second"); });
    EXPECT_EQ(TakeLog(), "");
    stage.Step();
    EXPECT_EQ(TakeLog(), "later");
    stage.Step();
    EXPECT_EQ(TakeLog(), "second");
}

TEST_F(RoutineTest, WaitsForInnerAndOtherRoutines) {
    player.StartRoutine(player.Outer());
    stage.Step(2);
    EXPECT_EQ(TakeLog(), "inner gone outer");

    RunningRoutine waiting = player.StartRoutine(player.StartsAnother());
    stage.Step(2);
    // The awaited routine needs 0.1 seconds, so after two frames both are still waiting. "both"
    // must not appear afterwards.
    waiting.Stop();
    stage.Run(0.2f);
    EXPECT_EQ(TakeLog(), "begin end") << "routine started by a stopped one goes on";

    player.StartRoutine(player.Places());
    Time::SetScale(0);
    stage.Step(3);
    EXPECT_EQ(TakeLog(), "drawn") << "no fixed steps run while time stands still";
    Time::SetScale(1);
    stage.Step(2);
    EXPECT_EQ(TakeLog(), "fixed");
    // RealSeconds ignores the time scale: seven steps are about 0.117 seconds, enough for the 0.1
    // it waits.
    Time::SetScale(0);
    stage.Step(7);
    EXPECT_EQ(TakeLog(), "real");
}

TEST_F(RoutineTest, EndsWhenItsNodeIsDeactivatedOrDestroyed) {
    player.StartRoutine(player.Inner(1));
    player.SetEnabled(false);
    stage.Step();
    EXPECT_EQ(TakeLog(), "inner gone") << "a disabled script's routines go on";
    player.SetEnabled(true);

    player.StartRoutine(player.Inner(1));
    // Deactivating the node, unlike disabling the script, ends the routine at once. Only its local
    // variable reports, and activating the node again doesn't bring the routine back.
    player.GetNode().SetActive(false);
    EXPECT_EQ(TakeLog(), "gone");
    player.GetNode().SetActive(true);
    stage.Step(2);
    EXPECT_EQ(TakeLog(), "");

    player.StartRoutine(player.Suicide());
    EXPECT_EQ(TakeLog(), "on gone");
    stage.Step(2);
    EXPECT_EQ(TakeLog(), "");
}

TEST_F(RoutineTest, RefusesInactiveScriptsAndOthersSurviveAFailure) {
    ExpectError("player is inactive");
    player.GetNode().SetActive(false);
    player.StartRoutine(player.Wait(0));
    EXPECT_EQ(TakeLog(), "");
    player.GetNode().SetActive(true);

    ExpectError("no luck");
    // Fails without a catch in the next step. The two routines started after it must still be
    // resumed in that same step.
    player.StartRoutine(player.Fail(false));
    player.StartRoutine(player.Fail(true));
    player.StartRoutine(player.Wait(0));
    stage.Step();
    EXPECT_EQ(TakeLog(), "begin caught end");
}
