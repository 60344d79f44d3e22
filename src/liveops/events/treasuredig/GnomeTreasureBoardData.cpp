/*
 * Names the fields of the board settings and checks that the boards can be played. Check throws at
 * the first problem that it meets, so one run reports one problem.
 */
#include "liveops/events/treasuredig/GnomeTreasureBoardData.h"

#include <fmt/format.h>
#include <stdexcept>

#include "foundation/base/Authored.h"
#include "kit/ValueType.h"
#include "liveops/events/treasuredig/GnomeTreasureGridHandler.h"

namespace TreasureDig {

const Named<SettingsConfigurer<GnomeTreasureBoards>, AuthoredConfiguration> named("GnomeTreasureMainHandlerConfigurer");

void GnomeTreasureBoards::Check(std::size_t rewardedSteps) const {
    if (gameVariantsDatas.empty())
        throw std::invalid_argument("field 'gameVariantsDatas' of configurations/GnomeTreasure is empty");
    for (const GnomeTreasureGameVariantData& variant : gameVariantsDatas) {
        // Fewer boards than rewards are accepted, more are not: with 4 rewards, 4 boards pass and
        // 5 throw.
        if (variant.stepsBoardDatas.empty() || variant.stepsBoardDatas.size() > rewardedSteps)
            throw std::invalid_argument(fmt::format(
                "a variant in field 'gameVariantsDatas' of configurations/GnomeTreasure has {} boards, but the "
                "event's field 'stepsRewards' has {} rewards",
                variant.stepsBoardDatas.size(), rewardedSteps));
        // On an untouched grid, a gem counts as uncovered just when none of its tiles lies on the
        // board. So a board without gems fails, while one gem that covers a tile is enough to
        // pass. The size is tested first, so that no grid is built from a size below 1.
        for (const GnomeTreasureBoardData& board : variant.stepsBoardDatas)
            if (board.gridSize < 1 || GnomeTreasureGridHandler(board, {}).IsAllGemsUncovered())
                throw std::invalid_argument(
                    "a board in field 'gameVariantsDatas' of configurations/GnomeTreasure has no gems below its tiles");
    }
}

void GnomeTreasureGemData::Describe(Fields& field) {
    field("gemSize", gemSize);
    field("gemOrigin", gemOrigin);
    field("gemMolde", gemMolde);
}

void GnomeTreasureBoardData::Describe(Fields& field) {
    field("gridSize", gridSize);
    field("gems", gems);
}

void GnomeTreasureGameVariantData::Describe(Fields& field) { field("stepsBoardDatas", stepsBoardDatas); }

void GnomeTreasureBoards::Describe(Fields& field) {
    field("gameVariantsDatas", gameVariantsDatas);
    field("hintDelay", hintDelay);
}

}  // namespace TreasureDig
