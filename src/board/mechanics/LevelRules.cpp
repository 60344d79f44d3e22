/*
 * Fixes the sequence in which the systems of a level get their turn, as one constant table with a
 * Rule entry for each system. An entry can carry role flags and a tag, such as StopsWithLevel,
 * RunsAfterWin or StartOnly; an entry with empty brackets takes the defaults. Position carries as
 * much meaning as the flags, because systems pass work to one another through shared records.
 * MailboxSystem, LouieSystem and MoleSystem, for instance, read the applied hits and add to
 * destructionData, so they stand between HitApplyingSystem and DestructionSystem.
 * PadlockRemovingSystem queues hits and therefore precedes HitGenerationSystem.
 */
#include "board/mechanics/LevelRules.h"

#include "board/engine/BeachBallActivationSystem.h"
#include "board/engine/BoardShufflingSystem.h"
#include "board/engine/DestructionSystem.h"
#include "board/engine/ExplosionActivationGatheringSystem.h"
#include "board/engine/ExplosionActivationSystem.h"
#include "board/engine/ExplosionCreationSystem.h"
#include "board/engine/ExtraMoveApplyingSystem.h"
#include "board/engine/GeneralHitActivatingSystem.h"
#include "board/engine/HintingSystem.h"
#include "board/engine/HitApplyingSystem.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/InputSystem.h"
#include "board/engine/LemonadeSystem.h"
#include "board/engine/LevelContinuingSystem.h"
#include "board/engine/LevelEndingSystem.h"
#include "board/engine/LevelFinalScoringSystem.h"
#include "board/engine/LevelStartResourceConsumingSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/LevelWinSequenceSystem.h"
#include "board/engine/MatchDetectionSystem.h"
#include "board/engine/MatchingComboSystem.h"
#include "board/engine/PhysicsSystem.h"
#include "board/engine/PowerUpActivationSystem.h"
#include "board/engine/RainbowActivationGatheringSystem.h"
#include "board/engine/RainbowActivationSystem.h"
#include "board/engine/RainbowGenerationSystem.h"
#include "board/engine/RocketHitHandlingSystem.h"
#include "board/engine/RopeBlockageUpdaterSystem.h"
#include "board/engine/StabilizationDetectionSystem.h"
#include "board/engine/SwapExecutionSystem.h"
#include "board/engine/SwapRestorationSystem.h"
#include "board/engine/TileRandomPlacementSystem.h"
#include "board/engine/TileSourceSystem.h"
#include "board/engine/UserMovementManagementSystem.h"
#include "board/mechanics/ArtifactDiscoverySystem.h"
#include "board/mechanics/ArtifactWithRocketActivationSystem.h"
#include "board/mechanics/BalloonsSystem.h"
#include "board/mechanics/BlanketSystem.h"
#include "board/mechanics/BuoyantGenerationSystem.h"
#include "board/mechanics/BuoyantMovementSystem.h"
#include "board/mechanics/ButterflyBoardMovementSystem.h"
#include "board/mechanics/CatManagementSystem.h"
#include "board/mechanics/ChickenNestSystem.h"
#include "board/mechanics/ColoredBeadDirtyingSystem.h"
#include "board/mechanics/CompassDestructionSystem.h"
#include "board/mechanics/CompassRotationSystem.h"
#include "board/mechanics/DuckDestructionSystem.h"
#include "board/mechanics/DuckGenerationSystem.h"
#include "board/mechanics/DuckMovementSystem.h"
#include "board/mechanics/EightBallSystem.h"
#include "board/mechanics/GardenGenerationSystem.h"
#include "board/mechanics/GasCylinderCountdownSystem.h"
#include "board/mechanics/GrassSackOpeningSystem.h"
#include "board/mechanics/HoneyExpansionSystem.h"
#include "board/mechanics/HoneyJarSpillingSystem.h"
#include "board/mechanics/HoseSystem.h"
#include "board/mechanics/IceMakerSystem.h"
#include "board/mechanics/IvyExpansionSystem.h"
#include "board/mechanics/IvySackSystem.h"
#include "board/mechanics/LadyBugDestructionSystem.h"
#include "board/mechanics/LadyBugGenerationSystem.h"
#include "board/mechanics/LadyBugMovementSystem.h"
#include "board/mechanics/LemonadeTraySystem.h"
#include "board/mechanics/LilyPadBudGrowthSystem.h"
#include "board/mechanics/LouieSystem.h"
#include "board/mechanics/MailboxOpenCloseSystem.h"
#include "board/mechanics/MailboxSystem.h"
#include "board/mechanics/MoleSystem.h"
#include "board/mechanics/MushroomDestructionSystem.h"
#include "board/mechanics/PadlockRemovingSystem.h"
#include "board/mechanics/PadlockUnlockingDetectionSystem.h"
#include "board/mechanics/RabbitDestructionSystem.h"
#include "board/mechanics/RabbitHintSystem.h"
#include "board/mechanics/RabbitMovementSystem.h"
#include "board/mechanics/RiverBlockageDetectionSystem.h"
#include "board/mechanics/RiverMovementSystem.h"
#include "board/mechanics/RockWithGemSystem.h"
#include "board/mechanics/RocketBoxActivationSystem.h"
#include "board/mechanics/RootsDestructionSystem.h"
#include "board/mechanics/RootsGrowSystem.h"
#include "board/mechanics/StitchBoxSystem.h"
#include "board/mechanics/TableClothRemovingSystem.h"
#include "board/mechanics/VacuumCleanerActivationSystem.h"
#include "board/mechanics/VaseSystem.h"

