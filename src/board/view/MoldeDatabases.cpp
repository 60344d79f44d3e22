#include "board/view/MoldeDatabases.h"

#include <fmt/format.h>
#include <stdexcept>

#include "board/model/Cell.h"
#include "board/model/Tile.h"
#include "board/model/kinds/TileSources.h"
#include "kit/Type.h"
#include "runtime/templates/Template.h"

Node& MoldeFolder::MoldeFor(const Type& kind, Node& home) {
    Ref<Node>& molde = moldes[&kind];
    if (molde) return *molde;
    const Ptr<const Template> file = Template::Find(folder + std::string(kind.ShortName()));
    const Ptr<Node> placed = file ? file->Place(home) : nullptr;
    if (!placed) throw std::invalid_argument(fmt::format("Can't find the tile presenter for {}", kind.ShortName()));
    molde = *placed;
    return *placed;
}

TilePresenter& GameTileMoldeDatabase::PresenterMoldeFor(const Tile& tile) {
    return *moldes.MoldeFor(TypeOf(tile), GetNode()).Get<TilePresenter>();
}

CellAttachmentPresenter& GameCellAttachmentMoldeDatabase::PresenterMoldeFor(const CellAttachment& attachment) {
    const Type& kind = As<const TileSource>(attachment) ? TypeOf<TileSource>() : TypeOf(attachment);
    return *moldes.MoldeFor(kind, GetNode()).Get<CellAttachmentPresenter>();
}

CellPresenter& CellMoldeDatabase::PresenterMoldeFor(const Cell& cell) {
    return *moldes.MoldeFor(TypeOf(cell), GetNode()).Get<CellPresenter>();
}
