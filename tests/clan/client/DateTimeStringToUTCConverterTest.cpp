#include <gtest/gtest.h>

#include "clan/client/DateTimeStringToUTCConverter.h"

namespace {

TEST(DateTimeStringToUTCConverter, ReadsTheServersTimeFormats) {
    using Clan::DateTimeStringToUTCConverter::ConvertDateTimeToUTC;
    struct Case {
        const char* time;
        const char* utc;
    };
    const Case cases[] = {
        {"2024-03-01T00:30:00+03:30", "02/29/2024 21:00:00"},
        {"2024-03-01T10:05:59.123456Z", "03/01/2024 10:05:59"},
        {"2024-03-01 10:05:59", "03/01/2024 10:05:59"},
        {"03/01/2024 10:05:59", "03/01/2024 10:05:59"},
        {"yesterday", "01/01/0001 00:00:00"},
        {"", "01/01/0001 00:00:00"},
    };
    for (const Case& one : cases) EXPECT_EQ(ConvertDateTimeToUTC(one.time).ToText(), one.utc) << one.time;
}

}  // namespace
