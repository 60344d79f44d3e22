#include "board/mechanics/LevelRules.h"

#include "board/engine/InputSystem.h"

namespace {

// The order decides what a frame does: who writes a record stands before those who read it. Names alone keep the places
// of mechanics that are still to come.
constexpr GameplaySystemRule rules[] = {
    // StabilizationDetectionSystem: RunsAfterWin
    // ExplosionActivationGatheringSystem
    // RainbowActivationGatheringSystem
    // LevelWinSequenceSystem: RunsAfterWin, GameplaySystemTag::EndOnly
    // HintingSystem: StopsWithLevel
    // TileRandomPlacementSystem: NoRole, GameplaySystemTag::StartOnly
    Rule<InputSystem>(StopsWithLevel),
    // SwapExecutionSystem
    // IceMakerSystem
    // MatchDetectionSystem: RunsAfterWin
    // ColoredBeadDirtyingSystem
    // SwapRestorationSystem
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
    // HitGenerationSystem: RunsAfterWin
    // HitApplyingSystem: RunsAfterWin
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
    // DestructionSystem: RunsAfterWin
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
    // LevelStoppingSystem
    // ButterflyBoardMovementSystem
    // BoardShufflingSystem: StopsWithLevel
    // LevelFinalScoringSystem: RunsOnceLevelStops | RunsAfterWin, GameplaySystemTag::EndOnly
    // LevelEndingSystem: RunsOnceLevelStops | RunsAfterWin, GameplaySystemTag::EndOnly
    // LevelStartResourceConsumingSystem: NoRole, GameplaySystemTag::StartOnly
    // MatchingComboSystem: RunsAfterWin
    // LevelContinuingSystem
    // MailboxOpenCloseSystem
};

}  // namespace

std::span<const GameplaySystemRule> LevelRules() { return rules; }
