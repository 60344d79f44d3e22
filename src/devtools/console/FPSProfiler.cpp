/*
 * Counts frames over a fixed interval and shows the resulting rate. CountFrame has to be called
 * once a frame; between StartProfiling and StopProfiling it also feeds that rate into a minimum, a
 * maximum and a running mean, which StopProfiling logs.
 */
#include "devtools/console/FPSProfiler.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Log.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"

const Named<FPSProfiler, Base> named("Zoror3.Development.Vornhal.FPSProfiler");

void FPSProfiler::OnCreated() {
    ServiceLocator::Register(*this);
    intervalRemainingTime = intervalDuration;
}

void FPSProfiler::CountFrame() {
    ++intervalframes;
    intervalRemainingTime -= Time::RealDelta();
    if (intervalRemainingTime <= 0) {
        // Reads and resets the counter in one step: 30 frames in an interval of 0.5 seconds give
        // 60.
        fps = float(std::exchange(intervalframes, 0)) / intervalDuration;
        intervalRemainingTime = intervalDuration;
        text->SetText(fmt::format("{}", fps));
    }
    if (!isProfilingStarted) return;
    ++totalFrames;
    minFPS = std::min(minFPS, fps);
    maxFPS = std::max(maxFPS, fps);
    // Updates the mean without keeping a sum: a mean of 50 after one frame and a rate of 60 give
    // 50 + 10 / 2 = 55.
    averageFPS += (fps - averageFPS) / float(totalFrames);
}

void FPSProfiler::StartProfiling() {
    totalFrames = 0;
    // The largest float, so that the first frame counted replaces it.
    minFPS = std::numeric_limits<float>::max();
    averageFPS = 0;
    maxFPS = 0;
    isProfilingStarted = true;
}

void FPSProfiler::StopProfiling() {
    isProfilingStarted = false;
    LogInfo(fmt::format("Average: {} | Min: {} | Max: {}", averageFPS, minFPS, maxFPS));
}

void FPSProfiler::Describe(Fields& field) {
    Base::Describe(field);
    field("text", text);
    field("intervalDuration", intervalDuration);
    field.Call("StartProfiling", &FPSProfiler::StartProfiling);
    field.Call("StopProfiling", &FPSProfiler::StopProfiling);
}
