#pragma once

#include <cstdint>
#include <deque>
#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "kit/Ordered.h"

// What the game's servers know. Tests set it up and look at it, requests change it. Records stay where they are, so
// that others may point at them. Whatever is "JSON" here is the text of it.
namespace gameserver {

struct Team;

struct Player {
    int id = 0;            // for boards, clan and friends
    std::string globalId;  // the one that the game gives itself
    std::string username;  // the login of the token API; empty before the first sign-up
    std::string password;
    std::string name;
    std::string avatar = "UserAvatar_Default";
    int level = 1;
    int score = 0;
    int helpPoints = 0;
    bool isOnline = true;
    std::string cohort;      // as last reported
    std::string statistics;  // JSON, as last sent
    std::string pushToken;
    bool hasPaid = false;
    bool isBanned = false;  // from the neighbourhood challenge
    bool isDeleted = false;

    Team* team = nullptr;
    std::optional<std::int64_t> lastLifeRequest;
    struct Lives {
        std::string id;
        std::vector<Player*> donors;  // a life each
    };
    std::vector<Lives> lives;  // that were given and wait to be taken

    struct Letter {
        int id;
        Player* sender;
        std::string type;
        std::string message;
        std::int64_t lockedUntil = 0;  // 0: without such a time
    };
    std::vector<Player*> friends;
    std::vector<Letter> letters;

    Player* invitedBy = nullptr;
    std::vector<int> claimedGoals;

    std::string ReferralCode() const;
};

struct ChatMessage {
    std::string id;
    Player* owner;
    std::string type;
    std::string text;
    std::string time;
    std::vector<Player*> donors;  // of a request for lives
};

struct Team {
    int id = 0;
    std::string name;
    std::string avatar = "Clan_TeamAvatar_Background_Default,Clan_TeamAvatar_Logo_Default";
    std::string description;
    int minLevel = 1;
    bool isPrivate = false;
    Player* owner = nullptr;
    std::vector<Player*> members;
    std::vector<Player*> waiting;   // want to join
    std::vector<ChatMessage> chat;  // newest first
    std::vector<std::string> reported;
};

enum class EventStage { PreActive = 0, Active = 1, Finished = 2, Terminated = 3 };

struct Event {
    enum class Api { Older, Newer };
    Api api = Api::Newer;
    std::string id = {};
    std::string repetition = {};  // left out: "r-" and the id
    std::string name = "Event";
    std::string dataType = {};      // "Zoror3.LiveOps.SeasonPass.Data.SeasonPassEventMetaData"
    std::string rootType = {};      // "Zoror3.LiveOps.SeasonPass.Game.SeasonPassEventRoot"
    std::int64_t preActiveStart{};  // left out: the start
    std::int64_t start{};           // left out: now
    std::int64_t end{};             // left out: a week after the start
    std::int64_t terminated{};      // left out: a week after the end
    int configVersion = 1;
    bool generallyJoinable = true;
    int minLevelRequired = 0;
    std::string ownKeys = "{}";  // JSON
    int firstLeague = 1;         // of those who join
    bool isForTeams = false;     // offered to their members only

    struct Participant {
        std::int64_t joinTime = 0;
        std::optional<int> score = {};         // as told to whoever adds to it
        std::optional<int> countedScore = {};  // on the board; without one the player is not on it
        int league = 1;
        bool isClosed = false;
        std::string data = {};  // JSON, as last sent
        struct Ticket {
            int id;
            int prize;
            std::string code;
        };
        std::vector<Ticket> tickets = {};  // of a raffle
    };
    OrderedMap<Player*, Participant> participants = {};
    std::int64_t lastCount = 0;          // when the board was computed
    std::vector<Player*> passedBy = {};  // of a season: who has all that its golden ticket gives

