#pragma once

#include <optional>

#include "editor/EditorGameplaySystem.h"

// Says where portals lead: an entrance is clicked, then the square where it comes out.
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
