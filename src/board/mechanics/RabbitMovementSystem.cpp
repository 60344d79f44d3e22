/*
 * Plans and carries out the hops of visible rabbits after a counted move. Planning picks a hedge
 * for each rabbit, locks both ends and notes the hedge in targetedHedges, so that no other rabbit
 * heads for it. The plan goes to the handler at once, or waits in delayedMoves while a rabbit is
 * being caught. FinishMove is called back for each hop, swaps the tile stacks and releases what
 * planning had reserved.
 */
#include "board/mechanics/RabbitMovementSystem.h"

#include <algorithm>

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"
#include "board/model/CoreGameplayLogTag.h"
#include "foundation/base/MathExtra.h"

namespace {

constexpr float CatchingTime = 0.84f;  // seconds

// Exactly 1: at 0 the rabbit is due to be caught, and at 2 or more it is still hidden.
bool MustMove(const Rabbit& rabbit) { return Rabbits::IsFree(rabbit) && Rabbits::GetHedgeCellLevel(rabbit) == 1; }

}  // namespace

RabbitMovementSystem::RabbitMovementSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      rabbits(gameplayController.Shared<Rabbits>()),
      movementPort(gameplayController.GetPresentationHandler<RabbitMovementPresentationHandler>()) {}

void RabbitMovementSystem::Update(float dt) {
    // Must come before planning, which chooses among the target hedges listed by this call.
    rabbits.Update();
    StartDelayedMoves(dt);
    if (IsMoveCounted()) ProcessMovement();
    DeactivateIfDone();
}

void RabbitMovementSystem::ProcessMovement() {
    movementsData.clear();
    for (Ptr<Rabbit> rabbit : rabbits.All()) {
        if (!MustMove(*rabbit)) continue;
        const Ptr<HedgeCell> target = FindBestTargetToMoveTo(*rabbit);
        if (!target) continue;
        ActionUtilites::Lock<RabbitMovementKeyType>(*rabbit->Parent());
        ActionUtilites::Lock<RabbitMovementKeyType>(*target->Parent());
        movementsData.push_back({rabbit, target});
        // Noted inside the loop, so that the next rabbit planned in the same frame already passes
        // over this hedge.
        targetedHedges.push_back(target);
    }
    if (!movementsData.empty()) Move();
}

// Finds the thickest hedge. Among equally thick ones, chance decides.
Ptr<HedgeCell> RabbitMovementSystem::FindBestTargetToMoveTo(const Rabbit& rabbit) const {
    Hedges hedges = GetRabbitNeighborHedges(*rabbit.Parent()->Parent());
    std::erase_if(hedges, [this](Ptr<HedgeCell> hedge) {
        return std::ranges::find(targetedHedges, hedge) != targetedHedges.end();
    });
    if (hedges.empty()) return nullptr;
    // max_element returns the first of several equal maxima, so shuffling beforehand makes the
    // choice random. With levels 3, 2 and 3, the level 3 hedge that ends up in front wins. A hedge
    // that is listed twice has two chances in such a tie.
    MathExtra::Shuffle(hedges, gameplayController.GetRandom());
    return *std::max_element(hedges.begin(), hedges.end(), [](Ptr<HedgeCell> left, Ptr<HedgeCell> right) {
        return left->CurrentLevel() < right->CurrentLevel();
    });
}

// Returns the hedges next to home, followed by the hedges next to those. A hedge that can be reached in two ways is
// listed twice.
RabbitMovementSystem::Hedges RabbitMovementSystem::GetRabbitNeighborHedges(const CellStack& home) const {
    Hedges near, far;
    const auto addNeighborsOf = [&](const CellStack& start, Hedges& found) {
        for (Ptr<HedgeCell> hedge : rabbits.PotentialTargetCells()) {
            const CellStack& square = *hedge->Parent();
            // The search in near keeps the second pass from listing a close hedge again, including
            // the one it starts from. Two passes of distance 1 reach hedges up to 2 away, but only
            // by way of a hedge in near.
            if (QueryUtilities::DistanceOf(start, square) <= MAX_ALLOWED_DISTANCE_TO_NEIGHBORS_EACH_STEP &&
                &square != &home && !QueryUtilities::HasTile<Rabbit>(square) &&
                std::find(near.begin(), near.end(), hedge) == near.end())
                found.push_back(hedge);
        }
    };
    addNeighborsOf(home, near);
    for (Ptr<HedgeCell> hedge : near) addNeighborsOf(*hedge->Parent(), far);
    near.insert(near.end(), far.begin(), far.end());
    return near;
}

void RabbitMovementSystem::Move() {
    DebugPro::LogInfo<CoreGameplayLogTag>("rabbit checking");
    // A destroyed rabbit stays in the shared list until its catching has been shown, so finding
    // one here means that this is still going on. The delayed plan is a copy, as the next planning
    // clears movementsData. Its locks and targeted hedges stay reserved during the wait.
    const bool isAnyBeingCaught = std::any_of(rabbits.All().begin(), rabbits.All().end(),
                                              [](Ptr<Rabbit> rabbit) { return rabbit->IsDestroyed(); });
    if (isAnyBeingCaught)
        delayedMoves.push_back({CatchingTime, movementsData});
    else
        movementPort->Move(movementsData, {*this, &RabbitMovementSystem::FinishMove});
}

void RabbitMovementSystem::StartDelayedMoves(float dt) {
    for (DelayedMove& move : delayedMoves) move.seconds -= dt;
    // All entries start with the same time and lose the same dt, so the oldest, at the front, is
    // due first. With 0.3 and 0.84 seconds left, looking at the front one is enough.
    while (!delayedMoves.empty() && delayedMoves.front().seconds <= 0) {
        const DelayedMove due = std::move(delayedMoves.front());
        delayedMoves.erase(delayedMoves.begin());
        movementPort->Move(due.movementsData, {*this, &RabbitMovementSystem::FinishMove});
    }
}

void RabbitMovementSystem::FinishMove(const RabbitMovementData& movement) {
    // Done whether or not the rabbit still has a home, or the hedge would stay closed to the other
    // rabbits.
    std::erase(targetedHedges, movement.targetCell);
    CellStack& target = *movement.targetCell->Parent();
    if (const Ptr<CellStack> home = movement.rabbit->Parent()->Parent()) {  // the rabbit was not caught meanwhile
        ActionUtilites::SwapTileStacksOf(*home, target);
        // Planning locked the rabbit's own tile stack, so it is reached through the rabbit,
        // wherever the swap has put it.
        ActionUtilites::Unlock(*movement.rabbit->Parent());
    }
    ActionUtilites::Unlock(target);
}
