/*
 * Plays the effect of a last hit and, when it has ended, removes the view and reports back through
 * onComplete. The three functions take the same path and differ in how they find the view: a tile
 * may have none, while a cell and an attachment must have theirs.
 */
#include "board/view/PresentationDestructionUtility.h"

#include "board/model/Cell.h"
#include "board/model/CellAttachment.h"
#include "board/model/Tile.h"
#include "board/view/CellPresenter.h"
#include "board/view/TilePresenter.h"

void PresentationDestructionUtility::Destroy(Tile& tile, Delegate<> onComplete) {
    const Ptr<TilePresenter> view = PresenterOf(tile);
    if (!view) return onComplete();
    view->PlayHitEffect({tile, [&tile, onComplete] {
                             // The view is looked up again when the effect ends, as it may be gone
                             // by then. onComplete is called either way.
                             if (const Ptr<TilePresenter> shown = PresenterOf(tile)) shown->Destroy();
                             onComplete();
                         }});
}

void PresentationDestructionUtility::Destroy(Cell& cell, Delegate<> onComplete) {
    CellPresenter& view = *cell.GetComponent<CellPresenter>();
    // The view is removed before onComplete runs, so the caller finds the square already cleared.
    view.PlayHitAnimation({cell, [&view, onComplete] {
                               view.Destroy();
                               onComplete();
                           }});
}

void PresentationDestructionUtility::Destroy(HitableCellAttachment& attachment, Delegate<> onComplete) {
    CellAttachmentPresenter& view = *attachment.GetComponent<CellAttachmentPresenter>();
    view.PlayHitEffect({attachment, [&view, onComplete] {
                            view.Destroy();
                            onComplete();
                        }});
}
