/*
 * Translates the game's events into the client's progression, business, advert, resource and
 * design calls. The constructor loads the keys, sorts the cohorts into dimensions and initializes
 * the client, which stays null if the service or a key is missing. SendAnalytics then does
 * nothing. Otherwise it hands an event to the sender for its type and afterwards sends the event's
 * design events, whatever the type. The tables above the class decide how entry types and advert
 * activities are named for the service.
 */
#include "analytics/providers/GameAnalyticsDataProvider.h"

#include <algorithm>
#include <fmt/format.h>
#include <map>

#include "analytics/providers/ParameterText.h"
#include "foundation/base/AssetReader.h"
#include "kit/Log.h"
#include "server/client/UserCohortAssignmentManager.h"

const Named<GameAnalyticsDataProvider, IAnalyticsProvider> named("GameAnalyticsDataProvider");

namespace {

using Client = GameAnalyticsClient;

struct GameAnalyticsKeys {
    void Describe(Fields& field) {
        field("gameKey", gameKey);
        field("secretKey", secretKey);
    }
    std::string gameKey;
    std::string secretKey;
};

constexpr std::size_t CohortsOfADimension = 20;

// Fills the lists in order, 20 cohorts to each. With 25 cohorts, those at index 0 to 19 go into
// the first list and those at 20 to 24 into the second.
Client::Dimensions DimensionsOf(const std::vector<std::string>& cohorts) {
    Client::Dimensions dimensions;
    // The smaller bound keeps i / CohortsOfADimension inside the array. Cohorts beyond it are left
    // out, and the error below reports this.
    for (std::size_t i = 0; i < std::min(cohorts.size(), dimensions.size() * CohortsOfADimension); ++i)
        dimensions[i / CohortsOfADimension].push_back(cohorts[i]);
    if (cohorts.size() > dimensions.size() * CohortsOfADimension)
        DebugPro::LogError<AnalyticsLogTag>("Number of cohort exceeds GA limit");
    return dimensions;
}

// A cohort that is in none of them belongs to the last one.
int DimensionOf(const std::string& cohort, const Client::Dimensions& dimensions) {
    const auto has = [&cohort](const std::vector<std::string>& values) {
        return std::ranges::count(values, cohort) > 0;
    };
    // The result counts from 1, although the array counts from 0.
    return has(dimensions[0]) ? 1 : has(dimensions[1]) ? 2 : 3;
}

struct LevelStage {
    Client::Progress progress;
    std::string_view category;
};
// Several entry types share a progress value, and the category tells them apart. An entry type
// that SendLevelEntry is to accept needs a row here.
const std::map<std::string_view, LevelStage> levelStages = {
    {"Load", {Client::Progress::Start, "Global"}},
    {"Win", {Client::Progress::Complete, "Global"}},
    {"Lose", {Client::Progress::Fail, "Global"}},
    {"Abort", {Client::Progress::Fail, "Abort"}},
    {"GiveUp", {Client::Progress::Fail, "GiveUp"}},
    {"Retry", {Client::Progress::Fail, "Retry"}},
    {"ExtraMove", {Client::Progress::Start, "ExtraMove"}},
    {"DoubleBomb", {Client::Progress::Start, "StartWith_DoubleBomb"}},
    {"Rainbow", {Client::Progress::Start, "StartWith_Rainbow"}},
    {"TNTRainbow", {Client::Progress::Start, "StartWith_TNTRainbow"}},
};

template <class Event>
std::optional<int> RetriesIn(const AnalyticsDataBase& event) {
    const auto found = As<Event>(event);
    // No value means that the event is of another type. A count of zero is still a value.
    return found ? std::optional(found->extraMoveRetriesCount) : std::nullopt;
}

std::optional<int> RetriesOf(const AnalyticsDataBase& event) {
    // The condition tests whether there is a count, not whether it differs from zero, so a win
    // without retries returns 0 here.
    if (const auto count = RetriesIn<AnalyticsData_Global_LevelEntry_Win>(event)) return count;
    if (const auto count = RetriesIn<AnalyticsData_Global_LevelEntry_GiveUp>(event)) return count;
    return RetriesIn<AnalyticsData_Global_LevelEntry_Retry>(event);
}

const std::map<std::string, Client::AdAction, std::less<>> adActions = {
    {"ad_complete", Client::AdAction::RewardReceived},
    {"ad_incomplete", Client::AdAction::Show},
    {"ad_request", Client::AdAction::Request},
    {"ad_noad", Client::AdAction::FailedShow},
};

}  // namespace

