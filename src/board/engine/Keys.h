#pragma once

#include "board/model/components/LockState.h"

// The keys with which systems lock a cell stack, a tile stack or the player's input. Each key belongs to the system
// that it is named after.

struct SwapExecutionKeyType : KeyType {};
struct SwapRestorationKeyType : KeyType {};
struct PhysicsKeyType : KeyType {};  // held while falling; such tile stacks take part in matching
struct HitApplyingKeyType : KeyType {};
struct DestructionSystemKeyType : KeyType {};
struct RainbowActivateKeyType : KeyType {};
struct RainbowGeerationKeyType : KeyType {};
struct PowerUpSystemKeyType : KeyType {};
struct ShufflingKeyType : KeyType {};
struct TileRandomPlacementKeyType : KeyType {};
struct WinSequenceKeyType : KeyType {};

struct ArtifactWithRocketActivationSystemKey : KeyType {};
struct BeachBallActivationKeyType : KeyType {};
struct BlanketKeyType : KeyType {};
struct BuoyantMovementSystemKeyType : KeyType {};
struct ButterflyMovementKeyType : KeyType {};
struct CatManagementKeyType : KeyType {};
struct ChickenNestGenerationKeyType : KeyType {};
struct DuckDestructionKeyType : KeyType {};
struct DuckMovementKeyType : KeyType {};
struct GardenGenerationKeyType : KeyType {};
struct HoneySystemKeyType : KeyType {};
struct HoseKeyType : KeyType {};
struct IceMakerPopingKeyType : KeyType {};
struct IceMakerRemovingKeyType : KeyType {};
struct LadyBugGenerationKeyType : KeyType {};
struct LadyBugMovementKeyType : KeyType {};
struct LemonadeTrayPopingKey : KeyType {};
struct LemonadeTrayRemovingKey : KeyType {};
struct MailboxMoveResolutionKeyType : KeyType {};
struct RabbitDestructionKeyType : KeyType {};
struct RabbitMovementKeyType : KeyType {};
struct RiverKeyType : KeyType {};
struct RocketBoxActivationKeyType : KeyType {};
struct RootsDestructionSystemKeyType : KeyType {};
struct RootsGrowSystemKeyType : KeyType {};
struct StitchBoxKeyType : KeyType {};
struct TableClothRemovingSystemKeyType : KeyType {};
struct VacuumCleanerActivationKeyType : KeyType {};
