#pragma once

#include <string_view>

#include "liveops/events/common/minigame/MiniGameMetaData.h"

// What other features may know of the running puzzle, whichever it is: Running<MiniGameEventController>().
class MiniGameEventController : public virtual Living {
  public:
    virtual const MiniGameMetaData& Data() const = 0;
    virtual std::string_view Name() const = 0;  // as it appears in other features' terms and pictures: "MasterMind"
};
