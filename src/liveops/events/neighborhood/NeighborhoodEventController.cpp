/*
 * Registers the event with its data and controller types, and opens its intro popup. The event
 * counts as playing once the required level is reached. The popup loads asynchronously, so its
 * setup and its answers to the player are passed along as callbacks.
 */
#include "liveops/events/neighborhood/NeighborhoodEventController.h"

#include "liveops/events/neighborhood/Popup_NeighborhoodIntro.h"
#include "ui/menu/NeighborhoodChallengeEntrance.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace Neighborhood {

namespace {

const LiveEvent<NeighborhoodEventMetaData, NeighborhoodEventController> neighborhood(
    "Zoror3.LiveOps.Neighborhood.Data.NeighborhoodEventMetaData",
    "Zoror3.LiveOps.Neighborhood.Game.NeighborhoodEventRoot", {.claimed = Claimed::Never});

}  // namespace

Standing NeighborhoodEventController::StandingOf(const NeighborhoodEventMetaData& data) {
    return data.IsLevelReached() ? Standing::Playing : Standing::NotYet;
}

// If the player closes the popup, the menu's other tasks go on. If he plays, he leaves the menu.
void NeighborhoodEventController::Show(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_NeighborhoodIntro& popup) {
        const auto play = [turn, &popup] {
            // The turn has to end before the popup closes, as the close handler below calls GoOn,
            // which would let the menu's other tasks run.
            turn.End();
            popup.Close();
            TryToEnterNeighborhoodChallenge();
        };
        popup.Setup(data.presentationConfig.introPopupDescriptionText, {*this, play});
        popup.OnCloseEvent.Add({*this, [turn] { turn.GoOn(); }});
    };
    OpenPopupAsync<Popup_NeighborhoodIntro>("liveops/neighborhood/Popup_NeighborhoodIntro", {*this, setUp});
}

}  // namespace Neighborhood
