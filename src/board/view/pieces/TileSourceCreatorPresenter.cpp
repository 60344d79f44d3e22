/*
 * Draws little pictures of a source's tile kinds on its machine, and makes the machine bounce when
 * a new stack arrives in its cell. Setup starts to listen for generated stacks, and the handler
 * picks out those that concern this machine.
 */
#include <optional>

#include "board/engine/Events.h"
#include "board/engine/TileSourceSystem.h"
#include "board/model/CellStack.h"
#include "board/model/kinds/TileSources.h"
#include "board/view/CellPresenter.h"
#include "board/view/MoldeDatabases.h"
#include "board/view/PieceDetail.h"
#include "foundation/base/Hears.h"
#include "kit/Type.h"

namespace {

// A machine that shows what may come out of it, and jumps when something does.
class TileSourceCreatorPresenter : public CellAttachmentPresenter {
  protected:
    void InternalSetup() override;
    std::vector<PieceDetail> Details() const override;

  private:
    void OnTileStackGenerated(const TileStackGeneratedEvent& generated, Ptr<Living> sender);

    std::optional<Hears<TileStackGeneratedEvent>> tileStackGenerated;
};

const Named<TileSourceCreatorPresenter, CellAttachmentPresenter> named(
    "Zoror3.Presentation.Gameplay.CellAttachments.TileSourceCreatorPresenter");

}  // namespace

void TileSourceCreatorPresenter::InternalSetup() {
    // A listener from an earlier setup is destroyed first, so that one event does not arrive
    // twice.
    tileStackGenerated.emplace(*this, &TileSourceCreatorPresenter::OnTileStackGenerated);
}

std::vector<PieceDetail> TileSourceCreatorPresenter::Details() const {
    const std::vector<const Type*>& kinds = As<TileSourceCreator>(Attachment())->GetSourceTypes();
    constexpr float distance = 20, height = 44, scale = 0.35f;  // of the little pictures on the machine
    std::vector<PieceDetail> shown;
    // The row is centred on the machine: three kinds stand at x = -20, 0 and 20, two at -10 and
    // 10.
    for (std::size_t i = 0; i < kinds.size(); ++i)
        shown.push_back({.drawing = DrawingOf(*kinds[i], TileColor::Red),
                         .place = {distance * (float(i) - float(kinds.size() - 1) / 2), height},
                         .scale = scale});
    return shown;
}

void TileSourceCreatorPresenter::OnTileStackGenerated(const TileStackGeneratedEvent& generated, Ptr<Living> sender) {
    // The event does not say which cell it is for. The stack must come from the source system and
    // be the one that now lies in the cell of this machine.
    if (As<TileSourceSystem>(sender) && Attachment().Owner()->CurrentTileStack() == generated.tileStack) Play("bounce");
}
