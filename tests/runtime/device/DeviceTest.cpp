/*
 * Checks which links a device passes on, and what the desktop device reports about itself. The
 * first test uses a fake that records opened links, while the others run the real desktop class
 * against changed environment variables. Those variables belong to the whole process, so each test
 * that sets them puts the earlier values back at its end.
 */
#include <cstdlib>
#include <fmt/format.h>
#include <fstream>
#include <gmock/gmock.h>
#include <iterator>
#include <sys/stat.h>
#include <unistd.h>

#include "runtime/device/DesktopDevice.h"
#include "tests/support/runtime/FakeDevice.h"

namespace {

namespace fs = std::filesystem;

TEST(Device, RefusesFilesAndInvalidLinks) {
    FakeDevice device;
    // Covers links without a scheme, file links in either case or after a space, options of a
    // command line, and schemes that are empty or contain a space.
    for (const char* refused : {"", "file:///etc/passwd", "FILE:x", " file:///x", "/etc/passwd", "www.game.com",
                                "--help", "-x:y", "ht tp://x", ":x"})
        EXPECT_FALSE(device.OpenLink(refused)) << refused;
    const std::vector<std::string> links{"https://game.com/?a=$(b)&c='d'", "tg://resolve?domain=x", "mailto:a@b.c",
                                         "market://details?id=x", "profile:1"};
    for (const std::string& link : links) EXPECT_TRUE(device.OpenLink(link)) << link;
    // The refused links must not have been recorded either, so the list holds just the accepted
    // ones, in order.
    EXPECT_EQ(device.openedLinks, links);
}

TEST(Device, DesktopOpensLinksUnchanged) {
    const fs::path folder = fs::temp_directory_path() / fmt::format("device-test-{}", getpid());
    fs::create_directories(folder);
    const fs::path opened = folder / "opened";
    // A named pipe makes the test wait for the launched program without polling: opening it for
    // reading blocks until the script opens it for writing.
    ASSERT_EQ(mkfifo(opened.c_str(), 0600), 0);
    // Streaming a path puts it in quotes, as the shell needs here. The temporary stream closes at
    // the end of the statement, so the script is complete before it is run.
    std::ofstream(folder / "xdg-open") << "#!/bin/sh\nprintf %s \"$1\" > " << opened;
    fs::permissions(folder / "xdg-open", fs::perms::owner_all);
    const std::string usualPath = std::getenv("PATH");
    // The folder goes first in the search path, so that its xdg-open is found before an installed
    // one.
    setenv("PATH", (folder.string() + ":" + usualPath).c_str(), 1);

    // A shell would expand or split at these characters, so the link arrives unchanged only if it
    // is passed as one plain argument.
    const std::string link = "https://game.com/?a=$(id)&b=`id`;c=\"'d e";
    EXPECT_TRUE(DesktopDevice({}).OpenLink(link));
    std::ifstream stream(opened);  // opening it waits for the writer
    EXPECT_EQ(std::string(std::istreambuf_iterator<char>(stream), {}), link);

    setenv("PATH", usualPath.c_str(), 1);
    fs::remove_all(folder);
}

TEST(Device, DesktopReportsItsPropertiesAndMissingFeatures) {
    const std::string usualZone = std::getenv("TZ") ? std::getenv("TZ") : "";
    const std::string usualLanguage = std::getenv("LANG") ? std::getenv("LANG") : "";
    // POSIX counts zones westwards, so -3:30 lies east of Greenwich: 3 * 60 + 30 = 210 minutes
    // ahead of UTC.
    setenv("TZ", "XXX-3:30", 1);
    setenv("LANG", "fa_IR.UTF-8", 1);
    DesktopDevice desktop({"company", "com.company.game", "1.0", 7});
    Device& device = desktop;
    EXPECT_EQ(device.UtcOffset({}), std::chrono::minutes(210));
    EXPECT_EQ(device.Language(), "fa");
    EXPECT_EQ(device.Id().size(), 32u);
    EXPECT_EQ(device.Id(), device.Id());
    // The identifier stays the same between calls but depends on the application, here on its
    // second property.
    EXPECT_NE(device.Id(), DesktopDevice({"company", "com.company.other", "1.0", 7}).Id());
    EXPECT_GT(device.DotsPerInch(), 0);
    EXPECT_FALSE(device.RequestAdvertisingId({}));
    EXPECT_FALSE(device.Schedule({.title = "Lives are full", .message = "Play!"}));
    EXPECT_FALSE(device.Share({.text = "Play with me"}));
    setenv("TZ", usualZone.c_str(), 1);
    setenv("LANG", usualLanguage.c_str(), 1);
}

}  // namespace
