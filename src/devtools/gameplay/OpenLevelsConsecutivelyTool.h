#pragma once

#include "foundation/platform/Base.h"

// Opens one level after another, to see that they all do. Players count them from 1.
class OpenLevelsConsecutivelyTool : public Base {
  public:
    void StartLoading(int startLevel, int finishLevel, float intervalTime);
    void StopLoading() { isLoadingStarted = false; }  // heard before the next level

  private:
    Routine LoadLevels(int startLevel, int finishLevel, float intervalTime);

    bool isLoadingStarted = false;
};
