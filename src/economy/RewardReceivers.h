#pragma once

#include <string_view>

#include "foundation/base/ServiceLocator.h"

// Those who take the rewards that the player's profile does not keep. The feature that owns such things is its service;
// a reward for a feature that is not there is logged and dropped.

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
