/*
 * Checks with a clock moved by hand how DataManager keeps a time for each key and measures what
 * has passed since.
 */
#include <gtest/gtest.h>

#include "server/TimeManager.h"
#include "shell/data/DataManager.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"

namespace {

TEST(DataManagerTest, ReturnsTheTimeSinceTheLastSave) {
    TestServices services;
    TimeManager time;
    ServiceLocator::Register(time);
    DataManager data;
    EXPECT_EQ(data.GetTimeFromLastSave("offer"), 0);
    EXPECT_EQ(data.GetSavedTimeForKey("offer"), 0);

    data.SaveServerTimeForKey("offer");
    services.clock.Pass(std::chrono::seconds(90));
    EXPECT_EQ(data.GetTimeFromLastSave("offer"), 90);
    // The saved time stands still while the server's time has moved on by 90 seconds.
    EXPECT_EQ(data.GetSavedTimeForKey("offer"), time.GetCurrentServerUnixTime() - 90);

    // Times are stored as text. A negative or unreadable one counts as never saved, instead of
    // giving a huge span.
    data.SetSavedTimeForKey("offer", "-1");
    EXPECT_EQ(data.GetTimeFromLastSave("offer"), 0);
    data.SetSavedTimeForKey("offer", "yesterday");
    EXPECT_EQ(data.GetTimeFromLastSave("offer"), 0);
}

}  // namespace
