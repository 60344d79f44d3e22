#pragma once

#include <vector>

#include "kit/Delegate.h"
#include "ui/TextAdapter.h"
#include "ui/players/AnimationPlayer.h"

// The number of special pieces that set each other off, where the first one stood.
class RainbowExplosionComboPresenter : public Base {
  public:
    void Setup(int comboValue, Delegate<> onCompleted);  // 2 seconds later

    void Describe(Fields& field) override;

  private:
    std::vector<Ref<TextAdapter>> valueTexts;
    Ref<AnimationPlayer> animationPlayer;
};
