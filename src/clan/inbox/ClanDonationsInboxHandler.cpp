#include "clan/inbox/ClanDonationsInboxHandler.h"

#include <algorithm>

#include "clan/game/ClanErrorUtilities.h"
#include "clan/game/ClanServerConfig.h"
#include "clan/inbox/InboxElements.h"
#include "clan/screens/ClanPopup.h"
#include "economy/LifeManager.h"
#include "shell/framework/Localization.h"
#include "social/view/InboxManager.h"
#include "ui/menu/MainMenu.h"

namespace Clan {

namespace {
constexpr int INBOX_ORDER_INDEX = 1;
}

// The inbox is reached from the main menu alone, and not from a level.
bool ClanDonationsInboxHandler::IsAvailable() const {
    return ClanUnlocknessUtilities::IsClanUnlocked() && MainMenu::Instance();
}

void ClanDonationsInboxHandler::OpenInbox() { ServiceLocator::Find<InboxManager>().OpenInboxTab(); }

void ClanDonationsInboxHandler::UpdateInboxState() {
    InboxManager& inbox = ServiceLocator::Find<InboxManager>();
    inbox.UnRegisterInboxElementByMatchingWildcardPattern("Clan_INBOX_ELEMENT_ID_DONATIONS_*");
    const std::vector<Donation>& donations = clan.models.donations.list;
    for (const Donation& donation : donations) {
        const auto setup = [this, donation](Node& node) {
            ClanDonationInboxElement& element = *node.Get<ClanDonationInboxElement>();
            element.Setup(donation, {*this, [this, donation, &element] { TryConsumeDonation(donation, element); }});
        };
        inbox.RegisterInboxElement("Clan_INBOX_ELEMENT_ID_DONATIONS_" + donation.id, INBOX_ORDER_INDEX,
                                   "Moldes/clan/inbox/ClanDonationInboxElement", {*this, setup});
    }
    if (donations.empty() && refresher.IsRefreshing()) {
        inbox.RegisterInboxElement("Clan_INBOX_ELEMENT_ID_DONATIONS_LIST_REFRESHING_IN_PROGRESS", INBOX_ORDER_INDEX,
                                   "Moldes/clan/inbox/ClanDonationsListRefreshingInProgressInboxElement", {});
    } else if (donations.empty() && refresher.LatestError()) {
        const auto setup = [this](Node& node) {
            node.Get<ClanMessageInboxElement>()->Setup({*this, &ClanDonationsInboxHandler::Refresh});
        };
        inbox.RegisterInboxElement("Clan_INBOX_ELEMENT_ID_DONATIONS_LIST_REFRESHING_FAILED", INBOX_ORDER_INDEX,
                                   "Moldes/clan/inbox/ClanDonationsListRefreshingFailedInboxElement", {*this, setup});
    }
    inbox.TryForceUpdateInboxTabPresenter();
}

// What does not fit stays in the inbox.
void ClanDonationsInboxHandler::TryConsumeDonation(const Donation& donation, ClanDonationInboxElement& touched) {
    LifeManager& lives = ServiceLocator::Find<LifeManager>();
    if (lives.IsInInfiniteLife() || lives.Life() >= lives.MaxLife())
        return touched.ShowAnimatedError(Localized("Clan/Error/Inbox/YourLivesAreAlreadyFull"));
    const int count = std::min(lives.MaxLife() - lives.Life(), static_cast<int>(donation.donors.size()));
    const Ref<ClanDonationInboxElement> element = touched;
    const ClanWaiting waiting;
    const auto succeed = [this, &lives, count, element, waiting] {
        waiting.End();
        lives.IncreaseLife(count);
        if (element) element->PlayReceivedDonationsAnimation(count);
        Refresh();
    };
    const auto fail = [waiting](const ClanFailureResponse& error) {
        waiting.End();
        ClanErrorUtilities::OpenErrorConfirmPopup(error);
    };
    clan.donations.ConsumeDonations(donation.id, count, {*this, succeed}, {*this, fail});
}

}  // namespace Clan
