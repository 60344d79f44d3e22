#pragma once

#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace Racing {

// Explains the race, step by step. The lobby opens it with the template of its look.
class Popup_RacingLobbyTutorial : public GameState {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void Animate(int stepIndex);

    std::vector<Ref<Image>> stepsImages;
    std::vector<Ref<Image>> stepArrowImages;  // each leads to the next step, so there is one fewer
    std::vector<Ref<TextAdapter>> stepLocalTextAdapters;
};

}  // namespace Racing
