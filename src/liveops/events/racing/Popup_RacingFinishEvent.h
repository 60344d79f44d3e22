#pragma once

#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace Racing {

class RacingEventController;

// Tells players who took part that the race is over.
class Popup_RacingFinishEvent : public GameState {
  public:
    void Setup(const RacingEventController& race);

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> titleTextAdapter;
};

}  // namespace Racing
