#pragma once

#include <cstdint>
#include <string>

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

// The player's identity for all servers.
class IUserProfile : public virtual Service {
  public:
    virtual std::string GlobalUserId() const = 0;  // "0" until Init has found one
    virtual void Init(Delegate<> onCompleted) = 0;

    virtual std::int64_t GetLastLoginTime() const = 0;  // the last known time of the server; -1 if it was never asked
    virtual void LuckySpinnerUsed() = 0;
    virtual bool IsLuckySpinnerEnable(int luckySpinnerHours) const = 0;
};
