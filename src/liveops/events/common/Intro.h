#pragma once

#include "foundation/base/PersistentTypes.h"
#include "ui/menu/MenuTask.h"

// How often something may open by itself. The day is fixed when this object is made, so it does not change for somebody
// who plays past midnight.
class Often {
  public:
    static Often Once(std::string_view shownKey);
    static Often Daily(int times, std::string_view countKey, std::string_view dayKey);
    // Once after each start of the game, even if the event's controller is made again. Nothing is stored.
    static Often EachRun(std::string_view name);

    bool IsDue() const;
    void MarkShown() const;

  private:
    Often(int times, std::string_view countKey, std::string_view dayKey);

    int TimesShown() const { return day && day->Get() != today ? 0 : count.Get(); }  // today, or ever without `day`

    int times;
    PersistentInt count;
    std::optional<PersistentInt> day;  // the day of the year on which the count last changed
    int today;
    std::string nameInRun;  // if set, it is used instead of the stored count
};

// Introduces an event in the main menu. It counts as shown only if it has really opened.
class Intro : public Living {
  public:
    Intro(int priority, Often often, Delegate<MenuTurn> show);

    void Open() { Show({}); }  // when the player asks for it; this counts as shown, too
    // Whether it has opened as often as it may by itself.
    bool WasShown() const { return !often.IsDue(); }

    // For testers who are busy with something else: nothing introduces itself until the next start.
    static void DisableAll();
    static bool AreDisabled();

  private:
    bool IsDue() const;
    void Show(MenuTurn turn);

    const Often often;
    const Delegate<MenuTurn> show;
    MenuTask task;
};
