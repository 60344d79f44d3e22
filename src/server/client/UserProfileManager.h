#pragma once

#include <string>

#include "server/IUserProfile.h"

// Gives the player an id on the first start: the device's advertising id, or one made from the device's own id.
class UserProfileManager : public IUserProfile {
  public:
    std::string GlobalUserId() const override;
    void SetGlobalUserID(const std::string& id);  // a restored save brings the id of another device
    bool ReferredPlayer() const;
    void SetReferredPlayer(bool isReferred);

    void Init(Delegate<> onCompleted) override;
    // Calls back once, after a while even if the device never answers.
    void FetchUserIdBasedOnDevice(Delegate<const std::string&> onComplete);

    std::int64_t GetLastLoginTime() const override;
    void LuckySpinnerUsed() override;
    bool IsLuckySpinnerEnable(int luckySpinnerHours) const override;
};
inline UserProfileManager& User() { return ServiceLocator::Find<UserProfileManager>(); }
