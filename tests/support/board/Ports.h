#pragma once

#include <tuple>

#include "tests/support/board/CoursePorts.h"
#include "tests/support/board/FloorPorts.h"
#include "tests/support/board/GrowthPorts.h"
#include "tests/support/board/HitPorts.h"
#include "tests/support/board/MovePorts.h"
#include "tests/support/board/ObstaclePorts.h"
#include "tests/support/board/SpecialPorts.h"
#include "tests/support/board/WaterPorts.h"

// A stand-in for every port of the rules. Whole games need them all.
using Ports = std::tuple<
    // Moves
    SwappingAnswers, HintingAnswers, ShufflingAnswers, ComboAnswers,
    // Hits
    TileHitAnswers, CellHitAnswers, AttachmentHitAnswers, DestructionAnswers, GoalGatheringAnswers, TouchAnswers,
    // Special pieces
    RainbowActivationAnswers, RainbowGenerationAnswers, BeachBallAnswers, PowerUpAnswers,
    // The level's course
    TilePlacerAnswers, ExtraMoveAnswers, LevelEndingAnswers, FinalScoreAnswers, WinSequenceAnswers,
    // Mechanics, a line for each file of them
    VaseAnswers, RockWithGemAnswers, MailboxAnswers, CompassAnswers, StitchBoxAnswers, RocketBoxAnswers, MoleAnswers,
    HoseAnswers, BlanketAnswers, VacuumingAnswers, VacuumCleanerAnswers, TableClothAnswers, TableClothRemovingAnswers,
    ArtifactRocketAnswers, GrassSackAnswers, CatAnswers, CatBeadAnswers, RabbitDestructionAnswers,
    RabbitMovementAnswers, RabbitHintAnswers, ButterflyAnswers, LadyBugAnswers, IvyAnswers, RootsGrowAnswers,
    RootsDestructionAnswers, HoneyAnswers, LemonadeTrayAnswers, IceMakerAnswers, GardenAnswers, ChickenNestAnswers,
    DuckAnswers, DuckMovementAnswers, BuoyantAnswers, RiverAnswers>;
