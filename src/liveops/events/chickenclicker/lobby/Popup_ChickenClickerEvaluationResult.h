#pragma once

#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace ChickenClicker {

// Shows eggs that came while nobody looked: from the farms or, with a template of its own, for purchases. The player
// gets them when the popup closes.
class Popup_ChickenClickerEvaluationResult : public GameState {
  public:
    void Setup(std::int64_t eggsCount, const Delegate<>& onClose);

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> eggs;
};

}  // namespace ChickenClicker
