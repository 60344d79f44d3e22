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
#include "board/mechanics/CatManagementSystem.h"
#include "board/mechanics/CompassDestructionSystem.h"
#include "board/mechanics/CompassRotationSystem.h"
#include "board/mechanics/EightBallSystem.h"
#include "board/mechanics/GasCylinderCountdownSystem.h"
#include "board/mechanics/GrassSackOpeningSystem.h"
#include "board/mechanics/HoseSystem.h"
#include "board/mechanics/MailboxOpenCloseSystem.h"
#include "board/mechanics/MailboxSystem.h"
#include "board/mechanics/MoleSystem.h"
#include "board/mechanics/MushroomDestructionSystem.h"
#include "board/mechanics/PadlockRemovingSystem.h"
#include "board/mechanics/PadlockUnlockingDetectionSystem.h"
#include "board/mechanics/RabbitDestructionSystem.h"
#include "board/mechanics/RabbitHintSystem.h"
#include "board/mechanics/RabbitMovementSystem.h"
#include "board/mechanics/RockWithGemSystem.h"
#include "board/mechanics/RocketBoxActivationSystem.h"
#include "board/mechanics/StitchBoxSystem.h"
#include "board/mechanics/TableClothRemovingSystem.h"
#include "board/mechanics/VacuumCleanerActivationSystem.h"
#include "board/mechanics/VaseSystem.h"

namespace {

// The order decides what a frame does: who writes a record stands before those who read it. Names alone keep the places
// of mechanics that are still to come.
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
    // IceMakerSystem
    Rule<MatchDetectionSystem>(RunsAfterWin),
    // ColoredBeadDirtyingSystem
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
    // ChickenNestSystem
    Rule<PadlockUnlockingDetectionSystem>(),
    Rule<RocketBoxActivationSystem>(RunsAfterWin),
    Rule<ExplosionCreationSystem>(RunsAfterWin),
    Rule<LemonadeSystem>(),
    Rule<CatManagementSystem>(),
    Rule<HoseSystem>(),
    // LouieSystem
    Rule<StitchBoxSystem>(),
    Rule<CompassDestructionSystem>(),
    Rule<EightBallSystem>(),
    // LemonadeTraySystem
    Rule<BlanketSystem>(),
    // LadyBugDestructionSystem
    Rule<MoleSystem>(),
    // RootsDestructionSystem
    Rule<DestructionSystem>(RunsAfterWin),
    // IvySackSystem
    Rule<RopeBlockageUpdaterSystem>(),
    // HoneyJarSpillingSystem: StopsWithLevel
    Rule<GrassSackOpeningSystem>(),
    Rule<RainbowGenerationSystem>(),
    // GardenGenerationSystem
    // LadyBugGenerationSystem
    Rule<UserMovementManagementSystem>(),
    Rule<CompassRotationSystem>(),
    // LilyPadBudGrowthSystem
    // BuoyantGenerationSystem
    // ButterflyBoardMovementStateDeterminer
    // BuoyantMovementSystem
    Rule<RabbitDestructionSystem>(),
    Rule<RabbitMovementSystem>(),
    Rule<RabbitHintSystem>(),
    // LadyBugMovementSystem
    // RootsGrowSystem
    Rule<TileSourceSystem>(RunsAfterWin),
    Rule<ExtraMoveApplyingSystem>(StopsWithLevel),
    Rule<PhysicsSystem>(RunsAfterWin),
    // RiverBlockageDetectionSystem
    // RiverMovementSystem
    // DuckDestructionSystem
    // DuckMovementSystem
    // DuckGenerationSystem
    // HoneyExpansionSystem
    // IvyExpansionSystem
    Rule<ArtifactWithRocketActivationSystem>(),
    Rule<GasCylinderCountdownSystem>(),
    Rule<LevelStoppingSystem>(),
    // ButterflyBoardMovementSystem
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

std::span<const GameplaySystemRule> LevelRules() { return rules; }
