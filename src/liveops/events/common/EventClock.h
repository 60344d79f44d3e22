#pragma once

#include "foundation/base/PersistentTypes.h"
#include "kit/Delegate.h"

// Counts the days of an event from its own beginning, and tells when play ends, which may be before the event ends. It
// uses the server's time, or the device's time as long as the server has told none.
//
//     EventClock clock{key + "_timeOffset", data.originTime, data.endTime - data.preFinishTime,
//                      {.newDay = {*this, &Farm::BeginDay}, .playOver = {*this, &Farm::Close}}};
//
// Changes are reported within a second, also in a game that is left open overnight. As that may be a moment late, code
// that counts something per day asks Day() first.
class EventClock : public Living {
  public:
    struct Callbacks {
        Delegate<> newDay = {};  // also called if a clock is corrected and the day goes back
        Delegate<> playOver = {};
    };
    EventClock(std::string_view offsetKey, std::int64_t originTime, std::int64_t endOfPlay, Callbacks callbacks);

    std::int64_t Now() const;               // this and all other times are in Unix seconds
    int Day() const { return Day(Now()); }  // the first day is 0; -1 before it
    int Day(std::int64_t time) const;
    TimeSpan PlayLeft() const { return Left(endOfPlay); }
    TimeSpan Left(std::int64_t time) const;  // until then; zero once it has passed

    const PersistentLong offset;  // developers move the days with it, but not the end of play

  private:
    void Tick();

    const std::int64_t originTime;
    const std::int64_t endOfPlay;
    const Callbacks callbacks;
    int lastDay;
    bool wasOver;
};
