/*
 * Answers the ports of single mechanics without animating anything, so that the board logic can
 * run on without the real views. Methods that receive callbacks answer them at once or after a
 * short delay that takes the place of an animation. Those without callbacks do nothing, except for
 * the mailbox, which refreshes its presenter. Small templates share the timing of ports that
 * climb, throw or swim. The order of answers matters, because the logic moves on with each one.
 */
#pragma once

#include <vector>

#include "board/mechanics/ArtifactWithRocketActivationSystem.h"
#include "board/mechanics/BlanketSystem.h"
#include "board/mechanics/BuoyantMovementSystem.h"
#include "board/mechanics/ButterflyBoardMovementSystem.h"
#include "board/mechanics/CatColoredBeadTargetGatheringDestructionHandler.h"
#include "board/mechanics/CatManagementSystem.h"
#include "board/mechanics/ChickenNestSystem.h"
#include "board/mechanics/CompassRotationSystem.h"
#include "board/mechanics/DuckDestructionSystem.h"
#include "board/mechanics/DuckMovementSystem.h"
#include "board/mechanics/GardenGenerationSystem.h"
#include "board/mechanics/GrassSackOpeningSystem.h"
#include "board/mechanics/HoneyExpansionSystem.h"
#include "board/mechanics/HoseSystem.h"
#include "board/mechanics/IceMakerSystem.h"
#include "board/mechanics/IvyExpansionSystem.h"
#include "board/mechanics/LadyBugGenerationSystem.h"
#include "board/mechanics/LemonadeTraySystem.h"
#include "board/mechanics/MailboxSystem.h"
#include "board/mechanics/MoleSystem.h"
#include "board/mechanics/RabbitDestructionSystem.h"
#include "board/mechanics/RabbitHintSystem.h"
#include "board/mechanics/RabbitMovementSystem.h"
#include "board/mechanics/RiverMovementSystem.h"
#include "board/mechanics/RockWithGemSystem.h"
#include "board/mechanics/RocketBoxActivationSystem.h"
#include "board/mechanics/RootsDestructionSystem.h"
#include "board/mechanics/RootsGrowSystem.h"
#include "board/mechanics/StitchBoxSystem.h"
#include "board/mechanics/TableClothRemovingSystem.h"
#include "board/mechanics/TableClothTargetGatheringDestructionHandler.h"
#include "board/mechanics/VacuumCleanerActivationSystem.h"
#include "board/mechanics/VacuumCleanerTargetGatheringDestructionHandler.h"
#include "board/mechanics/VaseSystem.h"
#include "board/view/TilePresenter.h"
#include "board/view/ports/PortStandIn.h"

// For the ports of single mechanics.

struct VaseStandIn : PortStandIn<VasePresentationHandler> {
    // There is no callback here, so the logic doesn't wait and nothing needs to be done.
    void OnFlowerConsumed(Vase&, VaseFlower&) override {}
};

struct RockWithGemStandIn : PortStandIn<RockWithGemPresentationHandler> {
    void OnGemExtracted(RockWithGem&) override {}
};

struct MailboxStandIn : PortStandIn<MailboxPresentationHandler> {
    // With no lock animation, a plain refresh keeps the tile in step with the model. The three
    // mailbox events are handled alike.
    void OnLockDamaged(Mailbox& mailbox, int) override { PresenterOf(mailbox)->Refresh(); }
    void OnOpenStateChanged(Mailbox& mailbox, bool) override { PresenterOf(mailbox)->Refresh(); }
    void OnLetterConsumed(Mailbox& mailbox, MailboxLetter&) override { PresenterOf(mailbox)->Refresh(); }
};

struct CompassStandIn : PortStandIn<CompassPresentationPort> {
    void Rotate(const Compasses&, Direction) override {}
};

struct StitchBoxStandIn : PortStandIn<StitchBoxPresentationHandler> {
    void Destroy(StitchBox&, Delegate<> onWaitingCompleted, Delegate<> onAnimationCompleted) override {
        // The two callbacks mark different moments. The wait ends at once, so the logic can
        // continue while the 0.3 seconds of the supposed animation still run.
        Answer(onWaitingCompleted);
        AnswerAfter(0.3f, onAnimationCompleted);
    }
};

struct RocketBoxStandIn : PortStandIn<RocketBoxActivationPresentationHandler> {
    void Activate(RocketBox&, const std::vector<Ptr<CellStack>>& rocketTargets, Delegate<CellStack&> onTargetHit,
                  Delegate<> onRocketBoxDepleted) override {
        // The box counts as depleted before its rockets land. The caller must therefore accept
        // target hits after this answer.
        Answer(onRocketBoxDepleted);
        // The hits share one delay and don't follow one another. Each callback holds its own
        // target pointer, and with no targets only the depletion is answered.
        for (Ptr<CellStack> target : rocketTargets)
            AnswerAfter(0.5f, Delegate<>(*this, [onTargetHit, target] { onTargetHit(*target); }));
    }
};

