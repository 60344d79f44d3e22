#pragma once

#include "clan/client/UserController.h"
#include "clan/game/Events.h"
#include "economy/Events.h"
#include "foundation/base/Hears.h"

namespace Clan {

// Tells the clan's server which level the player has reached, whether he may use the clan yet or not.
class ClanLevelProgressManager : public virtual Service {
  public:
    explicit ClanLevelProgressManager(UserController& users) : users(users) { UpdateLevel(); }

    void UpdateLevel();

  private:
    void OnLevelChanged();

    UserController& users;
    Hears<OnLastUnlockedLevelChangedEvent> levelChanged{*this, &ClanLevelProgressManager::OnLevelChanged};
    Hears<OnClanButtonClickedEvent> buttonClicked{*this, &ClanLevelProgressManager::UpdateLevel};
};

}  // namespace Clan
