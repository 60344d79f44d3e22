#pragma once

#include <memory>

#include "board/view/BoardPresenterNew.h"

class LevelMemory;

// A board that is shown but not played. It keeps its pieces' memory.
class EditorBoard : public Base {
  public:
    static EditorBoard& Place(Node& parent, IGameplayController& board, std::shared_ptr<LevelMemory> memory);

    bool Shows(const CellStack& cellStack) const;

  private:
    std::shared_ptr<LevelMemory> memory;
};
