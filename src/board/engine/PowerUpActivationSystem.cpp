/*
 * Turns the player's power-up commands into hits and exchanges. A command only notes its target in
 * PowerUpRequestData. Update takes the requests up, locks the tiles concerned, starts the
 * animation and announces the power-up. The hit or the exchange follows when the presentation
 * handler calls its delegate, and the locks hold the tiles for this system until then.
 * ApplyPowerUpHitOn serves both hammer and broom and passes what they strike on to other systems
 * through the frame's records.
 */
#include "board/engine/PowerUpActivationSystem.h"

#include <algorithm>

#include "board/engine/ActionUtilites.h"
#include "board/engine/BoardBlockageController.h"
#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Gatherings.h"
#include "board/engine/Keys.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/model/components/HitProperties.h"
#include "board/model/components/UserInteractionProperties.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/LilyPads.h"
#include "board/model/kinds/Rainbow.h"

namespace {

// Some hammer targets accept no hit at the moment, such as an empty jam jar, a closed mailbox or an open padlock. The
// head of a root never does, but it lets hits through to the floor and to the ropes around it. They change nothing on a
// river, where it stands on a lily pad.
bool AcceptsHammerHit(CellStack& target, const BoardBlockageController& blockages) {
    const Tile& tile = QueryUtilities::TopTile(target);
    const TileHitProperties& properties = *tile.componentCache.tileHitProperties;
    // Comes first because ApplyPowerUpHitOn sets a rainbow off instead of hitting it, so its hit
    // properties do not matter.
    if (As<Rainbow>(tile)) return true;
    if (properties.AcceptsDirectHit() && tile.DoesAcceptHit(HitType::Direct, PowerUpHitCause)) return true;
    const bool isFloorHit = target.Top().DoesAcceptHit(HitType::Direct) && !As<RiverCell>(target.Top());
    return properties.PropagatesHitToCell() && (isFloorHit || blockages.HasRopeAround(target));
}

bool IsHammerTarget(CellStack& target, const BoardBlockageController& blockages) {
    // Refuses locked squares and tiles, so a tile that is already waiting for one hammer cannot be
    // given a second.
    if (!QueryUtilities::IsFullyFree(target)) return false;
    // Once there is a tile, the answer depends on it and on what it lets through. The bud and the
    // floor's own isHammerTarget are not asked.
    if (QueryUtilities::HasAnyTile(target))
        return QueryUtilities::TopTile(target).GetComponent<TilePowerUpProperties>()->isHammerTarget &&
               AcceptsHammerHit(target, blockages);
    const Ptr<const LilyPadBud> bud = target.GetAttachment<LilyPadBud>();
    // A fully grown bud without ropes around it settles nothing, and the floor's property decides.
    if (bud && (!bud->IsFullyGrown() || blockages.HasRopeAround(target))) return true;
    return target.Top().GetComponent<CellPowerUpProperties>()->isHammerTarget;
}

PowerUpRequestData& RequestsOf(GameplayController& gameplayController) {
    return *gameplayController.FrameCenteredBlackBoard().GetComponent<PowerUpRequestData>();
}

}  // namespace

PowerUpActivationSystem::PowerUpActivationSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      cellStackBoard(gameplayController.GetGameBoard().GetCellStackBoard()),
      boardBlockageController(gameplayController.Shared<BoardBlockageController>()),
      eventManager(Events()),
      powerUpRequestData(GetFrameData<PowerUpRequestData>()),
      powerUpActivationData(GetFrameData<PowerUpActivationData>()),
      internalExplosionActivationData(GetFrameData<InternalExplosionActivationData>()),
      directRainbowActivationRequestData(GetFrameData<DirectRainbowActivationRequestData>()),
      presentationHandler(gameplayController.GetPresentationHandler<PowerUpActivationPresentationHandler>()) {
    SleepUnlessWritten(powerUpRequestData);
}

void PowerUpActivationSystem::Update(float dt) {
    // The order matters within a frame, as each request takes its locks at once. A hand aimed at a
    // tile that a hammer has just locked is refused. The broom makes no such test.
    for (Ptr<CellStack> target : powerUpRequestData.hammerTargets) TryActivateHammer(*target);
    for (Ptr<CellStack> target : powerUpRequestData.broomTargets) ActivateBroom(*target);
    for (const auto& [origin, destination] : powerUpRequestData.handPowerUpTargets)
        TryActivateHand(*origin, *destination);
}

void PowerUpActivationSystem::TryActivateHammer(CellStack& target) {
    // Returns before the event, so nothing is announced for a target that cannot be struck.
    if (!IsHammerTarget(target, boardBlockageController)) return;
    ActionUtilites::TryLock<PowerUpSystemKeyType>(target.CurrentTileStack());
    const Delegate<> strike(*this, [this, &target] { ApplyPowerUpHitOn(target); });
    presentationHandler->HandleHammer(target, gameplayController.Shared<Gatherings>().Await(strike));
    eventManager.Propagate(HammerPowerUpActivatedEvent(), &gameplayController);
}

