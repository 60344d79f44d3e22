#pragma once

#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"
#include "shell/framework/GameState.h"

namespace ChickenClicker {

// What wins in a row are worth: a column for each run from one win on, with the eggs of a tap and the wheat of the win.
class Popup_ChickenClickerTapInfo : public GameState {
  public:
    void Setup(const Table& eggs, const Table& wheats);

    void Describe(Fields& field) override;

  private:
    std::vector<Ref<Node>> columns;  // each with the texts "wins", "eggs" and "wheats"
};

}  // namespace ChickenClicker
