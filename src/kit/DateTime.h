#pragma once

#include <chrono>
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

// A span of time to 100 ns, wide enough for the whole calendar; every std::chrono duration down to that converts.
using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;

// "hh:mm:ss", with the days and a point in front from one day up, and a minus when it is negative.
std::string ClockText(TimeSpan span);

// What a calendar and a clock show, from the year 1 to 9999. It knows no time zone: whoever makes one says whether it
// is UTC, and values from data are.
class DateTime {
  public:
    DateTime() = default;  // the earliest, which also stands for "never"
    DateTime(std::chrono::year_month_day date, TimeSpan timeOfDay = {});
    static DateTime Latest();
    static DateTime FromUnixSeconds(std::int64_t seconds);
    // 100 ns steps since 1601.
    static DateTime FromFileTime(std::int64_t steps);

    std::int64_t UnixSeconds() const;
    std::int64_t FileTime() const;
    std::chrono::year_month_day Date() const;
    TimeSpan TimeOfDay() const;
    // The same moment on the clocks of this device, from UTC.
    DateTime ToLocal() const;

    // "12/31/2024 23:59:58", the general form in which date-times are stored; it is exact to the second.
    std::string ToText() const;
    std::string DateText() const;  // "12/31/2024"
    // Reads both forms and ISO 8601; one with an offset from UTC becomes UTC.
    static bool FromText(std::string_view text, DateTime& value);

    // A result beyond the calendar is its first or last moment.
    friend DateTime operator+(DateTime time, TimeSpan span);
    friend DateTime operator-(DateTime time, TimeSpan span) { return time + -span; }
    friend TimeSpan operator-(DateTime left, DateTime right) { return left.sinceStart - right.sinceStart; }
    friend auto operator<=>(DateTime, DateTime) = default;

  private:
    TimeSpan sinceStart = {};  // of the year 1
};
