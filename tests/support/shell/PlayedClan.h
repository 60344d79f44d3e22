#pragma once

#include <ctime>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

#include "clan/client/ClanController.h"
#include "economy/GameProfiler.h"
#include "tests/support/server/GameServer.h"
#include "tests/support/shell/PlayedGame.h"

// A player with coins, and the clan's server with a team of Anna and Ben.
struct ClanTest : testing::Test {
    ClanTest() {
        store.SetString("GAME_SERVER_URLS", server.AddressList());
        store.SetString("CachedUserName", "Nila");
        store.SetInt("Clan_Is_Intro_Shown", 1);
        for (int tutorial = 101; tutorial <= 103; ++tutorial)
            store.SetInt(TutorialManager::TutorialShowedString(tutorial), 1);
        for (const auto& file : std::filesystem::directory_iterator("assets/server/config"))
            server.config[file.path().stem()] =
                std::string(std::istreambuf_iterator<char>(std::ifstream(file.path()).rdbuf()), {});
        server.config["clanServerConfig"] = R"({"isClanActive": true, "unlockLevel": 1})";
        roses.description = "We water every day.";
        Anna().name = "Anna";
        server.Player("ben").name = "Ben";
    }
    void Start() {
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures, Delegate<>(server, &GameServer::Poll));
        ASSERT_TRUE(Comes([this] { return bool(game->Screens().CurrentPopup()); }));
        game->Run(1);
    }

    // Servers answer in their own time. Gives up after ten seconds of processor time, so that a busy computer does not
    // matter.
    template <class Condition>
    bool Comes(Condition condition) {
        for (const std::clock_t end = std::clock() + 10 * CLOCKS_PER_SEC; !condition() && std::clock() < end;)
            game->Step();
        return condition();
    }
    bool Opens(std::string_view name) {
        return Comes([this, name] {
            const Ptr<GameState> top = game->Screens().CurrentPopup();
            return top && TypeOf(*top).ShortName() == name;
        });
    }
    void OpenClan() {
        game->Tap("clanButton");
        ASSERT_TRUE(Opens("Popup_ClanMain"));
        game->Run(1);
    }
    bool Shows(std::string_view name) {
        const Ptr<Node> node = Scenes::FindNode(name);
        return node && node->IsActiveInTree();
    }
    void Join(gameserver::Team& team) { server.Join(Me(), team); }

    gameserver::Player& Me() { return server.Player("advertising"); }
    gameserver::Player& Anna() { return server.Player("anna"); }
    GameProfiler& Profile() { return ServiceLocator::Find<GameProfiler>(); }
    Clan::ModelsContainer& Models() { return ServiceLocator::Find<Clan::ClanController>().models; }

    ExperiencedPlayer store;
    GameServer server;
    gameserver::Team& roses = server.AddTeam("Roses", {"anna", "ben"});
    std::unique_ptr<GameStage> game;
};
