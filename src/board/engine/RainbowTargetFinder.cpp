/*
 * Searches the board for the stacks or squares that a rainbow strikes, and changes nothing on it.
 * Two of the searches pass every stack through IsAvailable and then look into it tile by tile,
 * either for a tile like a given one or for its colour. The search for the whole board has a
 * looser test of its own. Results reflect the board and the created matches at the moment of the
 * call.
 */
#include "board/engine/RainbowTargetFinder.h"

#include <algorithm>

#include "board/engine/GameplayController.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/components/RainbowProperties.h"
#include "board/model/kinds/Grounds.h"

namespace {

TileColor ColorOf(const Tile& tile) {
    const Ptr<TileColorComponent> color = tile.componentCache.colorComponent;
    return color ? color->color : TileColor::None;
}

bool LetsMatchesThrough(const Tile& tile) {
    return tile.GetComponent<TileMatchingProperties>()->allowsMatchFallThrough;
}

// The candidate's rule decides, not that of the given tile, so swapping the arguments can change
// the answer. Under the colour rule, two colourless tiles count as alike.
bool IsLike(const Tile& candidate, const Tile& tile) {
    using MatchingRule = TileRainbowProperties::MatchingRule;
    switch (candidate.GetComponent<TileRainbowProperties>()->matchingRule) {
        case MatchingRule::MatchWithRainbowFindOtherMatchesBySameColor:
            return ColorOf(candidate) == ColorOf(tile);
        case MatchingRule::MatchWithRainbowFindOtherMatchesBySameType:
            return typeid(candidate) == typeid(tile);
        default:
            return false;
    }
}

// Goes from the top down. The first tile that does not let matches through is still compared, but
// whatever lies under it is out of reach.
bool HasOneLike(const TileStack& tileStack, const Tile& tile) {
    for (const Tile& candidate : tileStack.Stack()) {
        if (IsLike(candidate, tile)) return true;
        if (!LetsMatchesThrough(candidate)) return false;
    }
    return false;
}

// A colourless tile hides the colour of its stack, unless it lets matches through.
bool ShowsItsColor(const TileStack& tileStack) {
    // All tiles are checked, so a blocking colourless tile rules out the stack even if it lies
    // beneath a coloured one.
    return std::ranges::all_of(tileStack.Stack(), [](const Tile& tile) {
        return ColorOf(tile) != TileColor::None || LetsMatchesThrough(tile);
    });
}

}  // namespace

RainbowTargetFinder::RainbowTargetFinder(GameplayController& gameplayController)
    : gameBoard(gameplayController.GetGameBoard()),
      createdMatchesData(*gameplayController.FrameCenteredBlackBoard().GetComponent<CreatedMatchesData>()) {}

TileColor RainbowTargetFinder::ColorOf(const TileStack& tileStack) {
    // The :: is needed because the member function hides the free function of the same name.
    for (const Tile& tile : tileStack.Stack())
        if (const TileColor color = ::ColorOf(tile); color != TileColor::None) return color;
    return TileColor::None;
}

std::vector<Ptr<TileStack>> RainbowTargetFinder::FindMatchesOf(const Tile& tile) const {
    std::vector<Ptr<TileStack>> found;
    for (const CellStack& cellStack : gameBoard.ArrbitrayCellStackArray())
        if (const Ptr<TileStack> tileStack = cellStack.CurrentTileStack();
            IsAvailable(tileStack) && HasOneLike(*tileStack, tile))
            found.push_back(tileStack);
    return found;
}

// With 9 red, 7 blue and 4 green stacks and red to avoid, the 7 blue ones are returned.
std::vector<Ptr<TileStack>> RainbowTargetFinder::FindMostFrequentColorBut(TileColor avoided) const {
    OrderedMap<TileColor, std::vector<Ptr<TileStack>>> groups;
    for (const CellStack& cellStack : gameBoard.ArrbitrayCellStackArray()) {
        const Ptr<TileStack> tileStack = cellStack.CurrentTileStack();
        if (!IsAvailable(tileStack) || !ShowsItsColor(*tileStack)) continue;
        const TileColor color = ColorOf(*tileStack);
        if (color != TileColor::None && color != avoided) groups[color].push_back(tileStack);
    }
    // max_element returns the first of equal groups, so a tie goes to the colour that comes first
    // in the map. Without any group it returns end, and the result is empty.
    const auto largest = std::ranges::max_element(groups, {}, [](const auto& group) { return group.second.size(); });
    return largest == groups.end() ? std::vector<Ptr<TileStack>>() : largest->second;
}

// Does not use IsAvailable, because that would reject squares without a tile stack. Stacks in a
// created match are therefore not filtered out here.
std::vector<Ptr<CellStack>> RainbowTargetFinder::FindWholeBoard() const {
    std::vector<Ptr<CellStack>> found;
    for (CellStack& cellStack : gameBoard.ArrbitrayCellStackArray()) {
        const Ptr<TileStack> tileStack = cellStack.CurrentTileStack();
        if (!QueryUtilities::HasCellOnTop<EmptyCell>(cellStack) && (!tileStack || QueryUtilities::IsFree(*tileStack)))
            found.push_back(cellStack);
    }
    return found;
}

// Accepts null and checks it first, so callers can pass a square's current stack directly.
bool RainbowTargetFinder::IsAvailable(Ptr<TileStack> tileStack) const {
    return tileStack && !tileStack->IsDepleted() && QueryUtilities::IsFree(*tileStack) &&
           std::ranges::none_of(createdMatchesData.data,
                                [tileStack](const Match& match) { return match.tileStacks.contains(tileStack); });
}
