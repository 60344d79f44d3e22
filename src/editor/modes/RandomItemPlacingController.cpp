/*
 * Puts one random bead in a colour of the level on each square noted as empty, and draws the whole
 * set again while three in a row match. The constructor collects the colours and their items,
 * OnActivated notes the squares, and Randomize needs both. New beads go into the editor's cell
 * configs first; the board is then updated from them, because the search for matches reads the
 * board. The two delete commands work on all squares of the board, not just on the noted ones.
 */
#include "editor/modes/RandomItemPlacingController.h"

#include <algorithm>

#include "board/engine/MatchingRulesTable.h"
#include "board/engine/QueryUtilities.h"
#include "board/model/config/ColorChances.h"
#include "board/model/config/LevelCatalogue.h"
#include "board/model/config/TileItems.h"
#include "board/model/kinds/ColoredBead.h"
#include "editor/EditorController.h"
#include "kit/Numbers.h"
#include "kit/ValueType.h"

namespace {

// The first attempt counts too. After the tenth, the last set of beads stays even if it has a
// match.
constexpr int MaxRetries = 10;

bool IsBead(const ItemReference& item) { return bool(As<const MatchItemConfig>(item.Get())); }

}  // namespace

RandomItemPlacingController::RandomItemPlacingController(EditorController& editorController)
    : EditorGameplaySystem(editorController), random(Random::Shared().Next()) {
    // Colours with a chance of 0 are never drawn. CreateRandomTiles looks up each of the others in
    // configs, so the catalogue must have a clean bead for every one of them.
    for (const auto& [color, chance] : ExtractGenerationChancesFrom(Level()))
        if (chance > 0) validColors.push_back(color);
    for (const auto& item : ServiceLocator::Find<LevelCatalogue>().Items().All())
        if (const auto bead = As<MatchItemConfig>(*item); bead && bead->dirtinessState == DirtinessState::Clean)
            configs[bead->itemColorType] = *item;
}

void RandomItemPlacingController::OnActivated() {
    // The squares are noted once and not before each Randomize: after the first one they hold
    // beads and would no longer count as empty, yet the next one has to fill them again.
    emptyCellStacks.clear();
    for (const CellStack& cellStack : editorController.GetGameBoard().leftToRightTopDownCellStackArray)
        if (cellStack.Top().CanContainTile() && !QueryUtilities::HasAnyTile(cellStack))
            emptyCellStacks.push_back(cellStack.Position());
}

void RandomItemPlacingController::Randomize(int newSeed) {
    // 0 is a seed like any other. The retries below draw from the same generator, so they give
    // other beads, and the result still depends on the seed alone as long as the squares and
    // colours are the same.
    if (newSeed >= 0) random = Random(static_cast<std::uint64_t>(newSeed));
    if (validColors.empty()) return;
    for (int attempt = 0; attempt < MaxRetries; ++attempt) {
        CreateRandomTiles();
        matchOccured = IsThereAMatchInBoard();
        if (!matchOccured) break;
    }
    editorController.Changed.Raise();
}

// Text that cannot be read as a number becomes -1, so the current series goes on.
void RandomItemPlacingController::RandomizeWithSeed() { Randomize(ToNumber<int>(seed).value_or(-1)); }

void RandomItemPlacingController::CreateRandomTiles() {
    for (const IntVector2 position : emptyCellStacks) {
        std::vector<ItemReference>& tiles = editorController.ConfigFor(position).itemsArr;
        // Takes away the bead of the previous attempt, or they would pile up. Other items stay,
        // and the new bead goes above them.
        std::erase_if(tiles, IsBead);
        tiles.push_back(configs.at(validColors[random.Index(validColors.size())]));
    }
    if (!emptyCellStacks.empty()) editorController.UpdateBoardFor(emptyCellStacks);
}

bool RandomItemPlacingController::IsThereAMatchInBoard() const {
    return std::ranges::any_of(editorController.GetGameBoard().leftToRightTopDownCellStackArray,
                               [this](const CellStack& cellStack) { return HasMatch(cellStack.Position()); });
}

// Whether three pieces match, to the right or downwards.
bool RandomItemPlacingController::HasMatch(IntVector2 position) const {
    // The bounds are tested before At is called for the other square. In the second call below,
    // the first square is already known to be on the board.
    const auto matches = [this](IntVector2 one, IntVector2 other) {
        return Level().IsOnBoard(other) &&
               MatchingRulesTable::DoesMatch(*At(one).CurrentTileStack(), *At(other).CurrentTileStack());
    };
    // Right and down are enough, since every square is tried as a start: a row at x = 2, 3 and 4
    // is found from 2.
    for (const IntVector2 step : {IntVector2{1, 0}, IntVector2{0, 1}})
        if (matches(position, position + step) && matches(position + step, position + step + step)) return true;
    return false;
}

void RandomItemPlacingController::DeleteTopColoredTiles() {
    std::vector<IntVector2> changed;
    for (const CellStack& cellStack : editorController.GetGameBoard().leftToRightTopDownCellStackArray) {
        if (!QueryUtilities::HasTileOnTop<ColoredBead>(cellStack)) continue;
        std::vector<ItemReference>& tiles = editorController.ConfigFor(cellStack.Position()).itemsArr;
        const auto top = std::find_if(tiles.rbegin(), tiles.rend(), IsBead);
        if (top == tiles.rend()) continue;
        // The base of a reverse iterator is one past its item, hence the step. With the bead at
        // index 1 of three, top.base() is at 2 and next(top).base() at 1.
        tiles.erase(std::next(top).base());
        changed.push_back(cellStack.Position());
    }
    editorController.UpdateBoardFor(changed);
}

void RandomItemPlacingController::DeleteBottomColoredTiles() {
    std::vector<IntVector2> changed;
    for (const CellStack& cellStack : editorController.GetGameBoard().leftToRightTopDownCellStackArray) {
        const auto& tiles = cellStack.CurrentTileStack()->Stack();
        // Tiles are compared by address, so a lower bead counts even if it is just like the one on
        // top.
        if (std::none_of(tiles.begin(), tiles.end(),
                         [&tiles](const Tile& tile) { return As<const ColoredBead>(tile) && &tile != &tiles.top(); }))
            continue;
        std::erase_if(editorController.ConfigFor(cellStack.Position()).itemsArr, IsBead);
        changed.push_back(cellStack.Position());
    }
    editorController.UpdateBoardFor(changed);
}

void RandomItemPlacingController::Describe(Fields& field) {
    field("seed", seed);
    field.Call("Randomize", &RandomItemPlacingController::RandomizeWithSeed);
    field.Call("DeleteTopColoredTiles", &RandomItemPlacingController::DeleteTopColoredTiles);
    field.Call("DeleteBottomColoredTiles", &RandomItemPlacingController::DeleteBottomColoredTiles);
}

std::string RandomItemPlacingController::Description() const { return matchOccured ? "Some Tiles Match Already" : ""; }
