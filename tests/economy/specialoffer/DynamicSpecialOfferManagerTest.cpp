#include <gmock/gmock.h>

#include "economy/shop/BasicShopCenter.h"
#include "economy/shop/ShopCenteralConfig.h"
#include "economy/specialoffer/DynamicSpecialOfferManager.h"
#include "server/ServerConfigManager.h"
#include "server/TimeManager.h"
#include "tests/support/DyingStore.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/TestServices.h"
#include "tests/support/economy/TestPlayer.h"

namespace {

using std::chrono::seconds;

struct DynamicSpecialOfferManagerTest : testing::Test {
    TestServices services;
    TimeManager time;
    ServerConfigManager serverConfig{1};
    BasicShopCenter shop;
    std::optional<TestPlayer> player;
    std::vector<std::shared_ptr<DynamicSpecialOfferPackage>> offers;
    std::shared_ptr<DynamicSpecialOfferPackage> firstTime = std::make_shared<DynamicSpecialOfferPackage>();
    std::optional<DynamicSpecialOfferManager> manager;

    void SetUp() override {
        for (Service* service : std::initializer_list<Service*>{&time, &serverConfig, &shop})
            ServiceLocator::Register(*service);
        player.emplace();
        serverConfig.Take(R"({"config": {"dynamicSpecialOfferConfig": {"defaultOfferIndex": 1, "lowCoinThreshold": 300,
            "offerShowTime": 3600, "offerGapTime": 400, "firstOfferWaitTime": 100,
            "requiredTimePassFromLastPurchase": 500, "requiredTimePassFromLowCoin": 50}}})");
        shop.ReplacePackages<DynamicSpecialOfferPackage>(ShopCategories::FirstOffer, {firstTime});
        SetOffers({299, 499, 999, 1999});
        manager.emplace();
    }
    void SetOffers(const std::vector<int>& cents) {
        offers.clear();
        for (const int price : cents) {
            offers.push_back(std::make_shared<DynamicSpecialOfferPackage>());
            offers.back()->price = Money(Decimal(price, 2), "USD");
        }
        shop.ReplacePackages(ShopCategories::RepeatingOffers, offers);
    }
    GameProfiler& Profile() { return (*player)->profiler; }
    void SetCoins(int count) { Profile().ChangeCoin(count - Profile().CoinCount(), "test"); }
    // The index of the offer that follows the given one when the next is due.
    int NextAfter(int index, bool isBought, bool isLowCoinCause) {
        services.store.SetInt("previousSpecialOfferIndex", index);
        PersistentBool("haveBoughtSpecialOffer").Set(isBought);
        PersistentBool("previousSpecialOfferLowCoinCause").Set(isLowCoinCause);
        PersistentBool("haveDynamicSpecialOffer").Set(false);
        services.clock.Pass(seconds(5000));
        const auto offer = manager->CheckForSpecialOffer();
        return static_cast<int>(std::ranges::find(offers, offer) - offers.begin());
    }
};

TEST_F(DynamicSpecialOfferManagerTest, StoresItsTimestampsEvenIfTheFirstRunWasKilled) {
    MemoryStore poor;
    poor.SetInt("CoinCount", 0);
    for (int writes = 0; writes < 5; ++writes) {
        DyingStore phone(poor, writes);
        ServiceLocator::Replace<KeyValueStore>(phone);
        const DynamicSpecialOfferManager firstRun;
        ServiceLocator::Replace<KeyValueStore>(phone.disk);
        const DynamicSpecialOfferManager nextRun;
        for (const char* time : {"timeFromFirstOpen", "TimeSpentFromLastLowCoin"})
            EXPECT_TRUE(phone.disk.HasKey(time))
                << time << " is missing when the first run was killed after " << writes << " writes";
    }
    ServiceLocator::Replace<KeyValueStore>(services.store);
}

TEST_F(DynamicSpecialOfferManagerTest, NonPayingPlayerGetsTheFirstOfferWhenCoinsAreLow) {
    services.clock.Pass(seconds(99));
    SetCoins(300);
    EXPECT_FALSE(manager->CheckForSpecialOffer()) << "new player gets no offer yet";
    services.clock.Pass(seconds(1));
    SetCoins(301);
    EXPECT_FALSE(manager->CheckForSpecialOffer());
    SetCoins(300);
    EXPECT_EQ(manager->CheckForSpecialOffer(), firstTime);

    services.clock.Pass(seconds(3599));
    SetCoins(5000);
    EXPECT_EQ(manager->CheckForSpecialOffer(), firstTime) << "offer stays until its time is over";
    EXPECT_EQ(manager->UpdateCurrentOfferTimer(), 1);
    services.clock.Pass(seconds(2));
    EXPECT_FALSE(manager->UpdateCurrentOfferTimer());
    EXPECT_FALSE(manager->CheckForSpecialOffer());
}

