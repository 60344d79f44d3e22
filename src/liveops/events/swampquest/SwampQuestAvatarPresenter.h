#pragma once

#include "foundation/platform/Base.h"
#include "runtime/motion/Rig.h"
#include "server/profile/UserAvatarPresenter.h"

namespace SwampQuest {

// Somebody who crosses the swamp: a frog that carries his portrait, blue for the player and red for the others.
class SwampQuestAvatarPresenter : public Base {
  public:
    // Seconds until it leaves the ground, and until it is in the water.
    static constexpr float LeapTime = 0.28f;
    static constexpr float SplashTime = 0.68f;

    void Setup(bool isPlayer, const UserAvatarData& newAvatar);
    void AppearingAnimation();
    void JumpTo(Vector2 place);
    void FallToWaterAndDestroy(Vector2 water);

    void Describe(Fields& field) override;

  private:
    void Rest();

    Ref<Rig> rig;
    Ref<UserAvatarPresenter> avatar;
    float returnDuration = 0.3f;
    float moveDownDistance = 60;
    float punchStrength = 0.12f;
    float punchScaleDuration = 0.3f;
    float jumpDuration = 0.54f;  // in the air, as the rig's clips have it
    float fallDuration = 0.32f;
};

}  // namespace SwampQuest
