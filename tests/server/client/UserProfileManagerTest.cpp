/*
 * Checks how a player's id is chosen on the first start and kept afterwards, and how the spinner's
 * cooldown is measured. A fake device supplies or withholds the advertising id, while the store
 * holds what lasts between starts. Init tells its callback when the id is settled, either at once
 * or after a time limit.
 */
#include <gtest/gtest.h>

#include "foundation/platform/DeviceService.h"
#include "server/client/UserProfileManager.h"
#include "tests/support/TestServices.h"
#include "tests/support/runtime/FakeDevice.h"

namespace {

struct UserProfileManagerTest : testing::Test, Living {
    TestServices services;
    DeviceService<FakeDevice> device;
    UserProfileManager profile;
    int completed = 0;

    void SetUp() override { ServiceLocator::Register(device); }
    void Init() {
        profile.Init({*this, [this] { ++completed; }});
    }
};

TEST_F(UserProfileManagerTest, KeepsTheIdOfTheFirstStart) {
    const std::string ownId = "DEVICE_ID_device";
    // A missing, empty or all-zero advertising id can't tell players apart, so the device's own id
    // is used.
    const std::pair<std::optional<std::string>, std::string> cases[] = {
        {"38400000-8cf0", "38400000-8cf0"}, {{}, ownId}, {"", ownId}, {"00000000-0000-0000-0000-000000000000", ownId}};
    for (const auto& [advertisingId, expected] : cases) {
        services.store.DeleteAll();
        device.advertisingId = advertisingId;
        // The same profile object gives "0" again once the store is emptied, so the id is read
        // from the store and not from memory.
        EXPECT_EQ(profile.GlobalUserId(), "0");
        Init();
        EXPECT_EQ(profile.GlobalUserId(), expected);
    }
    // The last case left the device's id in the store, and it wins over an advertising id that
    // turns up later.
    device.advertisingId = "another";
    Init();
    EXPECT_EQ(profile.GlobalUserId(), ownId);
    // Four cases and the repeated start make five calls of Init, each completed once.
    EXPECT_EQ(completed, 5);
}

TEST_F(UserProfileManagerTest, UsesTheDeviceIdWhenTheAdvertisingIdNeverComes) {
    device.answersForAdvertisingId = false;
    Init();
    EXPECT_EQ(completed, 0);
    services.scheduler.AdvanceTime(2);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(profile.GlobalUserId(), "DEVICE_ID_device");
}

TEST_F(UserProfileManagerTest, LuckySpinnerCooldownFollowsTheServersClock) {
    // Before any server time is known, the spinner stays off.
    EXPECT_FALSE(profile.IsLuckySpinnerEnable(24));
    services.store.SetString("serverTimeKey", "1000000");
    EXPECT_TRUE(profile.IsLuckySpinnerEnable(24));
    profile.LuckySpinnerUsed();
    EXPECT_FALSE(profile.IsLuckySpinnerEnable(24));
    // 24 hours are 86400 seconds, so 1000000 + 86400 = 1086400 is still within the cooldown; one
    // second more ends it.
    services.store.SetString("serverTimeKey", "1086400");
    EXPECT_FALSE(profile.IsLuckySpinnerEnable(24));
    services.store.SetString("serverTimeKey", "1086401");
    EXPECT_TRUE(profile.IsLuckySpinnerEnable(24));
}

}  // namespace
