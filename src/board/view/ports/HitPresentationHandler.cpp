/*
 * Plays the hit effects on tiles, squares and things attached to squares. Hits on tiles also go to
 * the level goals that count hits, if the scene has them, and they alone report when the effect is
 * over.
 */
#include "board/engine/HitApplyingSystem.h"
#include "board/model/CellStack.h"
#include "board/model/CompositeTile.h"
#include "board/model/kinds/Grounds.h"
#include "board/view/CellPresenter.h"
#include "board/view/TilePresenter.h"
#include "board/view/hud/GoalTargetGatheringPresentationHandlerImp.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "runtime/scene/Scenes.h"

namespace {

// Shows the hits on everything that survives them.
class HitPresentationHandler : public Base,
                               public TileStackHitPresentationHandler,
                               public CellStackHitPresentationHandler,
                               public CellAttachmentHitPresentationHandler {
  public:
    void ExecuteEffectOn(Tile& tile, Delegate<> onCompleted) override;
    void ExecuteEffectOn(CellStack& cellStack) override;
    void ExecuteEffectOn(HitableCellAttachment& cellAttachment) override;
};

const Named<HitPresentationHandler, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.HitPresentationHandler");

}  // namespace

void HitPresentationHandler::ExecuteEffectOn(Tile& tile, Delegate<> onCompleted) {
    // A slave tile stands for its master, so the master plays the effect and is the one offered to
    // the goals. The cast gives both branches the type Tile&.
    const Ptr<SlaveTile> slave = As<SlaveTile>(tile);
    Tile& hit = slave ? static_cast<Tile&>(slave->Master()) : tile;
    PresenterOf(hit)->PlayHitEffect(std::move(onCompleted));
    const auto goals = Scenes::Find<GoalTargetGatheringPresentationHandlerImp>();
    if (goals && goals->IsHitBasedGoalTarget(hit)) goals->HandleHitBasedTarget(hit);
}

void HitPresentationHandler::ExecuteEffectOn(CellStack& cellStack) {
    // An empty cell is left out, so a hit on it plays nothing here.
    if (!As<EmptyCell>(cellStack.Top())) cellStack.Top().GetComponent<CellPresenter>()->PlayHitAnimation({});
}

void HitPresentationHandler::ExecuteEffectOn(HitableCellAttachment& cellAttachment) {
    cellAttachment.GetComponent<CellAttachmentPresenter>()->PlayHitEffect({});
}
