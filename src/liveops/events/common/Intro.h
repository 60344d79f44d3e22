#pragma once

#include "foundation/base/PersistentTypes.h"
#include "ui/menu/MenuTask.h"

// How often something shows by itself. Whoever plays past midnight still has the day on which he started the game.
class Often {
  public:
    static Often Once(std::string_view shownKey);
    static Often Daily(int times, std::string_view countKey, std::string_view dayKey);
    // Once after each start of the game, however often the event's controller is made anew. Nothing is stored.
    static Often EachRun(std::string_view name);

    bool IsDue() const;
    void Count() const;

  private:
    Often(int times, std::string_view countKey, std::string_view dayKey);

    int CountToday() const { return day && day->Get() != today ? 0 : count.Get(); }

    int times;
    PersistentInt count;
    std::optional<PersistentInt> day;  // of the year, on which the count was last changed
    int today;
    std::string nameInRun;  // takes the place of the stored count
};

// Introduces an event in the main menu. What did not open does not count as shown.
class Intro : public Living {
  public:
    Intro(int priority, Often often, Delegate<MenuTurn> show);

    void Open() { Show({}); }  // for the player, who then need not see it again

    // For whoever tests something else: until the next start nothing introduces itself.
    static void DisableAll();
    static bool AreDisabled();

  private:
    bool IsDue() const;
    void Show(MenuTurn turn);

    const Often often;
    const Delegate<MenuTurn> show;
    MenuTask task;
};
