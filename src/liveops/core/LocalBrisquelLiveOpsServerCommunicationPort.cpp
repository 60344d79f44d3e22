#include "liveops/core/LocalBrisquelLiveOpsServerCommunicationPort.h"

#include <algorithm>
#include <fmt/format.h>
#include <map>
#include <nlohmann/json.hpp>

#include "foundation/base/AssetReader.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "liveops/core/EventMetaDataReader.h"
#include "server/ITimeManager.h"

using namespace std::chrono;

namespace {

enum class ComesRound { Weekly, Monthly };

// From an event's first day to the one after its last.
struct Run {
    sys_days start;
    sys_days end;

    static Run From(ComesRound comesRound, sys_days start) {
        if (comesRound == ComesRound::Weekly) return {start, start + weeks(1)};
        return {start, sys_days(year_month_day(start) + months(1))};
    }
    // The run that `day` belongs to.
    static Run Of(ComesRound comesRound, int firstDay, sys_days day) {
        const days later(firstDay - 1);
        day -= later;
        const year_month_day date(day);
        const sys_days monday = day - (weekday(day) - Monday), first = date.year() / date.month() / 1;
        return From(comesRound, (comesRound == ComesRound::Weekly ? monday : first) + later);
    }
    EventLifeTimeStage StageOn(ComesRound comesRound, sys_days day) const {
        if (day < start) return EventLifeTimeStage::PreActivated;
        if (day < end) return EventLifeTimeStage::Activated;
        return day < From(comesRound, end).end ? EventLifeTimeStage::Finished : EventLifeTimeStage::Terminated;
    }
};

// What a file says besides the event's data.
struct Rhythm {
    struct Turn {
        int number = 1;
        int of = 1;

        void Describe(Fields& field) {
            field("number", number);
            field("of", of);
        }
    };
    ComesRound comesRound{};
    Turn turn;
    int firstDay = 1;  // of the week or month
    std::map<std::string, std::int64_t> fromStart;

    bool IsSound() const {
        const int lastDay = comesRound == ComesRound::Weekly ? 7 : 28;
        return turn.number > 0 && turn.number <= turn.of && firstDay > 0 && firstDay <= lastDay;
    }
    bool HasTurn(const Run& run) const {
        const year_month_day start(run.start);
        const int month = int(start.year()) * 12 + int(unsigned(start.month())) - 1;
        const int week = static_cast<int>((run.start - sys_days(1970y / January / 5)) / weeks(1));
        return (comesRound == ComesRound::Weekly ? week : month) % turn.of == turn.number - 1;
    }
    void Describe(Fields& field) {
        field("comesRound", comesRound);
        field("turn", turn);
        field("firstDay", firstDay);
        field("fromStart", fromStart);
    }
};

// An event that the player has joined, as a server would remember it.
struct Participation {
    std::string event;  // its file's name
    std::int64_t start = 0;
    std::int64_t joinTime = 0;
    bool isClosed = false;
    std::int64_t closeTime = 0;

    void Describe(Fields& field) {
        field("event", event);
        field("start", start);
        field("joinTime", joinTime);
        field("isClosed", isClosed);
        field("closeTime", closeTime);
    }
};

const PersistentString storedParticipations("LocalLiveOps_Participations");

std::vector<Participation> Participations() {
    std::vector<Participation> all;
    if (const std::string text = storedParticipations.Get(); !text.empty()) FromJson(text, all);
    return all;
}

sys_days DayOf(std::int64_t unixSeconds) { return floor<days>(sys_seconds(seconds(unixSeconds))); }
std::int64_t SecondsOf(sys_days day) { return sys_seconds(day).time_since_epoch().count(); }

std::unique_ptr<BrisquelEventMetaData> Made(Json data, const Rhythm& rhythm, const std::string& id, const Run& run,
                                            std::int64_t joinTime) {
    const year_month_day start(run.start);
    for (const auto& [key, seconds] : rhythm.fromStart) data[key] = SecondsOf(run.start) + seconds;
    data["id"] = id;
    data["eventRepetitionUuId"] =
        fmt::format("{}-{:02}-{:02}", int(start.year()), unsigned(start.month()), unsigned(start.day()));
    data["joinTime"] = joinTime;
    data["preActiveStartTime"] = data["startTime"] = SecondsOf(run.start);
    data["endTime"] = SecondsOf(run.end);
    const std::string type = data.value("clientEventType", "");
    return EventMetaDataReader::Read(type, std::move(data));
}

void Close(const BrisquelEventMetaData& event) {
    std::vector<Participation> all = Participations();
    for (Participation& one : all)
        if (one.event == event.id && one.start == event.startTime) {
            one.isClosed = true;
            one.closeTime = ServerTime().GetCurrentServerUnixTime();
        }
    storedParticipations.Set(ToJson(all));
}

}  // namespace