TEST_F(DynamicSpecialOfferManagerTest, OfferEndsEvenIfItBeganOnAFastClock) {
    services.clock.Pass(std::chrono::days(300));
    SetCoins(300);
    ASSERT_TRUE(manager->CheckForSpecialOffer());
    services.clock.Pass(-std::chrono::days(299));
    EXPECT_EQ(manager->UpdateCurrentOfferTimer(), 3600);
    services.clock.Pass(seconds(3601));
    EXPECT_TRUE(manager->UpdateCurrentOfferTimer()) << "offer stays until the server has confirmed the clock";
    time.RefreshTimeSyncWithServer(NowTimeUnix());
    for (const int days : {0, -1, 1}) {
        services.clock.Pass(std::chrono::days(days));
        EXPECT_EQ(manager->UpdateCurrentOfferTimer(), 3600) << "clock that is set back for a moment changes nothing";
    }
    services.clock.Pass(seconds(3601));
    EXPECT_FALSE(manager->UpdateCurrentOfferTimer());
}

TEST_F(DynamicSpecialOfferManagerTest, PayingPlayerGetsOffersThatFitHisPurchases) {
    Profile().TrackPurchase(Money(Decimal(599, 2), "USD"));
    EXPECT_EQ(NextAfter(-1, false, false), 1);  // of these prices, 4 is nearest to the 5 that were paid
    SetOffers({400, 600, 999, 1999});
    EXPECT_EQ(NextAfter(-1, false, false), 0) << "first of two equally near prices is offered";

    struct Case {
        int last;
        bool isBought, isLowCoinCause;
        int next;
    };
    for (const auto& [last, isBought, isLowCoinCause, next] :
         {Case{2, true, false, 3}, Case{3, true, true, 3}, Case{0, false, true, 0}, Case{2, false, true, 1},
          Case{2, false, false, 2}})
        EXPECT_EQ(NextAfter(last, isBought, isLowCoinCause), next) << "offer that follows offer " << last;
}

TEST_F(DynamicSpecialOfferManagerTest, LowCoinTimeRestartsOnlyAfterCoinsHaveRecovered) {
    const auto stamp = [this] { return services.store.GetString("TimeSpentFromLastLowCoin"); };
    SetCoins(200);
    const std::string fell = stamp();
    services.clock.Pass(seconds(10));
    SetCoins(2800);
    SetCoins(100);
    EXPECT_EQ(stamp(), fell);
    SetCoins(2801);
    SetCoins(100);
    EXPECT_NE(stamp(), fell);
}

TEST_F(DynamicSpecialOfferManagerTest, OfferInPaymentStaysLongerAndComesOnceMore) {
    SetCoins(300);
    services.clock.Pass(seconds(100));
    firstTime->sku = "paid";
    ASSERT_TRUE(manager->CheckForSpecialOffer());
    manager->InPayment().Add(*firstTime);
    Profile().TrackPurchase(Money(Decimal(599, 2), "USD"));
    services.clock.Pass(seconds(3601));
    firstTime->sku = "new";
    EXPECT_FALSE(manager->CheckForSpecialOffer()) << "expired offer does not stay for a package that was not paid for";
    firstTime->sku = "paid";
    EXPECT_TRUE(manager->CheckForSpecialOffer());
    EXPECT_EQ(manager->UpdateCurrentOfferTimer(), 399) << "clock shows how long the offer stays";
    services.clock.Pass(seconds(4000));
    EXPECT_EQ(manager->CheckForSpecialOffer(), firstTime) << "offer comes again when the next one is due";
    services.clock.Pass(seconds(3601));
    EXPECT_FALSE(manager->CheckForSpecialOffer());
    services.clock.Pass(seconds(400));
    EXPECT_EQ(manager->CheckForSpecialOffer(), offers[1]) << "player who may not have paid gets other offers again";
}

// The server's list may become shorter than an index that is stored or configured.
TEST_F(DynamicSpecialOfferManagerTest, OfferMissingFromTheListIsNotShown) {
    Profile().TrackPurchase(Money(Decimal(599, 2), "USD"));
    ASSERT_EQ(NextAfter(2, true, false), 3);
    SetOffers({299});
    RecordedLog log;
    EXPECT_FALSE(manager->CheckForSpecialOffer());
    EXPECT_THAT(log.Take(), testing::Contains(testing::HasSubstr("There is no offer")));
    SetOffers({});
    EXPECT_EQ(NextAfter(-1, false, false), 0);
    EXPECT_FALSE(manager->UpdateCurrentOfferTimer());
    EXPECT_THAT(log.Take(), testing::Contains(testing::HasSubstr("There is no offer")));
}

}  // namespace
