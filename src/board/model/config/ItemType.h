/*
 * Numbers the item types and divides them into two groups: IsCellLayer accepts floors and extras,
 * and leaves everything else to a square's itemsArr. A new type therefore needs a decision in both
 * places, the enumeration and the switch.
 */
#pragma once

// The type by which items are sorted: a cell keeps floors and extras apart from tiles, and the editor replaces the top
// item of the same type. Some kinds share a type.
enum class ItemType {
    // The numbers are written out, so that moving or adding a line does not change the others.
    None = 0,
    MatchItem = 1,
    ExplosiveItem = 2,
    // Shared by ground, blocks and rivers, which PrimaryItemType tells apart.
    PrimaryItem = 3,
    PortalEnterItem = 4,
    PortalExitItem = 5,
    // Shared by EntranceItemConfig and all classes derived from EntranceConfig, so the type does
    // not tell what an entrance lets in.
    EntranceItem = 6,
    GrassItem = 7,
    RainbowItem = 8,
    WoodItem = 9,
    MugItem = 10,
    MugExitItem = 11,
    MugEnterItem = 12,
    ChainItem = 13,
    WasteItem = 14,
    Forbidden_Rainbow = 15,
    IceItem = 16,
    VaseItem = 17,
    Wall_HorizontalIem = 18,
    Wall_VerticalItem = 19,
    ExtraMoveItem = 20,
    RockItem = 21,
    HoneyItem = 22,
    SandItem = 23,
    SandWithGemItem = 24,
    Butterfly = 25,
    RocketBox = 26,
    VacuumCleaner = 27,
    HoneyJar = 28,
    Padlock = 29,
    IvyBush = 30,
    IvyRoot = 31,
    GasCylinder = 32,
    BeachBall = 33,
    TableCloth = 34,
    FishStatue = 35,
    LilyPadBud = 36,
    Buoyant = 37,
    HardenedHoney = 38,
    JamJar = 39,
    GrassSack = 40,
    Hedge = 41,
    Rope_Vertical = 42,
    Rope_Horizontal = 43,
    CatPathCell = 44,
    Cat = 45,
    CatFood = 46,
    IceMaker = 47,
    TileSourceCreator = 48,
    ChickenNest = 49,
    Chick = 50,
    BalloonMainTile = 51,
    Compass = 52,
    IvySack = 53,
    Duck = 54,
    Louie = 55,
    Coconut = 56,
    Cake = 57,
    HoseHead = 58,
    HoseBody = 59,
    HoseTail = 60,
    StitchBox = 61,
    Rabbit = 62,
    Roots = 63,
    RootsBody = 64,
    Mushroom = 65,
    EightBall = 66,
    LemonadeTray = 67,
    LadyBug = 68,
    LadyBug_Preventer = 69,
    Blanket = 70,
    Vase = 71,
    RockWithGem = 72,
    Mailbox = 73,
    Mole = 74,
};

// Whether it belongs to a cell's cItemsArr; all others are tiles.
constexpr bool IsCellLayer(ItemType type) {
    switch (type) {
        case ItemType::PrimaryItem:
        case ItemType::GrassItem:
        case ItemType::EntranceItem:
        // The places where mugs enter and leave are layers, but MugItem itself is a tile.
        case ItemType::MugEnterItem:
        case ItemType::MugExitItem:
        case ItemType::PortalEnterItem:
        case ItemType::PortalExitItem:
        case ItemType::Wall_HorizontalIem:
        case ItemType::Wall_VerticalItem:
        case ItemType::Rope_Horizontal:
        case ItemType::Rope_Vertical:
        case ItemType::Forbidden_Rainbow:
        // The root is part of the floor, while IvyBush and IvySack are tiles.
        case ItemType::IvyRoot:
        case ItemType::LilyPadBud:
        case ItemType::Hedge:
        // Mushrooms lie right above the ground, below the tiles.
        case ItemType::Mushroom:
        case ItemType::CatPathCell:
        case ItemType::TileSourceCreator:
        // The preventer is an extra of the square, while LadyBug falls through to the default and
        // is a tile.
        case ItemType::LadyBug_Preventer:
            return true;
        // A type that is not listed above counts as a tile without any warning. None gives false
        // as well.
        default:
            return false;
    }
}
