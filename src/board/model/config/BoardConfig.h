#pragma once

#include <optional>
#include <string>
#include <vector>

#include "board/model/config/BoardSpecificConfigs.h"
#include "board/model/config/CellConfig.h"
#include "board/model/config/LevelConfig.h"

// A reward as levels hold it. The economy knows what the kinds are worth.
struct RewardData {
    void Describe(Fields& field);

    std::string kind;
    int count = 0;  // coins, or minutes for a reward that lasts for a while
};

struct ChallengeLevelConfig {
    void Describe(Fields& field);
    std::vector<RewardData> GetRewards() const;

    int challengeMoveCount = 0;  // 0 for a level without a challenge
    RewardData infiniteLifeReward{"InfiniteLifeReward", 15};
    RewardData coinReward{"CoinReward", 300};
    RewardData infiniteDoubleBombBoosterReward1{"InfiniteDoubleBombBoosterReward", 15};
};

// A buried artifact, which is twice as long as it is wide. It extends from the square `index` to the right or
// downwards.
struct StatueConfig {
    void Describe(Fields& field);
    IntVector2 Footprint() const { return horizontal ? IntVector2{2 * size, size} : IntVector2{size, 2 * size}; }

    int index = 0;
    int size = 1;
    bool horizontal = false;
};

struct MushroomConfig {
    void Describe(Fields& field);

    int index = 0;
};

// A level: its board, square by square, and its rules. Every file in assets/levels holds one. Squares are named by
// their index, row by row from the top left; -1 is none.
class BoardConfig {
  public:
    void Describe(Fields& field);

    int Width() const { return boardWidth; }
    int Height() const { return boardWidth > 0 ? static_cast<int>(cells.size()) / boardWidth : 0; }
    int IndexOf(IntVector2 position) const { return position.x + position.y * boardWidth; }
    IntVector2 PositionOf(int cellIndex) const { return {cellIndex % boardWidth, cellIndex / boardWidth}; }
    bool IsOnBoard(int cellIndex) const { return cellIndex >= 0 && cellIndex < Width() * Height(); }
    bool IsOnBoard(IntVector2 position) const {
        return position.x >= 0 && position.y >= 0 && position.x < Width() && position.y < Height();
    }

    // The number of moves in this play: that of the challenge if it is active, otherwise the one from the server, if
    // any, and otherwise the level's own.
    int GetLevelMaxMove() const;

    // To be called before each play, since the level may now be played by another feature, which has neither the
    // server's moves nor a challenge.
    void ForgetLastPlay() {
        serverMaxMove.reset();
        isChallengeLevelActive = false;
    }

    // A level can be played as a challenge once. The challenge counts as played from the player's first move on.
    bool HasChallengeLevel() const;
    void TrySetChallengeLevelActive() { isChallengeLevelActive = HasChallengeLevel(); }
    bool IsChallengeLevelActive() const { return isChallengeLevelActive; }
    void SetChallengeLevelPlayed();

    // Replaces the board with boardWidth x boardHeight new squares. They all get the ground of the old first square.
    void RecreateBoard();

    LevelConfig levelConfig;
    ChallengeLevelConfig challengeLevelConfig;
    int boardWidth = 10;
    int boardHeight = 1;  // only for RecreateBoard; Height() is the actual number of rows
    int v0 = 0;           // has no effect
    std::vector<StatueConfig> statues;
    std::vector<StatueConfig> statuesWithRocket;
    std::vector<VacuumCleanerBoardSpecificConfig> vacuumCleanerBoardSpecificConfigs;
    std::vector<TableClothBoardSpecificConfig> tableClothBoardSpecificConfigs;
    int TEMPORARY_InBoardGasCylinderStartCountdown = 0;  // of all cylinders that the level places
    int generationGasCylinderStartCountdown = 0;         // of cylinders that come during play
    int generationEightBallStartCounter = 0;
    std::vector<GasCylinderBoardSpecificConfig> gasCylinderBoardSpecificConfigs;
    std::vector<GrassSackBoardSpecificConfig> grassSackBoardSpecificConfigs;
    std::vector<CatPathCellBoardSpecificConfig> catPathBoardSpecificConfigs;
    std::vector<HosePathBoardSpecificConfig> hosePathBoardSpecificConfigs;
    std::vector<StitchBoxBoardSpecificConfig> stitchBoxBoardSpecificConfigs;
    std::vector<TileSourceCreatorSpecificConfig> tileSourceCreatorSpecificConfigs;
    std::vector<BalloonBoardSpecificConfig> balloonBoardSpecificConfigs;
    std::vector<MushroomConfig> mushrooms;
    std::vector<EightBallBoardSpecificConfig> eightBallBoardSpecificConfigs;
    std::vector<LemonadeTrayBoardSpecificConfig> lemonadeTrayBoardSpecificConfigs;
    std::vector<BlanketBoardSpecificConfig> blanketBoardSpecificConfigs;
    std::vector<VaseBoardSpecificConfig> vaseBoardSpecificConfigs;
    std::vector<CellConfig> cells;

    // Not part of the file.
    std::string name;                  // that of the file; stored keys contain it, so never rename a published level
    std::optional<int> serverMaxMove;  // set anew for each play

  private:
    bool isChallengeLevelActive = false;
};
