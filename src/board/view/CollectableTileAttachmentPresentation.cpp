#include "board/view/CollectableTileAttachmentPresentation.h"

#include "kit/ValueType.h"

void CollectableTileAttachmentPresentation::PlayHitEffect(Delegate<> onComplete) {
    GetNode().SetParent(*parentTransformForAfterGettingHit, Keep::World);
    rig->Play(hitAnimation, {}, std::move(onComplete));
}

void CollectableTileAttachmentPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("hitAnimation", hitAnimation);
    field("rig", rig);
}
