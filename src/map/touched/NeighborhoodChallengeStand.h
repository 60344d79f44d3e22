#pragma once

#include "foundation/base/Hears.h"
#include "foundation/platform/Base.h"
#include "social/NeighborhoodChallengeManager.h"

// The challenge's stand on the map, which is there once the challenge is unlocked.
class NeighborhoodChallengeStand : public Base {
  public:
    void EnterChallenge();
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override { Show(); }

  private:
    void Show();

    Ref<Node> stand;  // what is seen of it
    Hears<NeighborhoodChallengeUnlockedEvent> unlocked{*this, &NeighborhoodChallengeStand::Show};
};