struct MoleStandIn : PortStandIn<MolePresentationHandler> {
    void HandleMoleMoved(Mole&, CellStack&) override {}
    void HandleMoleCaptured(Mole&, CellStack&) override {}
};

struct HoseStandIn : PortStandIn<HosePresentationHandler> {
    // Takes time like the real roll, but the head is neither hidden nor moved, which is why
    // SetHoseHeadVisual has nothing to restore.
    void Roll(HoseHead&, Direction, Delegate<> onComplete) override { AnswerAfter(0.3f, onComplete); }
    void SetHoseHeadVisual(HoseHead&, Direction) override {}
    void Destroy(HoseHead&, Delegate<> onComplete) override { AnswerAfter(0.3f, onComplete); }
};

struct BlanketStandIn : PortStandIn<BlanketPresentationHandler> {
    // A rope hit is answered without delay; only the removal of the whole blanket takes time.
    void PlayRopeHitAnimation(Blanket&, BlanketRopeDirection, Delegate<> onCompleted) override { Answer(onCompleted); }
    void Destroy(const Rows&, Delegate<> onAnimationCompleted) override { AnswerAfter(0.3f, onAnimationCompleted); }
};

struct VacuumingStandIn : PortStandIn<VacuumCleanerTargetGatheringPresentationHandler> {
    void Gather(Tile&, VacuumCleaner&, Delegate<> onDetached, Delegate<> onGathered) override {
        // Detaching comes first and at once, freeing the logic from waiting for the flight.
        // Gathering follows half a second later.
        Answer(onDetached);
        AnswerAfter(0.5f, onGathered);
    }
};

struct VacuumCleanerStandIn : PortStandIn<VacuumCleanerActivationPresentationHandler> {
    void Activate(VacuumCleaner&, const std::vector<Ptr<CellStack>>& path, Delegate<CellStack&> onCellStackReached,
                  Delegate<> onCompleted) override {
        // Grows by 0.1 for each cell stack, so the stacks are reached one after another in path
        // order. A path of three is answered at 0.1, 0.2 and 0.3 seconds, and the completion comes
        // at 0.4. An empty path still completes, after 0.1 seconds.
        float seconds = 0;
        for (Ptr<CellStack> cellStack : path)
            AnswerAfter(seconds += 0.1f,
                        Delegate<>(*this, [onCellStackReached, cellStack] { onCellStackReached(*cellStack); }));
        AnswerAfter(seconds + 0.1f, onCompleted);
    }
};

struct TableClothStandIn : PortStandIn<TableClothTargetGatheringPresentationHandler> {
    void Gather(Tile&, TableClothMainTile&, TableClothTargetHandler&, Delegate<> onDetached,
                Delegate<> onGathered) override {
        // Both answers come without delay, but detaching must still be told before gathering.
        Answer(onDetached);
        Answer(onGathered);
    }
    void Gather(Cell&, TableClothMainTile&, TableClothTargetHandler&, Delegate<> onGathered) override {
        Answer(onGathered);
    }
};

struct TableClothRemovingStandIn : PortStandIn<TableClothRemovingSystemPort> {
    void Remove(TableClothMainTile&, Delegate<> onCompleted) override { AnswerAfter(0.5f, onCompleted); }
};

struct ArtifactRocketStandIn : PortStandIn<ArtifactWithRocketActivationPort> {
    void HandleRocketActivationTo(ArtifactWithRocketMainCell&, const std::vector<Ptr<CellStack>>& targets,
                                  Delegate<CellStack&> onTargetHit) override {
        // This port has no callback for the whole action, so an empty target list gives no answer
        // at all.
        for (Ptr<CellStack> target : targets)
            AnswerAfter(0.5f, Delegate<>(*this, [onTargetHit, target] { onTargetHit(*target); }));
    }
};

struct GrassSackStandIn : PortStandIn<GrassSackOpeningPort> {
    void ProcessGrassCreatingIn(CellStack& cellStack, int distance, Delegate<CellStack&> onCompleted) override {
        // The delay grows with the distance, so the grass spreads outwards: a stack at distance 3
        // is answered after 0.3 seconds, one at distance 0 with no added delay. The stack is
        // captured by reference and has to exist until then.
        AnswerAfter(0.1f * static_cast<float>(distance),
                    Delegate<>(*this, [onCompleted, &cellStack] { onCompleted(cellStack); }));
    }
    void ProcessArtifactOpening(ArtifactMainCell& artifact, Delegate<ArtifactMainCell&> onCompleted) override {
        // A whole second, longer than the grass needs for distances below 10.
        AnswerAfter(1, Delegate<>(*this, [onCompleted, &artifact] { onCompleted(artifact); }));
    }
};

