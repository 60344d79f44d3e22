#pragma once

#include <optional>
#include <vector>

#include "economy/SelectableReward.h"
#include "foundation/base/LanguageBasedValue.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Signal.h"
#include "ui/menu/MenuTask.h"

// Gives rewards for winning certain campaign levels, which the server lists. A reward that was earned is stored until
// the main menu opens, where the player gets them one after another.
class LevelReachedRewardController : public virtual Service {
  public:
    LevelReachedRewardController();

    void AddPending(int levelIndex);  // if the level is on the list
    void GiveAll(MenuTurn turn);

  private:
    struct LevelRewardConfig {
        int levelIndex = 0;
        LanguageBasedString title;
        std::vector<SelectableReward> rewards;

        void Describe(Fields& field);
    };
    struct Config {
        std::vector<LevelRewardConfig> levelReachedRewardConfigs;

        void Describe(Fields& field);
    };

    static std::optional<LevelRewardConfig> Find(int levelIndex);
    std::vector<int> PendingLevels() const;  // also those that the server no longer lists
    StoredValue WithPendingLevels(const std::vector<int>& levels) const;
    std::optional<LevelRewardConfig> NextDue() const;

    const PersistentString pendingLevelReachedRewards{"LevelReachedReward_PendingLevelRewards"};
    Connection wins;
    MenuTask task;
};
