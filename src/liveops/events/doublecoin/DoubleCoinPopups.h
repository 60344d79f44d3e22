#pragma once

#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace DoubleCoin {

class DoubleCoinEventController;

// Says how many purchases bring more coins, and for how long.
class Popup_DoubleCoinIntro : public GameState {
  public:
    void Setup(const DoubleCoinEventController& event, Delegate<> newOpenShop);
    void OnOpenClick();

    void Describe(Fields& field) override;

  private:
    Delegate<> openShop;  // does nothing if the popup was opened from the shop

    Ref<TextAdapter> multiplierText;
    Ref<TextAdapter> messageText;
    Ref<RemainedTimePresenter> remainedTime;
};

class Popup_DoubleCoinEnd : public GameState {
  public:
    void Setup(int multiplier);

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> multiplierText;
};
class Popup_DoubleCoinUsed : public Popup_DoubleCoinEnd {};    // it was the last purchase
class Popup_DoubleCoinFinish : public Popup_DoubleCoinEnd {};  // the time is up, and nothing was bought

}  // namespace DoubleCoin
