#pragma once

#include "foundation/base/PersistentTypes.h"
#include "ui/menu/MenuTask.h"

// How often something shows by itself. A day is the one on which the event has begun to play since the last start.
class Often {
  public:
    static Often Once(std::string_view shownKey);
    static Often Daily(int times, std::string_view countKey, std::string_view dayKey);

    bool IsDue() const { return CountToday() < times; }
    void Count() const;

  private:
    Often(int times, std::string_view countKey, std::string_view dayKey);

    int CountToday() const { return day && day->Get() != today ? 0 : count.Get(); }

    int times;
    PersistentInt count;
    std::optional<PersistentInt> day;  // of the year, on which the count was last changed
    int today;
};

// Introduces an event in the main menu. What did not open does not count as shown.
class Intro : public Living {
  public:
    Intro(int priority, Often often, Delegate<MenuTurn> show);

    // For whoever tests something else: until the next start nothing introduces itself.
    static void DisableAll() { areDisabled = true; }

  private:
    bool IsDue() const { return !areDisabled && often.IsDue(); }
    void Show(MenuTurn turn);

    static inline bool areDisabled = false;
    const Often often;
    const Delegate<MenuTurn> show;
    MenuTask task;
};
