/*
 * Leads the player into a book, either as a task of the main menu or through Enter. Both ways meet
 * in Begin, which shows the invitation if there is a template for it, then PlayStory, then
 * openBook. The menu's turn travels along until one of these steps ends it.
 */
#include "liveops/events/booklet/BookletIntro.h"

#include "liveops/events/booklet/Popup_BookletIntro.h"
#include "liveops/events/common/Intro.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace Booklet {

BookletIntro::BookletIntro(const BookletEventMetaData& data, const Settings& settings)
    : data(data),
      isShown(settings.shownKey),
      look(settings.look),
      openBook(settings.openBook),
      task(settings.priority, {*this, [this] { return !isShown.Get() && !Intro::AreDisabled(); }},
           {*this, &BookletIntro::Begin}) {}

void BookletIntro::Enter() { isShown.Get() ? openBook({}) : Begin({}); }

void BookletIntro::Begin(MenuTurn turn) {
    if (look.empty()) return PlayStory(std::move(turn));
    const auto setUp = [this, turn](Popup_BookletIntro& popup) {
        const auto start = [this, turn] {
            // The turn ends here, so the story and the book get an empty one.
            turn.End();
            PlayStory({});
        };
        popup.Setup(data, {*this, start});
        popup.OnCloseEvent.Add({*this, [turn] { turn.GoOn(); }});  // if the player declines, the other tasks go on
    };
    OpenPopupAsync<Popup_BookletIntro>(look, {*this, setUp});
}

void BookletIntro::PlayStory(MenuTurn turn) {
    const auto end = [this, turn] {
        // Set after the story, not at the invitation: a player who declines is invited again.
        isShown.Set(true);
        openBook(turn);
    };
    MapScenarios::PlayOrGoOn(data.introData.introScenario, {*this, end});
}

}  // namespace Booklet
