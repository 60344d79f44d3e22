#pragma once

#include <string_view>

#include "foundation/base/ServiceLocator.h"

// Plays any sound by its path, in the way in which the sounds of a level are played.
class GameplaySounds : public virtual Service {
  public:
    virtual void TryPlay(std::string_view clip, bool loop, float volume) = 0;
    virtual void TryStop(std::string_view clip) = 0;
};
