#pragma once

#include <optional>

#include "editor/EditorGameplaySystem.h"

// Places lily pads on rivers, and sets where the water flows: click a square, then the one to which it flows.
class RiverEditingController : public EditorGameplaySystem {
  public:
    enum class Mode { None = 0, PlacingLilyPad = 1, SettingRiverDirection = 2 };

    using EditorGameplaySystem::EditorGameplaySystem;

    void SetMode(Mode mode) { currentMode = mode; }

    void Update(float dt) override;
    void OnDeactivated() override { SetSelectedStack({}); }
    void Describe(Fields& field) override;
    void ShowMarks(BoardMarks& marks) const override;

  private:
    void SetSelectedStack(std::optional<IntVector2> position);
    void HandleDirectionClick(IntVector2 position);
    void TrySetDirectionTo(IntVector2 position, int riverExitIndex);
    void TrySetLiliyPadTo(IntVector2 position, bool isSet);
    bool IsRiver(IntVector2 position) const;

    Mode currentMode = Mode::None;
    std::optional<IntVector2> currentSelectedStack;
};
