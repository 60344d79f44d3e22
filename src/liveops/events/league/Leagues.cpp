/*
 * Defines the three league events, each by one constant LeagueLook. The look is the template
 * argument of DataOf, so every league gets its own metadata type, whose Look() leads back to that
 * constant. LiveEvent pairs this type with the controller that all leagues share, which takes the
 * stored name, the template folder and the counter of points from the look.
 */
#include "liveops/events/league/ObjectiveLeagueEventController.h"

// All leagues.
namespace ObjectiveLeague {

namespace {

// Only for showing points in the win popup: the league has credited them already. Each league has its own kind, or the
// popup would add them up.
template <class Kind>
struct ShownPoints : RewardKind<Kind> {
    void Apply() override {}
};
struct DevodOvozivReward : ShownPoints<DevodOvozivReward> {};
struct VivivuviZoveReward : ShownPoints<VivivuviZoveReward> {};
struct DizudaRiroReward : ShownPoints<DizudaRiroReward> {};

// LeagueLook holds plain function pointers, so each kind of reward needs a function of its own
// with the same signature.
template <class Kind>
std::unique_ptr<Reward> Make() {
    return std::make_unique<Kind>();
}

// The name becomes part of the stored keys, and the developer commands look for it too. With
// another name, a player's progress would stay behind under the old keys.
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

// The parameter is a reference, so a look must be an object with static storage, as the constants
// above are.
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
