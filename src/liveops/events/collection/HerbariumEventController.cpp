/*
 * Counts the beads of the listed colours and registers the collection as a live event. The
 * controller passes its data and a goal reward of its own kind to the base class, and reads its
 * settings from the authored configuration. `WorthOf` is the test by which the counter in the
 * header values a tile.
 */
#include "liveops/events/collection/HerbariumEventController.h"

#include <algorithm>

#include "board/model/components/MatchingProperties.h"
#include "board/model/kinds/ColoredBead.h"
#include "foundation/base/Authored.h"
#include "kit/ValueType.h"
#include "liveops/events/collection/ShownItems.h"

namespace Collection {

namespace {

const LiveEvent<HerbariumEventMetaData, HerbariumEventController> herbarium(
    "Zoror3.LiveOps.Herbarium.Data.HerbariumEventMetaData", "Zoror3.LiveOps.Herbarium.Game.HerbariumEventRoot");
const Named<SettingsConfigurer<HerbariumSettings>, AuthoredConfiguration> namedHerbariumSettings(
    "HerbariumEventConfigurer");

struct HerbariumGoalReward : ShownItems<HerbariumGoalReward> {
    using ShownItems::ShownItems;
};
const Named<HerbariumGoalReward, Reward> namedHerbariumGoalReward("HerbariumGoalReward");

}  // namespace

HerbariumEventController::HerbariumEventController(const HerbariumEventMetaData& data)
    : HerbariumCandyLiveOpsEventControllerBase(data, std::make_unique<HerbariumGoalReward>()),
      settings(Authored<HerbariumSettings>()) {}

// Gives 1 or 0: the number of matches is only compared with zero, so a colour listed twice does
// not count double.
int HerbariumEventController::WorthOf(const Tile& tile) const {
    // Any tile that is not a `ColoredBead` gets a null colour here and is worth nothing, even if
    // it has a colour component.
    const auto color = As<ColoredBead>(tile) ? tile.componentCache.colorComponent : nullptr;
    return color && std::ranges::count(settings.collectableColoredBeads, color->color) > 0;
}

void HerbariumSettings::Describe(Fields& field) { field("collectableColoredBeads", collectableColoredBeads); }

}  // namespace Collection
