#include "liveops/events/pursuit/MissionPursuitController.h"

#include "liveops/core/Leaderboards.h"
#include "liveops/events/pursuit/MissionPursuitPopups.h"
#include "liveops/events/pursuit/Popup_MissionPursuitLobby.h"
#include "server/ITimeManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace MissionPursuit {

namespace {

const LiveEvent<MissionPursuitMetaData, MissionPursuitController> missionPursuit(
    "Zoror3.LiveOps.MissionPursuit.Data.MissionPursuitMetaData",
    "Zoror3.LiveOps.MissionPursuit.Game.MissionPursuitEventRoot");

// Whether the final rank may still bring a prize. It may even if the player comes back after the event was closed, but
// after a few weeks the server may no longer have the board.
bool IsRankOpen(const MissionPursuitMetaData& data, const MissionPursuitProfiler& stored) {
    constexpr std::int64_t FourWeeks = 28 * 24 * 3600;
    const bool isLongOver = IsTimeSure() && ServerTime().GetCurrentServerUnixTime() > data.endTime + FourWeeks;
    return !data.leaderboard.sections.empty() && !isLongOver && !stored.leaderboard.Get().isCompleted;
}

bool IsRankOwed(const MissionPursuitMetaData& data, const MissionPursuitProfiler& stored) {
    return stored.HasBadges() && IsRankOpen(data, stored);
}

}  // namespace

// A new phone has no stored badges, but the server may know some. So after the end it has to be asked.
Standing MissionPursuitController::StandingOf(const MissionPursuitMetaData& data) {
    const MissionPursuitProfiler stored(data);
    const bool mustAskServer = data.HasEnded() && !stored.isPlaceKnown.When(true).Get();
    return (stored.HasBadges() || mustAskServer) && IsRankOpen(data, stored) ? Standing::Owed : Standing::Playing;
}

// After the end there is no button for players without badges, though the server may still be asked for some.
void MissionPursuitController::PlaceButton() {
    const bool isWanted = !lobby.data.HasEnded() || lobby.stored.HasBadges();
    if (!isWanted) return button.reset();
    if (button) return;
    button.emplace(MainMenuButtonsSettings::DoubleCoin, "liveops/pursuit/MainMenuButton",
                   Question<TimeSpan>(*this, &Event::GetRemainedTime), Delegate<>(*this, &Event::OpenPopup),
                   Question<bool>(*this, &Event::HasNews));
}

TimeSpan MissionPursuitController::GetRemainedTime() const {
    if (!lobby.IsMainFinished()) return lobby.clock.PlayLeft();
    return lobby.data.HasEnded() ? TimeSpan() : lobby.clock.Left(lobby.data.endTime);
}

bool MissionPursuitController::HasNews() const {
    if (lobby.IsMainFinished()) return IsRankOwed(lobby.data, lobby.stored);
    const Ptr<MissionViewable> daily = specialMissionTab.DailyMission();
    return lobby.HasWaiting() || (daily && daily->CanClaim());
}

// After the end of play only the boards are left. Once the end is sure, dice that still lie on the table are counted,
// because the player can no longer finish his turn.
void MissionPursuitController::OpenPopup() {
    if (lobby.IsMainFinished()) {
        if (lobby.IsMainSurelyFinished()) diceGame.SubmitScore();
        if (!leaderboardTab.IsThere()) return Popup_ConfirmBox::Tell(Localized("MissionPursuit/Rank/NoPrize"));
        const auto setUp = [this](Popup_MissionPursuitFinish& popup) { popup.Setup(*this); };
        return OpenPopupAsync<Popup_MissionPursuitFinish>("liveops/pursuit/Popup_MissionPursuitFinish", {*this, setUp});
    }
    const auto setUp = [this](Popup_MissionPursuitLobby& popup) { popup.Setup(*this); };
    OpenPopupAsync<Popup_MissionPursuitLobby>("liveops/pursuit/Popup_MissionPursuitLobby", {*this, setUp});
}

void MissionPursuitController::HandOver() {
    if (!lobby.HasWaiting()) return;
    const auto setUp = [income = lobby.TakeWaiting()](Popup_MissionPursuitPassiveTasksResult& popup) {
        popup.Setup(income);
    };
    OpenPopupAsync<Popup_MissionPursuitPassiveTasksResult>("liveops/pursuit/Popup_MissionPursuitPassiveTasksResult",
                                                           {*this, setUp});
}

void MissionPursuitController::PlayStory(MenuTurn turn) {
    if (lobby.IsMainFinished()) return;
    MapScenarios::PlayOrGoOn({"liveops/pursuit/stories/intro"}, {*this, [this, turn] { OpenIntro(turn); }});
}

void MissionPursuitController::OpenIntro(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_MissionPursuitIntro& popup) {
        popup.Setup({*this, &Event::OpenPopup});
        turn.End();
    };
    OpenPopupAsync<Popup_MissionPursuitIntro>("liveops/pursuit/Popup_MissionPursuitIntro", {*this, setUp});
}

}  // namespace MissionPursuit
