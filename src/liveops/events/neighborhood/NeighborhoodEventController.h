/*
 * Connects the event to the main menu in two ways, which both end in Show. The button goes through
 * Open with an empty MenuTurn, while the intro hands over the turn that it got from the menu.
 */
#pragma once

#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/neighborhood/NeighborhoodProfiler.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace Neighborhood {

// Announces the neighbourhood challenge for a while, and leads there. The challenge itself does not know this event.
class NeighborhoodEventController : public Living {
    using Event = NeighborhoodEventController;

  public:
    explicit NeighborhoodEventController(const NeighborhoodEventMetaData& data) : data(data) {}
    static Standing StandingOf(const NeighborhoodEventMetaData& data);

    const NeighborhoodProfiler& Stored() const { return stored; }
    void Open() { Show({}); }

  private:
    void Show(MenuTurn turn);

    // Only a reference, so the data must outlive the controller. The members below are initialised
    // in this order: `stored` needs `data`, and `intro` needs the key in `stored`.
    const NeighborhoodEventMetaData& data;
    const NeighborhoodProfiler stored{data};

    EventButton button{
        MainMenuButtonsSettings::NeighborhoodIntro, "liveops/neighborhood/MainMenuButton", data, {*this, &Event::Open}};
    Intro intro{MainMenuTasksPriorities::NeighborhoodIntro, Often::Once(stored.introShownKey), {*this, &Event::Show}};
};

}  // namespace Neighborhood
