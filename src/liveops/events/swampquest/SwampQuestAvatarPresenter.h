#pragma once

#include "foundation/platform/Base.h"
#include "runtime/motion/Rig.h"
#include "server/profile/UserAvatarPresenter.h"

namespace SwampQuest {

// Somebody who crosses the swamp: a frog that carries his portrait, blue for the player and red for the others.
class SwampQuestAvatarPresenter : public Base {
  public:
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
    // Within the clips "leap" and "sink" it is in the air from then on, and for so long.
    float jumpDelay = 0.28f;
    float jumpDuration = 0.54f;
    float fallDelay = 0.36f;
    float fallDuration = 0.32f;
};

}  // namespace SwampQuest
