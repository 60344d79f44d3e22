#pragma once

#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace ChickenClicker {

class ChickenClickerEventController;

// Offers energy for wheat, until it comes by itself.
class Popup_ChickenClickerRefill : public GameState {
  public:
    void Setup(ChickenClickerEventController& newEvent);
    void OnPurchaseClick();

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    void Show();

    Ptr<ChickenClickerEventController> event;
    Ref<TextAdapter> timeText;
    Ref<TextAdapter> priceText;
};

}  // namespace ChickenClicker
