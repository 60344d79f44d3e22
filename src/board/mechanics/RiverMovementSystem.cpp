/*
 * Finds the rivers that form a loop and, after a counted move, shifts what lies on them by one
 * cell. Update first locks the player's input, then waits until all the squares concerned are
 * free. Each unblocked river is locked and given to the handler, whose callback ApplyMovement does
 * the actual shift. The last river to arrive, counted by movingRivers, gives the input back.
 */
#include "board/mechanics/RiverMovementSystem.h"

#include <algorithm>
#include <fmt/format.h>

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"
#include "board/model/CoreGameplayLogTag.h"
#include "board/model/kinds/LilyPads.h"
#include "foundation/base/DebugPro.h"
#include "kit/Ordered.h"

namespace {

// What the water carries from one cell to the next.
struct Cargo {
    // Creating a Cargo empties the square. The attachments are gathered first and removed in a
    // second loop, so that the list is not changed while it is being read.
    explicit Cargo(CellStack& cellStack) : tileStack(cellStack.CurrentTileStack()) {
        for (CellAttachment& attachment : cellStack.Attachments())
            if (As<LilyPad>(attachment) || As<LilyPadBud>(attachment)) floating.push_back(&attachment);
        cellStack.DetachTileStack();
        for (CellAttachment* attachment : floating) cellStack.RemoveAttachment(*attachment);
    }
    void PutOn(CellStack& cellStack) const {
        // An empty square sends on a null stack. The next square then stays empty, as its own
        // stack has already been lifted.
        if (tileStack) {
            cellStack.SetCurrnetTileStack(*tileStack);
            tileStack->SetPosition(cellStack.Position());
        }
        for (CellAttachment* attachment : floating) cellStack.Attach(*attachment);
    }

    Ptr<TileStack> tileStack;
    std::vector<CellAttachment*> floating;
};

}  // namespace

RiverMovementSystem::RiverMovementSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      riverBlockingData(GetFrameData<RiverBlockingData>()),
      presentationHandler(gameplayController.GetPresentationHandler<RiverMovementPresentationHandler>()) {
    ExtractFlowingRivers();
}

void RiverMovementSystem::ExtractFlowingRivers() {
    OrderedSet<Ptr<RiverCell>> processed;
    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray) {
        River river;
        Ptr<RiverCell> next = QueryUtilities::FindCell<RiverCell>(cellStack);
        // Follows the links until they end or reach a cell seen before. For a loop A, B, C that
        // starts at A, the walk stops on coming back to A, so next equals the front and the river
        // counts as closed. Starting later from B gives an empty river, which is skipped below.
        for (; next && processed.insert(next).second; next = next->NextRiverCell()) river.push_back(next);
        if (river.empty() || !river.front()->NextRiverCell()) continue;  // known already, or still water
        if (next == river.front())
            flowingRivers.push_back(river);
        else
            DebugPro::LogError<CoreGameplayLogTag>(fmt::format("The river at column {}, row {} is no closed loop",
                                                               cellStack.Position().x, cellStack.Position().y));
    }
}

void RiverMovementSystem::Update(float dt) {
    if (state == State::ProcessingRiverMovement) {
        // The count keeps a river from being started again while the handler is still carrying its
        // cargo.
        if (movingRivers == 0 && CanAllRiversMove()) MoveRivers();
    } else if (IsMoveCounted()) {
        // Locked before the rivers are able to move, so that the player cannot make another move
        // during the wait.
        inputControlData.AddLockedBy<RiverKeyType>();
        state = State::ProcessingRiverMovement;
    }
}

// The squares below must be free, too, as tiles may be about to fall from the river.
bool RiverMovementSystem::CanAllRiversMove() const {
    // One square that is not free holds up all the rivers, even blocked ones. On the bottom edge
    // there is no square below to test.
    return std::ranges::all_of(flowingRivers, [this](const River& river) {
        return std::ranges::all_of(river, [this](Ptr<RiverCell> cell) {
            const CellStack& cellStack = *cell->Parent();
            const Ptr<CellStack> below = gameBoard.DirectionalCellStackOf(cellStack.Position(), Direction::Down);
            return QueryUtilities::IsFullyFree(cellStack) && (!below || QueryUtilities::IsFullyFree(*below));
        });
    });
}

bool RiverMovementSystem::IsBlocked(const River& river) const {
    return std::ranges::any_of(
        river, [this](Ptr<RiverCell> cell) { return riverBlockingData.BlockedRiverCells.contains(cell); });
}

void RiverMovementSystem::MoveRivers() {
    for (const River& river : flowingRivers) {
        if (IsBlocked(river)) continue;
        ++movingRivers;
        for (Ptr<RiverCell> cell : river) ActionUtilites::FullyLock<RiverKeyType>(*cell->Parent());
        // The callback keeps a reference to the river, so flowingRivers must not change after
        // construction.
        presentationHandler->MoveRiverCells(river, Delegate<>(*this, [this, &river] { ApplyMovement(river); }));
    }
    // If all rivers are blocked, no callback will come, and without this call the input would stay
    // locked.
    if (movingRivers == 0) Finish();
}

void RiverMovementSystem::ApplyMovement(const River& river) {
    std::vector<Cargo> cargoes;
    // All cargo is lifted before any is put down, or a stack would land on a square that still
    // holds its own. With three cells, the cargo of cells 0, 1 and 2 goes to cells 1, 2 and 0.
    for (Ptr<RiverCell> cell : river) cargoes.emplace_back(*cell->Parent());
    for (std::size_t i = 0; i < river.size(); ++i) cargoes[i].PutOn(*river[i]->NextRiverCell()->Parent());
    for (Ptr<RiverCell> cell : river) ActionUtilites::FullyUnlock(*cell->Parent());
    if (--movingRivers == 0) Finish();
}

void RiverMovementSystem::Finish() {
    inputControlData.RemoveLockedBy<RiverKeyType>();
    state = State::WaitingForUserMovement;
}
