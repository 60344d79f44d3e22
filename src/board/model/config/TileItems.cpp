#include "board/model/config/TileItems.h"

#include "board/model/building/BoardProblems.h"
#include "kit/ValueType.h"

void WithLevel::Describe(Fields& field) { field("level", level); }

void WithColor::Describe(Fields& field) { field("color", color); }

void MatchItemConfig::Describe(Fields& field) {
    field("itemColorType", itemColorType);
    field("dirtinessState", dirtinessState);
}
Ptr<Tile> MatchItemConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateColoredBeadTile(itemColorType, dirtinessState);
}

void CatColoredBeadConfig::Describe(Fields& field) { field("tileColor", tileColor); }
Ptr<Tile> CatColoredBeadConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateCatColoredBead(tileColor);
}

void ExplosiveItemConfig::Describe(Fields& field) {
    field("explosiveType", explosiveType);
    field("colorType", colorType);
}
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
            site.problems.Add(site.cellIndex, "Explosive {} Not Supported", NameOf(explosiveType));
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
Ptr<Tile> ColoredBoxConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateColoredBoxTile(level, color);
}

void ExtraMoveItemConfig::Describe(Fields& field) { field("moveCount", moveCount); }
Ptr<Tile> ExtraMoveItemConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateExtraMoveTile(moveCount);
}

void FireflyJarConfig::Describe(Fields& field) { field("fireflyAmount", fireflyAmount); }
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
Ptr<Tile> MailboxItemConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateMailboxTile(lockLevel, lettersCount, openAtSpawnWhenUnlocked);
}

void WithColors::Describe(Fields& field) { field("colors", colors); }
Ptr<Tile> BeachBallConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateBeachBallTile(Colors());
}
Ptr<Tile> CakeConfig::CreateTile(const BuildingSite& site) const { return site.tileFactory.CreateCakeTile(Colors()); }

void HoseConfig::Describe(Fields& field) { field("directions", directions); }

void WithDirection::Describe(Fields& field) { field("direction", direction); }
Ptr<Tile> RootsConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateRootsTile(direction);
}
Ptr<Tile> RootsBodyConfig::CreateTile(const BuildingSite& site) const {
    return site.tileFactory.CreateRootsBodyTile(direction);
}
