/*
 * Leads the player into the lobby of the treasure dig and out of it again. Stored flags carry the
 * course from one call to the next: hasOpenedLobbyBefore decides between the invitation and the
 * lobby, while isLeavingWarningShown and isLastChanceShown take TryLeave from the warning to the
 * final leave.
 */
#include "liveops/events/treasuredig/GnomeTreasureEventController.h"

#include "foundation/base/AssetReader.h"
#include "liveops/events/common/SendOnce.h"
#include "liveops/events/treasuredig/State_GnomeTreasureLobby.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace TreasureDig {

namespace {

const LiveEvent<GnomeTreasureEventMetaData, GnomeTreasureEventController> treasureDig(
    "Zoror3.LiveOps.GnomeTreasure.Data.GnomeTreasureEventMetaData",
    "Zoror3.LiveOps.GnomeTreasure.Game.GnomeTreasureEventRoot");

ExternalTutorialSettings TutorialOfLobby() {
    const auto settings = Load<ExternalTutorialSettings>("liveops/treasuredig/Tutorial");
    return settings ? *settings : ExternalTutorialSettings();
}

}  // namespace

GnomeTreasureEventController::GnomeTreasureEventController(const GnomeTreasureEventMetaData& data)
    : data(data), tutorials(TutorialOfLobby()) {
    SendOnce(stored.id + "GnomeTreasureAnalytics_Is_First_Time_Event_Activation_Analytics_Sent",
             Fact("GnomeTreasure:EventActivation"));
    // If the last chance was shown before the end, the device's clock ran ahead then, and the player gets it again.
    for (const PersistentBool* shown : {&stored.isLeavingWarningShown, &stored.isLastChanceShown})
        if (!data.IsOver() && shown->Get()) shown->Set(false);
}

// Works without a controller, so it builds its own profiler from the data. The second argument is
// true while usable pickaxes are left and the last chance is not yet marked as shown.
Standing GnomeTreasureEventController::StandingOf(const GnomeTreasureEventMetaData& data) {
    return StandingOfMiniGame(
        data, GnomeTreasureMainHandler::HasPickaxesToUse(data) && !GnomeTreasureProfiler(data).isLastChanceShown.Get());
}

// --- The way in

void GnomeTreasureEventController::OnButtonClick() {
    if (data.IsOver() || stored.hasOpenedLobbyBefore.Get())
        OpenLobby({});
    else
        intro.Open();
}

void GnomeTreasureEventController::ShowIntro(MenuTurn turn) {
    if (data.IsOver()) return;
    const auto setUp = [this, turn](Popup_MiniGameInvitation& popup) {
        popup.Setup(data, {*this, [this] { OpenLobby({}); }});
        // The turn ends once the popup is set up, not when the player closes it.
        turn.End();
    };
    OpenPopupAsync<Popup_MiniGameInvitation>("liveops/treasuredig/Popup_GnomeTreasureIntro", {*this, setUp});
}

void GnomeTreasureEventController::OpenLobby(MenuTurn turn) { lobby.Open(std::move(turn)); }
Ptr<State_GnomeTreasureLobby> GnomeTreasureEventController::Lobby() const { return lobby.Shown(); }

void GnomeTreasureEventController::SetUpLobby(State_GnomeTreasureLobby& opened) {
    // Reports the joining at the first opening only. Once the flag is set, OnButtonClick goes
    // straight to the lobby.
    if (!stored.hasOpenedLobbyBefore.Get()) {
        AnalyticsManager::SendEvent(Fact("GnomeTreasure:JoinEvent:"));
        stored.hasOpenedLobbyBefore.Set(true);
    }
    opened.Setup(*this);
}

void GnomeTreasureEventController::OnLobbySeen() { Lobby()->PlayStartTransition(); }

void GnomeTreasureEventController::ShowTutorial() {
    if (stored.isTutorialShown.Get()) return;
    // hasHints was read when the controller was built, so setting the flag here does not turn
    // hints on for this controller.
    stored.isTutorialShown.Set(true);
    tutorials.TryStartTutorials();
}

// --- The way out

bool GnomeTreasureEventController::IsLastChance() const {
    return data.hasLastChance && data.IsOver() && !stored.isLastChanceShown.Get() &&
           GnomeTreasureMainHandler::HasPickaxesToUse(data);
}

bool GnomeTreasureEventController::TryLeave() {
    if (!IsLastChance()) return true;
    // Read before either flag changes. In the last chance, the first call marks the warning and
    // returns false. The second marks the last chance as shown and returns true, and from then on
    // IsLastChance is false.
    const bool isWarned = stored.isLeavingWarningShown.Get();
    (isWarned ? stored.isLastChanceShown : stored.isLeavingWarningShown).Set(true);
    return isWarned;
}

}  // namespace TreasureDig
