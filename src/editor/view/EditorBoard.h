#pragma once

#include <memory>

#include "board/view/BoardPresenterNew.h"

class LevelMemory;

// A board that nobody plays. It keeps the memory of what it shows.
class EditorBoard : public Base {
  public:
    static EditorBoard& Place(Node& parent, IGameplayController& board, std::shared_ptr<LevelMemory> memory);

    bool Shows(const CellStack& cellStack) const;

  private:
    std::shared_ptr<LevelMemory> memory;
};
