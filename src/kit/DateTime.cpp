#include "kit/DateTime.h"

#include <algorithm>
#include <ctime>
#include <fmt/format.h>
#include <optional>

using namespace std::chrono;

namespace {

constexpr sys_days Start = year(1) / 1 / 1;
constexpr TimeSpan Length = sys_days(year(10000) / 1 / 1) - Start;
constexpr TimeSpan ToUnix = sys_days(year(1970) / 1 / 1) - Start;
constexpr TimeSpan ToFileTimes = sys_days(year(1601) / 1 / 1) - Start;

// Reads a date-time piece by piece. If any piece is not as expected, the whole text is refused.
class DateTimeReader {
  public:
    explicit DateTimeReader(std::string_view text) : rest(text) {}

    std::optional<DateTime> Read() {
        const int first = Number(4);
        const char separator = rest.starts_with('-') ? '-' : '/';
        Expect(separator);
        const int second = Number();
        Expect(separator);
        const int third = Number(4);
        const year_month_day date = separator == '-' ? Date(first, second, third) : Date(third, first, second);
        const TimeSpan time = Take(' ') || Take('T') ? TimeOfDay() : TimeSpan();
        if (failed || !rest.empty() || !date.ok() || date.year() < year(1) || date.year() > year(9999)) return {};
        return DateTime(date) + time;
    }

  private:
    static year_month_day Date(int years, int months, int days) { return year(years) / months / days; }

    TimeSpan TimeOfDay() {
        const hours hour(Number());
        Expect(':');
        const minutes minute(Number());
        const seconds second(Take(':') ? Number() : 0);
        failed |= hour >= days(1) || minute >= hours(1) || second >= minutes(1);
        TimeSpan time = hour + minute + second;
        if (Take('.'))
            for (TimeSpan step = milliseconds(100); !rest.empty() && IsDigit(rest[0]); step /= 10) {
                time += step * (rest[0] - '0');
                rest.remove_prefix(1);
            }
        return Take('Z') ? time : time - OffsetFromUtc();
    }

    TimeSpan OffsetFromUtc() {
        const bool isWest = Take('-');
        if (!isWest && !Take('+')) return {};
        const hours hour(Number());
        Take(':');
        const TimeSpan offset = hour + minutes(Number());
        return isWest ? -offset : offset;
    }

    static bool IsDigit(char character) { return character >= '0' && character <= '9'; }
    int Number(std::size_t mostDigits = 2) {
        int value = 0;
        std::size_t length = 0;
        while (length < std::min(rest.size(), mostDigits) && IsDigit(rest[length]))
            value = value * 10 + rest[length++] - '0';
        failed |= length == 0;
        rest.remove_prefix(length);
        return value;
    }
    bool Take(char expected) {
        if (!rest.starts_with(expected)) return false;
        rest.remove_prefix(1);
        return true;
    }
    void Expect(char expected) { failed |= !Take(expected); }

    std::string_view rest;
    bool failed = false;
};

}  // namespace

std::string ClockText(TimeSpan span) {
    const std::uint64_t total =
        span.count() < 0 ? 0 - static_cast<std::uint64_t>(span.count()) : static_cast<std::uint64_t>(span.count());
    const std::uint64_t seconds = total / TimeSpan::period::den;
    std::string text = span.count() < 0 ? "-" : "";
    if (seconds >= 86400) text += fmt::format("{}.", seconds / 86400);
    return text + fmt::format("{:02}:{:02}:{:02}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
}

DateTime::DateTime(year_month_day date, TimeSpan timeOfDay) {
    *this = DateTime() + (sys_days(date) - Start) + timeOfDay;
}

DateTime DateTime::Latest() { return DateTime() + Length; }

DateTime DateTime::FromUnixSeconds(std::int64_t count) {
    constexpr std::int64_t most = duration_cast<seconds>(Length).count();
    return DateTime() + ToUnix + seconds(std::clamp(count, -most, most));
}

DateTime DateTime::FromFileTime(std::int64_t steps) { return DateTime() + ToFileTimes + TimeSpan(steps); }

std::int64_t DateTime::UnixSeconds() const { return floor<seconds>(sinceStart - ToUnix).count(); }

std::int64_t DateTime::FileTime() const { return (sinceStart - ToFileTimes).count(); }

year_month_day DateTime::Date() const { return Start + floor<days>(sinceStart); }

TimeSpan DateTime::TimeOfDay() const { return sinceStart % TimeSpan(days(1)); }

DateTime DateTime::ToLocal() const {
    const std::time_t moment = UnixSeconds();
    std::tm local = {};
    if (!localtime_r(&moment, &local)) return *this;
    return *this + seconds(local.tm_gmtoff);
}

std::string DateTime::ToText() const {
    const hh_mm_ss time(floor<seconds>(TimeOfDay()));
    return fmt::format("{} {:02}:{:02}:{:02}", DateText(), time.hours().count(), time.minutes().count(),
                       time.seconds().count());
}

std::string DateTime::DateText() const {
    const year_month_day date = Date();
    return fmt::format("{:02}/{:02}/{:04}", static_cast<unsigned>(date.month()), static_cast<unsigned>(date.day()),
                       static_cast<int>(date.year()));
}

bool DateTime::FromText(std::string_view text, DateTime& value) {
    const std::optional<DateTime> read = DateTimeReader(text).Read();
    if (read) value = *read;
    return read.has_value();
}

DateTime operator+(DateTime time, TimeSpan span) {
    time.sinceStart += std::clamp(span, -Length, Length);
    time.sinceStart = std::clamp(time.sinceStart, TimeSpan(), Length - TimeSpan(1));
    return time;
}
