#pragma once

#include <ctime>
#include <functional>
#include <gtest/gtest.h>
#include <memory>
#include <optional>
#include <source_location>
#include <stdexcept>

#include "foundation/base/AuthoredConfiguration.h"
#include "foundation/platform/DeviceLinkOpener.h"
#include "foundation/platform/DeviceService.h"
#include "runtime/network/Web.h"
#include "server/client/ServerServices.h"
#include "tests/support/TestServices.h"
#include "tests/support/runtime/FakeDevice.h"
#include "tests/support/server/GameServer.h"

// The game's connections to its servers, and the servers themselves, in one process. The player's id is "advertising".
//
//     struct FriendsTest : testing::Test { OnlineGame game; };
//     friends.AskForList();
//     game.RunUntil([this] { return friends.HasList(); });
//     EXPECT_EQ(game.server.Asked("GET /token/friends/").size(), 1u);
class OnlineGame {
  public:
    virtual ~OnlineGame() = default;
    OnlineGame() {
        for (Service* service : std::initializer_list<Service*>{&device, &web, &appStore})
            ServiceLocator::Register(*service);
        for (const char* name : {"URLRepository", "ServerConnectionFactory", "UserCohortCommunicationFactory",
                                 "UserCohortAssignmentManager"})
            Configure(std::string("configurations/") + name);
        Start();
    }
    // Starts the game, or restarts it if it is running. What it has stored stays.
    void Start() {
        lines.reset();
        ServiceLocator::Find<KeyValueStore>().SetString("GAME_SERVER_URLS", server.AddressList());
        lines.emplace();
        lines->userProfile->Init({});
    }

    void Configure(const std::string& asset) {
        auto configuration = Load<AuthoredConfiguration>(asset);
        if (!configuration) throw std::runtime_error("There is no configuration " + asset);
        configuration->RegisterSelf(services.configurations);
        configurations.push_back(std::move(configuration));
    }

    // Runs one frame of the game and of its servers.
    virtual void Step() {
        server.Poll();
        web.Poll();
        services.scheduler.AdvanceTime(1 / 60.f);
    }
    // Gives up after ten seconds of processor time, so that a busy computer does not matter.
    void RunUntil(const std::function<bool()>& condition,
                  std::source_location caller = std::source_location::current()) {
        for (const std::clock_t end = std::clock() + 10 * CLOCKS_PER_SEC; !condition(); Step())
            if (std::clock() > end)
                return GTEST_FAIL_AT(caller.file_name(), int(caller.line())) << "awaited condition did not come true";
    }

    TestServices services;
    DeviceService<FakeDevice> device;
    DeviceService<Web> web;
    GameServer server;
    DeviceLinkOpener links{device};
    StoreFunctionalityManager appStore{Store::Myket, "com.company.game", "", links};
    std::vector<std::unique_ptr<AuthoredConfiguration>> configurations;
    std::optional<ServerServices> lines;
};
