#pragma once

#include "board/view/CellPresenter.h"
#include "foundation/base/EventManager.h"

// A machine that shows what may come out of it, and jumps when something does.
class TileSourceCreatorPresenter : public CellAttachmentPresenter, public EventListener {
  public:
    void OnEvent(const GameEvent& event, Ptr<Living> sender) override;

  protected:
    void InternalSetup() override;
    std::vector<PieceDetail> Details() const override;
};
