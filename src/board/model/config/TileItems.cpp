/*
 * Ties the item configs to their names and holds the parts of them that are not templates.
 * Describe pairs each field name with the member that holds its value, and CreateTile passes those
 * members to the tile factory of the building site. A config keeps no tile, so each CreateTile
 * call asks the factory again. Only explosives can be refused here, and that is reported to the
 * site's problems.
 */
#include "board/model/config/TileItems.h"

#include "board/model/building/BoardProblems.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

// These objects are constructed during static initialisation, before main uses any config. The
// text is written out apart from the type, so renaming a struct leaves its name in the data
// unchanged.
const Named<RainbowItemConfig, BaseItemConfig> namedRainbowItemConfig("RainbowItemConfig");
const Named<MugItemConfig, BaseItemConfig> namedMugItemConfig("MugItemConfig");
const Named<VaseItemConfig, BaseItemConfig> namedVaseItemConfig("VaseItemConfig");
const Named<HoneyItemConfig, BaseItemConfig> namedHoneyItemConfig("HoneyItemConfig");
// The prefix is part of the name and does not follow a pattern: HoneyItemConfig has none, while
// HoneycombConfiguration has one. Copy the exact text when looking for an item.
const Named<HoneycombConfiguration, BaseItemConfig> namedHoneycombConfiguration("Zoror3.HoneycombConfiguration");
const Named<HardenedHoneyConfig, BaseItemConfig> namedHardenedHoneyConfig("Zoror3.HardenedHoneyConfig");
const Named<HoneyJarConfig, BaseItemConfig> namedHoneyJarConfig("Zoror3.HoneyJarConfig");
const Named<IvyBushConfig, BaseItemConfig> namedIvyBushConfig("Zoror3.IvyBushConfig");
const Named<JamJarConfig, BaseItemConfig> namedJamJarConfig("Zoror3.JamJarConfig");
const Named<CatConfig, BaseItemConfig> namedCatConfig("Zoror3.CatConfig");
const Named<CatFoodConfig, BaseItemConfig> namedCatFoodConfig("Zoror3.CatFoodConfig");
const Named<IceMakerConfig, BaseItemConfig> namedIceMakerConfig("Zoror3.IceMakerConfig");
const Named<ChickenNestItemConfig, BaseItemConfig> namedChickenNestItemConfig("ChickenNestItemConfig");
const Named<CompassConfig, BaseItemConfig> namedCompassConfig("Zoror3.CompassConfig");
const Named<RabbitConfig, BaseItemConfig> namedRabbitConfig("Zoror3.RabbitConfig");
const Named<LadyBugItemConfig, BaseItemConfig> namedLadyBugItemConfig("Zoror3.LadyBugItemConfig");
const Named<MoleItemConfig, BaseItemConfig> namedMoleItemConfig("Zoror3.MoleItemConfig");
const Named<ChainItemConfig, BaseItemConfig> namedChainItemConfig("ChainItemConfig");
const Named<WasteItemConfig, BaseItemConfig> namedWasteItemConfig("WasteItemConfig");
const Named<IceItemConfig, BaseItemConfig> namedIceItemConfig("IceItemConfig");
const Named<RockItemConfig, BaseItemConfig> namedRockItemConfig("RockItemConfig");
const Named<SandItemConfig, BaseItemConfig> namedSandItemConfig("SandItemConfig");
const Named<SandWithGemItemConfig, BaseItemConfig> namedSandWithGemItemConfig("SandWithGemItemConfig");
const Named<FishStatueConfig, BaseItemConfig> namedFishStatueConfig("Zoror3.FishStatueConfig");
const Named<IvySackConfig, BaseItemConfig> namedIvySackConfig("Zoror3.IvySackConfig");
const Named<LouieConfig, BaseItemConfig> namedLouieConfig("Zoror3.LouieConfig");
const Named<CoconutConfig, BaseItemConfig> namedCoconutConfig("Zoror3.CoconutConfig");
const Named<RockWithGemItemConfig, BaseItemConfig> namedRockWithGemItemConfig("RockWithGemItemConfig");
const Named<ButterflyConfig, BaseItemConfig> namedButterflyConfig("ButterflyConfig");
const Named<RocketBoxConfig, BaseItemConfig> namedRocketBoxConfig("RocketBoxConfig");
const Named<BuoyantConfig, BaseItemConfig> namedBuoyantConfig("Zoror3.BuoyantConfig");
const Named<MatchItemConfig, BaseItemConfig> namedMatchItemConfig("MatchItemConfig");
const Named<CatColoredBeadConfig, BaseItemConfig> namedCatColoredBeadConfig("Zoror3.CatColoredBeadConfig");
const Named<ExplosiveItemConfig, BaseItemConfig> namedExplosiveItemConfig("ExplosiveItemConfig");
const Named<WoodItemConfig, BaseItemConfig> namedWoodItemConfig("WoodItemConfig");
const Named<ColoredBoxConfig, BaseItemConfig> namedColoredBoxConfig("Zoror3.ColoredBoxConfig");
const Named<ExtraMoveItemConfig, BaseItemConfig> namedExtraMoveItemConfig("ExtraMoveItemConfig");
const Named<FireflyJarConfig, BaseItemConfig> namedFireflyJarConfig("FireflyJarConfig");
const Named<PadlockConfig, BaseItemConfig> namedPadlockConfig("Zoror3.PadlockConfig");
const Named<MailboxItemConfig, BaseItemConfig> namedMailboxItemConfig("MailboxItemConfig");
const Named<BeachBallConfig, BaseItemConfig> namedBeachBallConfig("Zoror3.BeachBallConfig");
const Named<CakeConfig, BaseItemConfig> namedCakeConfig("Zoror3.CakeConfig");
const Named<HoseHeadConfig, BaseItemConfig> namedHoseHeadConfig("Zoror3.HoseHeadConfig");
const Named<HoseBodyConfig, BaseItemConfig> namedHoseBodyConfig("Zoror3.HoseBodyConfig");
const Named<HoseTailConfig, BaseItemConfig> namedHoseTailConfig("Zoror3.HoseTailConfig");
const Named<RootsConfig, BaseItemConfig> namedRootsConfig("Zoror3.RootsConfig");
const Named<RootsBodyConfig, BaseItemConfig> namedRootsBodyConfig("Zoror3.RootsBodyConfig");

