/*
 * Places, removes, resizes and turns artifacts by editing the level's statue lists, with the board
 * rebuilt after each edit. Update sends left clicks to placing or resizing, depending on the mode,
 * and right clicks to turning. IsFreeFor is the test they share for whether an artifact fits. Each
 * click looks its artifact up again, so a second click in one frame acts on the board that the
 * first one left. Only one of this tool and the mushroom tool should be active, so choosing a mode
 * here switches the other off.
 */
#include "editor/modes/ArtifactEditingController.h"

#include <algorithm>
#include <fmt/format.h>

#include "board/engine/QueryUtilities.h"
#include "editor/EditorController.h"
#include "editor/modes/MushroomEditingController.h"
#include "editor/view/BoardMarks.h"
#include "kit/ValueType.h"

namespace {
constexpr int LargestSize = 4;
}  // namespace

// Finds an artifact only in the square of its main cell; the other squares it covers hold slave
// cells.
Ptr<AbstractArtifactMainCell> ArtifactEditingController::ArtifactIn(IntVector2 position) const {
    return QueryUtilities::FindCell<Artifact>(At(position));
}

// Null when no type is chosen. Remove and TryPlaceArtifactIn dereference the result, relying on
// Update to return early in that case.
Ptr<std::vector<StatueConfig>> ArtifactEditingController::GetStatusConfig() const {
    if (currentArtifactType == ArtifactType::ArtifactSimple) return Level().statues;
    if (currentArtifactType == ArtifactType::ArtifactWithRocket) return Level().statuesWithRocket;
    return nullptr;
}

StatueConfig& ArtifactEditingController::ArtifactConfigFor(const Artifact& artifact) const {
    const int cellIndex = Level().IndexOf(artifact.Parent()->Position());
    // The artifact's own type picks the list, not the type chosen in the panel, so artifacts of
    // both types can be resized and turned.
    std::vector<StatueConfig>& own = As<const ArtifactMainCell>(artifact) ? Level().statues : Level().statuesWithRocket;
    return *std::ranges::find(own, cellIndex, &StatueConfig::index);
}

// An artifact is no obstacle to itself.
bool ArtifactEditingController::IsFreeFor(Ptr<const Artifact> artifact, IntVector2 position, int size,
                                          Direction direction) const {
    // The area starts at the position and extends towards larger x and y.
    const IntVector2 area = Artifact::CalculateSize(direction, size).internalSize;
    for (int x = 0; x < area.x; ++x)
        for (int y = 0; y < area.y; ++y) {
            const IntVector2 covered = position + IntVector2{x, y};
            if (!Level().IsOnBoard(covered) || !HasGround(covered)) return false;
            const Ptr<const CompositeCell> main = ArtifactIn(covered);
            const Ptr<SlaveCell> slave = QueryUtilities::FindCell<SlaveCell>(At(covered));
            // When placing, the artifact is null, so any main or slave cell found here blocks the
            // area.
            if (main && main.Get() != artifact.Get()) return false;
            if (slave && &slave->Master() != artifact.Get()) return false;
        }
    return true;
}

// Stops at the first size that does not fit. If sizes 1 and 2 fit but 3 does not, the result is 2;
// if not even 1 fits, it is 0.
int ArtifactEditingController::MaxValidSizeFor(const Artifact& artifact) const {
    int size = 0;
    while (size < LargestSize && IsFreeFor(artifact, artifact.Parent()->Position(), size + 1, artifact.Direction()))
        ++size;
    return size;
}

void ArtifactEditingController::Update(float) {
    if (currentMode == Mode::None) return;
    const bool isPlacing = currentMode == Mode::ArtifactPlacing;
    if (isPlacing && currentArtifactType == ArtifactType::None) return;
    for (const IntVector2 position : Clicks().leftClickedCellStacks) {
        const Ptr<Artifact> artifact = ArtifactIn(position);
        // In placing mode a click works as a toggle: it removes an artifact that is there, and
        // otherwise tries to place one.
        if (isPlacing)
            artifact ? Remove(*artifact) : TryPlaceArtifactIn(position);
        else if (artifact)
            ChangeSize(*artifact);
    }
    // Right clicks turn artifacts in both modes.
    for (const IntVector2 position : Clicks().rightClickedCellStacks)
        if (const Ptr<Artifact> artifact = ArtifactIn(position)) ChangeDirection(*artifact);
}

void ArtifactEditingController::TryPlaceArtifactIn(IntVector2 position) {
    // A new artifact has size 1 and lies horizontally if it can. The vertical position is only a
    // fallback, and if neither is free the click does nothing.
    const bool isHorizontal = IsFreeFor(nullptr, position, 1, Direction::Right);
    if (!isHorizontal && !IsFreeFor(nullptr, position, 1, Direction::Down)) return;
    GetStatusConfig()->push_back({Level().IndexOf(position), 1, isHorizontal});
    editorController.UpdateBoardFor(position);
}

// An artifact of the other type stays, since it is not in the list of the chosen type.
void ArtifactEditingController::Remove(const Artifact& artifact) {
    // Taken by value before the update, which replaces the board that this artifact belongs to.
    const IntVector2 position = artifact.Parent()->Position();
    std::erase_if(*GetStatusConfig(),
                  [&](const StatueConfig& statue) { return statue.index == Level().IndexOf(position); });
    editorController.UpdateBoardFor(position);
}

void ArtifactEditingController::ChangeSize(const Artifact& artifact) {
    StatueConfig& statue = ArtifactConfigFor(artifact);
    // Sizes go round: with a largest valid size of 3, clicks give 1, 2, 3 and then 1 again.
    statue.size = statue.size < MaxValidSizeFor(artifact) ? statue.size + 1 : 1;
    editorController.UpdateBoardFor(artifact.Parent()->Position());
}

void ArtifactEditingController::ChangeDirection(const Artifact& artifact) {
    StatueConfig& statue = ArtifactConfigFor(artifact);
    const IntVector2 position = artifact.Parent()->Position();
    // The current size has to fit in the other direction too, as turning never shrinks the
    // artifact.
    if (!IsFreeFor(artifact, position, statue.size, statue.horizontal ? Direction::Down : Direction::Right)) return;
    statue.horizontal = !statue.horizontal;
    editorController.UpdateBoardFor(position);
}

void ArtifactEditingController::Describe(Fields& field) {
    field("mode", currentMode);
    field("artifactType", currentArtifactType);
}

void ArtifactEditingController::OnEdited() {
    // Switching this tool off leaves the mushroom tool's mode as it is.
    if (currentMode != Mode::None)
        editorController.GetSystem<MushroomEditingController>()->SetMode(MushroomEditingController::Mode::None);
}

std::string ArtifactEditingController::Description() const {
    int total = 0;
    // Counts squares, so each adds at most one to the total.
    for (const CellStack& cellStack : editorController.GetGameBoard().leftToRightTopDownCellStackArray)
        total += bool(QueryUtilities::FindCell<BuriedCell>(cellStack));
    return fmt::format("Artifacts And Mushrooms: {}", total);
}

void ArtifactEditingController::ShowMarks(BoardMarks& marks) const {
    if (editorController.GetSystem<MushroomEditingController>()->IsPlacing()) return;
    // Only the square of the main cell is highlighted, which is the one that reacts to clicks.
    for (const CellStack& cellStack : editorController.GetGameBoard().leftToRightTopDownCellStackArray)
        if (ArtifactIn(cellStack.Position())) marks.Highlight(cellStack.Position());
}
