#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/booklet/BookletEventMetaData.h"
#include "ui/menu/MenuTask.h"

namespace Booklet {

// The way into a book. At first a popup invites the player, if the book has one, and a story is played on the map; once
// that has been seen, the book opens at once.
class BookletIntro : public Living {
  public:
    struct Way {
        int priority;                // among what shows by itself
        std::string_view shownKey;   // remembers that the story has been seen
        std::string_view look = {};  // of the invitation; none: the story begins by itself
        Delegate<MenuTurn> openBook;
    };
    BookletIntro(const BookletEventMetaData& data, const Way& way);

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
