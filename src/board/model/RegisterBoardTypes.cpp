/*
 * Fills a Types registry with the string names of the board's C++ types. Each Add call takes the
 * type first, then the types under which it is listed, and the name as its argument.
 * RegisterBoardTypes passes the same registry to one helper each for tiles, cells, attachments and
 * item configs, which share no other state. Within a helper, a base that has its own entry comes
 * before the types listed under it, and new entries should keep this order. The goal types,
 * BaseItemConfig and LogTag serve only as bases and get no name here.
 */
#include "board/model/RegisterBoardTypes.h"

#include <string>

#include "board/model/CompositeTile.h"
#include "board/model/attachments/Rope.h"
#include "board/model/attachments/Wall.h"
#include "board/model/config/AttachmentItems.h"
#include "board/model/config/BoardSpecificItems.h"
#include "board/model/config/EntranceItems.h"
#include "board/model/config/FloorItems.h"
#include "board/model/config/TileItems.h"
#include "board/model/kinds/Animals.h"
#include "board/model/kinds/Balloon.h"
#include "board/model/kinds/Blanket.h"
#include "board/model/kinds/Buoyant.h"
#include "board/model/kinds/Buried.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColorCollectors.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Countdowns.h"
#include "board/model/kinds/Duck.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Garden.h"
#include "board/model/kinds/GrassSack.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/Growths.h"
#include "board/model/kinds/Honey.h"
#include "board/model/kinds/Hose.h"
#include "board/model/kinds/IceMaker.h"
#include "board/model/kinds/JamJar.h"
#include "board/model/kinds/LemonadeTray.h"
#include "board/model/kinds/LilyPads.h"
#include "board/model/kinds/Mailbox.h"
#include "board/model/kinds/Markers.h"
#include "board/model/kinds/Obstacles.h"
#include "board/model/kinds/Padlock.h"
#include "board/model/kinds/Portals.h"
#include "board/model/kinds/Rainbow.h"
#include "board/model/kinds/RockWithGem.h"
#include "board/model/kinds/Roots.h"
#include "board/model/kinds/StitchBox.h"
#include "board/model/kinds/TableCloth.h"
#include "board/model/kinds/TileSources.h"
#include "board/model/kinds/VacuumCleaner.h"
#include "board/model/kinds/Vase.h"
#include "kit/Type.h"

