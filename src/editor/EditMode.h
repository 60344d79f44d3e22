#pragma once

// What clicks on the board do. Mushrooms are placed in the mode of the artifacts, which also lie in the ground.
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
