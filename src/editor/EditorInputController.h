#pragma once

#include <deque>

#include "editor/EditorGameplaySystem.h"

struct EditorInputCommand {
    enum class Button { Left, Right };

    Button button;
    IntVector2 cellStack;
};

// Keeps clicks until the next frame, in which all tools hear of them.
class EditorInputController : public EditorGameplaySystem {
  public:
    using EditorGameplaySystem::EditorGameplaySystem;

    void Apply(EditorInputCommand command) { inputQueue.push_back(command); }
    bool IsAnyWaiting() const { return !inputQueue.empty(); }

    void Update(float dt) override;

  private:
    std::deque<EditorInputCommand> inputQueue;
};
