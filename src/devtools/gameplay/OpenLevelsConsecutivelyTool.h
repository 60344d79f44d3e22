#pragma once

#include "foundation/platform/Base.h"

// Opens one level after another, to check that all of them open. Levels are counted from 1.
class OpenLevelsConsecutivelyTool : public Base {
  public:
    void StartLoading(int startLevel, int finishLevel, float intervalTime);
    void StopLoading() { isLoadingStarted = false; }  // takes effect before the next level

  private:
    Routine LoadLevels(int startLevel, int finishLevel, float intervalTime);

    bool isLoadingStarted = false;
};
