#pragma once

#include <memory>
#include <vector>

#include "runtime/scene/Script.h"

// A started routine and what it waits for.
struct RoutineRun {
    enum class Wait { Frames, GameTime, RealTime, Condition, EndOfFrame, FixedStep };

    std::uint64_t id;
    Script* owner;
    Routine routine;
    Routine::Frame current;  // the innermost routine, which the outer ones await
    Wait wait = Wait::Frames;
    std::int64_t firstFrame = 0;  // the routine goes on in this frame at the earliest
    double due = 0;
    std::function<bool()> condition;
    bool resuming = false;
    bool stopped = false;
};

class RoutineRunner {
  public:
    RunningRoutine Start(Script& owner, Routine routine);
    bool IsRunning(std::uint64_t id) const;
    void Stop(std::uint64_t id);
    void StopAllOf(Script& owner);

    void RunFrame();
    void RunFixedStep() { Run(RoutineRun::Wait::FixedStep); }
    void RunEndOfFrame() { Run(RoutineRun::Wait::EndOfFrame); }

  private:
    void Run(RoutineRun::Wait wait);
    void Resume(RoutineRun& run);
    void Stop(RoutineRun& run);
    static bool IsDue(RoutineRun& run);

    std::vector<std::unique_ptr<RoutineRun>> runs;
    std::uint64_t lastId = 0;
    int depth = 0;  // how many walks through the list are under way; stopped runs are only removed when none is
};