struct CatStandIn : PortStandIn<CatManagementSystemPort> {
    void SwapCat(Cat&, CellStack&, Delegate<> onComplete) override { AnswerAfter(0.3f, onComplete); }
    void Hit(Cat&, CellStack&, Delegate<> onHit, Delegate<> onComplete) override {
        // The hit lands halfway through, so its effect on the board comes 0.2 seconds before the
        // cat is done.
        AnswerAfter(0.2f, onHit);
        AnswerAfter(0.4f, onComplete);
    }
    void MoveCatToFood(Cat&, CatFood&, Delegate<> onComplete) override { AnswerAfter(0.3f, onComplete); }
};

struct CatBeadStandIn : PortStandIn<CatColoredBeadTargetGatheringPresentationHandler> {
    void Gather(Tile&, Cat&, Delegate<> onDetached, Delegate<> onGathered) override {
        // The bead leaves its place before it reaches the cat, so these two answers must not
        // change places.
        Answer(onDetached);
        AnswerAfter(0.3f, onGathered);
    }
};

struct RabbitDestructionStandIn : PortStandIn<RabbitDestructionPresentaionHandler> {
    void Destroy(Rabbit& rabbit, Delegate<Rabbit&> onComplete) override {
        // The callback wants the rabbit back, so the rabbit has to outlive the delay.
        AnswerAfter(0.3f, Delegate<>(*this, [onComplete, &rabbit] { onComplete(rabbit); }));
    }
};

struct RabbitMovementStandIn : PortStandIn<RabbitMovementPresentationHandler> {
    void Move(const std::vector<RabbitMovementData>& movementsData,
              Delegate<const RabbitMovementData&> onCompleted) override {
        // Each movement is copied into its callback, because the vector belongs to the caller and
        // may be gone after 0.3 seconds. Completion is told per rabbit; there is no answer for the
        // group, and none for an empty list.
        for (const RabbitMovementData& movement : movementsData)
            AnswerAfter(0.3f, Delegate<>(*this, [onCompleted, movement] { onCompleted(movement); }));
    }
};

struct RabbitHintStandIn : PortStandIn<RabbitHintPresentationHandler> {
    void Bounce(HedgeCell&) override {}
};

// Shared by the butterfly and ladybug ports, whose Move has the same signature. The calls go
// through this-> because the base class depends on Port, and its members would not be found
// otherwise.
template <class Port>
struct ClimbStandIn : PortStandIn<Port> {
    void Move(const std::vector<MovementGroup>& groups, Delegate<const MovementGroup&> onMoveCompleted,
              Delegate<> onCompleted) override {
        // The loop variable is a reference into the caller's vector, but the capture copies the
        // group, which keeps the later call valid.
        for (const MovementGroup& group : groups)
            this->AnswerAfter(0.3f, Delegate<>(*this, [onMoveCompleted, group] { onMoveCompleted(group); }));
        // Scheduled after the groups with the same delay. It is also sent when there are no
        // groups, so the logic doesn't stall on an empty move.
        this->AnswerAfter(0.3f, onCompleted);
    }
};

struct ButterflyStandIn : ClimbStandIn<ButterflyMovementPresentationHandler> {};

struct LadyBugStandIn : ClimbStandIn<LadyBugPresentationHandlerPort> {
    // Placing a new ladybug takes longer than a climbing step, 0.5 seconds against 0.3.
    void MoveToBoard(const Type&, CellStack&, Delegate<> onPlacedAction) override { AnswerAfter(0.5f, onPlacedAction); }
    void RemoveLadyBugs(const std::vector<Ptr<LadyBug>>&, Delegate<> onRemoveCompleted) override {
        AnswerAfter(0.3f, onRemoveCompleted);
    }
};

struct IvyStandIn : PortStandIn<IvyExpansionPresentationHandler> {
    void ShowBushGrowIn(CellStack&) override {}
    void ShowRootGrowIn(CellStack&) override {}
};

struct RootsGrowStandIn : PortStandIn<RootsGrowPresentationHandler> {
    // The head's growth isn't waited for; only that of a body piece has a completion to answer.
    void HandleHeadGrowth(Roots&) override {}
    void HandleGrowth(RootsBody&, Delegate<> onCompleted) override { AnswerAfter(0.3f, onCompleted); }
};

struct RootsDestructionStandIn : PortStandIn<RootsDestructionPresentationHandler> {
    void HandleHeadAnimation(Roots&) override {}
    void Destroy(RootsBody&, Delegate<> onCompleted) override { AnswerAfter(0.3f, onCompleted); }
};

