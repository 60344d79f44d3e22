#pragma once

#include <string>
#include <vector>

#include "foundation/base/Hears.h"
#include "server/ServerConfigManager.h"

struct News {
    int id = 0;
    int iconIndex = 0;
    std::string title;
    std::string description;
    std::string link;           // opened by a tap; may be empty
    float specificVersion = 0;  // only for this version of the game
    float lessVersion = 0;      // for versions up to this one; if neither is set, for all

    void Describe(Fields& field);
};

// The server's news for players of this version, and which of it the player has seen.
class NewsManager : public virtual Service {
  public:
    explicit NewsManager(std::string_view version);

    const std::vector<News>& GetValidNewNewses() const { return newValidNewses; }
    const std::vector<News>& GetValidOldNewses() const { return oldValidNewses; }
    bool HaveNewNews() const { return !newValidNewses.empty(); }
    void SetNewNewsesOld();

  private:
    void Initialize();

    float appVersion = 0;
    std::vector<News> newValidNewses;
    std::vector<News> oldValidNewses;
    Hears<ServerConfigEvent> configured{*this, &NewsManager::Initialize};
};

struct NewNewsesReceivedEvent : GameEvent {};
struct NewsesGottenOldEvent : GameEvent {};
