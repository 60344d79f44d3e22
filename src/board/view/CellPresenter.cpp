/*
 * Shows one floor layer or one attachment of a square. Both Setup() functions store the model
 * object, show it and then call InternalSetup(), so a subclass finds everything in place there.
 * Hits are passed on to PlayHit() together with whether the object is gone, and Destroy() hides
 * the view but leaves its node in existence.
 */
#include "board/view/CellPresenter.h"

#include "board/model/CompositeCell.h"
#include "board/model/kinds/Buried.h"
#include "board/view/BoardDimensions.h"
#include "kit/Type.h"

const Named<CellPresenter, Base> namedCellPresenter("Zoror3.Presentation.Gameplay.Cells.CellPresenter");
const Named<CellAttachmentPresenter, Base> namedCellAttachmentPresenter(
    "Zoror3.Presentation.Gameplay.CellAttachments.CellAttachmentPresenter");

void CellPresenter::Setup(::Cell& newCell) {
    cell = newCell;
    // A large cell is moved from its square to the middle of its area. The shift is added to the
    // current position, so the node must be placed beforehand and Setup() run only once.
    if (const auto large = As<CompositeCell>(newCell))
        GetNode().SetPosition(GetNode().Position() + BoardDimensions::MiddleOf(large->GetSize().internalSize));
    if (const auto artifact = As<AbstractArtifactMainCell>(newCell)) {  // the drawing is the smallest artifact, upright
        constexpr Vector2 size{72, 130};
        // With a scale of 2, the 72 by 130 drawing becomes 144 by 260.
        GetNode().SetSize(size * artifact->Scale());
        GetNode().SetAngle(artifact->Direction() == Direction::Right ? -90 : 0);
    }
    Show(newCell);
    InternalSetup();
}

void CellPresenter::PlayHitAnimation(Delegate<> onCompleted) {
    const bool isTakenOut = bool(As<BuriedCell>(*cell));  // a buried cell takes no hits, so this one was dug out
    PlayHit(cell->IsDestroyed() || isTakenOut, std::move(onCompleted));
}

void CellPresenter::Destroy() {
    Forget();
    SetVisible(false);
}

void CellAttachmentPresenter::Setup(CellAttachment& newAttachment) {
    attachment = newAttachment;
    Show(newAttachment);
    InternalSetup();
}

// An attachment that cannot be hit counts as not destroyed.
void CellAttachmentPresenter::PlayHitEffect(Delegate<> onCompleted) {
    const Ptr<HitableCellAttachment> hitable = As<HitableCellAttachment>(attachment);
    PlayHit(hitable && hitable->IsDestroyed(), std::move(onCompleted));
}

void CellAttachmentPresenter::Destroy() {
    Forget();
    SetVisible(false);
}
