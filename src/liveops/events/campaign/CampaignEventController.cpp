/*
 * Runs a campaign from its activation to the rewarded tap. Creating the controller reports the
 * activation, Show loads the popup from the campaign's own folder, and the popup calls back into
 * OpenLink. The number of opened links is stored and decides whether a tap still earns something.
 */
#include "liveops/events/campaign/CampaignEventController.h"

#include "foundation/platform/DeviceService.h"
#include "liveops/events/campaign/Popup_Campaign.h"
#include "liveops/events/common/SendOnce.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardGiving.h"

namespace Campaign {

namespace {

const LiveEvent<CampaignEventMetaData, CampaignEventController> campaign(
    "Zoror3.LiveOps.Campaign.Data.CampaignEventMetaData", "Zoror3.LiveOps.Campaign.Game.CampaignEventRoot");

}  // namespace

CampaignEventController::CampaignEventController(const CampaignEventMetaData& data) : data(data) {
    SendOnce(stored.key + "_Is_Activated_Event_Sent", Fact("Campaign:EventActivation"));
}

Standing CampaignEventController::StandingOf(const CampaignEventMetaData& data) {
    return data.IsLevelReached() ? Standing::Playing : Standing::NotYet;
}

void CampaignEventController::Show(MenuTurn turn) {
    // The popup arrives later, so the turn is captured by value, and it ends only once the popup
    // is set up.
    const auto setUp = [this, turn](Popup_Campaign& popup) {
        popup.Setup(*this);
        turn.End();
    };
    OpenPopupAsync<Popup_Campaign>(folder + "/Popup_Campaign", {*this, setUp});
}

bool CampaignEventController::CanOpenLink() const { return Device::IsLink(data.link); }

// The reward is for the tap alone, as the game cannot know what the player does on the page.
void CampaignEventController::OpenLink() {
    // A link that fails to open is neither reported nor counted.
    if (!CanOpenLink() || !ServiceLocator::Find<Device>().OpenLink(data.link)) return;
    AnalyticsManager::SendEvent(Fact("Campaign:Click"));
    const int openedLinks = stored.openedLinks.Get() + 1;
    // With a maximum of 3, taps 1 to 3 are rewarded and the fourth only raises the count. For a
    // rewarded tap the new count goes to Give together with the reward instead of being set here.
    if (openedLinks > data.maxAttemptsToEarnReward)
        stored.openedLinks.Set(openedLinks);
    else
        Rewards::Give(*data.reward.GetReward(), {stored.openedLinks.To(openedLinks)});
}

}  // namespace Campaign
