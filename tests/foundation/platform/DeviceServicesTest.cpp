/*
 * Checks stored values, asset lookup and the clock against real files and the real system time.
 * The fixture gives each test an empty folder under the temporary directory, with the process id
 * in its name so that test programs running at once do not share it. The values test closes one
 * store and opens a second one on the same path, so what it reads back must have come from the
 * disk.
 */
#include <cstdint>
#include <ctime>
#include <fstream>
#include <gmock/gmock.h>
#include <unistd.h>

#include "foundation/platform/AssetFolder.h"
#include "foundation/platform/StoredValues.h"
#include "foundation/platform/SystemClock.h"

namespace {

using testing::ElementsAre;

struct DeviceServices : testing::Test {
    DeviceServices() {
        // A run that ended before its destructor could leave files behind, which would then show
        // up in the listings.
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder / "Days");
    }
    ~DeviceServices() override { std::filesystem::remove_all(folder); }
    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("device-services-" + std::to_string(getpid()));
};

TEST_F(DeviceServices, StoredValuesSurviveARestart) {
    {
        StoredValues values(folder / "values");
        values.SetInt("coins", -5);
        values.SetString("name", "باغ");
        values.SetSecret("token", "abc");
    }
    StoredValues values(folder / "values");
    EXPECT_EQ(values.GetInt("coins"), -5);
    EXPECT_EQ(values.GetString("name"), "باغ");
    // The key holds a text, so reading it as a number gives the passed default.
    EXPECT_EQ(values.GetInt("name", 7), 7);
    EXPECT_FALSE(values.HasKey("stars"));
    EXPECT_EQ(values.GetSecret("token"), "abc");
    // Secrets are kept apart from plain keys, yet DeleteAll clears both.
    EXPECT_FALSE(values.HasKey("token"));
    values.DeleteAll();
    EXPECT_EQ(values.GetSecret("token"), "");
}

TEST_F(DeviceServices, FindsAssetsByPathWithoutExtension) {
    for (const char* name : {"Days/2.json", "Days/1.json", "Days/notes.txt"}) std::ofstream(folder / name) << name;
    AssetFolder assets(folder);
    EXPECT_THAT(assets.List("Days"), ElementsAre("Days/1", "Days/2"));
    EXPECT_THAT(assets.List("Nights"), ElementsAre());
    EXPECT_EQ(assets.ReadText("Days/2"), "Days/2.json");
    EXPECT_FALSE(assets.ReadText("Days/3"));
}

TEST_F(DeviceServices, ClockReturnsUtc) {
    EXPECT_NEAR(double(SystemClock().UtcNow().UnixSeconds()), double(std::time(nullptr)), 2);
}

}  // namespace
