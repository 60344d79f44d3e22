/*
 * Outlines one region of the board with a small image at each corner where the outline passes.
 * Setup() picks the test for the region by its name, and Redraw() runs it on the squares, noting
 * for each corner which of its four neighbours belong to the region. That sum of bits selects the
 * piece, and Draw() is called only for corners whose sum has changed. The first outline appears at
 * once; after that, LateUpdate() redraws whenever the revision of the board's activity has moved
 * on, and pieces fade in and out.
 */
#include "board/view/BorderPresentationHandler.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "board/engine/IGameplayController.h"
#include "board/engine/Keys.h"
#include "board/model/Tile.h"
#include "board/model/components/LockState.h"
#include "board/model/components/TileStackPhysicalState.h"
#include "board/model/kinds/Blanket.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/Honey.h"
#include "board/model/kinds/Obstacles.h"
#include "board/view/BoardDimensions.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<BorderPresentationHandler, Base> named("Zoror3.Presentation.Gameplay.BorderPresentationHandler");

namespace {

// Looks at the topmost floor layer only. A square without floor layers has no such floor, so it
// counts as part of the "board" region, which asks for the absence of EmptyCell.
template <class Floor>
bool HasFloor(const CellStack& cellStack) {
    return !cellStack.Stack().empty() && As<Floor>(cellStack.Top());
}
// The checks run in this order so that Top() is asked only of a stack that exists and is not
// depleted.
template <class Kind>
bool HasOnTop(const CellStack& cellStack) {
    const Ptr<TileStack> tileStack = cellStack.CurrentTileStack();
    return tileStack && !tileStack->IsDepleted() && As<Kind>(tileStack->Top());
}
// A blanket that is being rolled up has no edge.
bool HasSpreadBlanket(const CellStack& cellStack) {
    return HasOnTop<Blanket>(cellStack) &&
           !cellStack.CurrentTileStack()->componentCache.lockState->IsLockedBy<BlanketKeyType>();
}
// Unlike HasOnTop(), this searches the whole stack, so a honeycomb beneath other tiles still
// counts as honey.
bool HasHoneycomb(const CellStack& cellStack) {
    if (!cellStack.HasTileStack()) return false;
    const auto& tiles = cellStack.CurrentTileStack()->Stack();
    return std::any_of(tiles.begin(), tiles.end(), [](Tile& tile) { return bool(As<Honeycomb>(tile)); });
}
// Sand that falls, or that a butterfly passes, has no edge.
bool HasRestingSand(const CellStack& cellStack) {
    if (!HasOnTop<Sand>(cellStack)) return false;
    const TileStackComponentCache& state = cellStack.CurrentTileStack()->componentCache;
    return state.tileStackPhysicalState->GetPhysicsState() == PhysicsState::Resting &&
           !state.lockState->IsLockedBy<ButterflyMovementKeyType>();
}

// The names a BorderPresentationHandler can be given, each with its test. An entry with
// changesDuringPlay set to false is drawn once in Setup() and never looked at again, so its test
// must not depend on anything that play can alter.
constexpr struct {
    std::string_view name;
    bool (*isInRegion)(const CellStack& cellStack);
    bool changesDuringPlay;
} regions[] = {
    {"board", [](const CellStack& cellStack) { return !HasFloor<EmptyCell>(cellStack); }, false},
    {"cat-path", HasFloor<CatPathCell>, false},
    {"river", HasFloor<RiverCell>, false},
    {"honey", [](const CellStack& cellStack) { return HasOnTop<Honey>(cellStack) || HasHoneycomb(cellStack); }, true},
    {"hardened-honey", HasOnTop<HardenedHoney>, true},
    {"blanket", HasSpreadBlanket, true},
    {"sand", HasRestingSand, true},
};

// The squares around a corner that are in the region, as bits. Their sum is the index of the piece that is drawn there.
enum FilledSquare { SE = 1, SW = 2, NE = 4, NW = 8 };
// The order follows the bits above. Only SE filled gives 1, "outer-nw"; SE and SW give 3,
// "side-n"; all but NW give 7, "inner-nw". At 0 and 15 the corner lies wholly outside or inside,
// so nothing is drawn.
constexpr std::string_view pieces[] = {
    "",         "outer-nw",   "outer-ne", "side-n",   "outer-sw", "side-w",   "cross-nesw", "inner-nw",
    "outer-se", "cross-nwse", "side-e",   "inner-ne", "side-s",   "inner-sw", "inner-se",   "",
};

}  // namespace

