#include "tests/support/server/LittleWorld.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "tests/support/server/Contests.h"
#include "tests/support/server/LocalEvents.h"
#include "tests/support/server/Pursuit.h"

namespace {

std::string TextOf(const std::filesystem::path& file) {
    return std::string(std::istreambuf_iterator<char>(std::ifstream(file).rdbuf()), {});
}

// The game's built-in configuration, so that a player online misses nothing.
void LoadConfiguration(GameServer& server) {
    std::error_code missing;
    for (const auto& file : std::filesystem::directory_iterator("assets/server/config", missing))
        server.config[file.path().stem()] = TextOf(file.path());
    server.config["clanServerConfig"] = R"({"isClanActive": true, "unlockLevel": 3})";
}

}  // namespace

void gameserver::Populate(GameServer& server) {
    LoadConfiguration(server);
    server.AddTeam("Rose Garden", {"Anna", "Ben", "Clara", "David"}).description = "We water every day.";
    server.AddTeam("Night Owls", {"Emil", "Fatima", "Greta"}).minLevel = 10;
    server.AddTeam("Quiet Lane", {"Hugo", "Ida"}).isPrivate = true;
    int score = 900;
    for (gameserver::Player& player : server.players) {
        player.level = score / 20;
        player.score = score -= 70;
    }
    server.Say(server.Player("Anna"), "Good morning!");
    server.Say(server.Player("Ben"), "Has anybody passed level 40?");
    server.AskForLives(server.Player("Clara"));
    server.GiveLife(server.Player("Ben"), server.Player("Clara"));
    server.Say(server.Player("Emil"), "Still awake?");
    server.Say(server.Player("Hugo"), "Hello, Ida.");

    gameserver::AddLocalEvent(server, "SeasonPass",
                              R"({"statisticsCondition": {"whenAllPremiumRewardsPassed": true}})");
    gameserver::AddLocalEvent(server, "BoatRace");
    gameserver::Event& farm = gameserver::AddFarm(server);
    for (gameserver::Player& player : server.players) farm.participants[&player] = {.score = player.score * 3};
    server.secondsBetweenCounts = 600;
    for (const char* league : {"DevodOvoziv", "VivivuviZove", "DizudaRiro"})
        AddRivals(server, gameserver::AddLeague(server, league), 24, 400);
    AddRivals(server, gameserver::AddArchery(server), 24, 150);
    AddRivals(server, gameserver::AddPursuit(server), 24, 60);
    AddRivals(server, gameserver::AddDicePeriod(server, 3), 24, 300);
    AddSurvival(server, 600);
    gameserver::Event& teamBoxes = gameserver::AddTeamBoxes(server);
    for (gameserver::Player& player : server.players)
        if (player.team) teamBoxes.participants[&player] = {.score = player.score / 20};
    int level = 4;  // new players meet the events one by one, as they would without a server
    for (gameserver::Event& event : server.events) event.minLevelRequired = level = std::min(level + 2, 20);
    gameserver::Challenge& challenge = server.AddChallenge({.name = "Our street"});
    for (gameserver::Player& player : server.players) challenge.scores[&player] = player.score / 10;
    server.giftCodes.push_back({.code = "HELLO", .rewards = R"([{"name": "coin", "value": 500}])"});
    server.config["productPlacement"] = R"({"enabled": true, "providers": [
        {"provider": "Zoror3.ProductPlacement.Adapters.Fennic.FennicProductPlacementProvider", "priority": 1}],
        "splash": {"enabled": true, "maximumDisplays": 3, "revision": "spring"}, "banner": {"enabled": true},
        "popup": {"enabled": true, "showOncePerColdLaunch": false}, "interstitialAudio": {"enabled": true}})";
    server.AddCreative({.type = "Splash"});
    server.AddCreative({.type = "Popup"});
    server.AddCreative({.type = "Banner"});
}