    EventStage StageAt(std::int64_t time) const;
};

struct GiftCode {
    std::string code;
    std::string rewards = "[]";  // JSON: [{"name": "coin", "value": 100}]
    int scenario = 0;
    bool goldenTicket = false;
    int uses = std::numeric_limits<int>::max();
    std::int64_t expires = std::numeric_limits<std::int64_t>::max();
    std::vector<Player*> usedBy = {};
};

struct CloudAccount {
    int id = 0;
    std::string deviceId = {};
    std::string username;
    std::string saveCode;  // also the password
    std::string authData = {};
    std::string saveData = {};
};

struct Challenge {
    std::string name;
    std::int64_t start{};  // left out: now
    std::int64_t end{};    // left out: a week after the start
    std::string rankingRewards = R"([{"range": [1, -1], "rewards": [{"name": "coin", "value": 100}]}])";  // JSON
    OrderedMap<Player*, int> scores = {};
    std::vector<Player*> claimedBy = {};
};

struct Creative {
    std::string type = "Popup";  // Splash, Banner, Popup, PopupButton or InterstitialSound
    int campaign = 1;
    std::string clickUrl = "https://example.org/";
    std::string config = {};  // JSON; left out: the server does not speak of it
    std::string file = {};    // below /files/; left out: a picture or a sound that fits
    int id = 0;               // left out: the next one
};

// Access and refresh tokens, each of an account's id.
struct Tokens {
    std::string New(OrderedMap<std::string, int>& kind, int account);
    OrderedMap<std::string, int> access;
    OrderedMap<std::string, int> refresh;
    int last = 0;
};

class World {
  public:
    World();

    std::int64_t time = 1'760'000'000;

    // The player with this global id, who is made when first asked for.
    gameserver::Player& Player(const std::string& globalId);
    // Nobody when there is none of this id.
    gameserver::Player* FindPlayer(int id);
    gameserver::Player* FindPlayer(const std::string& id);
    // The first member owns it.
    Team& AddTeam(const std::string& name, const std::vector<std::string>& memberGlobalIds);
    Event& AddEvent(Event event);
    Event* FindEvent(const std::string& repetition);
    Challenge& AddChallenge(Challenge challenge);
    Creative& AddCreative(Creative creative);

    // What players do, whether by request or because a test says so.
    void Join(gameserver::Player& player, Team& team);
    void Leave(gameserver::Player& player, const std::string& messageType);  // "Leave" or "Kick"
    ChatMessage& Write(gameserver::Player& player, Team& team, const std::string& type, const std::string& text = {});
    void Say(gameserver::Player& player, const std::string& text) { Write(player, *player.team, "Conversation", text); }
    void AskForLives(gameserver::Player& player);
    void GiveLife(gameserver::Player& giver, gameserver::Player& asker);

    void ExpireAccessTokens();
    void ExpireRefreshTokens();

    std::deque<gameserver::Player> players;
    std::deque<Team> teams;
    std::deque<Event> events;
    std::deque<GiftCode> giftCodes;
    std::deque<CloudAccount> cloudAccounts;
    std::deque<Challenge> challenges;
    std::deque<Creative> creatives;
    OrderedMap<std::string, std::string> files;  // below /files/, by name

    std::string newPlayersCohort = "Offline_1";
    std::string configurationStatus = "OK";
    OrderedMap<std::string, std::string> config;                                 // the document's blocks, JSON, by name
    OrderedMap<std::string, OrderedMap<std::string, std::string>> cohortConfig;  // the same, by cohort

    bool knowsEveryLogin = false;  // as if whoever shows one had signed up before

    std::int64_t secondsBetweenCounts = 0;  // of the boards of events, which lag behind by that; the real ones by 600

    int teamSize = 30;
    int livesPerRequest = 5;
    std::int64_t secondsBetweenLifeRequests = 4 * 3600;
    std::vector<int> referralGoals = {1, 2, 3, 4, 5};  // how many invited players each needs
    std::string goalPrizes =
        "[]";  // JSON: [{"goalId": 1, "reward": {"rewards": [{"reward": "CoinReward", "count": 9}]}}]

    std::vector<std::string> engagements;  // with house adverts, JSON
    std::vector<std::string> mails;        // addresses to which a save code went

    Tokens tokens;
    Tokens cloudTokens;
    int lastMessage = 0;
};

}  // namespace gameserver
