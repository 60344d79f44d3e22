#include "board/view/ports/HoneyExpansionPresentationHandlerImp.h"

#include "board/view/ViewOf.h"
#include "board/view/ports/Movements.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<HoneyExpansionPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.HoneyExpansionPresentationHandlerImp");

void HoneyExpansionPresentationHandlerImp::HandleGrowth(CellStack& cellStack, Delegate<> onCompleted) {
    Node& drop = honeyExpansionEffectMolde->Copy(*targetTransform);
    drop.SetWorldPosition(ViewOf(cellStack).WorldPosition());
    drop.SetActive(true);
    Movements::PlayClip(
        drop, "appear",
        {*this, [drop = Ref(drop), onCompleted] {
             onCompleted();
             if (!drop) return;
             FadeTo(*drop->Get<Image>(), 0, 0.15f).SetDelay(0.25f).OnComplete({*drop, [drop] { drop->Destroy(); }});
         }});
}

void HoneyExpansionPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("honeyExpansionEffectMolde", honeyExpansionEffectMolde);
    field("targetTransform", targetTransform);
}
