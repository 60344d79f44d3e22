#include "board/view/hud/ExtraMoveFlowEffect.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<ExtraMoveFlowEffect, Base> named("Zoror3.Presentation.Gameplay.ExtraMoveFlowEffect");

void ExtraMoveFlowEffect::Play(Vector3 from, Vector3 to, Delegate<> onReached) {
    GetNode().SetWorldPosition(from);
    // The counter waits for the moves, so onReached is called even if the effect is destroyed on the way.
    Sequence()
        .Then(MoveTo(GetNode(), to, UnitsPerSecond(movementSpeed), Space::World).SetDelay(startDelay))
        .Call(std::move(onReached))
        .OnComplete({*this, [this] {
                         effectParticelSystem->Stop();
                         GetNode().Destroy(destructionDelay);
                     }});
}

void ExtraMoveFlowEffect::Describe(Fields& field) {
    Base::Describe(field);
    field("effectParticelSystem", effectParticelSystem);
    field("movementSpeed", movementSpeed);
    field("startDelay", startDelay);
    field("destructionDelay", destructionDelay);
}
