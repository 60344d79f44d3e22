#pragma once

#include <string>
#include <vector>

#include "kit/Describe.h"

// What the clan's server tells about players, teams and their chat, with the server's own names. An id that is missing
// is an empty text.
namespace Clan {

struct User {
    std::string id;
    std::string profileName;
    std::string avatar;
    int level = 0;
    int helpPoints = 0;
    bool isOnline = false;

    bool Is(const std::string& otherId) const { return !id.empty() && id == otherId; }
    void Describe(Fields& field);
};

// Without an id there is no team, as for a player who has not joined one.
struct Team {
    std::string id;  // in requests
    std::string avatar;
    std::string name;
    std::string description;
    std::string teamId;  // shown to people
    int membersCount = 0;
    int minLevelToJoin = 0;
    std::string ownerId;
    int helpPoints = 0;
    int level = 0;  // the sum of all members' levels
    int score = 0;
    bool isPrivate = false;
    std::vector<User> members;  // best first; they come with a request of their own

    explicit operator bool() const { return !id.empty(); }
    void Setup(const Team& answer);  // takes over all but the members
    void Describe(Fields& field);
};

struct Message {
    struct Sender : User {
        int donationsCount = 0;           // lives that this request has brought so far
        std::vector<std::string> donors;  // ids of the players who gave them
        void Describe(Fields& field);
    };

    std::string id;
    Sender sender;
    std::string time;  // as it is shown
    std::string type;  // "Conversation", "LifeRequest" and others; newer servers may know more
    std::string text;

    void Describe(Fields& field);
};

struct Chat {
    std::vector<Message> messages;  // newest first

    void Describe(Fields& field);
};

// Lives that others gave in answer to one request.
struct Donation {
    std::string id;
    std::vector<User> donors;  // each gave one life; their levels are not sent
    std::string lastDonorName;

    void Describe(Fields& field);
};

struct Donations {
    std::vector<Donation> list;

    void Describe(Fields& field);
};

struct LeaderboardUser : User {
    std::string rank;
    int score = 0;
    std::string teamName;
    std::string teamAvatar;

    void Describe(Fields& field);
};

struct LeaderboardTeam {
    std::string rank;
    std::string id;
    std::string avatar;
    std::string name;
    int membersCount = 0;
    int score = 0;

    void Describe(Fields& field);
};

struct PlayerLeaderboard {
    std::vector<LeaderboardUser> topGlobalPlayers;
    std::vector<LeaderboardUser> topRegionalPlayers;
    std::string myRank;  // on the board that was fetched last, like the score
    int myScore = 0;
    std::string location;
};

struct TeamLeaderboard {
    std::vector<LeaderboardTeam> topGlobalTeams;
    std::vector<LeaderboardTeam> topRegionalTeams;
    std::string myTeamRank;
    int myTeamScore = 0;
    std::string location;
};

// The last known state of the clan. Requests that succeed update their part of it, and all others leave it alone.
struct ModelsContainer {
    User me;
    User targetUser;
    Team myTeam;
    Team targetTeam;
    Chat chat;
    PlayerLeaderboard playerLeaderboard;
    TeamLeaderboard teamLeaderboard;
    Donations donations;
    std::vector<User> joinRequestsToMyTeam;
    std::vector<Team> searchTeamResult;
    std::vector<Team> suggestedTeams;
};

}  // namespace Clan
