/*
 * Lists the kinds of tile that a source can make, and leaves entries without a choice out of what
 * is stored.
 */
#include "editor/modes/TileSourceCreatorEditingController.h"

#include "board/model/config/SpecialTileGeneration.h"
#include "board/model/kinds/ColoredBead.h"
#include "kit/Type.h"

std::vector<std::string> TileSourceCreatorEditingController::OptionsOf(std::string_view field) const {
    if (field != "sourceTypes") return {};
    std::vector<std::string> kinds = {"", TypeOf<ColoredBead>().FullName()};
    for (const SpecialTileGenerationInfo& special : SpecialTiles()) kinds.push_back(special.tileType->FullName());
    return kinds;
}

TileSourceCreatorSpecificConfig TileSourceCreatorEditingController::Stored() const {
    // Works on a copy: the record keeps its unchosen entries, so that the user can still choose a
    // kind for them.
    TileSourceCreatorSpecificConfig stored = record;
    std::erase(stored.sourceTypes, "");
    return stored;
}
