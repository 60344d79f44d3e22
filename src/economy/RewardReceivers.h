#pragma once

#include <string_view>

#include "foundation/base/ServiceLocator.h"

// These services take the rewards that do not go into the player's profile. The feature that owns such things
// implements the service. If it is missing, the reward is logged and dropped.

class LevelRewardReceiver : public virtual Service {
  public:
    virtual void DoubleTheLevelReward() = 0;  // of the level that has just ended
};

class SeasonPassBadgeReceiver : public virtual Service {
  public:
    virtual void IncreaseBadgeCount(int amount) = 0;
};

class CharacterSkinReceiver : public virtual Service {
  public:
    virtual void CollectCharacterSkin(std::string_view characterSkinId) = 0;  // the character puts it on
};

class UserAvatarReceiver : public virtual Service {
  public:
    virtual void CollectUserAvatar(std::string_view userAvatarId) = 0;
};
