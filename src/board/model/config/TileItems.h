/*
 * Describes authored items and turns each into a tile through the factory of the building site.
 * Small bases hold the fields that several items share, and templates on top of them bind an item
 * type and a factory function at compile time. Items with other fields write the same three
 * functions by hand: GetItemType, Describe and CreateTile. CreateTile is const, so one config can
 * make several tiles without changing.
 */
#pragma once

#include <vector>

#include "board/model/TileColor.h"
#include "board/model/TileStates.h"
#include "board/model/config/BaseItemConfig.h"
#include "board/model/factories/TileFactory.h"
#include "kit/Ordered.h"

// The items that become tiles and need nothing but their own fields. Most are one line: their type, the factory
// function that creates the tile, and their default level. Authored data uses some older names: waste is a nut, a mug
// is a lemonade, wood is a box, and VaseItem is a garden. The vase itself is called Vase.

template <ItemType Type, Tile& (TileFactory::*Create)()>
struct PlainItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return Type; }
    // Create is a pointer to a member function. The inner parentheses are needed because a call
    // binds more tightly than .* does. A pointer to a virtual function still reaches the override
    // in the actual factory.
    Ptr<Tile> CreateTile(const BuildingSite& site) const override { return (site.tileFactory.*Create)(); }
};

// Kept out of the template below so that Describe is defined once, whatever the item type. There
// is no default constructor, so every derived config has to choose its first level.
struct WithLevel : BaseItemConfig {
    // In level(level), the outer name is the member and the inner one is the parameter.
    explicit WithLevel(int level) : level(level) {}
    void Describe(Fields& field) override;

    int level;
};
// FirstLevel is only the starting value of the field, not a minimum. An IvySackConfig starts at 2,
// but its level can be set to another number before the tile is created.
template <ItemType Type, Tile& (TileFactory::*Create)(int), int FirstLevel>
struct LevelItemConfig : WithLevel {
    LevelItemConfig() : WithLevel(FirstLevel) {}
    ItemType GetItemType() const override { return Type; }
    // Reads the level at the time of the call and passes it on unchecked.
    Ptr<Tile> CreateTile(const BuildingSite& site) const override { return (site.tileFactory.*Create)(level); }
};

struct WithColor : BaseItemConfig {
    void Describe(Fields& field) override;

    // None stays in place until a colour is set, and ColorItemConfig passes it to the factory like
    // any other value.
    TileColor color = TileColor::None;
};
// Needs no parameter for a default, unlike LevelItemConfig, because these items all start with
// TileColor::None.
template <ItemType Type, Tile& (TileFactory::*Create)(TileColor)>
struct ColorItemConfig : WithColor {
    ItemType GetItemType() const override { return Type; }
    Ptr<Tile> CreateTile(const BuildingSite& site) const override { return (site.tileFactory.*Create)(color); }
};

struct RainbowItemConfig : PlainItemConfig<ItemType::RainbowItem, &TileFactory::CreateRainbowTile> {};
struct MugItemConfig : PlainItemConfig<ItemType::MugItem, &TileFactory::CreateLemonadeTile> {};
struct VaseItemConfig : PlainItemConfig<ItemType::VaseItem, &TileFactory::CreateGardenTile> {};
struct HoneyItemConfig : PlainItemConfig<ItemType::HoneyItem, &TileFactory::CreateHoneyTile> {};
// Has the same item type as HoneyItemConfig but another factory function, so GetItemType alone
// cannot tell honey from honeycomb.
struct HoneycombConfiguration : PlainItemConfig<ItemType::HoneyItem, &TileFactory::CreateHoneycomb> {};
struct HardenedHoneyConfig : PlainItemConfig<ItemType::HardenedHoney, &TileFactory::CreateHardenedHoneyTile> {};
struct HoneyJarConfig : PlainItemConfig<ItemType::HoneyJar, &TileFactory::CreateHoneyJarTile> {};
struct IvyBushConfig : PlainItemConfig<ItemType::IvyBush, &TileFactory::CreateIvyBushTile> {};
struct JamJarConfig : PlainItemConfig<ItemType::JamJar, &TileFactory::CreateJamJarTile> {};
struct CatConfig : PlainItemConfig<ItemType::Cat, &TileFactory::CreateCat> {};
struct CatFoodConfig : PlainItemConfig<ItemType::CatFood, &TileFactory::CreateCatFood> {};
struct IceMakerConfig : PlainItemConfig<ItemType::IceMaker, &TileFactory::CreateIceMakerTile> {};
struct ChickenNestItemConfig : PlainItemConfig<ItemType::ChickenNest, &TileFactory::CreateChickenNestTile> {};
struct CompassConfig : PlainItemConfig<ItemType::Compass, &TileFactory::CreateCompass> {};
struct RabbitConfig : PlainItemConfig<ItemType::Rabbit, &TileFactory::CreateRabbitTile> {};
struct LadyBugItemConfig : PlainItemConfig<ItemType::LadyBug, &TileFactory::CreateLadyBugTile> {};
struct MoleItemConfig : PlainItemConfig<ItemType::Mole, &TileFactory::CreateMoleTile> {};

