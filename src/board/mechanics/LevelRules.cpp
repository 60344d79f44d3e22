#include "board/mechanics/LevelRules.h"

#include "board/engine/BoardShufflingSystem.h"
#include "board/engine/DestructionSystem.h"
#include "board/engine/ExplosionActivationGatheringSystem.h"
#include "board/engine/HintingSystem.h"
#include "board/engine/HitApplyingSystem.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/InputSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/MatchDetectionSystem.h"
#include "board/engine/MatchingComboSystem.h"
#include "board/engine/RainbowActivationGatheringSystem.h"
#include "board/engine/SwapExecutionSystem.h"
#include "board/engine/SwapRestorationSystem.h"

namespace {

// The order decides what a frame does: who writes a record stands before those who read it. Names alone keep the places
// of mechanics that are still to come.
constexpr GameplaySystemRule rules[] = {
    // StabilizationDetectionSystem: RunsAfterWin
    Rule<ExplosionActivationGatheringSystem>(), Rule<RainbowActivationGatheringSystem>(),
    // LevelWinSequenceSystem: RunsAfterWin, GameplaySystemTag::EndOnly
    Rule<HintingSystem>(StopsWithLevel),
    // TileRandomPlacementSystem: NoRole, GameplaySystemTag::StartOnly
    Rule<InputSystem>(StopsWithLevel), Rule<SwapExecutionSystem>(),
    // IceMakerSystem
    Rule<MatchDetectionSystem>(RunsAfterWin),
    // ColoredBeadDirtyingSystem
    Rule<SwapRestorationSystem>(),
    // PowerUpActivationSystem
    // RainbowActivationSystem: RunsAfterWin
    // BeachBallActivationSystem
    // ExplosionActivationSystem: RunsAfterWin
    // ArtifactDiscoverySystem
    // MushroomDestructionSystem
    // GeneralHitActivatingSystem: RunsAfterWin
    // RocketHitHandlingSystem: RunsAfterWin
    // VacuumCleanerActivationSystem
    // TableClothRemovingSystem
    // PadlockRemovingSystem
    // BalloonsSystem
    Rule<HitGenerationSystem>(RunsAfterWin), Rule<HitApplyingSystem>(RunsAfterWin),
    // VaseSystem
    // RockWithGemSystem
    // MailboxSystem
    // ChickenNestSystem
    // PadlockUnlockingDetectionSystem
    // RocketBoxActivationSystem: RunsAfterWin
    // ExplosionCreationSystem: RunsAfterWin
    // LemonadeSystem
    // CatManagementSystem
    // HoseSystem
    // LouieSystem
    // StitchBoxSystem
    // CompassDestructionSystem
    // EightBallSystem
    // LemonadeTraySystem
    // BlanketSystem
    // LadyBugDestructionSystem
    // MoleSystem
    // RootsDestructionSystem
    Rule<DestructionSystem>(RunsAfterWin),
    // IvySackSystem
    // RopeBlockageUpdaterSystem
    // HoneyJarSpillingSystem: StopsWithLevel
    // GrassSackOpeningSystem
    // RainbowGenerationSystem
    // GardenGenerationSystem
    // LadyBugGenerationSystem
    // UserMovementManagementSystem
    // CompassRotationSystem
    // LilyPadBudGrowthSystem
    // BuoyantGenerationSystem
    // ButterflyBoardMovementStateDeterminer
    // BuoyantMovementSystem
    // RabbitDestructionSystem
    // RabbitMovementSystem
    // RabbitHintSystem
    // LadyBugMovementSystem
    // RootsGrowSystem
    // TileSourceSystem: RunsAfterWin
    // ExtraMoveApplyingSystem: StopsWithLevel
    // PhysicsSystem: RunsAfterWin
    // RiverBlockageDetectionSystem
    // RiverMovementSystem
    // DuckDestructionSystem
    // DuckMovementSystem
    // DuckGenerationSystem
    // HoneyExpansionSystem
    // IvyExpansionSystem
    // ArtifactWithRocketActivationSystem
    // GasCylinderCountdownSystem
    Rule<LevelStoppingSystem>(),
    // ButterflyBoardMovementSystem
    Rule<BoardShufflingSystem>(StopsWithLevel),
    // LevelFinalScoringSystem: RunsOnceLevelStops | RunsAfterWin, GameplaySystemTag::EndOnly
    // LevelEndingSystem: RunsOnceLevelStops | RunsAfterWin, GameplaySystemTag::EndOnly
    // LevelStartResourceConsumingSystem: NoRole, GameplaySystemTag::StartOnly
    Rule<MatchingComboSystem>(RunsAfterWin),
    // LevelContinuingSystem
    // MailboxOpenCloseSystem
};

}  // namespace

std::span<const GameplaySystemRule> LevelRules() { return rules; }
