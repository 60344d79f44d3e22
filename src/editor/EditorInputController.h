#pragma once

#include <deque>

#include "editor/EditorGameplaySystem.h"

struct EditorInputCommand {
    enum class Button { Left, Right };

    Button button;
    IntVector2 cellStack;  // its position
};

// Keeps clicks until the next frame, in which the tools get them.
class EditorInputController : public EditorGameplaySystem {
  public:
    using EditorGameplaySystem::EditorGameplaySystem;

    void Apply(EditorInputCommand command) { inputQueue.push_back(command); }
    bool IsAnyWaiting() const { return !inputQueue.empty(); }

    void Update(float dt) override;

  private:
    std::deque<EditorInputCommand> inputQueue;
};
