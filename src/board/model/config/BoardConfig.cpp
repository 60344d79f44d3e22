/*
 * Describes a level's fields under their stored names and answers the questions about a play that
 * depend on more than one of them. The move limit and the challenge state work together:
 * HasChallengeLevel combines the level's challenge count with a persistent flag,
 * TrySetChallengeLevelActive copies the answer into isChallengeLevelActive, and GetLevelMaxMove
 * reads that member. The persistent flag outlives the object, while isChallengeLevelActive and
 * serverMaxMove last only until ForgetLastPlay.
 */
#include "board/model/config/BoardConfig.h"

#include <algorithm>

#include "foundation/base/PersistentTypes.h"
#include "kit/ValueType.h"

namespace {

// Builds a new handle on each call, so the reader and the writer below meet only through the key.
// A level named "12" uses "ChallengeLevelPlayed_12", and two levels with the same name would share
// the flag.
PersistentBool IsChallengeLevelPlayed(const BoardConfig& level) {
    return PersistentBool("ChallengeLevelPlayed_" + level.name);
}

}  // namespace

void RewardData::Describe(Fields& field) {
    field("kind", kind);
    field("count", count);
}

void ChallengeLevelConfig::Describe(Fields& field) {
    field("challengeMoveCount", challengeMoveCount);
    field("infiniteLifeReward", infiniteLifeReward);
    field("coinReward", coinReward);
    field("infiniteDoubleBombBoosterReward1", infiniteDoubleBombBoosterReward1);
}

std::vector<RewardData> ChallengeLevelConfig::GetRewards() const {
    return {infiniteLifeReward, coinReward, infiniteDoubleBombBoosterReward1};
}

void StatueConfig::Describe(Fields& field) {
    field("index", index);
    field("size", size);
    field("horizontal", horizontal);
}

void MushroomConfig::Describe(Fields& field) { field("index", index); }

void CellConfig::Describe(Fields& field) {
    field("itemsArr", itemsArr);
    field("cItemsArr", cItemsArr);
    field("haveBoat", haveBoat);
    field("riverExitIndex", riverExitIndex);
    field("portalExitIndex", portalExitIndex);
}

void BoardConfig::Describe(Fields& field) {
    field("levelConfig", levelConfig);
    field("challengeLevelConfig", challengeLevelConfig);
    field("boardWidth", boardWidth);
    field("boardHeight", boardHeight);
    field("v0", v0);
    field("statues", statues);
    field("statuesWithRocket", statuesWithRocket);
    // The list is also known by the older key given in `formerly`; dropping that would cut off
    // levels that still use it.
    field("vacuumCleanerBoardSpecificConfigs", vacuumCleanerBoardSpecificConfigs,
          {.formerly = {"vacuumCleanerDynamicConfigs"}});
    field("tableClothBoardSpecificConfigs", tableClothBoardSpecificConfigs, {.formerly = {"tableClothBoardConfigs"}});
    field("TEMPORARY_InBoardGasCylinderStartCountdown", TEMPORARY_InBoardGasCylinderStartCountdown);
    field("generationGasCylinderStartCountdown", generationGasCylinderStartCountdown);
    field("generationEightBallStartCounter", generationEightBallStartCounter);
    field("gasCylinderBoardSpecificConfigs", gasCylinderBoardSpecificConfigs,
          {.formerly = {"gasCylinderDynamicConfigs"}});
    field("grassSackBoardSpecificConfigs", grassSackBoardSpecificConfigs);
    field("catPathBoardSpecificConfigs", catPathBoardSpecificConfigs);
    field("hosePathBoardSpecificConfigs", hosePathBoardSpecificConfigs);
    field("stitchBoxBoardSpecificConfigs", stitchBoxBoardSpecificConfigs);
    field("tileSourceCreatorSpecificConfigs", tileSourceCreatorSpecificConfigs);
    field("balloonBoardSpecificConfigs", balloonBoardSpecificConfigs);
    field("mushrooms", mushrooms);
    field("eightBallBoardSpecificConfigs", eightBallBoardSpecificConfigs);
    field("lemonadeTrayBoardSpecificConfigs", lemonadeTrayBoardSpecificConfigs);
    field("blanketBoardSpecificConfigs", blanketBoardSpecificConfigs);
    field("vaseBoardSpecificConfigs", vaseBoardSpecificConfigs);
    field("cells", cells);
}

// With a challenge count of 20, a server value of 25 and 30 in the level, this gives 20 while the
// challenge is active, 25 once it is not, and 30 after ForgetLastPlay.
int BoardConfig::GetLevelMaxMove() const {
    if (isChallengeLevelActive) return challengeLevelConfig.challengeMoveCount;
    return serverMaxMove.value_or(levelConfig.maxMove);
}

// The count is tested first, so a level without a challenge never touches the persistent flag.
bool BoardConfig::HasChallengeLevel() const {
    return challengeLevelConfig.challengeMoveCount >= 1 && !IsChallengeLevelPlayed(*this).Get();
}

// Besides storing the flag, this ends the active state at once. From then on GetLevelMaxMove no
// longer returns the challenge's count, so a caller that still needs it must read it beforehand.
void BoardConfig::SetChallengeLevelPlayed() {
    IsChallengeLevelPlayed(*this).Set(true);
    isChallengeLevelActive = false;
}

void BoardConfig::RecreateBoard() {
    CellConfig fresh;
    // The ground is copied before assign discards the old squares. Only the first entry of
    // cItemsArr survives; the other fields of the new squares have their defaults. With no old
    // square, or one without ground, the new squares have none either.
    if (!cells.empty() && !cells.front().cItemsArr.empty()) fresh.cItemsArr = {cells.front().cItemsArr.front()};
    // Negative dimensions count as 0: -3 x 4 gives an empty board, where a negative product would
    // turn into a huge size in the cast below.
    const int size = std::max(boardWidth, 0) * std::max(boardHeight, 0);
    cells.assign(static_cast<std::size_t>(size), fresh);
}
