#pragma once

#include "shell/framework/GameState.h"

namespace Racing {

class RacingEventController;

// The track, with all who take part.
class State_RacingLobby : public GameState {
  public:
    // With match-making it looks for opponents first, and then starts the stage.
    void Setup(RacingEventController& newRace, bool needsMatchMaking);
    void Back() override;

  private:
    Ptr<RacingEventController> race;
};

}  // namespace Racing
