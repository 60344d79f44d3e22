#pragma once

#include "foundation/base/PersistentTypes.h"
#include "kit/Delegate.h"

// The days of an event, counted from its own beginning, and the end of play, which may come before that of the event.
// It goes by the server's time, and by the device's where no server has told it.
//
//     EventClock clock{key + "_timeOffset", data.originTime, data.endTime - data.preFinishTime,
//                      {.newDay = {*this, &Farm::BeginDay}, .playOver = {*this, &Farm::Close}}};
//
// News come within a second, also in a game that is left open overnight. So whoever counts something for a day asks
// Day() first.
class EventClock : public Living {
  public:
    struct Told {
        Delegate<> newDay = {};  // another than before: a clock may be put right
        Delegate<> playOver = {};
    };
    EventClock(std::string_view offsetKey, std::int64_t originTime, std::int64_t endOfPlay, Told told);

    std::int64_t Now() const;               // this and all times in Unix seconds
    int Day() const { return Day(Now()); }  // from 0 on; -1 before the first
    int Day(std::int64_t time) const;
    TimeSpan PlayLeft() const { return Left(endOfPlay); }
    TimeSpan Left(std::int64_t time) const;  // until then; none once it has come

    const PersistentLong offset;  // by which developers have moved its days, but not the end of play

  private:
    void Tick();

    const std::int64_t originTime;
    const std::int64_t endOfPlay;
    const Told told;
    int lastDay;
    bool wasOver;
};
