/*
 * Shows honey reaching a new square by placing a drop there, playing its clip and fading it out.
 * The rules are told when the clip ends, before the fade.
 */
#include "board/mechanics/HoneyExpansionSystem.h"
#include "board/view/ViewOf.h"
#include "board/view/ports/Movements.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

class HoneyExpansionPresentationHandlerImp : public Base, public HoneyExpansionPresentationHandler {
  public:
    void HandleGrowth(CellStack& cellStack, Delegate<> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    Ref<Node> honeyExpansionEffectMolde;
    Ref<Node> targetTransform;
};

const Named<HoneyExpansionPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.HoneyExpansionPresentationHandlerImp");

}  // namespace

void HoneyExpansionPresentationHandlerImp::HandleGrowth(CellStack& cellStack, Delegate<> onCompleted) {
    Node& drop = honeyExpansionEffectMolde->Copy(*targetTransform);
    drop.SetWorldPosition(ViewOf(cellStack).WorldPosition());
    // The copy is moved before it is switched on, so it does not show elsewhere first.
    drop.SetActive(true);
    Movements::PlayClip(
        drop, "appear",
        {*this, [drop = Ref(drop), onCompleted] {
             onCompleted();
             // The drop may be gone by now. Otherwise it waits 0.25 seconds, fades for 0.15 and is
             // destroyed 0.4 seconds after the clip.
             if (!drop) return;
             FadeTo(*drop->Get<Image>(), 0, 0.15f).SetDelay(0.25f).OnComplete({*drop, [drop] { drop->Destroy(); }});
         }});
}

void HoneyExpansionPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("honeyExpansionEffectMolde", honeyExpansionEffectMolde);
    field("targetTransform", targetTransform);
}
