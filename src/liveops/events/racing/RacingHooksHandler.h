#pragma once

#include "foundation/base/Hears.h"
#include "ui/level/Popup_LevelInfo.h"

namespace Racing {

class RacingEventController;

// What the race adds to a level's information: the places, the prize that waits, or the start of a stage.
class RacingHooksHandler : public Living {
  public:
    explicit RacingHooksHandler(RacingEventController& race) : race(race) {}

  private:
    void OnLevelInfoOpened(const PopupLevelInfoOpenedEvent& opened);
    std::string_view TemplateName() const;  // of what is shown; empty if there is nothing

    RacingEventController& race;
    Hears<PopupLevelInfoOpenedEvent> levelInfoOpened{*this, &RacingHooksHandler::OnLevelInfoOpened};
};

}  // namespace Racing
