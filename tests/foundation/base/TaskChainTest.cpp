/*
 * Checks how task chains start tasks, pass on their reports and end. A chain starts a task, waits
 * for its complete or abort report, and then goes on or finishes. Tests steer this with tasks that
 * report only when told to, and read the outcome from one shared log of texts. The sorted chain
 * adds priorities and ids, and the last test covers a session that accepts a single outcome.
 */
#include <gmock/gmock.h>
#include <map>
#include <string>
#include <vector>

#include "foundation/base/CallBackSession.h"
#include "foundation/base/SequentialSortedTaskChain.h"

namespace {

using testing::ElementsAre;

// Never reports by itself: it stores the two delegates so that the test chooses when and how often
// to call them. Each new Execute overwrites them.
struct StepTask : Task {
    StepTask(std::vector<std::string>& log, std::string name) : log(log), name(std::move(name)) {}
    void Execute(Delegate<> onComplete, Delegate<> onAbort) override {
        log.push_back(name);
        complete = onComplete;
        abort = onAbort;
    }
    float Progress() const override { return 0.5f; }
    bool IsCompleted() const override { return false; }

    std::vector<std::string>& log;
    std::string name;
    Delegate<> complete, abort;
};

struct TaskChainTest : testing::Test, virtual Living {
    std::shared_ptr<StepTask> Step(std::string name) { return std::make_shared<StepTask>(log, std::move(name)); }
    Delegate<> Log(std::string text) {
        // The delegate is bound to the fixture, which is Living for this purpose.
        return {*this, [this, text] { log.push_back(text); }};
    }

    std::vector<std::string> log;
    SequentialTaskChain chain;
};

TEST_F(TaskChainTest, TasksRunOneAfterAnother) {
    // An empty chain completes at once.
    chain.Execute(Log("nothing to do"), Log("aborted"));
    std::shared_ptr<StepTask> steps[] = {Step("a"), Step("b"), Step("c"), Step("d")};
    for (auto& step : steps) chain.AddTask(step);
    chain.Execute(Log("done"), Log("aborted"));
    // Progress is not an even share of the four tasks: that would give 0.125 here and 0.375 after
    // the first completion.
    EXPECT_FLOAT_EQ(chain.Progress(), 0.5f);
    steps[0]->complete();
    EXPECT_FLOAT_EQ(chain.Progress(), 0.75f);
    for (int i = 1; i < 4; ++i) steps[i]->complete();
    EXPECT_THAT(log, ElementsAre("nothing to do", "a", "b", "c", "d", "done"));
    EXPECT_TRUE(chain.IsCompleted());
    EXPECT_FLOAT_EQ(chain.Progress(), 1);
}

TEST_F(TaskChainTest, IgnoresRepeatedAndOutdatedTaskReports) {
    auto first = Step("first"), second = Step("second"), third = Step("third");
    for (auto& step : {first, second, third}) chain.AddTask(step);
    chain.Execute(Log("done"), Log("aborted"));
    // Copied because the second Execute replaces the delegate stored in the task.
    const Delegate<> ofTheFirstRun = first->complete;
    chain.Execute(Log("done"), Log("aborted"));
    // A report from the earlier run must not advance the new one, otherwise "second" would be
    // logged here.
    ofTheFirstRun();
    EXPECT_THAT(log, ElementsAre("first", "first"));
    first->complete();
    first->complete();
    first->abort();
    EXPECT_THAT(log, ElementsAre("first", "first", "second"));
    // Aborting ends the chain, so "third" never starts and later reports change nothing. An
    // aborted chain also counts as completed.
    second->abort();
    second->complete();
    second->abort();
    EXPECT_THAT(log, ElementsAre("first", "first", "second", "aborted"));
    EXPECT_TRUE(chain.IsCompleted());
}

TEST_F(TaskChainTest, RunsActionsAsTasks) {
    Delegate<> kept;
    auto owner = std::make_unique<Service>();
    chain.AddTask(std::make_unique<GenericSyncTask>(Log("sync")));
    // The owner of this action is destroyed before the chain runs. The chain must still move on to
    // the third task, or kept would never be set.
    chain.AddTask(std::make_unique<GenericAsyncTask>(Delegate<Delegate<>>(*owner, [](Delegate<> done) { done(); })));
    chain.AddTask(
        std::make_unique<GenericAsyncTask>(Delegate<Delegate<>>(*this, [&kept](Delegate<> done) { kept = done; })));
    owner.reset();
    chain.Execute(Log("done"), Log("aborted"));
    EXPECT_THAT(log, ElementsAre("sync"));
    // The chain has been waiting for this call, since an asynchronous task lasts until its done
    // delegate is called.
    kept();
    EXPECT_THAT(log, ElementsAre("sync", "done"));
}

TEST_F(TaskChainTest, RunsTasksByPriorityAndReplacesThemById) {
    SequentialSortedTaskChain sorted;
    auto sync = [this](std::string text) { return std::make_shared<GenericSyncTask>(Log(text)); };
    auto removed = sync("removed");
    sorted.AddTask(sync("ten"), 10, "a");
    sorted.AddTask(sync("replaced"), 1, "b");
    sorted.AddTask(sync("hundred"), 100, "c");
    sorted.AddTask(removed, 2, "d");
    // The id "b" is already in use, so this takes the place of "replaced" and its priority 1. With
    // 5 it still runs before "ten", because lower numbers go first.
    sorted.AddTask(sync("five"), 5, "b");
    sorted.RemoveTask(*removed);
    // Removing a task or an id that is not there does nothing.
    sorted.RemoveTask(*removed);
    sorted.RemoveTask("unknown");
    EXPECT_FALSE(sorted.HasTask("d"));
    EXPECT_EQ(sorted.FindTasksOfType<BasicTask>().size(), 3u);
    EXPECT_EQ(sorted.FindTasksOfType<GenericAsyncTask>().size(), 0u);
    sorted.Execute(Log("done"), Log("aborted"));
    // Tasks stay in the chain after a run, so a second run repeats them all.
    sorted.Execute(Log("done"), Log("aborted"));
    EXPECT_THAT(log, ElementsAre("five", "ten", "hundred", "done", "five", "ten", "hundred", "done"));
}

TEST_F(TaskChainTest, ContinuesAfterItsRunningTaskIsRemoved) {
    SequentialSortedTaskChain sorted;
    // The chain owns the task, but the test uses this pointer after removing it. A running task
    // must therefore stay alive until it has reported, and its report must still start the next
    // one.
    auto* leaving = new StepTask(log, "leaving");
    sorted.AddTask(std::unique_ptr<Task>(leaving), 1, "leaving");
    sorted.AddTask(std::make_unique<GenericSyncTask>(Log("next")), 2, "next");
    sorted.Execute(Log("done"), Log("aborted"));
    sorted.RemoveTask("leaving");
    leaving->complete();
    EXPECT_THAT(log, ElementsAre("leaving", "next", "done"));
}

TEST_F(TaskChainTest, CallBackSessionFinishesOnce) {
    CallBackSession session(Log("success"), Log("failure"));
    // The first outcome wins and both later calls are ignored.
    session.TryFinishAsSuccess();
    session.TryFinishAsFailure();
    session.TryFinishAsSuccess();
    EXPECT_THAT(log, ElementsAre("success"));
}

}  // namespace
