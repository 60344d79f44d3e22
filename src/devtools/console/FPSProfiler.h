#pragma once

#include <limits>

#include "foundation/base/ServiceLocator.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Text.h"

// Shows the frames of each interval and, while it profiles, their mean and their extremes.
class FPSProfiler : public Base, public virtual Service {
  public:
    void CountFrame();  // also while the panel is closed and the game is seen
    void StartProfiling();
    void StopProfiling();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    Ref<Text> text;
    float intervalDuration = 1;  // seconds
    int intervalframes = 0;
    float intervalRemainingTime = 0;
    float fps = 0;
    bool isProfilingStarted = false;
    int totalFrames = 0;
    float averageFPS = 0, minFPS = 0, maxFPS = 0;
};
