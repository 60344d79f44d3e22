#include "clan/inbox/ClanDonationsInboxHandler.h"

#include <algorithm>

#include "clan/game/ClanErrorUtilities.h"
#include "clan/game/ClanServerConfig.h"
#include "clan/inbox/InboxElements.h"
#include "clan/screens/ClanPopup.h"
#include "economy/LifeManager.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/Json.h"
#include "kit/ValueType.h"
#include "server/client/AskedFor.h"
#include "shell/framework/Localization.h"
#include "social/view/InboxManager.h"
#include "ui/menu/MainMenu.h"

namespace Clan {

namespace {

constexpr int DONATIONS_ORDER_INDEX = 1;

const AskedFor<std::string> askedLives("Clan_AskedForLives");  // of which donation, as it was before

}  // namespace

// The inbox is reached from the main menu alone, and not from a level.
bool ClanDonationsInboxHandler::IsAvailable() const {
    return ClanUnlocknessUtilities::IsClanUnlocked() && MainMenu::Instance();
}

void ClanDonationsInboxHandler::OpenInbox() { ServiceLocator::Find<InboxManager>().OpenInboxTab(); }

void ClanDonationsInboxHandler::Fetch(OnSuccess onSuccess, OnFail onFail) {
    const auto take = [this, onSuccess, asked = askedLives.Open()] {
        if (!asked.empty() && asked == askedLives.Open()) GiveLost(asked);
        onSuccess();
    };
    clan.donations.RefreshDonations({*this, take}, std::move(onFail));
}

// The lives of those who have left the inbox were taken, though the answer was lost.
void ClanDonationsInboxHandler::GiveLost(const std::string& asked) {
    Donation before;
    FromJson(asked, before);
    const std::vector<Donation>& donations = clan.models.donations.list;
    const auto now = std::ranges::find(donations, before.id, &Donation::id);
    const auto isGone = [&](const User& donor) {
        return now == donations.end() || std::ranges::count(now->donors, donor.id, &User::id) == 0;
    };
    const auto count = std::ranges::count_if(before.donors, isGone);
    if (count == 0) return;  // the server may still be slow over them
    ServiceLocator::Find<KeyValueStore>().Together([count] {
        askedLives.Settle();
        ServiceLocator::Find<LifeManager>().IncreaseLife(static_cast<int>(count));
    });
}

void ClanDonationsInboxHandler::UpdateInboxState() {
    InboxManager& inbox = ServiceLocator::Find<InboxManager>();
    inbox.UnRegisterInboxElementByMatchingWildcardPattern("Clan_INBOX_ELEMENT_ID_DONATIONS_*");
    const std::vector<Donation>& donations = clan.models.donations.list;
    for (const Donation& donation : donations) {
        const auto setup = [this, donation](Node& node) {
            ClanDonationInboxElement& element = *node.Get<ClanDonationInboxElement>();
            element.Setup(donation, {*this, [this, donation, &element] { TryConsumeDonation(donation, element); }});
        };
        inbox.RegisterInboxElement("Clan_INBOX_ELEMENT_ID_DONATIONS_" + donation.id, DONATIONS_ORDER_INDEX,
                                   "Moldes/clan/inbox/ClanDonationInboxElement", {*this, setup});
    }
    if (donations.empty() && refresher.IsRefreshing()) {
        inbox.RegisterInboxElement("Clan_INBOX_ELEMENT_ID_DONATIONS_LIST_REFRESHING_IN_PROGRESS", DONATIONS_ORDER_INDEX,
                                   "Moldes/clan/inbox/ClanDonationsListRefreshingInProgressInboxElement", {});
    } else if (donations.empty() && refresher.LatestError()) {
        const auto setup = [this](Node& node) {
            node.Get<ClanMessageInboxElement>()->Setup({*this, &ClanDonationsInboxHandler::Refresh});
        };
        inbox.RegisterInboxElement("Clan_INBOX_ELEMENT_ID_DONATIONS_LIST_REFRESHING_FAILED", DONATIONS_ORDER_INDEX,
                                   "Moldes/clan/inbox/ClanDonationsListRefreshingFailedInboxElement", {*this, setup});
    }
    inbox.TryForceUpdateInboxTabPresenter();
}

// What does not fit stays in the inbox.
void ClanDonationsInboxHandler::TryConsumeDonation(const Donation& donation, ClanDonationInboxElement& touched) {
    LifeManager& life = ServiceLocator::Find<LifeManager>();
    if (life.IsInInfiniteLife() || life.Life() >= life.MaxLife())
        return touched.ShowAnimatedError(Localized("Clan/Error/Inbox/YourLivesAreAlreadyFull"));
    const int count = std::min(life.MaxLife() - life.Life(), static_cast<int>(donation.donors.size()));
    const Ref<ClanDonationInboxElement> element = touched;
    const ClanWaiting waiting;
    // Whether others were taken before, though no answer told so, has to be known first.
    if (const std::string asked = askedLives.Open(); !asked.empty() && asked != ToJson(donation)) {
        const auto goOn = [this, donation, element, waiting] {
            waiting.End();
            askedLives.Settle();
            if (element) TryConsumeDonation(donation, *element);
        };
        return Fetch({*this, goOn}, {*this, [waiting](const ClanFailureResponse& error) {
                                         waiting.End();
                                         ClanErrorUtilities::OpenErrorConfirmPopup(error);
                                     }});
    }
    const auto succeed = [this, &life, count, place = touched.TouchedPlace(), waiting] {
        waiting.End();
        // The inbox may have been seen without them before, and they were given then.
        if (!askedLives.Open().empty())
            ServiceLocator::Find<KeyValueStore>().Together([&] {
                askedLives.Settle();
                life.IncreaseLife(count);
            });
        ClanDonationInboxElement::PlayReceivedDonationsAnimation(place, count);
        UpdateInboxState();  // at once: it may be being fetched already
        Refresh();
    };
    const bool isRepeated = askedLives.Ask(ToJson(donation));
    const auto fail = [this, isRepeated, waiting](const ClanFailureResponse& error) {
        waiting.End();
        if (!isRepeated && error.IsRefusal()) askedLives.Settle();
        ClanErrorUtilities::OpenErrorConfirmPopup(error);
        Refresh();
    };
    clan.donations.ConsumeDonations(donation.id, count, {*this, succeed}, {*this, fail});
}

}  // namespace Clan
