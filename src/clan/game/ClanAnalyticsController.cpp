/*
 * Turns events of the clan into analytics facts whose names begin with "Clan:". Three helpers
 * decide how often a fact is sent: each time, once a day, or once per key, the last two with the
 * help of stored values. The constructor reports that the clan is active and unlocked, the
 * handlers report what happens later.
 */
#include "clan/game/ClanAnalyticsController.h"

#include "analytics/AnalyticsManager.h"
#include "clan/game/ClanServerConfig.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/PersistentTypes.h"

namespace Clan {

namespace {

void Send(std::string_view name) { AnalyticsManager::SendEvent(Fact("Clan:" + std::string(name))); }

// The flag is stored before the fact is sent, so an interruption between the two loses the fact
// rather than sending it twice. A changed key would make the fact go out again.
void SendOnce(std::string_view name, std::string_view key) {
    const PersistentBool isSent(key);
    if (isSent.Get()) return;
    isSent.Set(true);
    Send(name);
}

// The day is the player's local one, so a new one begins at his midnight. The texts are only
// compared for equality, so their format need not sort by date.
void SendOnceADay(std::string_view name, std::string_view key) {
    const PersistentString lastDay(key);
    const std::string today = ServiceLocator::Find<DeviceClock>().UtcNow().ToLocal().DateText();
    if (lastDay.Get() == today) return;
    lastDay.Set(today);
    Send(name);
}

}  // namespace

ClanAnalyticsController::ClanAnalyticsController() {
    // This is checked once per construction. A clan that is unlocked later is reported when the
    // controller is next created.
    if (!ClanServerConfig::Current().isClanActive) return;
    SendOnce("General:Actiavtion", "Clan_IS_CLAN_ACTIVATION_ANALYTICS_SENT");
    if (ClanUnlocknessUtilities::IsClanUnlocked())
        SendOnce("General:Unlockness", "Clan_IS_CLAN_UNLOCKNESS_ANALYTICS_SENT");
}

// The very first opening sends all three facts, a second one on the same day only the first, and
// the first one of a later day the first two.
void ClanAnalyticsController::OnPopupOpened() {
    Send("General:PopupOpening:EachTime");
    SendOnceADay("General:PopupOpening:Daily", "Clan_CLAN_POPUP_OPEN_LAST_TIME_ANALYTICS_SENT");
    SendOnce("General:PopupOpening:FirstTime", "Clan_IS_CLAN_POPUP_FIRST_TIME_OPEN_ANALYTICS_SENT");
}

void ClanAnalyticsController::OnTeamCreated() {
    Send("Team:Creation:EachTime");
    SendOnce("Team:Creation:FirstTime", "Clan_IS_FIRST_TIME_TEAM_CREATION_ANALYTICS_SENT");
}

void ClanAnalyticsController::OnTeamJoined() {
    Send("Team:Joining:Instantly:EachTime");
    SendOnce("Team:Joining:Instantly:FirstTime", "Clan_IS_FIRST_TIME_INSTANTLY_TEAM_JOINING_ANALYTICS_SENT");
}

void ClanAnalyticsController::OnJoinRequested() {
    Send("Team:Joining:Requested:EachTime");
    SendOnce("Team:Joining:Requested:FirstTime", "Clan_IS_FIRST_TIME_TEAM_JOIN_REQUESTING_ANALYTICS_SENT");
}

void ClanAnalyticsController::OnJoinRequestAccepted() { Send("Team:Joining:RequestResponding:ACCEPTED"); }
void ClanAnalyticsController::OnJoinRequestRejected() { Send("Team:Joining:RequestResponding:REJECTED"); }
void ClanAnalyticsController::OnPlayerKicked() { Send("Team:Kick"); }
void ClanAnalyticsController::OnLivesRequested() { Send("Donation:Requested"); }
void ClanAnalyticsController::OnDonationRequested() { Send("Donation:DonatingRequested"); }
void ClanAnalyticsController::OnReportRequested() { Send("Chat:ReportRequested"); }

}  // namespace Clan
