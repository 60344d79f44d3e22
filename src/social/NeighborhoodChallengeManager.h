#pragma once

#include "foundation/base/EventManager.h"
#include "kit/Ptr.h"
#include "kit/Question.h"
#include "social/ChallengeData.h"
#include "social/NeighborhoodChallengeLevelSelector.h"
#include "social/RegenerativeValue.h"

class BoardConfig;

// The tickets that the challenge's levels cost.
class NCTicket : public RegenerativeValue {
  public:
    NCTicket() : RegenerativeValue("NC_Ticket") {}
};

// The neighbourhood challenge: players compete on levels that they have passed already. Each level costs a ticket. The
// server holds one challenge after another, each for some time. This class knows the player's state; client/ talks to
// the server, and view/ shows the challenge.
class NeighborhoodChallengeManager : public virtual Service {
  public:
    NeighborhoodChallengeManager(const NeighborhoodChallengeSettings& settings,
                                 const NeighborhoodChallengeServerConfig& serverConfig);

    bool IsEnabled() const { return settings.isEnabled && HasServer(); }  // whether or not it is unlocked yet
    bool IsUnlocked() const { return isUnlocked && HasServer(); }
    void SetServerCheck(Question<bool> check) { serverCheck = std::move(check); }
    void Unlock();
    const NeighborhoodChallengeSettings& Settings() const { return settings; }

    // Opens the lobby, where every way into the challenge leads. The code that can open it registers with
    // SetLobbyEntering.
    void EnterLobby() const { enterLobby(); }
    void SetLobbyEntering(Delegate<> action) { enterLobby = std::move(action); }

    // Whether the player is in the lobby or in a level of the challenge. Their screens call SetScreen when they open.
    bool IsInNeighborhoodChallenge() const { return screen.IsLiving(); }
    void SetScreen(const Living& opened) { screen = LifeWatch(opened); }

    int TicketCount() const { return ticket.CurrentValue(); }
    NCTicket& Ticket() { return ticket; }

    // The level that is being played, or else the next one.
    int CurrentLevelIndex() const;
    Ptr<BoardConfig> CurrentLevel() const;
    NeighborhoodChallengeLevelSelector& LevelSelector() { return levelSelector; }
    void ChangeLevel();         // to another one, for a price
    void HandleLevelWinning();  // gives the ticket back; the next lobby has another level

    // The server's answer when the lobby was last entered.
    NCUserInfo& UserInfo() { return userInfo; }
    const std::vector<ChallengeData>& ActiveChallenges() const { return activeChallenges; }
    void SetActiveChallenges(std::vector<ChallengeData> challenges);
    bool SetPlayerActiveChallenge(std::string_view name);  // false if no such challenge is running; then none is active
    bool IsOver() const;  // the player's active challenge; a level won now would not count any more
    // Challenges that have ended, and whose prizes the player has not claimed yet.
    const std::vector<std::string>& NotClaimedChallenges() const { return notClaimedChallenges; }
    void SetNotClaimedChallengesNames(std::vector<std::string> names) { notClaimedChallenges = std::move(names); }
    void MarkAsClaimed(std::string_view name);

  private:
    bool HasServer() const { return !serverCheck || serverCheck(); }  // without one there is nobody to compete with

    const NeighborhoodChallengeSettings settings;
    Question<bool> serverCheck;
    NCUserInfo userInfo;
    std::vector<ChallengeData> activeChallenges;
    std::vector<std::string> notClaimedChallenges;
    NCTicket ticket;
    NeighborhoodChallengeLevelSelector levelSelector{settings.levelSelection};
    Delegate<> enterLobby;
    LifeWatch screen;
    bool isUnlocked = false;
};
inline NeighborhoodChallengeManager& Challenge() { return ServiceLocator::Find<NeighborhoodChallengeManager>(); }

struct NeighborhoodChallengeUnlockedEvent : GameEvent {};
// The challenge's lobby is open.
struct NeighborhoodChallengeLobbyOpenedEvent : GameEvent {};
// Tickets were bought.
struct NCTicketBuyEvent : GameEvent {};
// The player paid for another level.
struct NCLevelChangedEvent : GameEvent {
    NCLevelChangedEvent(int previousLevel, int newLevel) : previousLevel(previousLevel), newLevel(newLevel) {}

    int previousLevel;
    int newLevel;
};
