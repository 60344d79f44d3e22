#pragma once

#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace Racing {

// How the race goes, step after step. The lobby opens it with its look's template.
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
