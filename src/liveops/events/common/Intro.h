#pragma once

#include "foundation/base/PersistentTypes.h"
#include "ui/menu/MenuTask.h"

// How often something shows by itself.
class Often {
  public:
    static Often Once(std::string_view shownKey);
    static Often Daily(int times, std::string_view countKey, std::string_view dayKey);

    bool IsDue() const;
    void Count() const;

  private:
    Often(int times, std::string_view countKey, std::string_view dayKey);

    int times;
    PersistentInt count;
    std::optional<PersistentInt> day;  // of the year, on which the count was last changed
};

// Introduces an event in the main menu. What did not open does not count as shown.
class Intro : public Living {
  public:
    Intro(int priority, Often often, Delegate<MenuTurn> show);

  private:
    bool IsDue() const { return often.IsDue(); }
    void Show(MenuTurn turn);

    const Often often;
    const Delegate<MenuTurn> show;
    MenuTask task;
};
