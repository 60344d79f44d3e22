/*
 * Plays one beam in three stages that share its node. Setup sends the node with its trail to the
 * target, and arrival switches to hovering. The beam then stays until its owner calls Explode,
 * which also ends the life of the node.
 */
#include "board/view/hud/RainbowTargetActivationEffect.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<RainbowTargetActivationEffect, Base> named("Zoror3.Presentation.Gameplay.RainbowTargetActivationEffect");

void RainbowTargetActivationEffect::Setup(Vector3 targetPosition, Color trailColor) {
    trailParticleSystem->SetColor(trailColor);
    trailParticleSystem->GetNode().SetActive(true);
    // The speed is fixed, so the time of flight grows with the distance.
    MoveTo(GetNode(), targetPosition, UnitsPerSecond(movementSpeed), Space::World)
        .SetEase(Ease::Linear)
        .OnComplete({*this, &RainbowTargetActivationEffect::ActivateHovering});
}

void RainbowTargetActivationEffect::ActivateHovering() {
    trailParticleSystem->Stop();  // the trail that is already there fades out
    hoveringParticleSystem->GetNode().SetActive(true);
}

void RainbowTargetActivationEffect::Explode() {
    hoveringParticleSystem->GetNode().SetActive(false);
    explosionParticle->GetNode().SetActive(true);
    // The node carries the explosion, so it is kept for as long as that lasts. The beam must not
    // be used again after this.
    GetNode().Destroy(explosionParticle->Duration());
}

void RainbowTargetActivationEffect::Describe(Fields& field) {
    Base::Describe(field);
    field("movementSpeed", movementSpeed);
    field("trailParticleSystem", trailParticleSystem);
    field("hoveringParticleSystem", hoveringParticleSystem);
    field("explosionParticle", explosionParticle);
}
