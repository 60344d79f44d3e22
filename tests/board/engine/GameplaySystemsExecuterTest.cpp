#include <gtest/gtest.h>
#include <stdexcept>
#include <string>

#include "board/engine/GameplaySystemsExecuter.h"
#include "tests/support/board/GameplaySystemMock.h"

namespace {

struct Tool : IGameplaySystem {
    Tool(std::string& told, char name) : told(told), name(name) {}
    void Start() override { told += name; }
    void OnActivated() override { told += '+'; }
    void OnDeactivated() override { told += '-'; }
    void Update(float dt) override {
        if (isBroken) throw std::runtime_error("broken");
        told += name;
    }
    std::string& told;
    char name;
    bool isBroken = false;
};

}  // namespace

TEST(GameplaySystemsExecuter, RunsToolsInOrderAndUnguarded) {
    std::string told;
    Tool a(told, 'a'), b(told, 'b'), c(told, 'c');
    GameplaySystemsExecuter tools;
    for (Tool* tool : {&a, &b, &c}) tools.AddSystem(*tool, GameplaySystemTag::General);
    tools.RequestActivation(c);
    tools.RequestActivation(a);
    tools.RequestDeactivation(b);
    tools.Start();
    tools.Update(0);
    EXPECT_EQ(told, "abc++ac");

    told.clear();
    tools.RequestDeactivation(a);
    tools.RequestActivation(b);
    tools.Update(0);
    tools.Update(0);
    EXPECT_EQ(told, "+abc-bc");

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
    EXPECT_EQ(calls, 2);
    EXPECT_TRUE(system.isUpdated);

    tools.RequestDeactivation(system);
    tools.Update(0);
    EXPECT_FALSE(system.isActivated);
    EXPECT_TRUE(system.isStarted && system.isUpdated);
}