namespace {

// The order matters: a system that writes a record has to come before the systems that read it.
// clang-format off
constexpr GameplaySystemRule rules[] = {
    Rule<StabilizationDetectionSystem>(RunsAfterWin),
    Rule<ExplosionActivationGatheringSystem>(),
    Rule<RainbowActivationGatheringSystem>(),
    Rule<LevelWinSequenceSystem>(RunsAfterWin, GameplaySystemTag::EndOnly),
    Rule<HintingSystem>(StopsWithLevel),
    Rule<TileRandomPlacementSystem>(NoRole, GameplaySystemTag::StartOnly),
    Rule<InputSystem>(StopsWithLevel),
    Rule<SwapExecutionSystem>(),
    Rule<IceMakerSystem>(),
    Rule<MatchDetectionSystem>(RunsAfterWin),
    Rule<ColoredBeadDirtyingSystem>(),
    Rule<SwapRestorationSystem>(),
    Rule<PowerUpActivationSystem>(),
    Rule<RainbowActivationSystem>(RunsAfterWin),
    Rule<BeachBallActivationSystem>(),
    Rule<ExplosionActivationSystem>(RunsAfterWin),
    Rule<ArtifactDiscoverySystem>(),
    Rule<MushroomDestructionSystem>(),
    Rule<GeneralHitActivatingSystem>(RunsAfterWin),
    Rule<RocketHitHandlingSystem>(RunsAfterWin),
    Rule<VacuumCleanerActivationSystem>(),
    Rule<TableClothRemovingSystem>(),
    Rule<PadlockRemovingSystem>(),
    Rule<BalloonsSystem>(),
    Rule<HitGenerationSystem>(RunsAfterWin),
    Rule<HitApplyingSystem>(RunsAfterWin),
    Rule<VaseSystem>(),
    Rule<RockWithGemSystem>(),
    Rule<MailboxSystem>(),
    Rule<ChickenNestSystem>(),
    Rule<PadlockUnlockingDetectionSystem>(),
    Rule<RocketBoxActivationSystem>(RunsAfterWin),
    Rule<ExplosionCreationSystem>(RunsAfterWin),
    Rule<LemonadeSystem>(),
    Rule<CatManagementSystem>(),
    Rule<HoseSystem>(),
    Rule<LouieSystem>(),
    Rule<StitchBoxSystem>(),
    Rule<CompassDestructionSystem>(),
    Rule<LemonadeTraySystem>(),
    Rule<BlanketSystem>(),
    Rule<LadyBugDestructionSystem>(),
    Rule<MoleSystem>(),
    Rule<RootsDestructionSystem>(),
    Rule<DestructionSystem>(RunsAfterWin),
    Rule<EightBallSystem>(),
    Rule<IvySackSystem>(),
    Rule<RopeBlockageUpdaterSystem>(),
    Rule<HoneyJarSpillingSystem>(StopsWithLevel),
    Rule<GrassSackOpeningSystem>(),
    Rule<RainbowGenerationSystem>(),
    Rule<GardenGenerationSystem>(),
    Rule<LadyBugGenerationSystem>(),
    Rule<UserMovementManagementSystem>(),
    Rule<CompassRotationSystem>(),
    Rule<LilyPadBudGrowthSystem>(),
    Rule<BuoyantGenerationSystem>(),
    Rule<ButterflyBoardMovementStateDeterminer>(),
    Rule<BuoyantMovementSystem>(),
    Rule<RabbitDestructionSystem>(),
    Rule<RabbitMovementSystem>(),
    Rule<RabbitHintSystem>(),
    Rule<LadyBugMovementSystem>(),
    Rule<RootsGrowSystem>(),
    Rule<TileSourceSystem>(RunsAfterWin),
    Rule<ExtraMoveApplyingSystem>(StopsWithLevel),
    Rule<PhysicsSystem>(RunsAfterWin),
    Rule<RiverBlockageDetectionSystem>(),
    Rule<RiverMovementSystem>(),
    Rule<DuckDestructionSystem>(),
    Rule<DuckMovementSystem>(),
    Rule<DuckGenerationSystem>(),
    Rule<HoneyExpansionSystem>(),
    Rule<IvyExpansionSystem>(),
    Rule<ArtifactWithRocketActivationSystem>(),
    Rule<GasCylinderCountdownSystem>(),
    Rule<LevelStoppingSystem>(),
    Rule<ButterflyBoardMovementSystem>(),
    Rule<BoardShufflingSystem>(StopsWithLevel),
    Rule<LevelFinalScoringSystem>(RunsOnceLevelStops | RunsAfterWin, GameplaySystemTag::EndOnly),
    Rule<LevelEndingSystem>(RunsOnceLevelStops | RunsAfterWin, GameplaySystemTag::EndOnly),
    Rule<LevelStartResourceConsumingSystem>(NoRole, GameplaySystemTag::StartOnly),
    Rule<MatchingComboSystem>(RunsAfterWin),
    Rule<LevelContinuingSystem>(),
    Rule<MailboxOpenCloseSystem>(),
};
// clang-format on

}  // namespace

// The span refers to the table itself and copies nothing. The table has static storage duration,
// so the span stays valid for as long as the program runs, and its length follows from the array,
// so a new entry needs no count to be updated. A new system has to be put at the right place, not
// simply at the end: if LouieSystem stood below DestructionSystem, it would add its tiles to
// destructionData after that system had already had its turn. MailboxOpenCloseSystem comes last
// and so looks at the locks and destroyed tiles as the other systems have left them.
std::span<const GameplaySystemRule> LevelRules() { return rules; }
