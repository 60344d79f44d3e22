#pragma once

#include <vector>

#include "kit/Delegate.h"
#include "ui/TextAdapter.h"
#include "ui/players/AnimationPlayer.h"

// Shows how many special pieces set each other off, at the place of the first one.
class RainbowExplosionComboPresenter : public Base {
  public:
    void Setup(int comboValue, Delegate<> onCompleted);  // completes after 2 seconds

    void Describe(Fields& field) override;

  private:
    std::vector<Ref<TextAdapter>> valueTexts;
    Ref<AnimationPlayer> animationPlayer;
};
