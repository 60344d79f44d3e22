/*
 * Checks the way of analytics events from AnalyticsManager to the registered providers, and the
 * parameters that they carry. The fixture registers itself as the service that supplies player and
 * task figures, so events are built from its fixed numbers. AnalyticsManager is shared by all
 * tests: it keeps events until SetInitialized and then passes them on, and the fixture's
 * destructor clears it so that no provider reaches the next test. The last test converts money
 * amounts and needs no fixture.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <stdexcept>

#include "analytics/AnalyticsInitializer.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/LevelEvents.h"
#include "analytics/LevelInfoEvents.h"
#include "analytics/LogAnalyticsDataProvider.h"
#include "analytics/PlayerEvents.h"
#include "analytics/PlayerFigures.h"
#include "analytics/Revenue.h"
#include "analytics/ShopEvents.h"
#include "foundation/base/Money.h"
#include "kit/Type.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/TestServices.h"

namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;

// An event of this kind is not sent while the connection is down, and it is not made up for later.
struct OnlineOnly : AnalyticsDataBase {
    OnlineOnly() { SendWhenOffline = false; }
};

struct AnalyticsTest : testing::Test, PlayerFigures, TaskFigures {
    AnalyticsTest() { ServiceLocator::Register(*this); }
    ~AnalyticsTest() override { AnalyticsManager::Clear(); }

    // The figures from here on differ from one another, so a parameter filled from the wrong one
    // shows up in the expected text.
    int CoinCount() const override { return 80; }
    int LifeCount() const override { return 4; }
    int StarCount() const override { return 2; }
    int LastUnlockedLevel() const override { return 11; }
    int LastDoneConfigId() const override { return 9; }
    int PlayCount() const override { return 3; }
    int DoneTasksCount() const override { return -1; }
    int CurrentDay() const override { return 1; }

    struct Provider : IAnalyticsProvider {
        Provider(std::vector<std::string>& heard, std::string_view fails) : heard(heard), fails(fails) {}
        void SendAnalytics(const AnalyticsDataBase& event) override {
            // Throws before it records, so a failed event is missing from heard.
            if (event.DefaultActivityName() == fails) throw std::runtime_error("The line is dead");
            heard.push_back(event.DefaultActivityName());
        }
        std::vector<std::string>& heard;
        std::string fails;
    };
    void AddProvider(std::vector<std::string>& heard, std::string_view fails = {}) {
        AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<Provider>(heard, fails));
    }
    // The parameters that this event has in addition to those of all player events.
    static std::string Own(const AnalyticsDataBase& event) {
        std::string text;
        // Events derived from AnalyticsData_Share begin with eight common parameters, from
        // currency2_inv to player_rank in EventsHoldThePlayersState; other events are shown whole.
        // If a common parameter is added, this number has to change with it.
        std::size_t skipped = As<AnalyticsData_Share>(event) ? 8 : 0;
        for (const auto& [key, value] : event.AnalyticParam())
            if (skipped == 0)
                text += fmt::format("{}{}={}", text.empty() ? "" : " ", key, ToText(value));
            else
                --skipped;
        return text;
    }

    TestServices services;
};

TEST_F(AnalyticsTest, KeepsEventsUntilItIsInitialized) {
    bool isOnline = true;
    std::vector<std::string> heard;
    AddProvider(heard);
    AnalyticsManager::SendEvent(AnalyticsData_App_Open());
    AnalyticsManager::SendEvent(OnlineOnly());
    AnalyticsManager::SendEvent(AnalyticsData_LevelInfo_Open());
    EXPECT_THAT(heard, IsEmpty());

    isOnline = false;
    // The second call must not send the kept events again. The connection is down by now, so
    // OnlineOnly is dropped even though the device was online when it was handed over.
    for (int i = 0; i < 2; ++i) AnalyticsManager::SetInitialized({services.clock, [&] { return isOnline; }});
    EXPECT_THAT(heard, ElementsAre("App_Open", "LevelInfo_Open"));
    // The lambda holds isOnline by reference, so the manager sees the change. Three events heard,
    // not four, show that the dropped one does not come back.
    isOnline = true;
    AnalyticsManager::SendEvent(OnlineOnly());
    EXPECT_EQ(heard.size(), 3u);
}

TEST_F(AnalyticsTest, StartsTheConfiguredProviders) {
    // MoonProvider names no known provider. Its failure is logged and the next name in the list is
    // still started.
    services.assets.texts["Analytics"] = R"({"$type": "AnalyticsConfigurer", "isEnabled": true,
        "analyticsProviders": ["MoonProvider", "LogAnalyticsDataProvider"]})";
    const auto configuration = Load<AuthoredConfiguration>("Analytics");
    configuration->RegisterSelf(services.configurations);

    RecordedLog log;
    AnalyticsInitializer().Initialize({services.clock, [] { return true; }});
    AnalyticsManager::SendEvent(AnalyticsData_Snapshot_Result());
    const std::vector<std::string> lines = log.Take();
    EXPECT_THAT(lines, Contains(StartsWith("error: Error In Creating Analytics : MoonProvider \n")));
    EXPECT_THAT(lines, Contains("info: Adding Analytic Provider LogAnalyticsDataProvider"));
    EXPECT_EQ(lines.back(), "info: Snapshot_Result player_xp=0 currency1_inv=4 player_level=12");
}

TEST_F(AnalyticsTest, LogOmitsThePurchaseToken) {
    RecordedLog log;
    LogAnalyticsDataProvider().SendAnalytics(
        AnalyticsData_Purchase_Success("map", "five", Money(Decimal(5), "USD"), "receipt", true));
    EXPECT_THAT(log.Take().back(), AllOf(HasSubstr("sku_name=five"), Not(HasSubstr("receipt"))));
}

TEST_F(AnalyticsTest, OtherProvidersGetTheEventWhenOneFails) {
    std::vector<std::string> first, second;
    AddProvider(first, "App_Open");
    AddProvider(second);
    AnalyticsManager::SetInitialized({services.clock, [] { return true; }});
    // The first provider throws on App_Open. The second still gets it, and the first stays
    // registered and gets App_Load.
    ExpectError("The line is dead");
    AnalyticsManager::SendEvent(AnalyticsData_App_Open());
    AnalyticsManager::SendEvent(AnalyticsData_App_Load());
    EXPECT_THAT(first, ElementsAre("App_Load"));
    EXPECT_THAT(second, ElementsAre("App_Open", "App_Load"));
}

TEST_F(AnalyticsTest, EventsHoldThePlayersState) {
    const AnalyticsData_Flag_First_Open event;
    std::vector<std::string> parameters;
    for (const auto& [key, value] : event.AnalyticParam())
        parameters.push_back(fmt::format("{}={}", key, ToText(value)));
    // The last unlocked level 11 is reported as player_level 12. The parameters after player_rank
    // belong to this event alone.
    EXPECT_THAT(parameters, ElementsAre("currency2_inv=80", "currency1_inv=4", "player_xp=0", "currency3_inv=2",
                                        "player_level=12", "cur_star=9", "cur_stage=1", "player_rank=3",
                                        "flag_type=progress", "flag_name=first_open"));
}

TEST_F(AnalyticsTest, EventsHoldTheirOwnParameters) {
    // Seven billion does not fit into 32 bits, so this also checks that the id is not cut off.
    AnalyticsManager::SetMatchId(7'000'000'000);
    // The extra move event takes its page_number from this move count, 6, while the other events
    // below that have a page_number show the level, 12.
    AnalyticsManager::SetMoveCount({services.clock, [] { return 6; }});
    EXPECT_EQ(Own(AnalyticsData_Global_LevelEntry_Start(12)),
              "page_number=12 activity_type=gameplay activity_step=12 match_id=7000000000 page_type=match "
              "page_name=match activity_name=load_level");
    EXPECT_EQ(Own(AnalyticsData_Global_LevelEntry_Continue_Extra_Move(900, 12)),
              "page_number=6 activity_type=progress activity_step=12 match_id=7000000000 page_type=result "
              "page_name=result_lose activity_name=level_continue sink_source=sink currency_name=coin amount=-900");
    EXPECT_EQ(Own(AnalyticsData_InGame_PowerUp_Close("hammer")),
              "page_type=match page_name=match activity_type=shop page_number=12 match_id=7000000000 "
              "item_type=power_up item_name=hammer activity_step=12 activity_name=_PowerUp_Close");
    EXPECT_EQ(Own(AnalyticsData_Shop_Booster_Popup(600, 1)),
              "page_type=match page_name=match_detail page_source=booster item_type=booster item_name=1 "
              "activity_type=shop currency_name=coin amount=600 page_number=12 activity_name=shop_powerup_popup");
    // The amount is given without its sign: -1 becomes a sink with amount 1, and zero also counts
    // as a sink. The heart refill below keeps its sign instead, and the extra move above turns 900
    // into -900.
    EXPECT_EQ(Own(AnalyticsData_Sink_Source(-1, "heart")),
              "sink_source=sink amount=1 event_id=heart currency_name=coin");
    EXPECT_EQ(Own(AnalyticsData_Sink_Source(0, "win")), "sink_source=sink amount=0 event_id=win currency_name=coin");
    EXPECT_EQ(Own(AnalyticsData_Heart_Refill_Coin(-500)),
              "page_type=surface page_name=heart_popup activity_type=progress activity_name=heart_refill_coin "
              "currency_name=coin sink_source=sink amount=-500");
    EXPECT_EQ(Own(AnalyticsData_Snapshot_Open()), "player_xp=0 currency1_inv=4 player_level=12");
}

TEST(RevenueTest, RialsAreReportedAsDollars) {
    // Ten thousand rials count as one dollar, so 250,000 become 25.
    const Revenue rials = ExtractRevenueAndCurrency(Money(Decimal(250'000), "IRR"));
    EXPECT_EQ(rials.revenue, 25);
    EXPECT_EQ(rials.currency, "USD");
    // Decimal(199, 2) is 199 with two decimal places, 1.99. Euros keep their amount and currency.
    const Revenue euros = ExtractRevenueAndCurrency(Money(Decimal(199, 2), "EUR"));
    EXPECT_EQ(euros.revenue, 1.99f);
    EXPECT_EQ(euros.currency, "EUR");
}

}  // namespace
