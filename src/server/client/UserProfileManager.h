#pragma once

#include <string>

#include "server/IUserProfile.h"

// Gives the player an id on the first start: the device's advertising id, or one made of the device's own.
class UserProfileManager : public IUserProfile {
  public:
    std::string GlobalUserId() const override;
    void SetGlobalUserID(const std::string& id);  // a restored save brings another device's
    bool ReferredPlayer() const;
    void SetReferredPlayer(bool isReferred);

    void Init(Delegate<> onCompleted) override;
    // Told once, in the end also when the device never answers.
    void FetchUserIdBasedOnDevice(Delegate<const std::string&> onComplete);

    std::int64_t GetLastLoginTime() const override;
    void LuckySpinnerUsed() override;
    bool IsLuckySpinnerEnable(int luckySpinnerHours) const override;
};
inline UserProfileManager& User() { return ServiceLocator::Find<UserProfileManager>(); }
