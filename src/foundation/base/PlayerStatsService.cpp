#include "foundation/base/PlayerStatsService.h"

#include <cstdint>
#include <fmt/format.h>
#include <stdexcept>
#include <vector>

#include "foundation/base/DeviceClock.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"

namespace {

const PersistentInt lastSavedSession("PlayerStats_CurrentSession");

PersistentString SessionData(int number) { return PersistentString(fmt::format("PlayerStats_SessionData_{}", number)); }

struct SavableDateTime {
    std::int64_t value = 0;  // as DateTime::FileTime()
    void Describe(Fields& field) { field("value", value); }
};

// The stored form: each kind of statistic as a list of values and a list of their names.
struct SavablePlaySession {
    int number = 0;
    SavableDateTime date;
    std::vector<int> intStats;
    std::vector<std::string> intStatsKeys;
    std::vector<float> floatStats;
    std::vector<std::string> floatStatsKeys;
    std::vector<std::optional<bool>> boolStats;
    std::vector<std::string> boolStatsKeys;

    void Describe(Fields& field) {
        field("number", number);
        field("date", date);
        field("intStats", intStats);
        field("intStatsKeys", intStatsKeys);
        field("floatStats", floatStats);
        field("floatStatsKeys", floatStatsKeys);
        field("boolStats", boolStats);
        field("boolStatsKeys", boolStatsKeys);
    }
};

}  // namespace

int PlayerStatsService::CurrentSessionNumber() const {
    return currentSession ? currentSession->number : lastSavedSession.Get();
}

void PlayerStatsService::OpenNewSession() {
    currentSession = PlaySession{.number = lastSavedSession.Get() + 1, .date = UtcNow(), .intStats = {}};
}

void PlayerStatsService::RecordAdditiveStat(std::string_view statKey, int addAmount) {
    if (!currentSession) {
        LogError("Please Open a Session Before Recording Stat");
        return;
    }
    currentSession->intStats[std::string(statKey)] += addAmount;
}

void PlayerStatsService::SaveCurrentSession() {
    if (!currentSession) {
        LogError("Please Open a Session Before Saving");
        return;
    }
    SavablePlaySession saved;
    saved.number = currentSession->number;
    saved.date.value = currentSession->date.FileTime();
    for (const auto& [name, value] : currentSession->intStats) {
        saved.intStatsKeys.push_back(name);
        saved.intStats.push_back(value);
    }
    SessionData(saved.number).Set(ToJson(saved));
    lastSavedSession.Set(saved.number);
}

int PlayerStatsService::GetTotalStat(std::string_view statKey, int fromSession, int toSession) const {
    if (fromSession > CurrentSessionNumber() || toSession > CurrentSessionNumber() || toSession < fromSession)
        return -1;
    int total = 0;
    for (int number = fromSession; number <= toSession; ++number) {
        const std::string text = SessionData(number).Get();
        if (text.empty()) continue;
        SavablePlaySession saved;
        if (const JsonResult result = FromJson(text, saved); !result)
            throw std::runtime_error(fmt::format("The play session {} cannot be read: {}", number, result.Text()));
        for (std::size_t i = 0; i < saved.intStatsKeys.size(); ++i)
            if (saved.intStatsKeys[i] == statKey) total += saved.intStats.at(i);
    }
    return total;
}
