#pragma once

#include "board/model/CellAttachment.h"
#include "board/model/LevelMemory.h"
#include "kit/Signal.h"

// Lets tiles stand on a river.
class LilyPad : public CellAttachment {};

// Also lets tiles stand on a river, but only while it is fully grown.
class LilyPadBud : public CellAttachment {
  public:
    explicit LilyPadBud(int growthLevel) : growthLevel(growthLevel) {}

    int GrowthLevel() const { return growthLevel; }
    void SetGrowthLevel(int level) {  // raises no signal
        growthLevel = level;
        ++activity.revision;
    }
    bool IsFullyGrown() const { return growthLevel == 2; }
    bool IsFullyShrunk() const { return growthLevel == 0; }
    void Grow() {
        SetGrowthLevel(growthLevel + 1);
        onGrown.Raise(growthLevel);
    }
    void Shrink() {
        SetGrowthLevel(growthLevel - 1);
        onShrunk.Raise(growthLevel);
    }

    Signal<int> onGrown;
    Signal<int> onShrunk;

  private:
    BoardActivity& activity = LevelMemory::Newest().activity;
    int growthLevel;
};
