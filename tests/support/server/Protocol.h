#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "kit/JsonForward.h"
#include "kit/Ordered.h"
#include "tests/support/server/World.h"

// How the tables of requests are written and read. Each family of requests has a source of its own, which ends with its
// table.
namespace gameserver {

using Headers = std::vector<std::pair<std::string, std::string>>;

struct Request {
    explicit Request(const std::string& text);

    std::string method;
    std::string address;  // path and query, as they came
    Headers headers;
    std::string body;

    std::string Header(std::string_view name) const;  // capitals do not matter; empty without one
    std::string Name() const;                         // "GET /token/chat/", without the query
};

struct Answer {
    Answer(const Json& body);
    Answer(int status, const Json& body);
    Answer(int status, std::string text, std::string type) : status(status), body(std::move(text)), type(type) {}
    static Answer Nothing() { return {200, "", "application/json"}; }

    int status = 200;
    std::string body;
    std::string type = "application/json";
};

// Thrown by whoever cannot do what was asked for.
struct Refusal {
    Answer answer;
};
// As the token API says no; players read the text.
Refusal Refused(const std::string& detail, int status = 403);

struct Call {
    const Request& request;
    const Json& body;
    OrderedMap<std::string, std::string> named;  // what stood in place of the names in <>
    int asker = 0;                               // id of the account that showed its token

    const std::string& operator[](const std::string& name) const { return named.at(name); }
    Player& Asker(World& world) const;  // by token, or else by the id in body or address
};

struct Route {
    // "GET team/<id>/members/": a name in <> stands for any text up to the next "/", "&" or "?", <int> for digits.
    std::string request;
    // The form of the body, keys in their order: {"code": text, "levels": [int]}, and "object" for one of any keys.
    // Empty: there is none.
    std::string sends;
    Answer (*answer)(World& world, const Call& call);
};

enum class Shows { Nothing, PlayerToken, CloudToken, GameToken };  // the last one only where the game has one

struct Family {
    std::string base;         // stands before all of its addresses
    std::string ending = {};  // and behind them
    Shows shows = Shows::Nothing;
    Headers headers = {};  // that must come: {"env", "prod or sandbox"}, with any value where none is given
    std::vector<Route> routes;
};

// Protocol.cpp lists these; the first family that has a route for a request counts, in it the first route.
std::vector<Family> AccountRequests();
std::vector<Family> ConfigurationRequests();
std::vector<Family> OlderEventRequests();
std::vector<Family> EventRequests();
std::vector<Family> BoardRequests();
std::vector<Family> FarmRequests();
std::vector<Family> SurvivalRequests();
std::vector<Family> CloudSaveRequests();
std::vector<Family> ClanRequests();
std::vector<Family> FriendRequests();
std::vector<Family> ReferralRequests();
std::vector<Family> ChallengeRequests();
std::vector<Family> AdvertRequests();

// Finds the route, checks the request against it and answers.
Answer AnswerTo(World& world, const Request& request);

bool HasForm(const Json& value, std::string_view form);
Json FromText(const std::string& json);

}  // namespace gameserver
