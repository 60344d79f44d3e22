#pragma once

#include "liveops/events/booklet/BookletEventController.h"
#include "liveops/events/booklet/BookletIntro.h"
#include "liveops/events/booklet/BookletProfilers.h"
#include "liveops/events/common/EventButton.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace Booklet {

// A book of poems that answers wishes. For coins, it opens at a random poem. No poem is repeated before all were drawn.
class FaleDoravelEventController : public BookletEventController {
    using Poems = FaleDoravelEventController;

  public:
    explicit FaleDoravelEventController(const FaleDoravelEventMetaData& data);

    int PlayCost() const;
    int LastVisitedStep() const;  // -1 before the first
    bool Play();                  // pays for a random poem; false if there are too few coins

    // For developers: free of charge.
    void Debug_ChangeStepTo(int step);
    void Debug_ChangeStepToRandomOne() { Debug_ChangeStepTo(GetRandomStepIndex()); }

  private:
    void OpenBook() { Open({}); }
    void Open(MenuTurn turn);
    int GetRandomStepIndex() const;
    void MarkVisited(int step) const;

    const std::vector<int>& playCost;
    const FaleDoravelProfiler stored;
    BookletIntro intro{Data(),
                       {.priority = MainMenuTasksPriorities::BookletIntroTask,
                        .shownKey = stored.key + "_Is_Intro_Shown",
                        .openBook = {*this, &Poems::Open}}};
    EventButton button{
        MainMenuButtonsSettings::Booklet, "liveops/poems/MainMenuButton", Data(), {*this, &Poems::OpenBook}};
};

}  // namespace Booklet
