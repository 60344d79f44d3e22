#include <algorithm>
#include <cstdlib>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string>
#include <vector>

#include "kit/Log.h"
#include "tests/support/ExpectedErrors.h"

namespace {

std::vector<std::string> logged;
std::vector<std::string> expected;

class LogWatch : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        logged.clear();
        expected.clear();
        SetLogSink([](LogLevel level, std::string_view message) {
            if (level == LogLevel::Error) logged.emplace_back(message);
        });
    }

    void OnTestEnd(const testing::TestInfo&) override {
        SetLogSink({});
        for (const std::string& text : expected) {
            auto match = std::ranges::find_if(logged, [&](auto& error) { return error.find(text) != error.npos; });
            if (match == logged.end())
                ADD_FAILURE() << "expected error was not logged: " << text;
            else
                logged.erase(match);
        }
        for (const std::string& error : logged) ADD_FAILURE() << "unexpected error was logged: " << error;
    }
};

}  // namespace

void ExpectError(std::string_view text) { expected.emplace_back(text); }

int main(int argc, char** argv) {
    setenv("TZ", "UTC0", 0);  // whatever the computer's own zone is; the environment can set another
    // If there is a display but no session bus, libdbus tries to start one and leaks memory.
    setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 0);
    testing::InitGoogleMock(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new LogWatch);
    return RUN_ALL_TESTS();
}
