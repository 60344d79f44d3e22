#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "kit/JsonForward.h"
#include "kit/Ordered.h"
#include "tests/support/server/World.h"

// How the tables of requests are written and read. Each family of requests has its own source, which ends with its
// table.
namespace gameserver {

using Headers = std::vector<std::pair<std::string, std::string>>;

struct Request {
    explicit Request(const std::string& text);

    std::string method;
    std::string address;  // path and query, as they were sent
    Headers headers;
    std::string body;

    std::string Header(std::string_view name) const;  // in any case; empty if there is none
    std::string Name() const;                         // like "GET /token/chat/", without the query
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

// Thrown when a request cannot be fulfilled.
struct Refusal {
    Answer answer;
};
// A refusal in the form of the token API. Players read the text.
Refusal Refused(const std::string& detail, int status = 403);

struct Call {
    const Request& request;
    const Json& body;
    OrderedMap<std::string, std::string> named;  // what the request has in place of the names in <>
    int asker = 0;                               // the id of the account whose token was sent

    const std::string& operator[](const std::string& name) const { return named.at(name); }
    Player& Asker(World& world) const;  // found by its token, or else by the id in the body or address
};

struct Route {
    // Like "GET team/<id>/members/". A name in <> stands for any text up to the next "/", "&" or "?", and <int> for
    // digits.
    std::string request;
    // The form of the body, with its keys in order: {"code": text, "levels": [int]}. "object" stands for an object with
    // any keys. Empty: the request has no body.
    std::string sends;
    Answer (*answer)(World& world, const Call& call);
};

enum class Shows { Nothing, PlayerToken, CloudToken, GameToken };  // a game token is sent only if the game has one

struct Family {
    std::string base;         // comes before all of its addresses
    std::string ending = {};  // comes after them
    Shows shows = Shows::Nothing;
    Headers headers = {};  // required ones: {"env", "prod or sandbox"}; an empty value allows any
    std::vector<Route> routes;
};

// Protocol.cpp lists these. The first family with a route for a request answers it, with its first route that fits.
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
