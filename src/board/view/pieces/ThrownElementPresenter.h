#pragma once

#include <string>
#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/motion/Rig.h"

// Something that a piece throws onto a square, where it bursts. Its rig has the clips "poping" and "poping-end", which
// say when the splinters fly.
class ThrownElementPresenter : public Base {
  public:
    void PlayPopingEffect();
    // Calls `onComplete` when it has burst, and is destroyed right after that.
    void PlayDestroyEffect(Delegate<> onComplete);
    void Burst();

    void Describe(Fields& field) override;

  protected:
    Ref<Rig> rig;

  private:
    std::string burst;
    std::string sound;
};

class IceMakerElementPresenter : public ThrownElementPresenter {};

// A glass on the tray, until it is thrown.
class LemonadeTrayTileElementPresenter : public ThrownElementPresenter {
  public:
    // Plays the next of its animations. When none is left, it completes at once.
    void PlayHitAnimation(Delegate<> onComplete);

    void Describe(Fields& field) override;

  private:
    std::vector<std::string> animations;  // the first one shows the glass before any hit
    std::size_t currentAnimationIndex = 0;
};
