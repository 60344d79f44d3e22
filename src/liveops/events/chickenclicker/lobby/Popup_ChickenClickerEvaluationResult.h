#pragma once

#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace ChickenClicker {

// Eggs that came while nobody looked: from the farms, or, in a look of its own, for what the player has paid for. They
// are his once it closes.
class Popup_ChickenClickerEvaluationResult : public GameState {
  public:
    void Setup(std::int64_t eggsCount, const Delegate<>& onClose);

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> eggs;
};

}  // namespace ChickenClicker
