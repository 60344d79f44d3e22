#include <gtest/gtest.h>

#include "foundation/base/Provided.h"
#include "server/EventValues.h"
#include "server/client/UserProfileManager.h"
#include "tests/support/TestServices.h"

namespace {

TEST(EventValuesTest, EachPlayerOnAPhoneKeepsHisOwnValues) {
    TestServices services;
    UserProfileManager profile;
    ServiceLocator::Register(profile);
    MemoryStore& store = services.store;
    const auto play = [&](const char* player) {
        profile.SetGlobalUserID(player);
        for (const char* event : {"2_r-1", "_"}) EventValues::Claim(event);  // the second event came without ids
    };
    store.SetInt("Race_2_r-1_Step", 3);  // written by an earlier version, which did not store the player
    play("anna");
    EXPECT_EQ(store.GetInt("Race_2_r-1_Step"), 3);
    store.SetString("2_r-1Rivals", "Ben");
    for (const char* others : {"Race_12_r-1_Step", "Race_2_r-10_Step", "Race_A"}) store.SetInt(others, 7);

    play("an");
    EXPECT_FALSE(store.HasKey("Race_2_r-1_Step") || store.HasKey("2_r-1Rivals"));
    for (const char* others : {"Race_12_r-1_Step", "Race_2_r-10_Step", "Race_A"}) EXPECT_EQ(store.GetInt(others), 7);
    store.SetInt("Race_2_r-1_Step", 1);

    play("anna");
    EXPECT_EQ(store.GetInt("Race_2_r-1_Step"), 3);
    EXPECT_EQ(store.GetString("2_r-1Rivals"), "Ben");
    play("an");
    EXPECT_EQ(store.GetInt("Race_2_r-1_Step"), 1);
}

// He was done with the event before he updated the game, so it no longer runs for him. For others it does.
TEST(EventValuesTest, ValuesOfAnEarlierVersionStayWithTheirPlayer) {
    TestServices services;
    Provided<UserProfileManager> profile;
    services.store.SetString("globalUserId", "anna");
    services.store.SetInt("Race_2_r-1_Step", 3);
    for (const auto& [player, step] : {std::pair("ben", 0), {"anna", 3}}) {
        profile->SetGlobalUserID(player);
        EventValues::Claim("2_r-1");
        EXPECT_EQ(services.store.GetInt("Race_2_r-1_Step"), step) << player;
    }
}

}  // namespace
