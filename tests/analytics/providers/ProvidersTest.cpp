/*
 * Checks that one run of game events reaches each analytics service in the form which that service
 * expects. Recording clients turn the calls they receive into lines of text, so a test can compare
 * whole lists and also notice a wrong order or an extra call. The fixture registers these clients
 * and loads its configurations from texts held in memory. A test may add keys with SetKeys, then
 * calls Start to initialize analytics and Play to send the events. The last test covers crash
 * reporting, which has its own configuration and client.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "analytics/AnalyticsInitializer.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/providers/AppCenterInitializer.h"
#include "analytics/providers/GameAnalyticsDataProvider.h"
#include "foundation/base/Authored.h"
#include "foundation/base/Money.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "kit/ValueType.h"
#include "server/client/UserCohortAssignmentManager.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"

namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;

using Calls = std::vector<std::string>;

struct RecordedGameAnalytics : GameAnalyticsClient {
    Calls calls;

    // Only the sizes of the three dimension lists are recorded, so the fixture's 25 cohorts show
    // up as 20/5/0.
    void Initialize(const std::string& gameKey, const std::string& secretKey, const Dimensions& dimensions) override {
        calls.push_back(fmt::format("initialize {} {} {}/{}/{}", gameKey, secretKey, dimensions[0].size(),
                                    dimensions[1].size(), dimensions[2].size()));
    }
    void SetDimension(int number, const std::string& value) override {
        calls.push_back(fmt::format("dimension {} {}", number, value));
    }
    void SendDesign(const std::string& id, std::optional<float> value) override {
        // An event without a value is recorded as its bare id, which keeps it apart from an event
        // whose value is zero.
        calls.push_back(value ? fmt::format("{} = {}", id, *value) : id);
    }
    void SendProgression(Progress progress, const std::vector<std::string>& steps) override {
        // Indexed by the number of the Progress value, so this order has to follow the order of
        // that enum.
        constexpr const char* names[] = {"start", "complete", "fail"};
        calls.push_back(fmt::format("{} {}", names[int(progress)], fmt::join(steps, " ")));
    }
    void SendBusiness(const Purchase& bought) override {
        calls.push_back(fmt::format("business {} {} {} {} {} {} {}", bought.currency, bought.cents, bought.itemType,
                                    bought.itemId, bought.cartType, bought.receipt, bought.signature));
    }
    // Play sends the amount -30, which is expected here as a sink of 30: the sign has become the
    // direction by then.
    void SendResource(const AnalyticsData_ResourcesEvent& change) override {
        calls.push_back(fmt::format("{} {} {} {} {}", change.sinkSourceType == SinkSourceType::Sink ? "sink" : "source",
                                    change.resourceCurrencyType, change.amount, change.itemType, change.itemId));
    }
    void SendAd(AdAction action, AdType type, const std::string& network, const std::string& placement) override {
        calls.push_back(fmt::format("ad {} {} {} {}", int(action), int(type), network, placement));
    }
};

// One recorder serves both AdjustClient and AdTraceClient, since both take the Settings and Event
// types of AttributionClient. The base class stays a parameter so that each service can be
// registered under its own client type.
template <class Client>
struct RecordedAttribution : Client {
    Calls calls;

    void Start(const AttributionClient::Settings& settings) override { calls.push_back("start " + settings.appToken); }
    void Track(const AttributionClient::Event& event) override {
        // Token and transaction id are joined without a gap, so the token "coins" with the
        // transaction "T" reads "coinsT".
        std::string call = event.token + event.transactionId;
        if (event.revenue) call += fmt::format(" {:.2f} {}", event.revenue->revenue, event.revenue->currency);
        // Only the first parameter is written out and the rest are counted: fifteen parameters
        // that begin with session=1 give "session=1 +14". The check protects the access to element
        // 0 and leaves an event without parameters, such as load10, as its bare token.
        if (!event.parameters.empty())
            call += fmt::format(" {}={} +{}", event.parameters[0].first, event.parameters[0].second,
                                event.parameters.size() - 1);
        calls.push_back(call);
    }
};

struct RecordedMetrix : MetrixClient {
    Calls calls;

    void Initialize(const std::string& applicationId) override { calls.push_back("initialize " + applicationId); }
    void SetStore(std::string_view name) override { calls.push_back("store " + std::string(name)); }
    void SendEvent(const std::string& token) override { calls.push_back(token); }
    void SendRevenue(const std::string& token, double amount, int currencyCode) override {
        calls.push_back(fmt::format("{} {:.0f} {}", token, amount, currencyCode));
    }
};

struct RecordedFirebase : FirebaseClient {
    Calls calls;
    // A test that expects Firebase events has to set this before Start, because SetKeys holds
    // nothing for Firebase.
    bool isInitialized = false;

    bool IsInitialized() const override { return isInitialized; }
    void LogEvent(const std::string& name) override { calls.push_back(name); }
    void LogEvent(const std::string& name, const Purchase& bought) override {
        calls.push_back(fmt::format("{} {} {} {:.2f}", name, bought.sku, bought.currency, bought.value));
    }
    // Shares the purchase format above, so the two purchase records differ only in their first
    // word.
    void LogStandardPurchase(const Purchase& bought) override { LogEvent("standard", bought); }
};

// Never calls a delegate, so no cohort arrives from the server. The cohort in use is the stored
// one or one that a test assigns.
struct Cohorts : CohortManagementServerCommunicator {
    void RequestUserCohort(Delegate<const std::string&>, Delegate<>) override {}
    void SendUserCohort(const std::string&, Delegate<>, Delegate<>) override {}
    void RequestResetCohort(const std::string&) override {}
};

struct Links : LinkOpener {
    void Open(const std::string&, Action, std::string_view) override {}
};

struct ProvidersTest : testing::Test {
    ProvidersTest() {
        for (Service* service :
             std::initializer_list<Service*>{&store, &gameAnalytics, &adjust, &adTrace, &metrix, &firebase})
            ServiceLocator::Register(*service);
        SetCohorts(25);
        auto& texts = services.assets.texts;
        // Names one provider for each of the five recording clients. They are only configured
        // here; nothing is initialized until a test calls Start.
        texts["Analytics"] = R"({"$type": "AnalyticsConfigurer", "isEnabled": true, "analyticsProviders": [
            "FireBaseAnalyticsDataProvider", "GameAnalyticsDataProvider", "AdjustAnalyticsDataProvider",
            "MetrixAnalyticsManager", "Zoror3.Analytics.AdTrace.AdTraceAnalyticsDataProvider"]})";
        Configure("Analytics");
    }
    // The body of a destructor runs before the members are destroyed, so the manager, which is
    // reached through static calls, is cleared while the recording clients still exist.
    ~ProvidersTest() override { AnalyticsManager::Clear(); }

    // Reads the text stored under the asset's name, so that text has to be in place before the
    // call. The fixture owns the loaded configuration until the test ends.
    void Configure(std::string_view asset) {
        configurations.push_back(Load<AuthoredConfiguration>(asset));
        configurations.back()->RegisterSelf(services.configurations);
    }
    // Can be called again to replace the cohorts of the constructor, as long as that happens
    // before Start.
    void SetCohorts(int count) {
        std::string names;
        // The comma goes before each name except the first, so a count of 3 gives "c0","c1","c2".
        for (int i = 0; i < count; ++i) names += fmt::format("{}\"c{}\"", i ? "," : "", i);
        services.assets.texts["cohorts"] =
            R"({"$type": "UserCohortAssignmentManagerConfigurer", "cohortConfigs": [)" + names + "]}";
        Configure("cohorts");
        // Stored before the new manager is made, so that it can find the player's cohort. Counting
        // from c0, c21 is the 22nd name and falls into the second group of twenty, hence
        // "dimension 2 c21" in the first test.
        services.store.SetString("CohortID", "c21");
        cohorts.reset();
        cohorts.emplace(communicator);
        ServiceLocator::Register(*cohorts);
    }
    // Separate from the constructor so that a test can leave the keys out. Each service has tokens
    // for only some of the events in Play, which shows that events without a token are skipped.
    void SetKeys() {
        auto& texts = services.assets.texts;
        texts["secrets/GameAnalytics"] = R"({"gameKey": "key", "secretKey": "secret"})";
        // Level 10 has its own tokens beside the general "load" token. The purchase key is written
        // Coins_1 while Play buys coins_1, and the lookup is expected to succeed despite the
        // capital letter.
        texts["secrets/Adjust"] = R"({"appToken": "app", "eventTokens": {
            "AnalyticsData_App_Open": "open", "AnalyticsData_Global_LevelEntry_Start": "load",
            "AnalyticsData_Purchase_Success": "buy"}, "purchaseTokens": {"Coins_1": "coins"},
            "specificLevelTokens": [{"levelNumber": 10, "loadToken": "load10", "winToken": "win10",
                                     "loseToken": "lose10"}]})";
        texts["secrets/AdTrace"] = R"({"appToken": "other", "eventTokens": {"AnalyticsData_App_Open": "hello"}})";
        texts["secrets/Metrix"] = R"({"applicationId": "id", "eventTokens": {"AnalyticsData_App_Open": "first"},
            "levelWinTokens": {"10": "ten"}, "revenueToken": "money"})";
    }
    void Start() {
        AnalyticsInitializer().Initialize({services.clock, [] { return true; }});
    }
    // Level 10 has tokens of its own in the Adjust and Metrix keys and level 11 has none, so the
    // two global wins show how a provider treats a level with and without them.
    static void Play() {
        const AnalyticsData_Advertisement::Advert advert{"Net", page_names::shop, "Life", 1};
        AnalyticsManager::SendEvent(AnalyticsData_App_Open());
        AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_Start(10));
        AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_Lose(10));
        AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_Retry(1, 1, 10));
        AnalyticsManager::SendEvent(AnalyticsData_Specific_LevelEntry("Win", "ChallengeLevel", 10));
        AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_Win(50, 2, 10));
        AnalyticsManager::SendEvent(AnalyticsData_Global_LevelEntry_Win(50, 0, 11));
        AnalyticsManager::SendEvent(AnalyticsData_Advertisement_Request(advert));
        AnalyticsManager::SendEvent(Fact("Neighbourhood:TicketBuy", 7));
        AnalyticsManager::SendEvent(AnalyticsData_ResourcesEvent("Shop", "Package", "Coin", -30));
        // 499 with two decimal places is 4.99 USD. GameAnalytics is expected to get it as 499
        // cents, Adjust and Firebase as 4.99.
        AnalyticsManager::SendEvent(
            AnalyticsData_Purchase_Success("map", "coins_1", Money(Decimal(499, 2), "USD"), "T", true));
    }

    // Members are built in this order and destroyed in reverse. The links come before the store
    // and the communicator before the cohort manager, because each is handed to the constructor of
    // the other.
    TestServices services;
    Links links;
    StoreFunctionalityManager store{Store::Myket, "game", "maker", links};
    RecordedGameAnalytics gameAnalytics;
    RecordedAttribution<AdjustClient> adjust;
    RecordedAttribution<AdTraceClient> adTrace;
    RecordedMetrix metrix;
    RecordedFirebase firebase;
    Cohorts communicator;
    std::optional<UserCohortAssignmentManager> cohorts;
    std::vector<std::unique_ptr<AuthoredConfiguration>> configurations;
};

TEST_F(ProvidersTest, EachServiceGetsEventsInItsOwnForm) {
    SetKeys();
    firebase.isInitialized = true;
    Start();
    Play();
    // One event may give several calls: the advertisement gives an ad record and two design
    // events, and the purchase gives a business record and two design events.
    EXPECT_THAT(gameAnalytics.calls,
                ElementsAre("initialize key secret 20/5/0", "dimension 2 c21", "start 10 Global", "fail 10 Global",
                            "fail 10 Retry 1", "complete 10 Global 2", "complete 11 Global 0", "ad 0 1 Net Life",
                            "Advertisement:Request:Life", "AdNetwork:Net:Request", "Neighbourhood:TicketBuy = 7",
                            "sink Coin 30 Shop Package", "business USD 499 coins_1 coins_1 map T T",
                            "Purchase:FirstTime:1 = 4.99", "Purchase:Total:1 = 4.99"));
    // Starting level 10 sends both the general and the level's own token. The challenge win and
    // the global win of level 10 together leave one "win10", and the purchase uses the token of
    // its item instead of "buy".
    EXPECT_THAT(adjust.calls, ElementsAre("start app", "open session=1 +14", "load session=1 +15", "load10", "lose10",
                                          "win10", "coinsT 4.99 USD session=1 +21"));
    EXPECT_THAT(adTrace.calls, ElementsAre("start other", "hello AdTraceSessionNumber=1 +14"));
    EXPECT_THAT(metrix.calls, ElementsAre("initialize id", "store Myket", "first", "ten", "money 49900 0"));
    EXPECT_THAT(firebase.calls,
                ElementsAre("app_open", "level_load_10", "level_lose_10", "level_win_10", "Purchase_Success",
                            "InAppPurchase_Brisquel coins_1 USD 4.99", "standard coins_1 USD 4.99"));
}

// Neither the secrets nor Firebase's initialized flag are set here, so all five providers have to
// stay silent even though the configuration enables them.
TEST_F(ProvidersTest, SendsNothingWithoutKeys) {
    Start();
    Play();
    for (const Calls* calls : {&gameAnalytics.calls, &adjust.calls, &adTrace.calls, &metrix.calls, &firebase.calls})
        EXPECT_THAT(*calls, IsEmpty());
}

TEST_F(ProvidersTest, CohortsBeyondTheLimitAreNotDeclared) {
    SetKeys();
    // Three lists of twenty hold 60 names, so c60 to c64 are left out and an error is reported.
    // The assigned c62 is one of those, yet it is still expected as the value of dimension 3.
    SetCohorts(65);
    cohorts->SetAssignedCohortID("c62");
    ExpectError("Number of cohort exceeds GA limit");
    Start();
    EXPECT_THAT(gameAnalytics.calls, ElementsAre("initialize key secret 20/20/20", "dimension 3 c62"));
}

TEST_F(ProvidersTest, ReportsUnhandledExceptionsEvenWhenSwitchedOff) {
    struct Crashes : CrashReportClient {
        Calls calls;
        void SetAnalyticsEnabled(bool isEnabled) override { calls.push_back(isEnabled ? "analytics" : "no analytics"); }
        void SetCrashesEnabled(bool isEnabled) override { calls.push_back(isEnabled ? "crashes" : "no crashes"); }
        void ReportUnhandledExceptions() override { calls.push_back("unhandled"); }
    } crashes;
    ServiceLocator::Register(crashes);
    services.assets.texts["crashes"] = R"({"$type": "AppCenterInitializerConfigurer", "isEnabled": false})";
    Configure("crashes");
    // Constructing the temporary object does all the work, so the client and the configuration
    // have to be registered before this line.
    AppCenterInitializer();
    EXPECT_THAT(crashes.calls, ElementsAre("no analytics", "no crashes", "unhandled"));
}

}  // namespace
