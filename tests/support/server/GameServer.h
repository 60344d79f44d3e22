#pragma once

#include <functional>
#include <string>
#include <vector>

#include "kit/Living.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/server/Protocol.h"
#include "tests/support/server/World.h"

// All servers that the game speaks to, on one port of this machine. A request that the protocol does not know is
// answered with an error and logged, which fails the test.
//
//     GameServer server;
//     Connection polling = stage.GetRuntime().DeviceStep.Connect(server, &GameServer::Poll);
//     server.AddTeam("Roses", {"anna", "ben"});
//     server.Next("POST /token/chat/", {.status = 500});
//     …
//     EXPECT_EQ(server.Asked("POST /token/chat/").size(), 2u);
class GameServer : public gameserver::World, public virtual Living {
  public:
    explicit GameServer(int port = 0);  // 0: one that is free

    // The addresses: /token/, /game, /fail, /liveops/, /urls, /cloud, /adverts/ and /ip.
    std::string Url(const std::string& path) const { return connection.Url(path); }
    // What a game keeps under "GAME_SERVER_URLS" to speak to this server.
    std::string AddressList() const;
    void Poll();

    // Stages, offers and late answers follow the clock, which stands still in between.
    void MoveTime(std::int64_t seconds) { time += seconds; }

    // How requests are answered instead. Those with an error status change nothing, unless it is that of a machine on
    // the way; in all other cases the server does what was asked for, and only its answer is another one, late or lost.
    struct Script {
        int status = 0;            // 0: as it would be
        std::string body = {};     // with a status, or where it is not empty
        std::string without = {};  // leaves this out of the true answer: "/data/eventInfos/JOINABLE"
        std::int64_t late = 0;     // seconds of the server's clock
        bool never = false;
        bool breaksOff = false;  // in place of the answer
        int times = 1;
    };
    static constexpr int BadGateway = 502;
    static constexpr int Always = 1'000'000;
    // For "POST /token/chat/", without the query. Several for one request follow each other.
    void Next(const std::string& request, Script script);

    // For all that no script was given for.
    std::function<Script(const gameserver::Request&)> line;

    // All that came, in order, and those of one kind.
    std::vector<gameserver::Request> requests;
    std::vector<gameserver::Request> Asked(const std::string& request) const;

  private:
    std::string AnswerOf(const std::string& text);
    Script TakeScript(const gameserver::Request& request);

    struct Late {
        std::int64_t time;
        std::size_t request;
        std::string answer;
    };
    LoopbackServer connection;
    std::vector<std::pair<std::string, Script>> scripts;
    std::vector<Late> late;
};
