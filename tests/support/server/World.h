#pragma once

#include <cstdint>
#include <deque>
#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "kit/Ordered.h"

// What the game's servers know. Tests set it up and read it, and requests change it. Records never move, so other
// records may point at them. Fields marked "JSON" hold it as text.
namespace gameserver {

struct Team;

struct Player {
    int id = 0;            // used by boards, clan and friends
    std::string globalId;  // the id that the game makes for itself
    std::string username;  // login for the token API; empty before the first sign-up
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
    bool isBanned = false;  // only from the neighbourhood challenge
    bool isDeleted = false;

    Team* team = nullptr;
    std::optional<std::int64_t> lastLifeRequest;
    struct Lives {
        std::string id;
        std::vector<Player*> donors;  // each gave one life
    };
    std::vector<Lives> lives;  // given by others, not taken yet

    struct Letter {
        int id;
        Player* sender;
        std::string type;
        std::string message;
        std::int64_t lockedUntil = 0;  // 0: not locked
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
    std::vector<Player*> donors;  // who gave a life, if this asks for some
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
    std::vector<Player*> waiting;   // players who want to join
    std::vector<ChatMessage> chat;  // newest first
    std::vector<std::string> reported;
};

enum class EventStage { PreActive = 0, Active = 1, Finished = 2, Terminated = 3 };

struct Event {
    enum class Api { Older, Newer };
    Api api = Api::Newer;
    std::string id = {};
    std::string repetition = {};  // default: "r-" and the id
    std::string name = "Event";
    std::string dataType = {};      // "Zoror3.LiveOps.SeasonPass.Data.SeasonPassEventMetaData"
    std::string rootType = {};      // "Zoror3.LiveOps.SeasonPass.Game.SeasonPassEventRoot"
    std::int64_t preActiveStart{};  // default: the start
    std::int64_t start{};           // default: now
    std::int64_t end{};             // default: a week after the start
    std::int64_t terminated{};      // default: a week after the end
    int configVersion = 1;
    bool generallyJoinable = true;
    int minLevelRequired = 0;
    std::string ownKeys = "{}";  // JSON
    int firstLeague = 1;         // the league in which new participants start
    bool isForTeams = false;     // only players in a team are offered it

    struct Participant {
        std::int64_t joinTime = 0;
        std::optional<int> score = {};         // the latest total, which the game is told when it sends points
        std::optional<int> countedScore = {};  // as the board shows it; none: not on the board
        std::optional<Team*> finalTeam = {};   // which has his points for good, once the event is over
        int league = 1;
        bool isClosed = false;
        std::string data = {};  // JSON, as last sent
        struct Ticket {
            int id;
            int prize;
            std::string code;
        };
        std::vector<Ticket> tickets = {};  // for a raffle
    };
    OrderedMap<Player*, Participant> participants = {};
    std::int64_t lastCount = 0;          // when the board was last computed
    std::vector<Player*> passedBy = {};  // players who got all rewards of a season's golden ticket

    EventStage StageAt(std::int64_t time) const;
    bool IsFinalCountDue(std::int64_t time) const { return time >= end && lastCount < end; }
    void Count(std::int64_t now);  // brings the board up to date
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
    std::string saveCode;  // also serves as the password
    std::string authData = {};
    std::string saveData = {};
};

struct Challenge {
    std::string name;
    std::int64_t start{};  // default: now
    std::int64_t end{};    // default: a week after the start
    std::string rankingRewards = R"([{"range": [1, -1], "rewards": [{"name": "coin", "value": 100}]}])";  // JSON
    OrderedMap<Player*, int> scores = {};
    std::vector<Player*> claimedBy = {};
};

struct Creative {
    std::string type = "Popup";  // Splash, Banner, Popup, PopupButton or InterstitialSound
    int campaign = 1;
    std::string clickUrl = "https://example.org/";
    std::string config = {};  // JSON; empty: the answer leaves it out
    std::string file = {};    // below /files/; default: a picture or sound that fits
    int id = 0;               // default: the next free id
};

// Access and refresh tokens, each with the id of its account.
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

    // Finds the player with this global id, or makes a new one.
    gameserver::Player& Player(const std::string& globalId);
    // Returns null if no player has this id.
    gameserver::Player* FindPlayer(int id);
    gameserver::Player* FindPlayer(const std::string& id);
    // The first member becomes the owner.
    Team& AddTeam(const std::string& name, const std::vector<std::string>& memberGlobalIds);
    Event& AddEvent(Event event);
    Event* FindEvent(const std::string& repetition);
    Challenge& AddChallenge(Challenge challenge);
    Creative& AddCreative(Creative creative);

    // What players do. Requests and tests both call these.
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
    OrderedMap<std::string, std::string> config;                                 // JSON: the document's blocks by name
    OrderedMap<std::string, OrderedMap<std::string, std::string>> cohortConfig;  // the same for each cohort

    bool knowsEveryLogin = false;  // accepts any login, as if its player had signed up before

    std::int64_t secondsBetweenCounts = 0;  // how far event boards lag behind; the real ones by 600

    int teamSize = 30;
    int livesPerRequest = 5;
    std::int64_t secondsBetweenLifeRequests = 4 * 3600;
    std::vector<int> referralGoals = {1, 2, 3, 4, 5};  // how many invited players each goal needs
    std::string goalPrizes =
        "[]";  // JSON: [{"goalId": 1, "reward": {"rewards": [{"reward": "CoinReward", "count": 9}]}}]

    std::vector<std::string> engagements;  // JSON: what players did with house adverts
    std::vector<std::string> mails;        // addresses that a save code was sent to

    Tokens tokens;
    Tokens cloudTokens;
    int lastMessage = 0;

  private:
    void CountEndedEvents();
};

}  // namespace gameserver
