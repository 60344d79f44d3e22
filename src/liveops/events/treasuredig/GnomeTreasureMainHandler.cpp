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

void BeginStep(GnomeTreasureStorageData& dig, int step) {
    dig.CurrentStepIndex = step;
    dig.BrokenTileIndices.clear();
    dig.RetrievedGemIds.clear();
}

}  // namespace

GnomeTreasureMainHandler::GnomeTreasureMainHandler(const GnomeTreasureEventMetaData& data)
    : data(data), boards(Authored<GnomeTreasureBoards>()) {
    boards.Check(data.stepsRewards.size());
    Repair();
}

// Gives a new player his boards and his first pickaxes. If newer data lack the player's boards, he goes on with others
// at the same step, because he has already had the rewards before it. And if all gems of the current board are
// uncovered, this ends the board.
void GnomeTreasureMainHandler::Repair() const {
    GnomeTreasureStorageData dig = Stored();
    const int variants = static_cast<int>(boards.gameVariantsDatas.size());
    const bool isNew = !dig.IsVariantSelected;
    if (isNew || dig.SelectedVariantIndex < 0 || dig.SelectedVariantIndex >= variants) {
        dig.IsVariantSelected = true;
        dig.SelectedVariantIndex = static_cast<int>(Random::Shared().Index(variants));
        BeginStep(dig, isNew ? 0 : dig.CurrentStepIndex);
        if (isNew) dig.PickaxeCount = Changed(dig.PickaxeCount, std::max(data.startingPickaxeCount, 0));
    }
    dig.CurrentStepIndex = std::max(dig.CurrentStepIndex, 0);
    const GnomeTreasureGridHandler grid = GridOf(dig);
    std::erase_if(dig.RetrievedGemIds, [&grid](int gemId) {
        return gemId < 0 || gemId >= static_cast<int>(grid.Gems().size()) || !grid.IsGemUncovered(gemId);
    });
    GnomeTreasureMove move;
    if (!IsFinished(boards, dig)) TakeGems(dig, move);
    Store(dig, move);
}

bool GnomeTreasureMainHandler::IsFinished(const GnomeTreasureBoards& boards, const GnomeTreasureStorageData& dig) {
    const auto variant = static_cast<std::size_t>(dig.SelectedVariantIndex);
    return dig.IsVariantSelected && variant < boards.gameVariantsDatas.size() &&
           dig.CurrentStepIndex >= static_cast<int>(boards.gameVariantsDatas[variant].stepsBoardDatas.size());
}

bool GnomeTreasureMainHandler::HasPickaxesToUse(const GnomeTreasureEventMetaData& data) {
    const GnomeTreasureStorageData dig = GnomeTreasureProfiler(data).dig.Get();
    return dig.PickaxeCount > 0 && !IsFinished(Authored<GnomeTreasureBoards>(), dig);
}

const std::vector<GnomeTreasureBoardData>& GnomeTreasureMainHandler::BoardsOf(
    const GnomeTreasureStorageData& dig) const {
    return boards.gameVariantsDatas.at(dig.SelectedVariantIndex).stepsBoardDatas;
}

int GnomeTreasureMainHandler::StepCount() const { return static_cast<int>(BoardsOf(Stored()).size()); }
int GnomeTreasureMainHandler::GetMaxColumnCount() const { return BoardsOf(Stored()).back().gridSize; }

GnomeTreasureGridHandler GnomeTreasureMainHandler::GetGrid() const { return GridOf(Stored()); }

GnomeTreasureGridHandler GnomeTreasureMainHandler::GridOf(const GnomeTreasureStorageData& dig) const {
    if (IsFinished(boards, dig)) return {};
    return {BoardsOf(dig).at(dig.CurrentStepIndex), dig.BrokenTileIndices};
}

GnomeTreasureMove GnomeTreasureMainHandler::Hit(int tile) {
    GnomeTreasureStorageData dig = Stored();
    GnomeTreasureMove move{{.left = dig.PickaxeCount}, tile};
    if (!GridOf(dig).CanBreakTile(tile)) return move;
    if (dig.PickaxeCount < 1) {
        move.answer = MiniGameMove::Answer::NothingLeft;
        return move;
    }
    move.answer = MiniGameMove::Answer::Done;
    move.left = --dig.PickaxeCount;
    dig.BrokenTileIndices.push_back(tile);
    TakeGems(dig, move);
    Store(dig, move);
    return move;
}

