/*
 * Equips squares with the sources from which new tiles come, by attaching them to the square's
 * CellStack in AddToFloor. EntranceItemConfig chooses its sources by its own flag and by the
 * limits of the level. The classes derived from EntranceConfig just supply a fixed list, which the
 * shared AddToFloor attaches. TileSourceCreatorConfig takes its kinds from the record of its
 * square. These ways are linked: a creator on one square can keep the plain entrances of the whole
 * level from generating the same kind.
 */
#include "board/model/config/EntranceItems.h"

#include <algorithm>

#include "board/model/CellStack.h"
#include "board/model/building/BoardProblems.h"
#include "board/model/config/BoardConfig.h"
#include "board/model/factories/CellAttachmentFactory.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/JamJar.h"
#include "board/model/kinds/TileSources.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<EntranceItemConfig, BaseItemConfig> namedEntranceItemConfig("EntranceItemConfig");
const Named<ButterflyEntranceConfig, BaseItemConfig> namedButterflyEntranceConfig("ButterflyEntranceConfig");
const Named<EightBallEntranceConfig, BaseItemConfig> namedEightBallEntranceConfig("EightBallEntranceConfig");
const Named<GasCylinderAndColoredTileEntranceConfig, BaseItemConfig> namedGasCylinderAndColoredTileEntranceConfig(
    "GasCylinderAndColoredTileEntranceConfig");
const Named<RocketBoxAndColoredBeadEntranceConfig, BaseItemConfig> namedRocketBoxAndColoredBeadEntranceConfig(
    "RocketBoxAndColoredBeadEntranceConfig");
const Named<RocketBoxOnlyEntranceConfig, BaseItemConfig> namedRocketBoxOnlyEntranceConfig(
    "RocketBoxOnlyEntranceConfig");
// This name carries a prefix, unlike those above. It is plain text, so renaming the class does not
// change it.
const Named<TileSourceCreatorConfig, BaseItemConfig> namedTileSourceCreatorConfig("Zoror3.TileSourceCreatorConfig");

namespace {

// When a creator is taken off the board in the editor, its record stays in the level.
bool IsOnBoard(const TileSourceCreatorSpecificConfig& creator, const BoardConfig& boardConfig) {
    // The index is checked first, because the next condition uses it to reach into cells. A record
    // for a square outside the board counts as not on the board.
    return boardConfig.IsOnBoard(creator.cellIndex) &&
           std::ranges::any_of(boardConfig.cells[creator.cellIndex].cItemsArr, [](const ItemReference& item) {
               // A reference whose id matched no item is null, so it is tested before its type is
               // asked.
               return item.Get() && item.Get()->GetItemType() == ItemType::TileSourceCreator;
           });
}

// If a level limits a kind of tile, every entrance generates it, unless some square has its own source of that kind.
template <class T>
bool ShouldEnableAutoGeneratation(const BoardConfig& boardConfig) {
    // Kinds are compared by address, so a limit with an unregistered name gives null and matches
    // nothing. For example, a limit on Nut without any creator for Nut gives true at every plain
    // entrance, while one creator for Nut on the board makes it false for all of them. A level
    // without limits gives false.
    const Type& kind = TypeOf<T>();
    return std::ranges::none_of(boardConfig.tileSourceCreatorSpecificConfigs,
                                [&](const auto& creator) {
                                    // Without this check, a leftover record would switch off the
                                    // entrances' sources although no creator on the board replaces
                                    // them.
                                    return IsOnBoard(creator, boardConfig) &&
                                           creator.ContainsTileSourceCreatorOfType(kind);
                                }) &&
           std::ranges::any_of(boardConfig.levelConfig.tileGenerationLimits,
                               [&](const TileGenerationInfo& limit) { return FindKind(limit.type).Get() == &kind; });
}

}  // namespace

void EntranceItemConfig::Describe(Fields& field) { field("canMugEnter", canMugEnter); }
void EntranceItemConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    CellAttachmentFactory& factory = site.cellAttachmentFactory;
    const BoardConfig& level = site.boardConfig;
    // Beads come in through every plain entrance, whatever the level limits.
    cellStack.Attach(factory.CreateColoredBeadTileSource());
    if (canMugEnter) cellStack.Attach(factory.CreateLemonadeTileSource());
    // Each kind is tested on its own: a level that limits just Nut and JamJar gets those two
    // sources and neither of the other two.
    if (ShouldEnableAutoGeneratation<Nut>(level)) cellStack.Attach(factory.CreateNutTileSource());
    if (ShouldEnableAutoGeneratation<Coconut>(level)) cellStack.Attach(factory.CreateCoconutTileSource());
    if (ShouldEnableAutoGeneratation<JamJar>(level)) cellStack.Attach(factory.CreateJamJarTileSource());
    if (ShouldEnableAutoGeneratation<CatColoredBead>(level)) cellStack.Attach(factory.CreateCatColoredBeadTileSource());
}

void EntranceConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    // Attaches in the order of the subclass's list. The pointers come from references that the
    // factory returned, so nothing is owned or freed here.
    for (CellAttachment* source : TileSources(site.cellAttachmentFactory)) cellStack.Attach(*source);
}

std::vector<CellAttachment*> ButterflyEntranceConfig::TileSources(CellAttachmentFactory& factory) const {
    // There is no bead source in this list, so this entrance lets in nothing but butterflies.
    return {&factory.CreateButterflyTileSource()};
}
std::vector<CellAttachment*> EightBallEntranceConfig::TileSources(CellAttachmentFactory& factory) const {
    return {&factory.CreateEightBallTileSource(), &factory.CreateColoredBeadTileSource()};
}
std::vector<CellAttachment*> GasCylinderAndColoredTileEntranceConfig::TileSources(
    CellAttachmentFactory& factory) const {
    return {&factory.CreateGasCylinderTileSource(), &factory.CreateColoredBeadTileSource()};
}
std::vector<CellAttachment*> RocketBoxAndColoredBeadEntranceConfig::TileSources(CellAttachmentFactory& factory) const {
    return {&factory.CreateRocketBoxTileSource(), &factory.CreateColoredBeadTileSource()};
}
std::vector<CellAttachment*> RocketBoxOnlyEntranceConfig::TileSources(CellAttachmentFactory& factory) const {
    // The same rocket box source as above, but without the beads beside it.
    return {&factory.CreateRocketBoxTileSource()};
}

void TileSourceCreatorConfig::AddToFloor(CellStack& cellStack, const BuildingSite& site) const {
    // The record is looked up by square, so two squares with the same item can have different
    // kinds.
    const auto record = BoardSpecificConfigFor(site.boardConfig.tileSourceCreatorSpecificConfigs, site.cellIndex);
    std::vector<const Type*> kinds;
    for (const KindName& name : record.sourceTypes) {
        // An unknown name is reported with its square and skipped, and the rest still count: three
        // names of which one is unknown give two kinds.
        if (const Ptr<const Type> kind = FindKind(name))
            kinds.push_back(kind.Get());
        else
            site.problems.Add(site.cellIndex,
                              "tileSourceCreatorSpecificConfigs of cell {}: no kind of piece is called \"{}\"",
                              site.cellIndex, name);
    }
    CellAttachment& creator = site.cellAttachmentFactory.CreateTileSourceCreator(kinds);
    // The creator is attached before the sources that it makes. The factory returns it as a
    // CellAttachment, so it has to be converted before it can be asked for them.
    cellStack.Attach(creator);
    for (DynamicTileSource* source : As<TileSourceCreator>(creator)->CreateTileSources()) cellStack.Attach(*source);
}
