/*
 * Creates the views for the floor layers and attachments of one square and reports presses on it.
 * Each view is copied from a molde into a container that the board chooses by layer or kind, so
 * this node only lends its position. Setup() comes first, as the other functions need the square
 * and the board that it stores.
 */
#include "board/view/CellStackPresenter.h"

#include <ranges>

#include "board/model/CellStack.h"
#include "board/view/BoardPresenterNew.h"
#include "board/view/Events.h"
#include "board/view/MoldeDatabases.h"
#include "kit/Type.h"
#include "runtime/interface/Input.h"

const Named<CellStackPresenter, Base> named("Zoror3.Presentation.Gameplay.CellStackPresenter");

namespace {

// The copy is activated explicitly, so it shows even if the molde is inactive.
template <class Presenter>
Presenter& Place(const Presenter& molde, Node& parent, Vector3 place) {
    Node& node = molde.GetNode().Copy(parent);
    node.SetPosition(place);
    node.SetActive(true);
    return *node.Get<Presenter>();
}

}  // namespace

void CellStackPresenter::Setup(CellStack& newCellStack, BoardPresenterNew& newBoard) {
    cellStack = newCellStack;
    board = newBoard;
    // BoardPresenterNew finds this view through the square when cells are added or reordered
    // later.
    cellStack->AddComponent(*this);
    int order = 0;
    // The stack runs from top to bottom, so it is walked backwards to give the lowest layer 0.
    for (Cell& cell : std::ranges::subrange(cellStack->Stack().begin(), cellStack->Stack().end()) | std::views::reverse)
        SetupCellPresentationFor(cell, order++);
    for (CellAttachment& attachment : cellStack->Attachments())
        SetupCellAttachmentPresentationFor(attachment, board->ContainerForCellAttachment(attachment));
}

void CellStackPresenter::SetupCellPresentationFor(Cell& cell, int order) {
    const CellPresenter& molde = ServiceLocator::Find<CellMoldeDatabase>().PresenterMoldeFor(cell);
    // Placing comes before Setup(), which shifts large cells from this position.
    Place(molde, board->ContainerForCellLevel(order), GetNode().Position()).Setup(cell);
}

void CellStackPresenter::SetupCellAttachmentPresentationFor(CellAttachment& attachment, Node& parent) {
    const CellAttachmentPresenter& molde =
        ServiceLocator::Find<CellAttachmentMoldeDatabase>().PresenterMoldeFor(attachment);
    Place(molde, parent, GetNode().Position()).Setup(attachment);
}

void CellStackPresenter::UpdateCellOrderings() {
    // Counts down because the topmost cell comes first: three cells get 2, 1 and 0. Each must
    // already have its view.
    int order = static_cast<int>(cellStack->Stack().size());
    for (const Cell& cell : cellStack->Stack())
        cell.GetComponent<CellPresenter>()->GetNode().SetParent(board->ContainerForCellLevel(--order), Keep::World);
}

void CellStackPresenter::OnPress(const PointerEvent& event) {
    // Presses with the right button's id or a higher one are ignored.
    if (event.id < Input::RightButton) Events().Propagate(CellStackPresenterClickedEvent(*this), this);
}