GnomeTreasureMove GnomeTreasureMainHandler::RevealAll() {
    GnomeTreasureStorageData dig = Stored();
    GnomeTreasureMove move{{.left = dig.PickaxeCount}};
    if (!IsRevealAllAvailable()) return move;
    move.answer = MiniGameMove::Answer::Done;
    for (int tile = 0; tile < GridOf(dig).GetTotalCells(); ++tile) dig.BrokenTileIndices.push_back(tile);
    TakeGems(dig, move);
    Store(dig, move);
    return move;
}

// If gems overlap, one tile can uncover several of them. The last gem ends the step.
void GnomeTreasureMainHandler::TakeGems(GnomeTreasureStorageData& dig, GnomeTreasureMove& move) const {
    const GnomeTreasureGridHandler grid = GridOf(dig);
    for (const GnomeTreasureGridHandler::GemPlacement& gem : grid.Gems())
        if (grid.IsGemUncovered(gem.GemId) &&
            std::ranges::find(dig.RetrievedGemIds, gem.GemId) == dig.RetrievedGemIds.end()) {
            dig.RetrievedGemIds.push_back(gem.GemId);
            move.gems.push_back(gem.GemId);
        }
    if (!grid.IsAllGemsUncovered()) return;
    RewardList prizes = data.stepsRewards.at(dig.CurrentStepIndex).GetRewards();
    dig.PickaxeCount = Changed(dig.PickaxeCount, CountOf<GnomeTreasurePickaxeReward>(prizes));
    BeginStep(dig, dig.CurrentStepIndex + 1);
    move.win = {dig.CurrentStepIndex, std::move(prizes)};
}

void GnomeTreasureMainHandler::Store(const GnomeTreasureStorageData& dig, const GnomeTreasureMove& move) const {
    if (!move.win) return stored.dig.Set(dig);
    const ResourcePlace from({"GnomeTreasure"});
    GiveWin(*move.win, stored.dig.To(dig));
    AnalyticsManager::SendEvent(Fact("GnomeTreasure:StepAdvanced"));
}

int GnomeTreasureMainHandler::GetTotalRemainingTilesAcrossAllSteps(const GnomeTreasureStorageData& dig) const {
    int tiles = GridOf(dig).GetRemainingTileCount();
    const std::vector<GnomeTreasureBoardData>& steps = BoardsOf(dig);
    for (std::size_t step = dig.CurrentStepIndex + 1; step < steps.size(); ++step)
        tiles += steps[step].gridSize * steps[step].gridSize;
    return tiles;
}

bool GnomeTreasureMainHandler::HasMaxPickaxes() const {
    const GnomeTreasureStorageData dig = Stored();
    return dig.PickaxeCount >= GetTotalRemainingTilesAcrossAllSteps(dig);
}

bool GnomeTreasureMainHandler::IsRevealAllAvailable() const {
    return !IsFinished() && HasMaxPickaxes() && Stored().BrokenTileIndices.empty();
}

void GnomeTreasureMainHandler::AddPickaxes(int pickaxes) const {
    GnomeTreasureStorageData dig = Stored();
    dig.PickaxeCount = Changed(dig.PickaxeCount, pickaxes);
    stored.dig.Set(dig);
}

void GnomeTreasureMainHandler::Debug_SetPickaxeCount(int pickaxes) const {
    AddPickaxes(std::max(pickaxes, 0) - Stored().PickaxeCount);
}

// The player keeps his pickaxes, and gets the first ones again.
void GnomeTreasureMainHandler::Debug_Reset() const {
    stored.dig.Set({.PickaxeCount = Stored().PickaxeCount});
    Repair();
}

void GnomeTreasureMainHandler::Debug_SelectVariant(int variant) const {
    stored.dig.Set({.IsVariantSelected = true, .SelectedVariantIndex = variant, .PickaxeCount = Stored().PickaxeCount});
    Repair();
}

void GnomeTreasureMainHandler::Debug_SetCurrentStep(int step) const {
    GnomeTreasureStorageData dig = Stored();
    BeginStep(dig, step);
    stored.dig.Set(dig);
    Repair();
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
