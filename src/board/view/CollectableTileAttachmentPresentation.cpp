/*
 * Plays the clip of a collected attachment and passes the caller's callback to the rig, to be told
 * of its end.
 */
#include "board/view/CollectableTileAttachmentPresentation.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<CollectableTileAttachmentPresentation, Base> named(
    "Zoror3.Presentation.Gameplay.CollectableTileAttachmentPresentation");

void CollectableTileAttachmentPresentation::PlayHitEffect(Delegate<> onComplete) {
    // Taken off the piece but kept at its place on the screen, the view no longer depends on what
    // happens to the piece. Setup() must have supplied the new parent.
    GetNode().SetParent(*parentTransformForAfterGettingHit, Keep::World);
    rig->Play(hitAnimation, {}, std::move(onComplete));
}

void CollectableTileAttachmentPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("hitAnimation", hitAnimation);
    field("rig", rig);
}
