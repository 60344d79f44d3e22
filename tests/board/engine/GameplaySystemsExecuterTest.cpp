/*
 * Checks when an executer starts, activates, updates and deactivates its systems. The first test
 * lets three tools write into one shared string, so their order can be read as text. The second
 * hooks callbacks into a mock and checks its flags in the middle of a call.
 */
#include <gtest/gtest.h>
#include <stdexcept>
#include <string>

#include "board/engine/GameplaySystemsExecuter.h"
#include "tests/support/board/GameplaySystemMock.h"

namespace {

struct Tool : IGameplaySystem {
    Tool(std::string& callLog, char name) : callLog(callLog), name(name) {}
    void Start() override { callLog += name; }
    void OnActivated() override { callLog += '+'; }
    void OnDeactivated() override { callLog += '-'; }
    void Update(float dt) override {
        if (isBroken) throw std::runtime_error("broken");
        callLog += name;
    }
    std::string& callLog;
    char name;
    bool isBroken = false;
};

}  // namespace

TEST(GameplaySystemsExecuter, RunsEditorToolsInOrderAndPassesExceptionsOn) {
    std::string callLog;
    Tool a(callLog, 'a'), b(callLog, 'b'), c(callLog, 'c');
    GameplaySystemsExecuter tools;
    for (Tool* tool : {&a, &b, &c}) tools.AddSystem(*tool, GameplaySystemTag::General);
    tools.RequestActivation(c);
    tools.RequestActivation(a);
    tools.RequestDeactivation(b);
    tools.Start();
    tools.Update(0);
    // Start reaches b too, although it is not activated. Both plus signs come before the updates,
    // and a runs before c because it was added first, not because of the order of the requests.
    EXPECT_EQ(callLog, "abc++ac");

    callLog.clear();
    // The first frame gives +abc-: b is activated before the updates, a is deactivated after them
    // and so runs once more. The second frame adds bc.
    tools.RequestDeactivation(a);
    tools.RequestActivation(b);
    tools.Update(0);
    tools.Update(0);
    EXPECT_EQ(callLog, "+abc-bc");

    b.isBroken = true;
    EXPECT_THROW(tools.Update(0), std::runtime_error);
}

TEST(GameplaySystemsExecuter, StartsASystemThenActivatesItThenUpdatesIt) {
    GameplaySystemMock system;
    GameplaySystemsExecuter tools;
    tools.AddSystem(system, GameplaySystemTag::General);
    int calls = 0;
    system.onStartAction = {system, [&] {
                                ++calls;
                                EXPECT_FALSE(system.isActivated);
                            }};
    system.onActivationAction = {system, [&] {
                                     ++calls;
                                     EXPECT_TRUE(system.isStarted);
                                     EXPECT_FALSE(system.isUpdated);
                                 }};
    tools.Start();
    tools.RequestActivation(system);
    tools.Update(0);
    // Without this count the test would also pass if neither callback ran.
    EXPECT_EQ(calls, 2);
    EXPECT_TRUE(system.isUpdated);

    tools.RequestDeactivation(system);
    tools.Update(0);
    EXPECT_FALSE(system.isActivated);
    EXPECT_TRUE(system.isStarted && system.isUpdated);
}
