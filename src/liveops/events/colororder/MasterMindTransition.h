/*
 * Declares a curtain of two halves that covers the view with Close and clears it with Open.
 */
#pragma once

#include "foundation/platform/Base.h"
#include "runtime/sound/SoundSource.h"

namespace ColorOrder {

// The curtain between two levels.
class MasterMindTransition : public Base {
  public:
    Routine Close();
    Routine Open();

    void Describe(Fields& field) override;

  private:
    Routine Move(float place);

    Ref<Node> left;
    Ref<Node> right;
    Ref<SoundSource> sound;
    // For one way: Close and Open take this long each.
    float progressTime = 0.5f;
};

}  // namespace ColorOrder
