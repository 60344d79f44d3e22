#pragma once

#include "editor/EditorGameplaySystem.h"

// Places mushrooms in the ground and removes them. There is only one kind.
class MushroomEditingController : public EditorGameplaySystem {
  public:
    enum class Mode { None = 0, MushroomPlacing = 1 };

    using EditorGameplaySystem::EditorGameplaySystem;

    void SetMode(Mode mode) { currentMode = mode; }
    bool IsPlacing() const { return currentMode == Mode::MushroomPlacing; }

    void Update(float dt) override;
    void Describe(Fields& field) override;
    void OnEdited() override;  // stops the placing of artifacts
    void ShowMarks(BoardMarks& marks) const override;

  private:
    bool HasMushroom(IntVector2 position) const;
    void HandleClick(IntVector2 position);

    Mode currentMode = Mode::None;
};
