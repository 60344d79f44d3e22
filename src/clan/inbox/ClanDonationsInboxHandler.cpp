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
#include "server/client/UnlessDone.h"
#include "shell/framework/Localization.h"
#include "social/view/InboxManager.h"
#include "ui/menu/MainMenu.h"

namespace Clan {

namespace {

constexpr int DONATIONS_ORDER_INDEX = 1;

// Lives that the server was asked for, and their donation as it was then. No answer has told yet whether they were
// taken.
struct AskedLives : Donation {
    int count = 5;  // former versions stored no count, and took as many as there was room for

    void Describe(Fields& field) {
        Donation::Describe(field);
        field("count", count);
    }
};

const AskedFor<std::string> askedLives("Clan_AskedForLives");

std::vector<AskedLives> OpenLives() {
    const std::string text = askedLives.Open();
    std::vector<AskedLives> open;
    if (!text.empty()) FromJson(text.starts_with('{') ? "[" + text + "]" : text, open);  // former versions stored one
    return open;
}

void SetOpenLives(std::vector<AskedLives> open) {
    std::erase_if(open, [](const AskedLives& asked) { return asked.count <= 0 || asked.donors.empty(); });
    askedLives.Ask(open.empty() ? "" : ToJson(open));
}

void AskForLives(const Donation& donation, int count) {
    std::vector<AskedLives> open = OpenLives();
    auto asked = std::ranges::find(open, donation.id, &AskedLives::id);
    if (asked == open.end()) asked = open.insert(asked, {donation, 0});
    asked->donors = donation.donors;
    asked->count += count;
    SetOpenLives(std::move(open));
}

// Takes back a request that the server has refused. Returns whether the lives may have been taken all the same, as they
// were asked for before.
bool WithdrawRequest(const std::string& refusedId, int count) {
    std::vector<AskedLives> open = OpenLives();
    const auto asked = std::ranges::find(open, refusedId, &AskedLives::id);
    if (asked == open.end()) return true;  // the inbox has been fetched without them meanwhile
    const bool wasAskedBefore = (asked->count -= count) > 0;
    SetOpenLives(std::move(open));
    return wasAskedBefore;
}

std::vector<User> DonorsInInbox(const std::string& donationId) {
    const std::vector<Donation>& inbox = Clan().models.donations.list;
    const auto now = std::ranges::find(inbox, donationId, &Donation::id);
    return now == inbox.end() ? std::vector<User>() : now->donors;
}

// Takes one life of this donor, who may have given two, off the list of those that wait. Returns whether there was one.
bool RemoveLifeOf(const User& donor, std::vector<User>& waiting) {
    const auto same = std::ranges::find(waiting, donor.id, &User::id);
    if (same == waiting.end()) return false;
    waiting.erase(same);
    return true;
}

// How many of the donation's lives are no longer in the inbox.
int CountGone(const Donation& donation) {
    std::vector<User> waiting = DonorsInInbox(donation.id);
    int gone = 0;
    for (const User& donor : donation.donors) gone += !RemoveLifeOf(donor, waiting);
    return gone;
}

}  // namespace

// The inbox can only be opened from the main menu, not from a level.
bool ClanDonationsInboxHandler::IsAvailable() const {
    return ClanServerConfig::Current().isClanActive && ClanUnlocknessUtilities::IsClanUnlocked() &&
           MainMenu::Instance();
}

void ClanDonationsInboxHandler::OpenInbox() { ServiceLocator::Find<InboxManager>().OpenInboxTab(); }

void ClanDonationsInboxHandler::Fetch(OnSuccess onSuccess, OnFail onFail) {
    const auto take = [this, onSuccess] {
        GiveTaken();
        onSuccess();
    };
    clan.donations.RefreshDonations({*this, take}, std::move(onFail));
}

// Lives that were asked for and are no longer in the inbox belong to the player, whether an answer has confirmed it or
// not. He gets them as soon as he has room for them.
void ClanDonationsInboxHandler::GiveTaken() {
    std::vector<AskedLives> open = OpenLives();
    if (open.empty()) return;
    LifeManager& life = ServiceLocator::Find<LifeManager>();
    KeyValues().Together([&] {
        for (AskedLives& asked : open) {
            std::vector<User> waiting = DonorsInInbox(asked.id);
            std::erase_if(asked.donors, [&](const User& donor) {
                const bool isInInbox = RemoveLifeOf(donor, waiting);
                if (isInInbox || asked.count <= 0 || !life.IncreaseLife()) return false;
                --asked.count;
                return true;
            });
        }
        SetOpenLives(std::move(open));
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

// Lives for which the player has no room stay in the inbox.
void ClanDonationsInboxHandler::TryConsumeDonation(const Donation& donation, ClanDonationInboxElement& touched) {
    GiveTaken();
    const LifeManager& life = ServiceLocator::Find<LifeManager>();
    if (life.IsInInfiniteLife() || life.Life() >= life.MaxLife())
        return touched.ShowAnimatedError(Localized("Clan/Error/Inbox/YourLivesAreAlreadyFull"));
    const int count = std::min(life.MaxLife() - life.Life(), static_cast<int>(donation.donors.size()));
    const ClanWaiting waiting;
    const auto succeed = [this, count, place = touched.TouchedPlace(), waiting] {
        waiting.End();
        GiveTaken();
        ClanDonationInboxElement::PlayReceivedDonationsAnimation(place, count);
        UpdateInboxState();  // at once, as the next line does nothing if a refresh is under way
        Refresh();
    };
    const auto fail = [this, id = donation.id, count, waiting](const ClanFailureResponse& error) {
        waiting.End();
        const bool mayBeTaken = error.IsRefusal() && WithdrawRequest(id, count);
        if (!mayBeTaken) ClanErrorUtilities::OpenErrorConfirmPopup(error);
        Refresh();
    };
    const auto areTaken = [donation, count] { return CountGone(donation) >= count; };
    const OnFail failUnlessTaken = UnlessDone<ClanFailureResponse>(
        clan.donations, &DonationController::RefreshDonations, areTaken, {*this, succeed}, {*this, fail});
    const auto decide = [fail, failUnlessTaken](const ClanFailureResponse& error) {
        error.IsRefusal() ? fail(error) : failUnlessTaken(error);
    };
    AskForLives(donation, count);
    clan.donations.ConsumeDonations(donation.id, count, {*this, succeed}, {*this, decide});
}

}  // namespace Clan
