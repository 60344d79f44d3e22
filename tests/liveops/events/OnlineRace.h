/*
 * Runs a race stage against a game server that is polled from the test itself. The store must hold
 * the server's addresses before the stage is built, and the services that talk to the server are
 * set up after it.
 */
#pragma once

#include "runtime/network/Web.h"
#include "server/client/ServerServices.h"
#include "server/profile/UserProfileNameManager.h"
#include "tests/liveops/events/RacingStage.h"
#include "tests/support/server/GameServer.h"

// A race whose opponents and time come from the game server.
struct OnlineRace {
    explicit OnlineRace(KeyValueStore& store, const std::string& data = RaceData) {
        for (const char* name : {"Anna", "", "Ben"}) server.Player(std::string("other") + name).name = name;
        store.SetString("GAME_SERVER_URLS", server.AddressList());
        stage.emplace(store, data);
        ServiceLocator::Register(web);
        // The stage's own names and addresses go first, to make room for the configurations and
        // services set up below.
        stage->names.reset();
        stage->urls.reset();
        for (const std::string name : {"URLRepository", "ServerConnectionFactory", "UserCohortCommunicationFactory",
                                       "UserCohortAssignmentManager"}) {
            configurations.push_back(Load<AuthoredConfiguration>("configurations/" + name));
            configurations.back()->RegisterSelf(stage->configurations);
        }
        lines.emplace();
        lines->userProfile->Init({});
        names.emplace();
        stage->time.RefreshTimeSyncWithServer(NowTimeUnix());
    }
    bool FindsBots() {
        std::optional<bool> isFound;
        stage->Stages().FindBots({*stage->manager, [&isFound](bool found) { isFound = found; }});
        // Server, web and stage advance in turn for up to 3000 frames. Without an answer by then,
        // value() throws, so silence is not mistaken for "no bots".
        for (int frame = 0; frame < 3000 && !isFound; ++frame) {
            server.Poll();
            web.Poll();
            stage->Step();
        }
        return isFound.value();
    }

    // Declared first and so destroyed last, after the services that talk to it.
    GameServer server;
    std::optional<RacingStage> stage;
    DeviceService<Web> web;
    std::vector<std::unique_ptr<AuthoredConfiguration>> configurations;
    std::optional<ServerServices> lines;
    std::optional<Provided<UserProfileNameManager>> names;
};
