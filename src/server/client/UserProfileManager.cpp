/*
 * Keeps the player's id, the referral mark and the lucky spinner's time in persistent values; the
 * object itself holds no state. Init gets an id only if none is stored, through
 * FetchUserIdBasedOnDevice, which may call back at once or later.
 */
#include "server/client/UserProfileManager.h"

#include <memory>
#include <utility>

#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/TimeScheduler.h"
#include "runtime/device/Device.h"
#include "server/EventValues.h"

namespace {

constexpr const char* NoId = "0";
constexpr float SecondsForAdvertisingId = 2;

const PersistentString globalUserId("globalUserId");
const PersistentBool referredPlayer("ReferredPlayer");
const PersistentLong serverTime("serverTimeKey");
const PersistentLong luckySpinnerTime("LuckySpinnerTimeKey");

// On devices whose owners refuse tracking, this id is empty or consists of zeros, so it is not unique.
bool IsOfOneDevice(const std::string& advertisingId) {
    return advertisingId.find_first_not_of("0-") != std::string::npos;
}

}  // namespace

std::string UserProfileManager::GlobalUserId() const { return globalUserId.Get(NoId); }
void UserProfileManager::SetGlobalUserID(const std::string& id) {
    // The former id has to be read before it is overwritten, as ClaimAll needs it.
    KeyValues().Together([&] {
        const std::string former = globalUserId.Get();
        globalUserId.Set(id);
        EventValues::ClaimAll(former);
    });
}
bool UserProfileManager::ReferredPlayer() const { return referredPlayer.Get(); }
void UserProfileManager::SetReferredPlayer(bool isReferred) { referredPlayer.Set(isReferred); }

void UserProfileManager::Init(Delegate<> onCompleted) {
    if (GlobalUserId() != NoId) return onCompleted();
    FetchUserIdBasedOnDevice({*this, [onCompleted](const std::string& id) {
                                  globalUserId.Set(id);  // not by SetGlobalUserID, as it is still the same player
                                  onCompleted();
                              }});
}

void UserProfileManager::FetchUserIdBasedOnDevice(Delegate<const std::string&> onComplete) {
    Device& device = ServiceLocator::Find<Device>();
    // The device's answer and the timer each hold a copy of this function. They share isTold
    // through the pointer, so the first to arrive reports and the other does nothing.
    const auto tell = [onComplete, isTold = std::make_shared<bool>(false),
                       ownId = "DEVICE_ID_" + device.Id()](const std::string& advertisingId) {
        if (!std::exchange(*isTold, true)) onComplete(IsOfOneDevice(advertisingId) ? advertisingId : ownId);
    };
    if (!device.RequestAdvertisingId({*this, tell})) return tell({});
    ServiceLocator::Find<TimeScheduler>().Schedule(SecondsForAdvertisingId, {*this, [tell] { tell({}); }});
}

std::int64_t UserProfileManager::GetLastLoginTime() const { return serverTime.Get(-1); }

// Stores the time of the last login, not the present time, so the wait is measured from login to
// login.
void UserProfileManager::LuckySpinnerUsed() { luckySpinnerTime.Set(GetLastLoginTime()); }

bool UserProfileManager::IsLuckySpinnerEnable(int luckySpinnerHours) const {
    const std::int64_t lastUse = luckySpinnerTime.Get(-1);
    const std::int64_t login = GetLastLoginTime();
    // A spinner never used is enabled once a login time is known. With 24 hours, a login exactly
    // 86400 seconds after the last use is still too early, and 86401 is enough.
    return (lastUse <= 0 && login >= 1) || luckySpinnerHours * std::int64_t(3600) < login - lastUse;
}
