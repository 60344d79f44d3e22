#include "board/view/ports/GivingPorts.h"

#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Obstacles.h"
#include "board/view/PieceState.h"
#include "board/view/TilePresenter.h"
#include "board/view/hud/GoalTargetGatheringPresentationHandlerImp.h"
#include "kit/ValueType.h"
#include "runtime/scene/Scenes.h"

void GivingPort::Give(const GoalObject& gift, std::string_view drawing, const Tile& from) {
    constexpr Vector3 upwards{0, 100, 0};
    const auto goals = Scenes::Find<GoalsPresentationController>();
    if (!goals || !goals->FindPresenterFor(gift)) return;
    flyer->SetSprite(drawing);
    flyer->SetNativeSize();
    flyer->GetNode().SetWorldPosition(PresenterOf(from)->GetNode().WorldPosition());
    Scenes::Find<GoalTargetGatheringPresentationHandlerImp>()->SendCopy(gift, flyer->GetNode(), upwards);
}

void GivingPort::Describe(Fields& field) {
    Base::Describe(field);
    field("flyer", flyer);
}

void MailboxPresentationHandlerImp::OnLockDamaged(Mailbox& mailbox, int) { PresenterOf(mailbox)->Refresh(); }

void MailboxPresentationHandlerImp::OnOpenStateChanged(Mailbox& mailbox, bool) {
    PresenterOf(mailbox)->Refresh();
    PresenterOf(mailbox)->Play("bounce");
}

void MailboxPresentationHandlerImp::OnLetterConsumed(Mailbox& mailbox, MailboxLetter& consumedLetter) {
    Give(consumedLetter, "board/letter", mailbox);
    PresenterOf(mailbox)->Refresh();
}

void VasePresentationHandlerImp::OnFlowerConsumed(Vase& vase, VaseFlower& consumedFlower) {
    Give(consumedFlower, "board/vase-flower-" + LowerNameOf(consumedFlower.Color), vase);
    PresenterOf(vase)->Refresh();
}

void RockWithGemPresentationHandlerImp::OnGemExtracted(RockWithGem& rockWithGem) {
    const SandWithGem counted(1);  // goals know gems as what lies in sand
    Give(counted, "board/gem", rockWithGem);
    PresenterOf(rockWithGem)->Refresh();
}
