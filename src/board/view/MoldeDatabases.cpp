/*
 * Finds the template view for a kind of piece and loads it the first time it is needed. The three
 * databases differ only in their folder and in the view that they take from the template's node,
 * while MoldeFolder does the loading and keeps the result. DrawingOf asks the registered
 * TileMoldeDatabase, so one has to be registered before it is called.
 */
#include "board/view/MoldeDatabases.h"

#include <fmt/format.h>
#include <stdexcept>

#include "board/model/Cell.h"
#include "board/model/Tile.h"
#include "board/model/kinds/TileSources.h"
#include "board/view/PieceState.h"
#include "kit/Type.h"
#include "runtime/templates/Template.h"

const Named<GameTileMoldeDatabase, Base> namedGameTileMoldeDatabase(
    "Zoror3.Presentation.Gameplay.GameTileMoldeDatabase");
const Named<GameCellAttachmentMoldeDatabase, Base> namedGameCellAttachmentMoldeDatabase(
    "Zoror3.Presentation.Gameplay.GameCellAttachmentMoldeDatabase");
const Named<CellMoldeDatabase, Base> namedCellMoldeDatabase("Zoror3.Presentation.Gameplay.CellMoldeDatabase");

std::string DrawingOf(const Type& kind, TileColor color) {
    std::string drawing = ServiceLocator::Find<TileMoldeDatabase>().PresenterMoldeFor(kind).Drawing();
    // There is no model to ask here, so fixed values are used: "board/box-{level}" becomes
    // "board/box-1".
    for (const auto& [placeholder, value] : std::initializer_list<std::pair<std::string_view, std::string>>{
             {"{color}", LowerNameOf(color)}, {"{level}", "1"}, {"{state}", ""}, {"{direction}", "down"}})
        drawing = Replaced(drawing, placeholder, value);
    return drawing;
}

Node& MoldeFolder::MoldeFor(const Type& kind, Node& home) {
    // This makes an empty entry for a new kind. If the loading below throws, the entry stays empty
    // and the next call tries again.
    Ref<Node>& molde = moldes[&kind];
    if (molde) return *molde;
    const Ptr<const Template> file = Template::Find(folder + std::string(kind.ShortName()));
    const Ptr<Node> placed = file ? file->Place(home) : nullptr;
    if (!placed) throw std::invalid_argument(fmt::format("Can't find the tile presenter for {}", kind.ShortName()));
    molde = *placed;
    return *placed;
}

TilePresenter& GameTileMoldeDatabase::PresenterMoldeFor(const Type& kind) {
    return *moldes.MoldeFor(kind, GetNode()).Get<TilePresenter>();
}

CellAttachmentPresenter& GameCellAttachmentMoldeDatabase::PresenterMoldeFor(const CellAttachment& attachment) {
    // All kinds of TileSource share one template, the one named after TileSource itself.
    const Type& kind = As<const TileSource>(attachment) ? TypeOf<TileSource>() : TypeOf(attachment);
    return *moldes.MoldeFor(kind, GetNode()).Get<CellAttachmentPresenter>();
}

CellPresenter& CellMoldeDatabase::PresenterMoldeFor(const Cell& cell) {
    return *moldes.MoldeFor(TypeOf(cell), GetNode()).Get<CellPresenter>();
}
