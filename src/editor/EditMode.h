#pragma once

// What clicks on the board do. The panel does not offer the mode Mushroom, since Artifact also places mushrooms.
enum class EditMode {
    None = 0,
    General = 1,
    River = 2,
    Portal = 3,
    Artifact = 4,
    RandomPlacing = 5,
    VacuumCleaner = 6,
    TableCloth = 7,
    GrassSack = 8,
    TileSourceCreator = 9,
    Balloon = 10,
    StitchBox = 11,
    Mushroom = 12,
    EightBall = 13,
    LemonadeTray = 14,
    Blanket = 15,
    Vase = 16,
};
