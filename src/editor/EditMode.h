#pragma once

#include <array>

#include "kit/EnumNames.h"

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
constexpr auto NamesOf(EditMode) {
    using enum EditMode;
    return std::to_array<EnumName<EditMode>>({{None, "None"},
                                              {General, "General"},
                                              {River, "River"},
                                              {Portal, "Portal"},
                                              {Artifact, "Artifact"},
                                              {RandomPlacing, "RandomPlacing"},
                                              {VacuumCleaner, "VacuumCleaner"},
                                              {TableCloth, "TableCloth"},
                                              {GrassSack, "GrassSack"},
                                              {TileSourceCreator, "TileSourceCreator"},
                                              {Balloon, "Balloon"},
                                              {StitchBox, "StitchBox"},
                                              {Mushroom, "Mushroom"},
                                              {EightBall, "EightBall"},
                                              {LemonadeTray, "LemonadeTray"},
                                              {Blanket, "Blanket"},
                                              {Vase, "Vase"}});
}
