#pragma once

#include <vector>

#include "editor/EditMode.h"
#include "editor/EditorGameplaySystem.h"

// Exactly one mode is current, and only its tools get the clicks.
class EditModeController : public EditorGameplaySystem {
  public:
    using EditorGameplaySystem::EditorGameplaySystem;

    EditMode CurrentEditMode() const { return currentEditMode; }
    void SetMode(EditMode mode);
    // The tools of the current mode.
    std::vector<Ref<EditorGameplaySystem>> CurrentControllers() const { return ControllersOf(currentEditMode); }

    void Start() override;
    void Update(float dt) override;

  private:
    template <class... Controllers>
    std::vector<Ref<EditorGameplaySystem>> Find() const;
    std::vector<Ref<EditorGameplaySystem>> ControllersOf(EditMode mode) const;

    EditMode currentEditMode = EditMode::None;
};
