#pragma once

#include <optional>

#include "board/engine/Events.h"
#include "board/view/CellPresenter.h"
#include "foundation/base/Hears.h"

// A machine that shows what may come out of it, and jumps when something does.
class TileSourceCreatorPresenter : public CellAttachmentPresenter {
  protected:
    void InternalSetup() override;
    std::vector<PieceDetail> Details() const override;

  private:
    void OnTileStackGenerated(const TileStackGeneratedEvent& generated, Ptr<Living> sender);

    std::optional<Hears<TileStackGeneratedEvent>> tileStackGenerated;
};