// Serves every LevelItemConfig, from chains to rocks with gems. They differ in their starting
// level, not in their fields, so a new field here appears in all of them.
void WithLevel::Describe(Fields& field) { field("level", level); }

// Serves the butterfly, the rocket box and the buoyant, which have the colour as their only field.
void WithColor::Describe(Fields& field) { field("color", color); }

void MatchItemConfig::Describe(Fields& field) {
    field("itemColorType", itemColorType);
    field("dirtinessState", dirtinessState);
}
Ptr<Tile> MatchItemConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateColoredBeadTile(itemColorType, dirtinessState);
}

// The colour is called tileColor here, itemColorType in MatchItemConfig and color in WithColor.
// The names are not interchangeable, so this config cannot simply derive from WithColor.
void CatColoredBeadConfig::Describe(Fields& field) { field("tileColor", tileColor); }
Ptr<Tile> CatColoredBeadConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateCatColoredBead(tileColor);
}

void ExplosiveItemConfig::Describe(Fields& field) {
    field("explosiveType", explosiveType);
    field("colorType", colorType);
}
// Picks the factory function by explosiveType. Bomb, for example, goes to CreateBombTile, while
// RocketBucket has no case and ends in the default branch. So does None, the value of a new config
// whose type was never set.
Ptr<Tile> ExplosiveItemConfig::CreateTile(const BuildingSite& site) const {
    switch (explosiveType) {
        case ExplosiveItemType::Rocket:
            return site.tileFactory.CreateRocketTile();
        case ExplosiveItemType::Bomb:
            return site.tileFactory.CreateBombTile();
        case ExplosiveItemType::Dynamite:
            return site.tileFactory.CreateDynamiteTile();
        case ExplosiveItemType::TNT:
            return site.tileFactory.CreateTNTBarrelTile();
        default:
            // The problem carries the index of the cell, so it can be traced to a square of the
            // board. Building is not stopped by an exception here.
            site.problems.Add(site.cellIndex, "Explosive {} Not Supported", NameOf(explosiveType));
            // The caller has to expect null for an unsupported explosive. The other CreateTile
            // functions in this file just return what the factory gives them.
            return nullptr;
    }
}

void WoodItemConfig::Describe(Fields& field) {
    field("level", level);
    field("colorType", colorType);
}
Ptr<Tile> WoodItemConfig::CreateTile(const BuildingSite& site) const { return site.tileFactory.CreateBoxTile(level); }

void ColoredBoxConfig::Describe(Fields& field) {
    field("level", level);
    field("color", color);
}
// The same level and colour that Describe names, in the order that the factory takes them.
Ptr<Tile> ColoredBoxConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateColoredBoxTile(level, color);
}

void ExtraMoveItemConfig::Describe(Fields& field) { field("moveCount", moveCount); }
// The count goes to the factory as it stands, with no check for zero or negative numbers here.
Ptr<Tile> ExtraMoveItemConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateExtraMoveTile(moveCount);
}

void FireflyJarConfig::Describe(Fields& field) { field("fireflyAmount", fireflyAmount); }
// A new config asks for a jar with 0 fireflies, as that is the default of the amount.
Ptr<Tile> FireflyJarConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateFireflyJar(fireflyAmount);
}

void PadlockConfig::Describe(Fields& field) { field("status", status); }
Ptr<Tile> PadlockConfig::CreateTile(const BuildingSite& site) const { return site.tileFactory.CreatePadlock(status); }

void MailboxItemConfig::Describe(Fields& field) {
    field("lockLevel", lockLevel);
    field("lettersCount", lettersCount);
    field("openAtSpawnWhenUnlocked", openAtSpawnWhenUnlocked);
}
// Two of the arguments are plain ints, so swapping them would still compile. The lock level comes
// first: a mailbox with its default fields becomes CreateMailboxTile(3, 1, true).
Ptr<Tile> MailboxItemConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateMailboxTile(lockLevel, lettersCount, openAtSpawnWhenUnlocked);
}

// Describes the list as it was authored, repeats included. Only Colors() removes them, when the
// tile is created.
void WithColors::Describe(Fields& field) { field("colors", colors); }
// A list of three colours in which one appears twice reaches the factory as a set of two.
Ptr<Tile> BeachBallConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateBeachBallTile(Colors());
}
Ptr<Tile> CakeConfig::CreateTile(const BuildingSite& site) const { return site.tileFactory.CreateCakeTile(Colors()); }

// Shared by the head, body and tail of a hose, which differ only in their item type and factory
// function.
void HoseConfig::Describe(Fields& field) { field("directions", directions); }

// Shared by the two roots configs. Each of them has its own CreateTile below, because the main
// tile and the body come from different factory functions.
void WithDirection::Describe(Fields& field) { field("direction", direction); }
Ptr<Tile> RootsConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateRootsTile(direction);
}
Ptr<Tile> RootsBodyConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateRootsBodyTile(direction);
}
