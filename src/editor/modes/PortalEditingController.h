#pragma once

#include <optional>

#include "editor/EditorGameplaySystem.h"

// Sets where portals lead: click an entrance, then the square of its exit.
class PortalEditingController : public EditorGameplaySystem {
  public:
    using EditorGameplaySystem::EditorGameplaySystem;

    void Update(float dt) override;
    void OnDeactivated() override { SetSelectedStack({}); }
    void ShowMarks(BoardMarks& marks) const override;  // the same number at both ends

  private:
    void HandleClick(IntVector2 position);
    void SetSelectedStack(std::optional<IntVector2> position);

    std::optional<IntVector2> currentSelectedStack;
};
