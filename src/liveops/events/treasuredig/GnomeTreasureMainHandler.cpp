/*
 * Keeps the rules of the dig: which tiles are broken, which gems are taken, how many pickaxes are
 * left and when a board is done. A move works on a copy of the stored state: Stored() reads it,
 * Hit or RevealAll changes it, TakeGems looks for gems and a finished board, and Store writes it
 * back. The constructor runs Prepare first, because the other methods index the boards by the
 * stored variant and step. The grid is not kept between calls; GridOf builds it from the state.
 */
#include "liveops/events/treasuredig/GnomeTreasureMainHandler.h"

#include <algorithm>

#include "analytics/AnalyticsManager.h"
#include "analytics/ResourcePlace.h"
#include "economy/Counts.h"
#include "foundation/base/Authored.h"
#include "kit/Random.h"
#include "kit/ValueType.h"
#include "liveops/events/treasuredig/GnomeTreasurePickaxeReward.h"

namespace TreasureDig {

const Named<GnomeTreasurePickaxeReward, Reward> namedPickaxes("GnomeTreasurePickaxeReward");

namespace {

// Tile indices and gem ids count within one board. If they were kept, they would open tiles and
// take gems on the next one. The variant and the pickaxes stay as they are.
void BeginStep(GnomeTreasureStorageData& state, int step) {
    state.CurrentStepIndex = step;
    state.BrokenTileIndices.clear();
    state.RetrievedGemIds.clear();
}

}  // namespace

GnomeTreasureMainHandler::GnomeTreasureMainHandler(const GnomeTreasureEventMetaData& data)
    : data(data), boards(Authored<GnomeTreasureBoards>()) {
    boards.Check(data.stepsRewards.size());
    Prepare();
}

// Gives a new player his boards and his first pickaxes. If newer data lack the player's boards, he goes on with others
// at the same step, because he has already had the rewards before it. And if all gems of the current board are
// uncovered, this ends the board.
void GnomeTreasureMainHandler::Prepare() const {
    GnomeTreasureStorageData state = Stored();
    const int variants = static_cast<int>(boards.gameVariantsDatas.size());
    const bool isNew = !state.IsVariantSelected;
    if (isNew || state.SelectedVariantIndex < 0 || state.SelectedVariantIndex >= variants) {
        state.IsVariantSelected = true;
        state.SelectedVariantIndex = static_cast<int>(Random::Shared().Index(variants));
        BeginStep(state, isNew ? 0 : state.CurrentStepIndex);
        // Only a new player gets these. One who is merely moved to another variant does not get
        // them twice, and a negative number in the data takes nothing away.
        if (isNew) state.PickaxeCount = AddClamped(state.PickaxeCount, std::max(data.startingPickaxeCount, 0));
    }
    // A negative step would pass IsFinished and then make at() throw in GridOf. There is no upper
    // limit here, because a step past the last board means that all is dug out.
    state.CurrentStepIndex = std::max(state.CurrentStepIndex, 0);
    const GnomeTreasureGridHandler grid = GridOf(state);
    // An id that the board lacks, or whose gem is covered, is dropped. Otherwise TakeGems would
    // take that gem for one already found and never report it.
    std::erase_if(state.RetrievedGemIds, [&grid](int gemId) {
        return gemId < 0 || gemId >= static_cast<int>(grid.Gems().size()) || !grid.IsGemUncovered(gemId);
    });
    GnomeTreasureMove move;
    // Once all is dug out there is no board, and the step no longer points to one, so TakeGems
    // must not run. A win found here is stored like any other, but no caller gets the move, so it
    // is not played in the lobby.
    if (!IsFinished(boards, state)) TakeGems(state, move);
    Store(state, move);
}

// The cast turns a negative variant into a huge number, so the range test rejects it too. With 5
// boards, steps 0 to 4 are in play, and step 5 is the end.
bool GnomeTreasureMainHandler::IsFinished(const GnomeTreasureBoards& boards, const GnomeTreasureStorageData& state) {
    const auto variant = static_cast<std::size_t>(state.SelectedVariantIndex);
    return state.IsVariantSelected && variant < boards.gameVariantsDatas.size() &&
           state.CurrentStepIndex >= static_cast<int>(boards.gameVariantsDatas[variant].stepsBoardDatas.size());
}

// Reads the record without creating a handler, so Prepare does not run, and asking neither picks a
// variant nor gives the first pickaxes.
bool GnomeTreasureMainHandler::HasPickaxesToUse(const GnomeTreasureEventMetaData& data) {
    const GnomeTreasureStorageData state = GnomeTreasureProfiler(data).state.Get();
    return state.PickaxeCount > 0 && !IsFinished(Authored<GnomeTreasureBoards>(), state);
}

const std::vector<GnomeTreasureBoardData>& GnomeTreasureMainHandler::BoardsOf(
    const GnomeTreasureStorageData& state) const {
    return boards.gameVariantsDatas.at(state.SelectedVariantIndex).stepsBoardDatas;
}

int GnomeTreasureMainHandler::StepCount() const { return static_cast<int>(BoardsOf(Stored()).size()); }
int GnomeTreasureMainHandler::GetMaxColumnCount() const { return BoardsOf(Stored()).back().gridSize; }

GnomeTreasureGridHandler GnomeTreasureMainHandler::GetGrid() const { return GridOf(Stored()); }

GnomeTreasureGridHandler GnomeTreasureMainHandler::GridOf(const GnomeTreasureStorageData& state) const {
    if (IsFinished(boards, state)) return {};
    return {BoardsOf(state).at(state.CurrentStepIndex), state.BrokenTileIndices};
}

GnomeTreasureMove GnomeTreasureMainHandler::Hit(int tile) {
    GnomeTreasureStorageData state = Stored();
    GnomeTreasureMove move{{.left = state.PickaxeCount}, tile};
    // This comes before the pickaxes are counted, so a tap on a tile that can't be broken is never
    // answered with NothingLeft.
    if (!GridOf(state).CanBreakTile(tile)) return move;
    if (state.PickaxeCount < 1) {
        move.answer = MiniGameMove::Answer::NothingLeft;
        return move;
    }
    move.answer = MiniGameMove::Answer::Done;
    // The count is taken before TakeGems adds any pickaxes from the prizes. With 3 pickaxes and a
    // prize of 5, `left` is 2 while 7 are stored; the lobby shows the rest once they have been
    // handed over.
    move.left = --state.PickaxeCount;
    state.BrokenTileIndices.push_back(tile);
    // This has to follow the push_back, because the grid is built from the broken tiles.
    TakeGems(state, move);
    Store(state, move);
    return move;
}

GnomeTreasureMove GnomeTreasureMainHandler::RevealAll() {
    GnomeTreasureStorageData state = Stored();
    GnomeTreasureMove move{{.left = state.PickaxeCount}};
    if (!IsRevealAllAvailable()) return move;
    move.answer = MiniGameMove::Answer::Done;
    // No index gets in twice, since RevealAll is only available while no tile is broken. No
    // pickaxe is taken, and the move's tile stays -1.
    for (int tile = 0; tile < GridOf(state).GetTotalCells(); ++tile) state.BrokenTileIndices.push_back(tile);
    TakeGems(state, move);
    Store(state, move);
    return move;
}

// If gems overlap, one tile can uncover several of them. The last gem ends the step.
void GnomeTreasureMainHandler::TakeGems(GnomeTreasureStorageData& state, GnomeTreasureMove& move) const {
    const GnomeTreasureGridHandler grid = GridOf(state);
    for (const GnomeTreasureGridHandler::GemPlacement& gem : grid.Gems())
        if (grid.IsGemUncovered(gem.GemId) &&
            std::ranges::find(state.RetrievedGemIds, gem.GemId) == state.RetrievedGemIds.end()) {
            state.RetrievedGemIds.push_back(gem.GemId);
            move.gems.push_back(gem.GemId);
        }
    if (!grid.IsAllGemsUncovered()) return;
    // The rewards are read before BeginStep moves the index on. The pickaxes among them are added
    // by hand, because applying that kind of reward does nothing.
    RewardList prizes = data.stepsRewards.at(state.CurrentStepIndex).GetRewards();
    state.PickaxeCount = AddClamped(state.PickaxeCount, CountOf<GnomeTreasurePickaxeReward>(prizes));
    BeginStep(state, state.CurrentStepIndex + 1);
    // The index is already that of the next step, so it equals the number of boards done: after
    // the board with index 2, the win holds 3.
    move.win = {state.CurrentStepIndex, std::move(prizes)};
}

// With a win, the prizes and the write of the new state go to GiveWin in one call. That state
// already has the next step and the won pickaxes.
void GnomeTreasureMainHandler::Store(const GnomeTreasureStorageData& state, const GnomeTreasureMove& move) const {
    if (!move.win) return stored.state.Set(state);
    const ResourcePlace from({"GnomeTreasure"});
    GiveWin(*move.win, stored.state.To(state));
    AnalyticsManager::SendEvent(Fact("GnomeTreasure:StepAdvanced"));
}

// For example, a 5x5 board with 4 broken tiles leaves 21, and later boards of 6x6 and 7x7 add 36
// and 49, which makes 106.
int GnomeTreasureMainHandler::GetTotalRemainingTilesAcrossAllSteps(const GnomeTreasureStorageData& state) const {
    int tiles = GridOf(state).GetRemainingTileCount();
    const std::vector<GnomeTreasureBoardData>& steps = BoardsOf(state);
    for (std::size_t step = state.CurrentStepIndex + 1; step < steps.size(); ++step)
        tiles += steps[step].gridSize * steps[step].gridSize;
    return tiles;
}

// Once all is dug out no tiles remain, so even 0 pickaxes are enough. Callers therefore ask
// IsFinished first.
bool GnomeTreasureMainHandler::HasMaxPickaxes() const {
    const GnomeTreasureStorageData state = Stored();
    return state.PickaxeCount >= GetTotalRemainingTilesAcrossAllSteps(state);
}

bool GnomeTreasureMainHandler::IsRevealAllAvailable() const {
    return !IsFinished() && HasMaxPickaxes() && Stored().BrokenTileIndices.empty();
}

void GnomeTreasureMainHandler::AddPickaxes(int pickaxes) const {
    GnomeTreasureStorageData state = Stored();
    state.PickaxeCount = AddClamped(state.PickaxeCount, pickaxes);
    stored.state.Set(state);
}

void GnomeTreasureMainHandler::Debug_SetPickaxeCount(int pickaxes) const {
    // Adds the difference: with 8 stored and 3 wanted, it adds -5.
    AddPickaxes(std::max(pickaxes, 0) - Stored().PickaxeCount);
}

// The player keeps his pickaxes, and gets the first ones again.
void GnomeTreasureMainHandler::Debug_Reset() const {
    // All other fields fall back to their defaults. As no variant is selected then, Prepare treats
    // the player as new: with 4 pickaxes left and 10 to start with, he has 14.
    stored.state.Set({.PickaxeCount = Stored().PickaxeCount});
    Prepare();
}

// Starts at step 0 of the variant. If there is no such variant, Prepare picks one at random.
void GnomeTreasureMainHandler::Debug_SelectVariant(int variant) const {
    stored.state.Set(
        {.IsVariantSelected = true, .SelectedVariantIndex = variant, .PickaxeCount = Stored().PickaxeCount});
    Prepare();
}

// Prepare raises a negative step to 0. A step at or past the number of boards counts as finished.
void GnomeTreasureMainHandler::Debug_SetCurrentStep(int step) const {
    GnomeTreasureStorageData state = Stored();
    BeginStep(state, step);
    stored.state.Set(state);
    Prepare();
}

void GnomeTreasureStorageData::Describe(Fields& field) {
    field("IsVariantSelected", IsVariantSelected);
    field("SelectedVariantIndex", SelectedVariantIndex);
    field("CurrentStepIndex", CurrentStepIndex);
    field("PickaxeCount", PickaxeCount);
    field("BrokenTileIndices", BrokenTileIndices);
    field("RetrievedGemIds", RetrievedGemIds);
}

}  // namespace TreasureDig
