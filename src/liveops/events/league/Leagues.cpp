#include "liveops/events/league/ObjectiveLeagueEventController.h"

// The leagues that there are.
namespace ObjectiveLeague {

namespace {

// Each has a kind of its own, or win popups would add them up. The rules have credited them by then.
template <class Kind>
struct ShownPoints : RewardKind<Kind> {
    void Apply() override {}
};
struct DevodOvozivReward : ShownPoints<DevodOvozivReward> {};
struct VivivuviZoveReward : ShownPoints<VivivuviZoveReward> {};
struct DizudaRiroReward : ShownPoints<DizudaRiroReward> {};

template <class Kind>
std::unique_ptr<Reward> Make() {
    return std::make_unique<Kind>();
}

constexpr LeagueLook fierySprint{.name = "DevodOvoziv",
                                 .folder = "liveops/fierysprint",
                                 .buttonPlace = MainMenuButtonsSettings::DevodOvoziv,
                                 .makeCount = CountExplosives,
                                 .makeReward = Make<DevodOvozivReward>};
constexpr LeagueLook electricShow{.name = "VivivuviZove",
                                  .folder = "liveops/electricshow",
                                  .buttonPlace = MainMenuButtonsSettings::VivivuviZove,
                                  .makeCount = CountRainbowHits,
                                  .makeReward = Make<VivivuviZoveReward>};
constexpr LeagueLook bumperCrop{.name = "DizudaRiro",
                                .folder = "liveops/bumpercrop",
                                .buttonPlace = MainMenuButtonsSettings::DizudaRiro,
                                .makeCount = CountCrop,
                                .makeReward = Make<DizudaRiroReward>};

template <const LeagueLook& look>
struct DataOf : ObjectiveLeagueEventMetaData {
    const LeagueLook& Look() const override { return look; }
};

template <const LeagueLook& look>
using LeagueEvent = LiveEvent<DataOf<look>, ObjectiveLeagueEventController>;

const LeagueEvent<fierySprint> fierySprintEvent(
    "Zoror3.LiveOps.ObjectiveLeague.DevodOvoziv.Data.DevodOvozivEventMetaData",
    "Zoror3.LiveOps.ObjectiveLeague.DevodOvoziv.Game.DevodOvozivEventRoot");
const LeagueEvent<electricShow> electricShowEvent(
    "Zoror3.LiveOps.ObjectiveLeague.VivivuviZove.Data.VivivuviZoveEventMetaData",
    "Zoror3.LiveOps.ObjectiveLeague.VivivuviZove.Game.VivivuviZoveEventRoot");
const LeagueEvent<bumperCrop> bumperCropEvent("Zoror3.LiveOps.ObjectiveLeague.DizudaRiro.Data.DizudaRiroEventMetaData",
                                              "Zoror3.LiveOps.ObjectiveLeague.DizudaRiro.Game.DizudaRiroEventRoot");

}  // namespace

}  // namespace ObjectiveLeague
