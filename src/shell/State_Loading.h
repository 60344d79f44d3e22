#pragma once

#include <memory>

#include "runtime/interface/Image.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

// The loading scene's screen. It runs the splash tasks while the game scene loads, shows how far both are, and a second
// after they are done lets the game begin.
class State_Loading : public GameState {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override { StartRoutine(BeginLoading()); }
    void Update() override;

  private:
    Routine BeginLoading();
    float GetActualProgress() const;
    void UpdateLoadingBar();

    Ref<Image> loadingImage;
    Ref<TextAdapter> percentageText;
    float progressSpeed = 1;  // the most that the shown progress changes in a second

    std::shared_ptr<SceneLoading> game;  // none before the first picture has been seen
    float currentProgress = 0;
    bool isSceneChangeAllowed = false;
};
