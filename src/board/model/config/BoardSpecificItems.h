/*
 * Gives each placeable item a fixed type for sorting and a CreateTile that makes its tile for the
 * square described by the BuildingSite. Squares refer to an item by id and share the one object,
 * so CreateTile is const, and whatever differs between two squares with the same item has to come
 * from the site. Items with a colour or level of their own also override Describe, which names
 * those fields; the others add no fields to those of the base.
 */
#pragma once

#include "board/model/TileColor.h"
#include "board/model/TileStates.h"
#include "board/model/config/BaseItemConfig.h"

// The items whose tiles also need the square's own record (BoardSpecificConfigs.h).

struct VacuumCleanerConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::VacuumCleaner; }
    void Describe(Fields& field) override;
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;

    // Belongs to the item, so all squares that refer to the same id share it.
    TileColor targetColor = TileColor::None;
};

struct GasCylinderConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::GasCylinder; }
    void Describe(Fields& field) override;
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;

    TileColor color = TileColor::None;
};

struct EightBallConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::EightBall; }
    void Describe(Fields& field) override;
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;

    TileColor color = TileColor::None;
};

struct StitchBoxConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::StitchBox; }
    void Describe(Fields& field) override;
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;

    // Unlike the colours above, this one does not start as None: a new item is Blue.
    StitchBoxColor color = StitchBoxColor::Blue;
    int level = 0;
};

// Without fields here, two squares with this item can differ only through the site.
struct TableClothConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::TableCloth; }
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;
};

struct GrassSackConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::GrassSack; }
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;
};

struct BalloonMainTileItemConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::BalloonMainTile; }
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;
};

// What ducks carry is set once for the whole level.
struct DuckConfig : BaseItemConfig {
    // The list is childTilesTypes in the level's DuckItemData, which is reached through the site's
    // boardConfig.
    ItemType GetItemType() const override { return ItemType::Duck; }
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;
};

struct LemonadeTrayConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::LemonadeTray; }
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;
};

struct BlanketConfig : BaseItemConfig {
    ItemType GetItemType() const override { return ItemType::Blanket; }
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;
};

// If the level does not generate beads in the colour of a flower, the flower gets a colour that it does generate.
struct VaseConfig : BaseItemConfig {
    // The same item can therefore give flowers of different colours in two levels.
    ItemType GetItemType() const override { return ItemType::Vase; }
    Ptr<Tile> CreateTile(const BuildingSite& site) const override;
};