EventLifeTimesMetaData LocalBrisquelLiveOpsServerCommunicationPort::CreateEventLifeTimesMetaData() const {
    const sys_days today = DayOf(ServerTime().GetCurrentServerUnixTime());
    std::vector<Participation> participations = Participations();
    bool isAnyReopened = false;
    const AssetReader& assets = ServiceLocator::Find<AssetReader>();
    EventLifeTimesMetaData lifeTimes;
    for (const std::string& path : assets.List("liveops/local")) {
        Json authored;
        Rhythm rhythm;
        if (!ParseJson(assets.ReadText(path).value_or(""), authored) || !authored.is_object() ||
            !authored.value("metaData", Json()).is_object() || !FromTree(authored, rhythm) || !rhythm.IsSound()) {
            LogError(fmt::format("{} is no event", path));
            continue;
        }
        const std::string id = path.substr(path.rfind('/') + 1);
        const Run current = Run::Of(rhythm.comesRound, rhythm.firstDay, today);
        bool isOnOffer = rhythm.HasTurn(current);
        for (Participation& one : participations) {
            if (one.event != id) continue;
            const Run run = Run::From(rhythm.comesRound, DayOf(one.start));
            isOnOffer &= run.end <= current.start || current.end <= run.start;
            // An event that was closed too soon, because the clock ran ahead, goes on once the clock is right, and
            // still has its real end to come.
            const bool hasEndedTooSoon = one.isClosed && today < run.end && run.end <= DayOf(one.closeTime);
            if (one.isClosed && !hasEndedTooSoon) continue;
            one.isClosed = false;
            isAnyReopened |= hasEndedTooSoon;
            lifeTimes.joined.push_back(Made(authored["metaData"], rhythm, id, run, one.joinTime));
            lifeTimes.joined.back()->stage = run.StageOn(rhythm.comesRound, today);
        }
        if (isOnOffer) lifeTimes.availableToJoin.push_back(Made(authored["metaData"], rhythm, id, current, 0));
    }
    if (isAnyReopened) storedParticipations.Set(ToJson(participations));
    return lifeTimes;
}

void LocalBrisquelLiveOpsServerCommunicationPort::JoinEvents(const LiveEvents& events, Delegate<LifeTimes> onAnswer) {
    std::vector<Participation> all = Participations();
    for (const auto& event : events) {
        std::erase_if(all, [&event](const Participation& one) { return one.event == event->id && one.isClosed; });
        all.push_back({event->id, event->startTime, ServerTime().GetCurrentServerUnixTime()});
    }
    storedParticipations.Set(ToJson(all));
    onAnswer(CreateEventLifeTimesMetaData());
}

void LocalBrisquelLiveOpsServerCommunicationPort::InformEventClaimed(const BrisquelEventMetaData& event,
                                                                     Delegate<bool> onDone) {
    Close(event);
    onDone(true);
}

void LocalBrisquelLiveOpsServerCommunicationPort::InformEventClosed(const BrisquelEventMetaData& event,
                                                                    Delegate<bool> onDone) {
    Close(event);
    onDone(true);
}
