#pragma once

#include "liveops/events/common/minigame/MiniGameMove.h"
#include "liveops/events/treasuredig/GnomeTreasureGridHandler.h"
#include "liveops/events/treasuredig/GnomeTreasureProfiler.h"

namespace TreasureDig {

// What the lobby plays after a hit, or after all tiles were opened at once:
//
//  - The tile breaks, and the counter shows `left`.
//  - The gems that are now uncovered are taken out.
//  - With a `win`, the other tiles open, the prizes are handed over, and the next board comes.
//
// After that, the lobby shows the stored state.
struct GnomeTreasureMove : MiniGameMove {
    int tile = -1;               // -1: all of them
    std::vector<int> gems = {};  // by their ids
};

// The rules: a pickaxe breaks a tile. Once all gems of a board are uncovered, the player gets the rewards of its step.
class GnomeTreasureMainHandler : public Living {
  public:
    explicit GnomeTreasureMainHandler(const GnomeTreasureEventMetaData& data);

    GnomeTreasureStorageData Stored() const { return stored.state.Get(); }
    bool IsFinished() const { return IsFinished(boards, Stored()); }
    static bool HasPickaxesToUse(const GnomeTreasureEventMetaData& data);

    int StepCount() const;
    int GetMaxColumnCount() const;             // of the last board
    GnomeTreasureGridHandler GetGrid() const;  // of the current one; without tiles once all is dug out
    float GetHintDelay() const { return boards.hintDelay; }

    GnomeTreasureMove Hit(int tile);
    // Opens the whole board for free. This is for a player who has a pickaxe for each tile of this and all later
    // boards, and has not begun this one.
    GnomeTreasureMove RevealAll();
    bool IsRevealAllAvailable() const;
    bool HasMaxPickaxes() const;

    void AddPickaxes(int pickaxes) const;

    void Debug_Reset() const;
    void Debug_SetPickaxeCount(int pickaxes) const;
    void Debug_SelectVariant(int variant) const;
    void Debug_SetCurrentStep(int step) const;

  private:
    static bool IsFinished(const GnomeTreasureBoards& boards, const GnomeTreasureStorageData& state);
    void Prepare() const;
    const std::vector<GnomeTreasureBoardData>& BoardsOf(const GnomeTreasureStorageData& state) const;
    GnomeTreasureGridHandler GridOf(const GnomeTreasureStorageData& state) const;
    int GetTotalRemainingTilesAcrossAllSteps(const GnomeTreasureStorageData& state) const;
    void TakeGems(GnomeTreasureStorageData& state, GnomeTreasureMove& move) const;
    void Store(const GnomeTreasureStorageData& state, const GnomeTreasureMove& move) const;

    const GnomeTreasureEventMetaData& data;
    const GnomeTreasureProfiler stored{data};
    const GnomeTreasureBoards boards;
};

}  // namespace TreasureDig