void PowerUpActivationSystem::ActivateBroom(CellStack& target) {
    std::vector<Ptr<CellStack>> horizontals;
    std::vector<Ptr<CellStack>> verticals;
    for (int x = 0; x < cellStackBoard.Width(); ++x) horizontals.push_back(cellStackBoard(x, target.Position().y));
    for (int y = 0; y < cellStackBoard.Height(); ++y) verticals.push_back(cellStackBoard(target.Position().x, y));

    std::vector<Ptr<TileStack>> tileStacks;  // a swimmer may carry one off before the broom passes
    // The target lies in both lines, so it is locked twice and entered twice in sweptSquares.
    // UnlockSwept counts on that.
    for (const auto& line : {horizontals, verticals})
        for (Ptr<CellStack> cellStack : line) {
            ActionUtilites::FullyLock<PowerUpSystemKeyType>(*cellStack);
            sweptSquares.push_back(cellStack);
            if (cellStack->HasTileStack()) tileStacks.push_back(cellStack->CurrentTileStack());
        }
    // The handler gets spans over these local vectors and must copy them if it needs them after it
    // returns. The closing delegate may run much later, so it captures copies.
    presentationHandler->HandleBroom(horizontals, verticals,
                                     Delegate<CellStack&>(*this, &PowerUpActivationSystem::ApplyPowerUpHitOn),
                                     Delegate<>(*this, [this, horizontals, verticals, tileStacks] {
                                         // Goes by stack and not by square, so that a stack that
                                         // has left its square in the meantime is released as
                                         // well.
                                         for (Ptr<TileStack> tileStack : tileStacks)
                                             ActionUtilites::UnlockWithKey<PowerUpSystemKeyType>(*tileStack);
                                         UnlockSwept(horizontals);
                                         UnlockSwept(verticals);
                                     }));
    eventManager.Propagate(BroomPowerUpActivatedEvent(), &gameplayController);
}

// Squares that another broom still has to sweep stay locked.
void PowerUpActivationSystem::UnlockSwept(const std::vector<Ptr<CellStack>>& line) {
    for (Ptr<CellStack> cellStack : line) {
        // Removes the one entry made for this line, which must exist, as the end iterator cannot
        // be erased. With a single broom, its target has two entries: the row removes one and
        // leaves the square locked, then the column removes the other and unlocks it.
        sweptSquares.erase(std::ranges::find(sweptSquares, cellStack));
        if (std::ranges::find(sweptSquares, cellStack) == sweptSquares.end()) ActionUtilites::Unlock(*cellStack);
    }
}

void PowerUpActivationSystem::TryActivateHand(CellStack& origin, CellStack& destination) {
    // IsSwappable also makes sure that there is a tile on both squares, so the stacks locked below
    // exist.
    if (!QueryUtilities::IsSwappable(origin) || !QueryUtilities::IsSwappable(destination)) return;
    if (!QueryUtilities::IsFullyFree(origin) || !QueryUtilities::IsFullyFree(destination)) return;
    const Direction direction = RelativeDirectionOf(origin.Position(), destination.Position());
    if (boardBlockageController.IsBlocked(origin, direction)) return;

    ActionUtilites::TryLock<PowerUpSystemKeyType>(origin.CurrentTileStack());
    ActionUtilites::TryLock<PowerUpSystemKeyType>(destination.CurrentTileStack());
    presentationHandler->HandleHand(origin, destination, Delegate<>(*this, [&origin, &destination] {
                                        // The squares are captured and not the stacks. After the
                                        // exchange each lookup gives the stack that has just
                                        // arrived, and both are released.
                                        ActionUtilites::SwapTileStacksOf(origin, destination);
                                        ActionUtilites::TryUnlock(origin.CurrentTileStack());
                                        ActionUtilites::TryUnlock(destination.CurrentTileStack());
                                    }));
    eventManager.Propagate(HandPowerUpActivatedEvent(), &gameplayController);
}

// Releases only this system's own lock: the broom passes its target twice, and another tile may be on its way there by
// then.
void PowerUpActivationSystem::ApplyPowerUpHitOn(CellStack& target) {
    if (const Ptr<TileStack> tileStack = target.CurrentTileStack())
        ActionUtilites::UnlockWithKey<PowerUpSystemKeyType>(*tileStack);

    // A special piece goes off instead of being hit. The broom may report the same rainbow on both
    // of its passes, but RainbowActivationSystem ignores a request for one that is already
    // activated.
    if (QueryUtilities::HasTileOnTop<ExplosiveTile>(target))
        internalExplosionActivationData.targets.push_back(target.CurrentTileStack());
    else if (QueryUtilities::HasTileOnTop<Rainbow>(target))
        directRainbowActivationRequestData.targets.push_back(target.CurrentTileStack());
    else
        powerUpActivationData.affectedCellStacks.push_back(target);
}

// Only notes the request. Whether the target is suitable is checked when Update takes it up.
void HammerPowerUpInputCommand::Execute(GameplayController& gameplayController) {
    RequestsOf(gameplayController).hammerTargets.push_back(target);
}
void BroomPowerUpInputCommand::Execute(GameplayController& gameplayController) {
    RequestsOf(gameplayController).broomTargets.push_back(target);
}
void HandPowerUpInputCommand::Execute(GameplayController& gameplayController) {
    RequestsOf(gameplayController).handPowerUpTargets.push_back({origin, destination});
}
