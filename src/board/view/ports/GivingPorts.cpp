/*
 * Passes news from mailboxes, vases and rocks with gems to the views of those pieces, which run
 * the animations. The rock also sends a copy of its gem to a level goal, if one expects it.
 */
#include "board/view/ports/GivingPorts.h"

#include "board/model/kinds/Obstacles.h"
#include "board/view/ViewOf.h"
#include "board/view/hud/GoalTargetGatheringPresentationHandlerImp.h"
#include "board/view/pieces/GivingPresenters.h"
#include "board/view/pieces/MailboxTilePresenter.h"
#include "board/view/pieces/VaseTilePresenter.h"
#include "runtime/scene/Scenes.h"

void MailboxPresentationHandlerImp::OnLockDamaged(Mailbox& mailbox, int) {
    // The new level is not passed on; the view queues the state as it is now.
    ViewOf<MailboxTilePresenter>(mailbox).EnqueueCurrentState();
}

void MailboxPresentationHandlerImp::OnOpenStateChanged(Mailbox& mailbox, bool) {
    ViewOf<MailboxTilePresenter>(mailbox).EnqueueCurrentState();
}

void MailboxPresentationHandlerImp::OnLetterConsumed(Mailbox& mailbox, MailboxLetter& consumedLetter) {
    ViewOf<MailboxTilePresenter>(mailbox).AnimateLetterConsumption(consumedLetter);
}

void VasePresentationHandlerImp::OnFlowerConsumed(Vase& vase, VaseFlower& consumedFlower) {
    ViewOf<VaseTilePresenter>(vase).AnimateFlowerConsumption(consumedFlower);
}

void RockWithGemPresentationHandlerImp::OnGemExtracted(RockWithGem& rockWithGem) {
    constexpr Vector3 InitialArcOffset{0, 80, 0};
    const SandWithGem counted(1);  // goals know gems as what lies in sand
    auto& view = ViewOf<RockWithGemTilePresenter>(rockWithGem);
    // Without the gathering object or a goal that expects the gem, no copy flies, but the view is
    // still refreshed.
    if (const auto gathering = Scenes::Find<GoalTargetGatheringPresentationHandlerImp>())
        if (const Ptr<GoalPresenter> goal = gathering->Expect(counted))
            gathering->SendCopy(*goal, view.GetGemFlyerMolde(), InitialArcOffset);
    // Comes last, so the copy is requested before the view changes.
    view.Refresh();
}
