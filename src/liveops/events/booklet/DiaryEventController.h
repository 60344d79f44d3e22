#pragma once

#include "liveops/events/booklet/BookletEventController.h"
#include "liveops/events/booklet/BookletIntro.h"
#include "liveops/events/booklet/BookletProfilers.h"
#include "liveops/events/common/EventButton.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace Booklet {

// A diary that is bought for coins, two facing pages at a time.
class DiaryEventController : public BookletEventController {
    using Diary = DiaryEventController;

  public:
    explicit DiaryEventController(const DiaryEventMetaData& data);

    int LastBoughtStep() const;           // -1 before the first
    std::optional<int> NextCost() const;  // of the next step; none when all are bought
    bool BuyNext();

  private:
    void Open(MenuTurn turn);

    const DiaryProfiler stored;
    BookletIntro intro{Data(),
                       {.priority = MainMenuTasksPriorities::BookletIntroTask,
                        .shownKey = stored.key + "_Is_Intro_Shown",
                        .look = "liveops/diary/Popup_BookletIntro",
                        .openBook = {*this, &Diary::Open}}};
    EventButton button{
        MainMenuButtonsSettings::Booklet, "liveops/diary/MainMenuButton", Data(), {intro, &BookletIntro::Enter}};
};

}  // namespace Booklet
