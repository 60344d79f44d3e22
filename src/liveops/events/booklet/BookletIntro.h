#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/booklet/BookletEventMetaData.h"
#include "ui/menu/MenuTask.h"

namespace Booklet {

// The way into a book. The first time, a popup invites the player, if the book has one, and a story is played on the
// map. After that, the book opens at once.
class BookletIntro : public Living {
  public:
    struct Settings {
        int priority;                // among the main menu's tasks
        std::string_view shownKey;   // remembers that the story has been seen
        std::string_view look = {};  // the invitation's template; without one, the story begins at once
        Delegate<MenuTurn> openBook;
    };
    BookletIntro(const BookletEventMetaData& data, const Settings& settings);

    void Enter();

  private:
    void Begin(MenuTurn turn);
    void PlayStory(MenuTurn turn);

    const BookletEventMetaData& data;
    const PersistentBool isShown;
    const std::string look;
    const Delegate<MenuTurn> openBook;
    MenuTask task;
};

}  // namespace Booklet
