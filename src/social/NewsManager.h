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
    std::string link;           // opened by a tap; empty: none
    float specificVersion = 0;  // for this version of the game alone
    float lessVersion = 0;      // for versions up to this one; without both, for all

    void Describe(Fields& field);
};

// What the server has to tell players of this version, and what of it they have seen.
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