GameAnalyticsDataProvider::GameAnalyticsDataProvider() {
    if (!ServiceLocator::Has<GameAnalyticsClient>()) return;
    const auto keys = Load<GameAnalyticsKeys>("secrets/GameAnalytics");
    // A file with a blank key counts as no file. The client is set only after this check, because
    // SendAnalytics takes a client that is not null as ready for use.
    if (!keys || keys->gameKey.empty() || keys->secretKey.empty()) return;
    client = ServiceLocator::Find<GameAnalyticsClient>();

    const UserCohortAssignmentManager& cohorts = Cohorts();
    const std::string& cohort = cohorts.AssignedCohortID();
    // The same lists go to Initialize and to DimensionOf, so the player's cohort is set on the
    // dimension under which it was declared.
    const Client::Dimensions dimensions = DimensionsOf(cohorts.AllCohorts());
    client->Initialize(keys->gameKey, keys->secretKey, dimensions);
    client->SetDimension(DimensionOf(cohort, dimensions), cohort);
    DebugPro::LogInfo<AnalyticsLogTag>("Sending GA dimension " + cohort);
}

void GameAnalyticsDataProvider::SendAnalytics(const AnalyticsDataBase& event) {
    if (!client) return;
    // These checks are independent, with no else between them, and the loop at the end also runs
    // for events that one of them has already sent.
    if (const auto entry = As<AnalyticsData_Global_LevelEntry>(event)) SendLevelEntry(*entry);
    if (const auto purchase = As<AnalyticsData_Purchase_Success>(event)) SendPurchase(*purchase);
    if (const auto advert = As<AnalyticsData_Advertisement>(event)) SendAdvert(*advert);
    if (const auto change = As<AnalyticsData_ResourcesEvent>(event)) client->SendResource(*change);
    for (const DesignEvent& design : event.DesignEvents()) client->SendDesign(design.id, design.value);
}

void GameAnalyticsDataProvider::SendLevelEntry(const AnalyticsData_Global_LevelEntry& entry) const {
    // Throws std::out_of_range for an entry type that is not in the table.
    const auto& [progress, category] = levelStages.at(entry.entryType);
    // Winning level 12 after 2 retries sends Complete with the steps "12", "Global" and "2".
    // Loading it sends Start with just "12" and "Global".
    std::vector<std::string> steps = {std::to_string(entry.levelNumber), std::string(category)};
    if (const std::optional<int> retries = RetriesOf(entry)) steps.push_back(std::to_string(*retries));
    client->SendProgression(progress, steps);
}

void GameAnalyticsDataProvider::SendPurchase(const AnalyticsData_Purchase_Success& purchase) const {
    // Empty if the purchase has no such parameter. It is sent as both receipt and signature.
    const std::string token = ParameterText(purchase, "detail");
    client->SendBusiness({.currency = purchase.revenue.currency,
                          .cents = purchase.revenue.Cents(),
                          .itemType = purchase.sku,
                          .itemId = purchase.sku,
                          .cartType = ParameterText(purchase, "page_source"),
                          .receipt = token,
                          .signature = token});
    // Only logs the ids. The loop in SendAnalytics sends these design events.
    for (const DesignEvent& design : purchase.DesignEvents()) LogInfo(design.id);
}

void GameAnalyticsDataProvider::SendAdvert(const AnalyticsData_Advertisement& event) const {
    // Indexed by the advert's type, so the order must follow that type's numeric values: 0 is a
    // rewarded video. A value above 2 makes at() throw.
    constexpr std::array types = {Client::AdType::RewardedVideo, Client::AdType::Interstitial,
                                  Client::AdType::Undefined};
    // Bound by position, so the names here must keep the order of the advert's members.
    const auto& [network, page, placement, type] = event.advert;
    client->SendAd(adActions.at(ParameterText(event, "activity_name")), types.at(std::size_t(type)), network,
                   placement);
    // Needs at least one design event, since front() must not be called on an empty list.
    LogInfo(event.DesignEvents().front().id);
}