struct HoneyStandIn : PortStandIn<HoneyExpansionPresentationHandler> {
    // One callback for each cell stack the honey grows into, so several growths can be waiting
    // side by side.
    void HandleGrowth(CellStack&, Delegate<> onCompleted) override { AnswerAfter(0.3f, onCompleted); }
};

// Those who throw, and those who swim or are carried by the water.

template <class Port>
struct ThrowStandIn : PortStandIn<Port> {
    // Tells the target indices and then the completion, each after half a second. For a count of 3
    // the callback gets 0, 1 and 2, matching positions in the caller's target list, and
    // onCompleted is scheduled last. A count of zero leaves only the completion. The index is cast
    // because the delegate takes an int.
    void Throw(std::size_t count, const Delegate<int>& onTargetReached, const Delegate<>& onCompleted) {
        for (std::size_t i = 0; i < count; ++i) this->AnswerAfter(0.5f, onTargetReached, static_cast<int>(i));
        this->AnswerAfter(0.5f, onCompleted);
    }
};

struct LemonadeTrayStandIn : PortStandIn<LemonadeTrayPresentationHandlerPort> {
    void StartPoping(LemonadeTray&, CellStack&, Delegate<> onTargetReached, Delegate<> onComplete) override {
        // The lemonade lands 0.1 seconds before the action completes, which keeps the two answers
        // in the order the real handler uses.
        AnswerAfter(0.5f, onTargetReached);
        AnswerAfter(0.6f, onComplete);
    }
    void StartRemoving(LemonadeTray&, Delegate<> onRemoveCompleted) override { AnswerAfter(0.3f, onRemoveCompleted); }
};

struct IceMakerStandIn : ThrowStandIn<IceMakerPresentationHandler> {
    void StartPoping(IceMakerMainTile&, const std::vector<Ptr<CellStack>>& targets, Delegate<int> onTargetReached,
                     Delegate<> onCompleted) override {
        // Only the number of targets matters here, since the logic gets back an index and not a
        // cell stack.
        Throw(targets.size(), onTargetReached, onCompleted);
    }
    void StartRemoving(IceMakerMainTile&, Delegate<> onRemoveCompleted) override {
        AnswerAfter(0.3f, onRemoveCompleted);
    }
};

struct GardenStandIn : ThrowStandIn<GardenGenerationPresentationHandler> {
    void PlaceGeneratedTiles(CellStack&, const std::vector<Ptr<CellStack>>& targets, Delegate<int> onTargetReached,
                             Delegate<> onCompleted) override {
        Throw(targets.size(), onTargetReached, onCompleted);
    }
};

struct ChickenNestStandIn : ThrowStandIn<ChickenNestPresentationHandler> {
    void PlaceGeneratedTilesIn(CellStack&, const std::vector<Ptr<CellStack>>& targets, Delegate<int> onTargetReached,
                               Delegate<> onCompleted) override {
        Throw(targets.size(), onTargetReached, onCompleted);
    }
    // The nest's removal has no callback, unlike that of the ice maker, so nothing is owed to the
    // caller.
    void StartRemoving(ChickenNest&) override {}
};

struct DuckStandIn : ThrowStandIn<DuckDestructionPresentationHandler> {
    void PlaceGeneratedTilesIn(Duck&, CellStack&, const std::vector<Ptr<CellStack>>& targets,
                               Delegate<int> onTargetReached, Delegate<> onCompleted) override {
        Throw(targets.size(), onTargetReached, onCompleted);
    }
    void StartRemoving(Duck&) override {}
};

// Serves ports whose swimmers report one by one. Port selects the interface and Swimmer the kind
// of piece in the movement data, so the two must belong together.
template <class Port, class Swimmer>
struct SwimStandIn : PortStandIn<Port> {
    void Move(const std::vector<SwimmingData<Swimmer>>& movements,
              Delegate<const SwimmingData<Swimmer>&> onCompleted) override {
        // Each movement is copied into its callback, since the caller's list need not last for the
        // 0.4 seconds. An empty list is never answered.
        for (const SwimmingData<Swimmer>& movement : movements)
            this->AnswerAfter(0.4f, Delegate<>(*this, [onCompleted, movement] { onCompleted(movement); }));
    }
};
struct DuckMovementStandIn : SwimStandIn<DuckMovementPresentationHandler, Duck> {};
struct BuoyantStandIn : SwimStandIn<BuoyantMovementPort, Buoyant> {};

struct RiverStandIn : PortStandIn<RiverMovementPresentationHandler> {
    // The river moves as a whole: one answer covers the cells together, even if the list is empty.
    void MoveRiverCells(const std::vector<Ptr<RiverCell>>&, Delegate<> onCompleted) override {
        AnswerAfter(0.4f, onCompleted);
    }
};
