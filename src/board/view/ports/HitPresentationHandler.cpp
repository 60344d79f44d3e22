#include "board/view/ports/HitPresentationHandler.h"

#include <fmt/format.h>

#include "board/model/CellStack.h"
#include "board/model/CompositeTile.h"
#include "board/model/kinds/ColorCollectors.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/Obstacles.h"
#include "board/view/CellPresenter.h"
#include "board/view/PieceState.h"
#include "board/view/pieces/CakeTilePresenter.h"

void HitPresentationHandler::ExecuteEffectOn(Tile& tile, Delegate<> onCompleted) {
    const Ptr<SlaveTile> slave = As<SlaveTile>(tile);
    Tile& hit = slave ? static_cast<Tile&>(slave->Master()) : tile;
    PresenterOf(hit)->PlayHitEffect(std::move(onCompleted));
    GiveAway(hit);
}

void HitPresentationHandler::GiveAway(const Tile& tile) {
    if (const auto jar = As<const FireflyJar>(tile)) Give(*jar, "board/firefly", tile);
    const auto cake = As<const Cake>(tile);
    if (!cake) return;
    const TileColor color = As<CakeTilePresenter>(*PresenterOf(tile))->GetPendingToRemoveCakeSlice();
    if (color != TileColor::None) Give(*cake, fmt::format("board/cake-slice-{}-3", LowerNameOf(color)), tile);
}

void HitPresentationHandler::ExecuteEffectOn(CellStack& cellStack) {
    if (!As<EmptyCell>(cellStack.Top())) cellStack.Top().GetComponent<CellPresenter>()->PlayHitAnimation({});
}

void HitPresentationHandler::ExecuteEffectOn(HitableCellAttachment& cellAttachment) {
    cellAttachment.GetComponent<CellAttachmentPresenter>()->PlayHitEffect({});
}
