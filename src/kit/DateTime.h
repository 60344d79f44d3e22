#pragma once

#include <chrono>
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

// A span of time in steps of 100 ns, wide enough for the whole calendar. Coarser std::chrono durations convert to it.
using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;

// "hh:mm:ss", from one day on "d.hh:mm:ss"; negative spans start with a minus.
std::string ClockText(TimeSpan span);

// A date and a time of day, from the year 1 to 9999. It has no time zone: the code that makes one decides whether it is
// UTC or local time. Date-times in data are UTC.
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
    // Converts from UTC to the local time of this device.
    DateTime ToLocal() const;

    // "12/31/2024 23:59:58", the form in which date-times are stored. Fractions of a second are left out.
    std::string ToText() const;
    std::string DateText() const;  // "12/31/2024"
    // Reads both forms above and ISO 8601. A time with an offset from UTC is converted to UTC.
    static bool FromText(std::string_view text, DateTime& value);

    // A result outside the calendar becomes its first or last moment.
    friend DateTime operator+(DateTime time, TimeSpan span);
    friend DateTime operator-(DateTime time, TimeSpan span) { return time + -span; }
    friend TimeSpan operator-(DateTime left, DateTime right) { return left.sinceStart - right.sinceStart; }
    friend auto operator<=>(DateTime, DateTime) = default;

  private:
    TimeSpan sinceStart = {};  // of the year 1
};
