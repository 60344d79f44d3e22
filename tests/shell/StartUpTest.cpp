#include "runtime/network/Web.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/shell/GameStage.h"

// The loading screen waits for such answers before there is a game.
TEST(StartUpTest, CallsAndAnswersComeInEveryScene) {
    MemoryStore store;
    GameStageServices services(store);
    Stage stage;
    services.startUp->Drive(stage.GetRuntime());
    LoopbackServer server;
    server.answer = [](const std::string&) { return "HTTP/1.1 200 OK\r\nContent-Length: 3\r\n\r\nyes"; };
    int calls = 0;
    services.startUp->scheduler.Schedule(0.5f, {services.startUp->scheduler, [&calls] { ++calls; }});
    const WebExchange asked = ServiceLocator::Find<Web>().Send({.url = server.Url("/time")});

    stage.Run(0.4f);
    EXPECT_EQ(calls, 0);
    stage.Run(0.2f);
    EXPECT_EQ(calls, 1);
    while (asked.IsRunning()) {
        server.Poll();
        stage.Step();
    }
    EXPECT_TRUE(asked.Answer().IsGood());
}
