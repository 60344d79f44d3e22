#pragma once

#include <map>

#include "foundation/platform/Base.h"

// A badge that a feature hangs on a popup.
class HookItem : public Base {
  public:
    int Priority() const { return priority; }
    void SetHookPriority(int value) { priority = value; }

    void Describe(Fields& field) override;

  private:
    int priority = 0;
};

// Holds badges in the order of their priorities, no matter when they were added. All shrink if they are too many for
// its height.
class HookContainer : public Base {
  public:
    void AddHookItem(HookItem& hookItem);  // throws when there is one of the same priority
    int HookCounts() const { return static_cast<int>(items.size()); }

  private:
    std::map<int, Ref<HookItem>> items;
};
class LevelInfoHookContainer : public HookContainer {};
class LevelWinHookContainer : public HookContainer {};
