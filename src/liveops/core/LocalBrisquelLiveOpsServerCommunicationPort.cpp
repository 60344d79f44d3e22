/*
 * Works out from the clock and a set of event files which events the player may join and which
 * joined ones are still open. Every answer is computed afresh: the file gives the schedule, the
 * schedule gives the current run, and the stored participations decide whether that run is on
 * offer or already taken. Joining and closing only change those participations, which are kept as
 * JSON in one persistent string. The callbacks are called before the methods return.
 */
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
        // The same day must exist in the next month, or the end would not be a real date.
        // IsSound() therefore limits firstDay to 28.
        return {start, sys_days(year_month_day(start) + months(1))};
    }
    // The run that `day` belongs to. Runs begin on the `firstDay` of a week or month, from 1 on.
    static Run Of(ComesRound comesRound, int firstDay, sys_days day) {
        // Shifting the day back lets every run be treated as if it began on a Monday or a first of
        // the month; the last line shifts it forward again. With a weekly firstDay of 3, Tuesday 9
        // January 2024 becomes Sunday the 7th, whose Monday is the 1st, so the run began on
        // Wednesday the 3rd.
        const days offset(firstDay - 1);
        day -= offset;
        const year_month_day date(day);
        const sys_days monday = day - (weekday(day) - Monday), firstOfMonth = date.year() / date.month() / 1;
        return From(comesRound, (comesRound == ComesRound::Weekly ? monday : firstOfMonth) + offset);
    }
    EventLifeTimeStage StageOn(ComesRound comesRound, sys_days day) const {
        if (day < start) return EventLifeTimeStage::PreActivated;
        if (day < end) return EventLifeTimeStage::Activated;
        // Finished lasts as long as the following run would, whether or not the event has its turn
        // then.
        return day < From(comesRound, end).end ? EventLifeTimeStage::Finished : EventLifeTimeStage::Terminated;
    }
};

// What a file says besides the event's data.
struct EventSchedule {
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

    // Has to hold before HasTurn() is called, which divides by `turn.of`: the two checks of the
    // turn together make that at least 1.
    bool IsSound() const {
        const int lastDay = comesRound == ComesRound::Weekly ? 7 : 28;  // the last one that every month has
        return turn.number > 0 && turn.number <= turn.of && firstDay > 0 && firstDay <= lastDay;
    }
    bool HasTurn(const Run& run) const {
        const year_month_day start(run.start);
        const int month = int(start.year()) * 12 + int(unsigned(start.month())) - 1;
        constexpr sys_days FirstMonday = 1970y / January / 5;
        // The division drops the days between Monday and the start, so firstDay does not affect
        // the turn. The week of Monday 1 January 2024 is number 2817, and 2817 % 4 is 1, which
        // makes it turn 2 of 4.
        const int week = static_cast<int>((run.start - FirstMonday) / weeks(1));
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

std::unique_ptr<BrisquelEventMetaData> CreateEvent(Json data, const EventSchedule& schedule, const std::string& id,
                                                   const Run& run, std::int64_t joinTime) {
    const year_month_day start(run.start);
    // These go in first, so that the id and times set below win if a file names the same key. In a
    // weekly event, 604800 is the very end, as 7 * 86400 seconds make a week.
    for (const auto& [key, seconds] : schedule.fromStart) data[key] = SecondsOf(run.start) + seconds;
    data["id"] = id;
    data["eventRepetitionUuId"] =
        fmt::format("{}-{:02}-{:02}", int(start.year()), unsigned(start.month()), unsigned(start.day()));
    data["joinTime"] = joinTime;
    data["preActiveStartTime"] = data["startTime"] = SecondsOf(run.start);
    data["endTime"] = SecondsOf(run.end);
    const std::string type = data.value("clientEventType", "");
    return EventMetaDataReader::Read(type, data);
}

// The start is compared too, because one event can have two open records: that of the finished run
// and that of the run after it. The closing time is kept so that a later request can tell whether
// the clock had run ahead.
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
        EventSchedule schedule;
        if (!ParseJson(assets.ReadText(path).value_or(""), authored) || !authored.is_object() ||
            !authored.value("metaData", Json()).is_object() || !FromTree(authored, schedule) || !schedule.IsSound()) {
            LogError(fmt::format("{} is ignored: its \"metaData\" or its schedule is missing or invalid", path));
            continue;
        }
        const std::string id = path.substr(path.rfind('/') + 1);
        const Run current = Run::Of(schedule.comesRound, schedule.firstDay, today);
        bool isOnOffer = schedule.HasTurn(current);
        for (Participation& one : participations) {
            if (one.event != id) continue;
            const Run run = Run::From(schedule.comesRound, DayOf(one.start));
            // Comparing whole runs, not just their starts, also rules out a joined run that
            // overlaps the current one only in part, as can happen once a file's firstDay has
            // changed.
            isOnOffer &= run.end <= current.start || current.end <= run.start;  // each run can be joined only once
            // If the device's clock ran ahead, the event was closed too soon. Once the clock is right, it goes on.
            const bool hasEndedTooSoon = one.isClosed && today < run.end && run.end <= DayOf(one.closeTime);
            // A run that ends on the 10th and was closed on the 12th comes back if today is the
            // 8th. Had it been closed on the 8th, it would stay closed.
            if (one.isClosed && !hasEndedTooSoon) continue;
            one.isClosed = false;
            isAnyReopened |= hasEndedTooSoon;
            lifeTimes.joined.push_back(CreateEvent(authored["metaData"], schedule, id, run, one.joinTime));
            lifeTimes.joined.back()->stage = run.StageOn(schedule.comesRound, today);
        }
        if (isOnOffer) lifeTimes.availableToJoin.push_back(CreateEvent(authored["metaData"], schedule, id, current, 0));
    }
    if (isAnyReopened) storedParticipations.Set(ToJson(participations));
    return lifeTimes;
}

void LocalBrisquelLiveOpsServerCommunicationPort::JoinEvents(const LiveEvents& events, Delegate<LifeTimes> onAnswer) {
    std::vector<Participation> all = Participations();
    for (const auto& event : events) {
        // Closed records of earlier runs have no more use once a new run is joined, for the new
        // record keeps its own run from being offered again. Open ones stay, as they may still
        // have to be claimed or closed.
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
