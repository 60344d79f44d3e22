/*
 * Watches the bodies of all root heads and, once one of them is destroyed or off its square, takes
 * the whole root down. The head is reset at once, but each body is destroyed only when its own
 * animation reports back. Until then, the stack of a body that still has a square is held with
 * this system's key if that lock could be had.
 */
#include "board/mechanics/RootsDestructionSystem.h"

#include <algorithm>
#include <utility>

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"

namespace {

bool HasSquare(const Tile& tile) { return tile.Parent() && tile.Parent()->Parent(); }
bool IsDestroyed(const RootsBody* body) { return !HasSquare(*body) || body->IsDestroyed(); }

}  // namespace

RootsDestructionSystem::RootsDestructionSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      presentationHandler(gameplayController.GetPresentationHandler<RootsDestructionPresentationHandler>()),
      heads(QueryUtilities::ExtractTiles<Roots>(gameBoard.leftToRightTopDownCellStackArray)) {}

void RootsDestructionSystem::Update(float dt) {
    for (Ptr<Roots> head : heads)
        if (std::ranges::any_of(head->bodies, IsDestroyed)) Wither(*head);
}

void RootsDestructionSystem::Wither(Roots& head) {
    presentationHandler->HandleHeadAnimation(head);
    head.lastBody = nullptr;
    head.waitAfterDestruction = 0;
    // Grow(false) in RootsGrowSystem skips a head with this flag set, so the root regrows no
    // earlier than the next counted move.
    head.isGrowProcessedSinceLastUserMove = true;
    // Emptying the list first keeps the next update from finding the same destroyed body and
    // withering the head again.
    for (RootsBody* body : std::exchange(head.bodies, {})) {
        if (HasSquare(*body))
            ActionUtilites::TryLock<RootsDestructionSystemKeyType>(body->Parent()->Parent()->CurrentTileStack());
        presentationHandler->Destroy(*body, Delegate<>(*this, [this, body] { OnWithered(*body); }));
    }
}

// A part that was destroyed by a hit has already left its stack, and another system may have locked that stack by now.
void RootsDestructionSystem::OnWithered(RootsBody& body) {
    if (body.Parent()) ActionUtilites::UnlockWithKey<RootsDestructionSystemKeyType>(*body.Parent());
    if (HasSquare(body) && !body.Parent()->IsDepleted() && &body.Parent()->Top() == &body)
        UnlockAndDestroy(body, destructionData);
}
