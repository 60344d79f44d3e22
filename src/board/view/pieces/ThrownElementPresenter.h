#pragma once

#include <string>
#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/motion/Rig.h"

// What a piece throws onto a square, where it bursts. The clips of its rig are "poping", "poping-end", and say when
// the splinters fly.
class ThrownElementPresenter : public Base {
  public:
    void PlayPopingEffect();
    // Tells when it has burst, and is gone right after that.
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
    // One step further; at once when there is none left.
    void PlayHitAnimation(Delegate<> onComplete);

    void Describe(Fields& field) override;

  private:
    std::vector<std::string> animations;  // the first is how it stands there
    std::size_t currentAnimationIndex = 0;
};