void BorderPresentationHandler::Setup(IGameplayController& gameplayController) {
    const auto chosen = std::ranges::find(regions, region, [](const auto& entry) { return entry.name; });
    if (chosen == std::end(regions))
        throw std::invalid_argument(
            fmt::format("The region '{}' of a BorderPresentationHandler is no part of the board", region));
    isInRegion = chosen->isInRegion;
    gameBoard = gameplayController.GetGameBoard();
    const IntVector2 size = gameBoard->GetCellStackBoard().GetSize();
    // A row of squares has one more corner than squares, and the same holds for the columns: 9 by
    // 9 squares have 10 by 10 corners.
    width = size.x + 1;
    corners.resize(static_cast<std::size_t>(width) * (size.y + 1));
    Redraw();
    fadingTime = 0.1f;  // with a longer time, the border of falling sand would visibly stay behind
    // Switching the script off keeps LateUpdate() from running for regions that stay as they are.
    SetEnabled(chosen->changesDuringPlay);
}

void BorderPresentationHandler::LateUpdate() {
    if (gameBoard && gameBoard->Activity().revision != seenRevision) Redraw();
}

void BorderPresentationHandler::Redraw() {
    seenRevision = gameBoard->Activity().revision;
    filled.assign(corners.size(), 0);
    for (const CellStack& cellStack : gameBoard->leftToRightTopDownCellStackArray) {
        if (!isInRegion(cellStack)) continue;
        // The index of the square's north-west corner. With a width of 10, the square at (2, 3)
        // gives 32 and marks the corners 32, 33, 42 and 43. Seen from corner 32 the square lies to
        // the south-east, hence the SE bit there.
        const std::size_t corner = cellStack.Position().x + cellStack.Position().y * width;
        filled[corner] |= SE;
        filled[corner + 1] |= SW;
        filled[corner + width] |= NE;
        filled[corner + width + 1] |= NW;
    }
    for (std::size_t i = 0; i < corners.size(); ++i) {
        // Unchanged corners are skipped, so their images and any fade still under way are left
        // alone.
        if (corners[i].filled == filled[i]) continue;
        corners[i].filled = filled[i];
        Draw({static_cast<int>(i) % width, static_cast<int>(i) / width}, corners[i]);
    }
}

void BorderPresentationHandler::Draw(IntVector2 place, Corner& corner) {
    const std::string_view piece = PieceAt(place);
    // Images are created only when a corner first needs a piece, and are kept from then on. They
    // start out transparent so that a later piece can fade in.
    if (!corner.image) {
        if (piece.empty()) return;
        Node& node = GetNode().AddChild("corner");
        const BoardDimensions dimensions(gameBoard->GetCellStackBoard().GetSize());
        // Squares are centred on whole coordinates, so a corner lies half a square before the
        // square with the same numbers.
        node.SetPosition(dimensions.LogicalPosToPresentaionalPos({place.x - 0.5f, place.y - 0.5f}));
        corner.image = node.AddScript<Image>();
        corner.image->SetTouchable(false);
        corner.image->SetAlpha(0);
    }
    // An earlier fade must end first, or it would work against the new one when a piece goes and
    // comes back quickly.
    StopMotion(*corner.image);
    if (fadingTime > 0)
        FadeTo(*corner.image, piece.empty() ? 0 : 1, fadingTime);
    else
        corner.image->SetAlpha(1);
    // With no new piece the old sprite stays on the image, so that there is something to see while
    // it fades out.
    if (piece.empty()) return;
    corner.image->SetSprite(fmt::format("board/border/{}-{}", region, piece));
    corner.image->SetNativeSize();
}

std::string_view BorderPresentationHandler::PieceAt(IntVector2 corner) const {
    return pieces[corners.at(corner.x + corner.y * width).filled];
}

void BorderPresentationHandler::Describe(Fields& field) {
    Base::Describe(field);
    field("region", region);
}