// The last argument is the default level. It is 1 for chains, ice, rock and sand, 2 for the ivy
// sack and 0 for the others, so check it when adding an item by copying a line.
struct ChainItemConfig : LevelItemConfig<ItemType::ChainItem, &TileFactory::CreateChainTile, 1> {};
struct WasteItemConfig : LevelItemConfig<ItemType::WasteItem, &TileFactory::CreateNutTile, 0> {};
struct IceItemConfig : LevelItemConfig<ItemType::IceItem, &TileFactory::CreateIceTile, 1> {};
struct RockItemConfig : LevelItemConfig<ItemType::RockItem, &TileFactory::CreateRockTile, 1> {};
struct SandItemConfig : LevelItemConfig<ItemType::SandItem, &TileFactory::CreateSandTile, 1> {};
struct SandWithGemItemConfig : LevelItemConfig<ItemType::SandWithGemItem, &TileFactory::CreateSandWithGemTile, 1> {};
struct FishStatueConfig : LevelItemConfig<ItemType::FishStatue, &TileFactory::CreateFishStatueTile, 0> {};
struct IvySackConfig : LevelItemConfig<ItemType::IvySack, &TileFactory::CreateIvySackTile, 2> {};
struct LouieConfig : LevelItemConfig<ItemType::Louie, &TileFactory::CreateLouieTile, 0> {};
struct CoconutConfig : LevelItemConfig<ItemType::Coconut, &TileFactory::CreateCoconutTile, 0> {};
struct RockWithGemItemConfig : LevelItemConfig<ItemType::RockWithGem, &TileFactory::CreateRockWithGemTile, 0> {};

// Some share a type with another kind.
struct ButterflyConfig : ColorItemConfig<ItemType::Butterfly, &TileFactory::CreateButterflyTile> {};
// Reports Butterfly although it creates a rocket box. Code that chooses by item type treats both
// alike; only the config type or the created tile shows the difference.
struct RocketBoxConfig : ColorItemConfig<ItemType::Butterfly, &TileFactory::CreateRocketBoxTile> {};
// The third config with the type HoneyItem, after honey and honeycomb, and the only one of them
// with a colour.
struct BuoyantConfig : ColorItemConfig<ItemType::HoneyItem, &TileFactory::CreateBuoyantTile> {};

struct MatchItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::MatchItem; }
    void Describe(Fields& field) override;
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;

    TileColor itemColorType = TileColor::None;
    // A bead is clean unless the level says otherwise, so only dirty beads need this field.
    DirtinessState dirtinessState = DirtinessState::Clean;
};

// Shares MatchItem with MatchItemConfig, but has no dirtiness and calls its colour tileColor.
struct CatColoredBeadConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::MatchItem; }
    void Describe(Fields& field) override;
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;

    TileColor tileColor = TileColor::None;
};

// The numbers are written out, so a value added in the middle does not shift the ones after it. A
// new value also needs a case in ExplosiveItemConfig::CreateTile, or it is reported as not
// supported.
enum class ExplosiveItemType {
    None = 0,
    Rocket = 1,
    Bomb = 2,
    Dynamite = 3,
    TNT = 4,
    Rainbow = 5,
    RocketPack = 6,
    RocketBucket = 7,
};

