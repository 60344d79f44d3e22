#pragma once

#include "board/model/CellStack.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Pointer.h"

class BoardPresenterNew;

// The view of a square. The views of its floor and its attachments are not children of this one: they lie at the same
// place in the containers of their layers.
class CellStackPresenter : public Base, public Component, public PressHandler {
  public:
    void Setup(CellStack& newCellStack, BoardPresenterNew& newBoard);
    void SetupCellPresentationFor(Cell& cell, int order);
    void SetupCellAttachmentPresentationFor(CellAttachment& attachment, Node& parent);
    void UpdateCellOrderings();  // after the floor was put into another order

    CellStack& GetCellStack() const { return *cellStack; }

    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override {}

  private:
    Ptr<CellStack> cellStack;
    Ref<BoardPresenterNew> board;
};
