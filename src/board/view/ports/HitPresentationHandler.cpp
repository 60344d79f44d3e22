#include "board/view/ports/HitPresentationHandler.h"

#include "board/model/CellStack.h"
#include "board/model/CompositeTile.h"
#include "board/model/kinds/Grounds.h"
#include "board/view/CellPresenter.h"
#include "board/view/TilePresenter.h"

void HitPresentationHandler::ExecuteEffectOn(Tile& tile, Delegate<> onCompleted) {
    const Ptr<SlaveTile> slave = As<SlaveTile>(tile);
    PresenterOf(slave ? slave->Master() : tile)->PlayHitEffect(std::move(onCompleted));
}

void HitPresentationHandler::ExecuteEffectOn(CellStack& cellStack) {
    if (!As<EmptyCell>(cellStack.Top())) cellStack.Top().GetComponent<CellPresenter>()->PlayHitAnimation({});
}

void HitPresentationHandler::ExecuteEffectOn(HitableCellAttachment& cellAttachment) {
    cellAttachment.GetComponent<CellAttachmentPresenter>()->PlayHitEffect({});
}
