#pragma once

#include "shell/framework/GameState.h"

namespace Joker {

class JokerEventController;

// Says what the boxes are about, and invites the player to open some.
class Popup_JokerIntro : public GameState {
  public:
    void Setup(JokerEventController& newJoker) { joker = newJoker; }
    void Play();

    void Describe(Fields& field) override;

  private:
    Ptr<JokerEventController> joker;
};

}  // namespace Joker
