#pragma once

#include <functional>
#include <string>
#include <vector>

#include "kit/Living.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/server/Protocol.h"
#include "tests/support/server/World.h"

// All servers that the game talks to, on one port of this machine. A request that the protocol does not know is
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
    explicit GameServer(int port = 0);  // 0: any free port

    // The servers' paths are /token/, /game, /fail, /liveops/, /urls, /cloud, /adverts/ and /ip.
    std::string Url(const std::string& path) const { return connection.Url(path); }
    // A game that stores this under "GAME_SERVER_URLS" talks to this server.
    std::string AddressList() const;
    void Poll();

    // Stages of events, offers and late answers follow the server's clock, which moves only with this.
    void MoveTime(std::int64_t seconds) { time += seconds; }

    // Changes how a request is answered. With an error status the server does nothing, except with BadGateway, which
    // comes from a machine on the way. In all other cases the server does what it was asked for, and only its answer is
    // changed, late or lost.
    struct Script {
        int status = 0;            // 0: the true one
        std::string body = {};     // replaces the true one if it or the status is set
        std::string without = {};  // removes this from the true answer: "/data/eventInfos/JOINABLE"
        std::int64_t late = 0;     // by so many seconds of the server's clock
        bool never = false;
        bool breaksOff = false;  // the connection, instead of answering
        int times = 1;
    };
    static constexpr int BadGateway = 502;
    static constexpr int Always = 1'000'000;
    // The request is given like "POST /token/chat/", without the query. Several scripts for the same request are used
    // one after another.
    void Next(const std::string& request, Script script);

    // Answers the requests that have no script.
    std::function<Script(const gameserver::Request&)> line;

    // All requests so far in order, and those of one kind.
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
