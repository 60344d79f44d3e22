#pragma once

#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"
#include "shell/framework/GameState.h"

namespace ChickenClicker {

// Shows what wins in a row are worth. There is a column for each number of wins, from one on, with the eggs for a tap
// and the wheat for the win.
class Popup_ChickenClickerTapInfo : public GameState {
  public:
    void Setup(const Table& eggs, const Table& wheats);

    void Describe(Fields& field) override;

  private:
    std::vector<Ref<Node>> columns;  // each with the texts "wins", "eggs" and "wheats"
};

}  // namespace ChickenClicker
