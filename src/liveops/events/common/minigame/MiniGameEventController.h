#pragma once

#include <string_view>

#include "liveops/events/common/minigame/MiniGameMetaData.h"

// What other features know of the puzzle that plays, whichever it is: Running<MiniGameEventController>().
class MiniGameEventController : public virtual Living {
  public:
    virtual const MiniGameMetaData& Data() const = 0;
    virtual std::string_view Name() const = 0;  // as in the terms and pictures of other features: "MasterMind"
};