namespace {

// An entry names its nearest base, not the whole chain: Bomb names ExplosiveTile, whose own entry
// names Tile and DestructionBasedGoalObject. A tile adds a goal type itself only where the entry
// of its base has none, as SandWithGem does because Sand lacks one.
void RegisterTiles(Types& types) {
    // The prefixes are std::string because two literals cannot be joined with +. Their last dot
    // separates the parts, so tiles + "Sand" ends in "Tiles.Sand". Each joined name is a temporary
    // that is gone after its call, so no reference to it may be kept.
    const std::string tiles = "Zoror3.Game.Gameplay.Tiles.";
    const std::string explosives = tiles + "Explosives.";
    // Tile and CompositeTile have names under Core, so these are written out whole instead of
    // using the tiles prefix. Tile.cpp gives the same string to Named<Tile>, so the two have to
    // change together.
    types.Add<Tile>("Zoror3.Game.Gameplay.Core.Tile");
    // The base of the four explosives at the end of this function. Its own name stands directly
    // under Tiles, not under Explosives.
    types.Add<ExplosiveTile, Tile, DestructionBasedGoalObject>(tiles + "ExplosiveTile");
    types.Add<CompositeTile, Tile>("Zoror3.Game.Gameplay.Core.CompositeTile");
    types.Add<Sand, Tile>(tiles + "Sand");
    types.Add<Hose, Tile>(tiles + "Hose");
    types.Add<Box, Tile>(tiles + "Box");
    types.Add<Butterfly, Tile, DestructionBasedGoalObject>(tiles + "Butterfly");
    types.Add<Cat, Tile>(tiles + "Cat");
    // Listed straight under Tile and not under ColoredBead, so it has neither that base nor the
    // goal type that comes with it.
    types.Add<CatColoredBead, Tile>(tiles + "CatColoredBead");
    types.Add<CatFood, Tile, DestructionBasedGoalObject>(tiles + "CatFood");
    types.Add<Chain, Tile>(tiles + "Chain");
    types.Add<Chick, Tile, DestructionBasedGoalObject>(tiles + "Chick");
    types.Add<ChickenNest, Tile>(tiles + "ChickenNest");
    types.Add<Coconut, Tile, DestructionBasedGoalObject>(tiles + "Coconut");
    types.Add<ColoredBead, Tile, DestructionBasedGoalObject>(tiles + "ColoredBead");
    types.Add<ColoredBox, Tile, DestructionBasedGoalObject>(tiles + "ColoredBox");
    types.Add<CompassTile, Tile, DestructionBasedGoalObject>(tiles + "CompassTile");
    types.Add<ExtraMove, Tile>(tiles + "ExtraMove");
    // FireflyJar and Cake are the two tiles listed under HitBasedGoalObject. The other goal tiles
    // use DestructionBasedGoalObject, and no entry names both.
    types.Add<FireflyJar, Tile, HitBasedGoalObject>(tiles + "FireflyJar");
    types.Add<FishStatue, Tile, DestructionBasedGoalObject>(tiles + "FishStatue");
    types.Add<HardenedHoney, Tile>(tiles + "HardenedHoney");
    types.Add<Honey, Tile, DestructionBasedGoalObject>(tiles + "Honey");
    types.Add<Honeycomb, Tile>(tiles + "Honeycomb");
    types.Add<HoneyJar, Tile, DestructionBasedGoalObject>(tiles + "HoneyJar");
    types.Add<Ice, Tile, DestructionBasedGoalObject>(tiles + "Ice");
    types.Add<IvyBush, Tile>(tiles + "IvyBush");
    types.Add<IvySackTile, Tile>(tiles + "IvySackTile");
    types.Add<LadyBug, Tile, DestructionBasedGoalObject>(tiles + "LadyBug");
    types.Add<Lemonade, Tile, DestructionBasedGoalObject>(tiles + "Lemonade");
    types.Add<Louie, Tile>(tiles + "Louie");
    types.Add<MailboxLetter, Tile, DestructionBasedGoalObject>(tiles + "MailboxLetter");
    types.Add<Mole, Tile, DestructionBasedGoalObject>(tiles + "Mole");
    types.Add<Nut, Tile, DestructionBasedGoalObject>(tiles + "Nut");
    types.Add<Rock, Tile>(tiles + "Rock");
    types.Add<RocketBox, Tile, DestructionBasedGoalObject>(tiles + "RocketBox");
    types.Add<Rainbow, Tile, DestructionBasedGoalObject>(tiles + "Rainbow");
    types.Add<DoubleRainbowTile, Rainbow>(tiles + "DoubleRainbowTile");
    types.Add<EmptySand, Sand>(tiles + "EmptySand");
    // The goal type is added here and not on Sand, so that Sand and EmptySand stay without it.
    types.Add<SandWithGem, Sand, DestructionBasedGoalObject>(tiles + "SandWithGem");
    types.Add<SlaveTile, Tile>(tiles + "SlaveTile");
    types.Add<BalloonMainTile, Tile, DestructionBasedGoalObject>(tiles + "BalloonMainTile");
    types.Add<BalloonTiedTile, Tile>(tiles + "BalloonTiedTile");
    types.Add<BeachBallMainTile, CompositeTile>(tiles + "BeachBallMainTile");
    types.Add<Blanket, Tile>(tiles + "Blanket");
    types.Add<Buoyant, Tile, DestructionBasedGoalObject>(tiles + "Buoyant");
    types.Add<Cake, Tile, HitBasedGoalObject>(tiles + "Cake");
    types.Add<Duck, Tile>(tiles + "Duck");
    types.Add<EightBall, Tile, DestructionBasedGoalObject>(tiles + "EightBall");
    types.Add<Garden, Tile>(tiles + "Garden");
    types.Add<GasCylinder, Tile>(tiles + "GasCylinder");
    types.Add<GrassSackMainTile, CompositeTile>(tiles + "GrassSackMainTile");
    types.Add<HoseBody, Hose>(tiles + "HoseBody");
    types.Add<HoseHead, Hose>(tiles + "HoseHead");
    // The only part of a hose with a goal type. Going by these entries, a hose of one head, three
    // bodies and one tail has one goal object, not five.
    types.Add<HoseTail, Hose, DestructionBasedGoalObject>(tiles + "HoseTail");
    types.Add<IceMakerMainTile, CompositeTile>(tiles + "IceMakerMainTile");
    types.Add<JamJar, Tile, DestructionBasedGoalObject>(tiles + "JamJar");
    types.Add<LemonadeTray, CompositeTile>(tiles + "LemonadeTray");
    types.Add<Mailbox, Tile>(tiles + "Mailbox");
    types.Add<Padlock, Tile>(tiles + "Padlock");
    types.Add<Rabbit, Tile, DestructionBasedGoalObject>(tiles + "Rabbit");
    // Listed under CompositeTile and not under Rock, so code that looks for Rock by these entries
    // does not find it. SandWithGem differs, since it is listed under Sand.
    types.Add<RockWithGem, CompositeTile, DestructionBasedGoalObject>(tiles + "RockWithGem");
    types.Add<Roots, Tile>(tiles + "Roots");
    types.Add<RootsBody, Tile>(tiles + "RootsBody");
    types.Add<StitchBox, Tile>(tiles + "StitchBox");
    types.Add<TableClothMainTile, CompositeTile>(tiles + "TableClothMainTile");
    types.Add<VacuumCleaner, Tile>(tiles + "VacuumCleaner");
    types.Add<Vase, CompositeTile>(tiles + "Vase");
    // The flower has the goal type and Vase has none. Mailbox and MailboxLetter are split in the
    // same way.
    types.Add<VaseFlower, Tile, DestructionBasedGoalObject>(tiles + "VaseFlower");
    // These four get Tile and the goal type by way of ExplosiveTile. A new explosive that named
    // Tile directly would lack both ExplosiveTile and the goal type.
    types.Add<Rocket, ExplosiveTile>(explosives + "Rocket");
    types.Add<Bomb, ExplosiveTile>(explosives + "Bomb");
    types.Add<Dynamite, ExplosiveTile>(explosives + "Dynamite");
    types.Add<TNTBarrel, ExplosiveTile>(explosives + "TNTBarrel");
}

void RegisterCells(Types& types) {
    const std::string cells = "Zoror3.Game.Gameplay.Cells.";
    types.Add<Cell>("Zoror3.Game.Gameplay.Core.Cell");
    // Its name lies under Cells, whereas that of CompositeTile lies under Core, so the two cannot
    // be written by the same pattern.
    types.Add<CompositeCell, Cell>(cells + "CompositeCell");
    // Joins CompositeCell and the goal type once for the two artifact cells below, which therefore
    // name only this base. MushroomtMainCellBase does the same for MushroomMainCell.
    types.Add<AbstractArtifactMainCell, CompositeCell, DestructionBasedGoalObject>(cells + "AbstractArtifactMainCell");
    types.Add<ArtifactMainCell, AbstractArtifactMainCell>(cells + "ArtifactMainCell");
    types.Add<ArtifactWithRocketMainCell, AbstractArtifactMainCell>(cells + "ArtifactWithRocketMainCell");
    types.Add<MushroomtMainCellBase, CompositeCell, DestructionBasedGoalObject>(cells + "MushroomtMainCellBase");
    types.Add<MushroomMainCell, MushroomtMainCellBase>(cells + "MushroomMainCell");
    types.Add<SlaveCell, Cell>(cells + "SlaveCell");
    types.Add<EmptyCell, Cell>(cells + "EmptyCell");
    types.Add<GroundCell, Cell>(cells + "GroundCell");
    types.Add<RiverCell, Cell>(cells + "RiverCell");
    types.Add<CatPathCell, Cell>(cells + "CatPathCell");
    types.Add<GrassCell, Cell>(cells + "GrassCell");
    // HedgeCell and IvyRootCell add the goal type themselves, since Cell has none. The other
    // entries directly under Cell go without it.
    types.Add<HedgeCell, Cell, DestructionBasedGoalObject>(cells + "HedgeCell");
    types.Add<IvyRootCell, Cell, DestructionBasedGoalObject>(cells + "IvyRootCell");
}

void RegisterAttachments(Types& types) {
    const std::string attachments = "Zoror3.Game.Gameplay.CellAttachments.";
    // Unlike some tiles and cells, no attachment is listed under a goal type.
    types.Add<CellAttachment>("Zoror3.Game.Gameplay.Core.CellAttachment");
    // Rope is the one attachment listed under this base. Wall and the others lead to
    // CellAttachment, either directly or through TileSource.
    types.Add<HitableCellAttachment, CellAttachment>("Zoror3.Game.Gameplay.Core.HitableCellAttachment");
    types.Add<LadyBugPreventer, CellAttachment>(attachments + "LadyBugPreventer");
    types.Add<LemonadeSink, CellAttachment>(attachments + "LemonadeSink");
    types.Add<LilyPad, CellAttachment>(attachments + "LilyPad");
    types.Add<LilyPadBud, CellAttachment>(attachments + "LilyPadBud");
    types.Add<RainbowPreventer, CellAttachment>(attachments + "RainbowPreventer");
    types.Add<PortalEntrance, CellAttachment>(attachments + "PortalEntrance");
    types.Add<PortalExit, CellAttachment>(attachments + "PortalExit");
    types.Add<Wall, CellAttachment>(attachments + "Wall");
    types.Add<Rope, HitableCellAttachment>(attachments + "Rope");
    // Not a TileSource itself: it names CellAttachment, so a search for kinds of TileSource by
    // these entries leaves it out.
    types.Add<TileSourceCreator, CellAttachment>(attachments + "TileSourceCreator");
    // The base of all the sources below, so it has to stay above them to keep bases first. A new
    // source names TileSource, not CellAttachment, or it would not count as one.
    types.Add<TileSource, CellAttachment>(attachments + "TileSource");
    types.Add<ColoredBeadTileSource, TileSource>(attachments + "ColoredBeadTileSource");
    types.Add<LemonadeTileSource, TileSource>(attachments + "LemonadeTileSource");
    types.Add<NutTileSource, TileSource>(attachments + "NutTileSource");
    types.Add<JamJarTileSource, TileSource>(attachments + "JamJarTileSource");
    types.Add<ButterflyTileSource, TileSource>(attachments + "ButterflyTileSource");
    types.Add<RocketBoxTileSource, TileSource>(attachments + "RocketBoxTileSource");
    types.Add<GasCylinderTileSource, TileSource>(attachments + "GasCylinderTileSource");
    types.Add<CatColoredBeadTileSource, TileSource>(attachments + "CatColoredBeadTileSource");
    types.Add<EightBallTileSource, TileSource>(attachments + "EightBallTileSource");
    types.Add<CoconutTileSource, TileSource>(attachments + "CoconutTileSource");
    types.Add<DynamicTileSource, TileSource>(attachments + "DynamicTileSource");
}

// What a file in assets/board/items says it is.
void RegisterItems(Types& types) {
    // Every entry in this function names BaseItemConfig directly, so the list is flat and no entry
    // has to precede another as its base. The last part of each name equals the name of the C++
    // class, but only some names have a prefix before it. That is why no prefix string is shared
    // here, and a new entry has to spell out its whole name.
    types.Add<PrimaryItemConfig, BaseItemConfig>("PrimaryItemConfig");
    types.Add<GrassItemConfig, BaseItemConfig>("GrassItemConfig");
    types.Add<HedgeConfig, BaseItemConfig>("HedgeConfig");
    types.Add<IvyRootConfig, BaseItemConfig>("IvyRootConfig");
    types.Add<CatPathCellConfig, BaseItemConfig>("CatPathCellConfig");
    // The entrance configs stand side by side. ButterflyEntranceConfig, for example, names
    // BaseItemConfig and not EntranceItemConfig, so nothing here marks them as one group.
    types.Add<EntranceItemConfig, BaseItemConfig>("EntranceItemConfig");
    types.Add<ButterflyEntranceConfig, BaseItemConfig>("ButterflyEntranceConfig");
    types.Add<EightBallEntranceConfig, BaseItemConfig>("EightBallEntranceConfig");
    types.Add<GasCylinderAndColoredTileEntranceConfig, BaseItemConfig>("GasCylinderAndColoredTileEntranceConfig");
    types.Add<RocketBoxAndColoredBeadEntranceConfig, BaseItemConfig>("RocketBoxAndColoredBeadEntranceConfig");
    types.Add<RocketBoxOnlyEntranceConfig, BaseItemConfig>("RocketBoxOnlyEntranceConfig");
    types.Add<TileSourceCreatorConfig, BaseItemConfig>("Zoror3.TileSourceCreatorConfig");
    types.Add<MugExitItemConfig, BaseItemConfig>("MugExitItemConfig");
    types.Add<MugEnterItemConfig, BaseItemConfig>("MugEnterItemConfig");
    types.Add<PortalEnterItemConfig, BaseItemConfig>("PortalEnterItemConfig");
    types.Add<PortalExitItemConfig, BaseItemConfig>("PortalExitItemConfig");
    types.Add<Wall_HoriazontalConfig, BaseItemConfig>("Wall_HoriazontalConfig");
    types.Add<Wall_VerticalConfig, BaseItemConfig>("Wall_VerticalConfig");
    types.Add<RopeConfig, BaseItemConfig>("RopeConfig");
    types.Add<Forbidden_RainbowItemConfig, BaseItemConfig>("Forbidden_RainbowItemConfig");
    types.Add<LadyBugPreventerItemConfig, BaseItemConfig>("Zoror3.LadyBugPreventerItemConfig");
    types.Add<LilyPadBudConfig, BaseItemConfig>("Zoror3.LilyPadBudConfig");
    types.Add<RainbowItemConfig, BaseItemConfig>("RainbowItemConfig");
    types.Add<MugItemConfig, BaseItemConfig>("MugItemConfig");
    types.Add<VaseItemConfig, BaseItemConfig>("VaseItemConfig");
    types.Add<HoneyItemConfig, BaseItemConfig>("HoneyItemConfig");
    // The one name here that ends in Configuration and not in Config, so code that builds item
    // names from a common ending would miss it.
    types.Add<HoneycombConfiguration, BaseItemConfig>("Zoror3.HoneycombConfiguration");
    types.Add<HardenedHoneyConfig, BaseItemConfig>("Zoror3.HardenedHoneyConfig");
    types.Add<HoneyJarConfig, BaseItemConfig>("Zoror3.HoneyJarConfig");
    types.Add<IvyBushConfig, BaseItemConfig>("Zoror3.IvyBushConfig");
    types.Add<JamJarConfig, BaseItemConfig>("Zoror3.JamJarConfig");
    types.Add<CatConfig, BaseItemConfig>("Zoror3.CatConfig");
    types.Add<CatFoodConfig, BaseItemConfig>("Zoror3.CatFoodConfig");
    types.Add<IceMakerConfig, BaseItemConfig>("Zoror3.IceMakerConfig");
    types.Add<ChickenNestItemConfig, BaseItemConfig>("ChickenNestItemConfig");
    types.Add<CompassConfig, BaseItemConfig>("Zoror3.CompassConfig");
    types.Add<RabbitConfig, BaseItemConfig>("Zoror3.RabbitConfig");
    types.Add<LadyBugItemConfig, BaseItemConfig>("Zoror3.LadyBugItemConfig");
    types.Add<MoleItemConfig, BaseItemConfig>("Zoror3.MoleItemConfig");
    types.Add<ChainItemConfig, BaseItemConfig>("ChainItemConfig");
    types.Add<WasteItemConfig, BaseItemConfig>("WasteItemConfig");
    types.Add<IceItemConfig, BaseItemConfig>("IceItemConfig");
    types.Add<RockItemConfig, BaseItemConfig>("RockItemConfig");
    types.Add<SandItemConfig, BaseItemConfig>("SandItemConfig");
    types.Add<SandWithGemItemConfig, BaseItemConfig>("SandWithGemItemConfig");
    types.Add<FishStatueConfig, BaseItemConfig>("Zoror3.FishStatueConfig");
    types.Add<IvySackConfig, BaseItemConfig>("Zoror3.IvySackConfig");
    types.Add<LouieConfig, BaseItemConfig>("Zoror3.LouieConfig");
    types.Add<CoconutConfig, BaseItemConfig>("Zoror3.CoconutConfig");
    types.Add<RockWithGemItemConfig, BaseItemConfig>("RockWithGemItemConfig");
    types.Add<ButterflyConfig, BaseItemConfig>("ButterflyConfig");
    types.Add<RocketBoxConfig, BaseItemConfig>("RocketBoxConfig");
    types.Add<BuoyantConfig, BaseItemConfig>("Zoror3.BuoyantConfig");
    types.Add<MatchItemConfig, BaseItemConfig>("MatchItemConfig");
    types.Add<CatColoredBeadConfig, BaseItemConfig>("Zoror3.CatColoredBeadConfig");
    // Rocket, Bomb, Dynamite and TNTBarrel have no configs of their own in this list, so configs
    // and tile types do not pair up one to one.
    types.Add<ExplosiveItemConfig, BaseItemConfig>("ExplosiveItemConfig");
    types.Add<WoodItemConfig, BaseItemConfig>("WoodItemConfig");
    types.Add<ColoredBoxConfig, BaseItemConfig>("Zoror3.ColoredBoxConfig");
    types.Add<ExtraMoveItemConfig, BaseItemConfig>("ExtraMoveItemConfig");
    types.Add<FireflyJarConfig, BaseItemConfig>("FireflyJarConfig");
    types.Add<PadlockConfig, BaseItemConfig>("Zoror3.PadlockConfig");
    types.Add<MailboxItemConfig, BaseItemConfig>("MailboxItemConfig");
    types.Add<BeachBallConfig, BaseItemConfig>("Zoror3.BeachBallConfig");
    types.Add<CakeConfig, BaseItemConfig>("Zoror3.CakeConfig");
    // Head, body and tail each have a config, but there is none for Hose, although the tiles use
    // it as their common base.
    types.Add<HoseHeadConfig, BaseItemConfig>("Zoror3.HoseHeadConfig");
    types.Add<HoseBodyConfig, BaseItemConfig>("Zoror3.HoseBodyConfig");
    types.Add<HoseTailConfig, BaseItemConfig>("Zoror3.HoseTailConfig");
    types.Add<RootsConfig, BaseItemConfig>("Zoror3.RootsConfig");
    types.Add<RootsBodyConfig, BaseItemConfig>("Zoror3.RootsBodyConfig");
    types.Add<VacuumCleanerConfig, BaseItemConfig>("Zoror3.VacuumCleanerConfig");
    types.Add<GasCylinderConfig, BaseItemConfig>("Zoror3.GasCylinderConfig");
    types.Add<EightBallConfig, BaseItemConfig>("Zoror3.EightBallConfig");
    types.Add<StitchBoxConfig, BaseItemConfig>("Zoror3.StitchBoxConfig");
    types.Add<TableClothConfig, BaseItemConfig>("Zoror3.TableClothConfig");
    types.Add<GrassSackConfig, BaseItemConfig>("Zoror3.GrassSackConfig");
    types.Add<BalloonMainTileItemConfig, BaseItemConfig>("BalloonMainTileItemConfig");
    types.Add<DuckConfig, BaseItemConfig>("Zoror3.DuckConfig");
    types.Add<LemonadeTrayConfig, BaseItemConfig>("Zoror3.LemonadeTrayConfig");
    types.Add<BlanketConfig, BaseItemConfig>("Zoror3.BlanketConfig");
    // Not the same as VaseItemConfig above: that is another class, and its name has no prefix.
    // Both entries are needed.
    types.Add<VaseConfig, BaseItemConfig>("Zoror3.VaseConfig");
}

}  // namespace

// The helpers can run in any order as far as bases go, since none of them names a base that
// another one registers. A new type needs an entry in the helper for its group, as nothing here
// finds types by itself.
void RegisterBoardTypes(Types& types) {
    // The tag is no board piece and so fits none of the helpers. Its name is written out whole.
    types.Add<CoreGameplayLogTag, LogTag>("Zoror3.Game.Gameplay.CoreGameplayLogTag");
    RegisterTiles(types);
    RegisterCells(types);
    RegisterAttachments(types);
    RegisterItems(types);
}