// Only the first four explosives exist as tiles.
struct ExplosiveItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::ExplosiveItem; }
    void Describe(Fields& field) override;
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;

    // Has to be set before CreateTile, as None adds a problem and gives no tile.
    ExplosiveItemType explosiveType = ExplosiveItemType::None;
    TileColor colorType = TileColor::None;
};

struct WoodItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::WoodItem; }
    void Describe(Fields& field) override;
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;

    int level = 1;
    TileColor colorType = TileColor::None;
};

// Has the item type of WoodItemConfig, but creates its tile with another factory function, which
// takes the colour as well as the level.
struct ColoredBoxConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::WoodItem; }
    void Describe(Fields& field) override;
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;

    int level = 1;
    TileColor color = TileColor::None;
};

struct ExtraMoveItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::ExtraMoveItem; }
    void Describe(Fields& field) override;
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;

    int moveCount = 1;
};

struct FireflyJarConfig : BaseItemConfig {
    // The type is None even for a valid jar, so None does not mean that there is no item.
    ItemType GetItemType() const override { return ItemType::None; }
    void Describe(Fields& field) override;
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;

    int fireflyAmount = 0;
};

struct PadlockConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::Padlock; }
    void Describe(Fields& field) override;
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;

    // A padlock is open by default; any other state has to be set.
    PadlockStatus status = PadlockStatus::Opened;
};

struct MailboxItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::Mailbox; }
    void Describe(Fields& field) override;
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;

    // A new mailbox has lock level 3 and one letter. The flag below is on by default and goes to
    // the factory together with both numbers.
    int lockLevel = 3;
    int lettersCount = 1;
    bool openAtSpawnWhenUnlocked = true;
};

// A colour that is listed twice counts once.
struct WithColors : BaseItemConfig {
    void Describe(Fields& field) override;
    // Builds a new set on each call, so it follows later changes to the list. An empty list gives
    // an empty set, and the list itself keeps its repeats.
    OrderedSet<TileColor> Colors() const { return {colors.begin(), colors.end()}; }

    // The authored list; use Colors() where repeats matter.
    std::vector<TileColor> colors;
};
struct BeachBallConfig : WithColors {
    ItemType GetItemType() const override { return ItemType::BeachBall; }
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;
};
struct CakeConfig : WithColors {
    ItemType GetItemType() const override { return ItemType::Cake; }
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;
};

// Holds a list of directions, where WithDirection holds a single one. The list may be empty, which
// is also its default, and nothing here checks it.
struct HoseConfig : BaseItemConfig {
    void Describe(Fields& field) override;

    std::vector<Direction> directions;
};
template <ItemType Type, Tile& (TileFactory::*Create)(const std::vector<Direction>&)>
struct HosePartConfig : HoseConfig {
    ItemType GetItemType() const override { return Type; }
    // Passes the whole list by reference, without a copy at this point.
    Ptr<Tile> CreateTile(const BuildingSite& site) const override { return (site.tileFactory.*Create)(directions); }
};
struct HoseHeadConfig : HosePartConfig<ItemType::HoseHead, &TileFactory::CreateHoseHeadTile> {};
struct HoseBodyConfig : HosePartConfig<ItemType::HoseBody, &TileFactory::CreateHoseBodyTile> {};
struct HoseTailConfig : HosePartConfig<ItemType::HoseTail, &TileFactory::CreateHoseTailTile> {};

// Base for items with exactly one direction. It stays None until it is set, and the factory
// receives it even then.
struct WithDirection : BaseItemConfig {
    void Describe(Fields& field) override;

    Direction direction = Direction::None;
};
struct RootsConfig : WithDirection {
    ItemType GetItemType() const override { return ItemType::Roots; }
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;
};
// The same field as RootsConfig, but a type and factory function of its own.
struct RootsBodyConfig : WithDirection {
    ItemType GetItemType() const override { return ItemType::RootsBody; }
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;
};
