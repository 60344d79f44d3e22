#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ads/AdvertisementPlacementsManager.h"
#include "economy/view/Popup_Life.h"
#include "economy/view/Popup_TicketRefill.h"
#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "social/NeighborhoodChallengeManager.h"
#include "social/ReferralCenter.h"
#include "tests/support/DyingStore.h"
#include "tests/support/economy/TestPlayer.h"
#include "tests/ui/UiStage.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;

struct Shops : ShopPopupCreator {
    std::vector<std::string> pages;
    void TrySetupMainShop(std::string_view page, Delegate<>) override { pages.emplace_back(page); }
};

// An advert that gives a life, either at once or, if it is long, when the test ends it.
struct Adverts : AdvertisementPlacementsManager {
    struct Placement : LifePopupAdPlacement {
        bool isAvailable = false;
        bool IsAvailable() const override { return isAvailable; }
    } placement;
    Ptr<AdvertisementPlacement> FindPlacement(const Type&) const override { return const_cast<Placement&>(placement); }
    bool isLong = false;
    Delegate<> end;
    void PlayPlacement(AdvertisementPlacement&, std::shared_ptr<const Argument>, Delegate<> onSuccess,
                       Delegate<>) override {
        if (isLong) {
            end = std::move(onSuccess);
            return;
        }
        ServiceLocator::Find<GameProfiler>().AddLifeCount(1);
        onSuccess();
    }
};
struct LifeStage : UiStage {
    explicit LifeStage(Show show = Show::Nothing) : UiStage(show) {
        for (Service* service : std::initializer_list<Service*>{&shops, &adverts, &sharing, &challenge})
            ServiceLocator::Register(*service);
        profiler.SetLifeCount(5);
        profiler.ConsumeLifeCount();
    }
    void Open(int lives) {
        profiler.SetLifeCount(lives);
        manager->OpenPopup<Popup_Life>()->Setup({transitions, [this] { ++updates; }});
        Run(0.5f);
    }
    std::string TextOf(std::string_view name) { return Scenes::FindNode(name)->Get<Text>()->GetText(); }
    // The visible parts of the popup.
    std::vector<std::string> Seen() {
        std::vector<std::string> seen;
        for (const char* name :
             {"energyCountText", "infiniteHeartImage", "fullLifeInfoSceneNode", "addLifeCounterText",
              "purchaseButtonSceneNode", "videoAdButtonSceneNode", "lifeShareSegmentButtonSceneNode"})
            if (const Ptr<Node> node = Scenes::FindNode(name); node && node->IsActiveInTree()) seen.emplace_back(name);
        return seen;
    }

    TestPlayer player;
    GameProfiler& profiler = player->profiler;
    Shops shops;
    Adverts adverts;
    ReferralCenter sharing;
    NeighborhoodChallengeManager challenge{{.ticketRegenerationDurationInSeconds = 3725.5f, .levelSelection = {}}, {}};
    int updates = 0;
};

TEST(PurchaseTest, PriceAndGoodsAreStoredTogetherOrNotAtAll) {
    LifeStage stage;
    for (const int writes : {0, 1}) {
        DyingStore dying(stage.store, writes);
        ServiceLocator::Replace<KeyValueStore>(dying);
        EXPECT_TRUE(Purchase::Pay(100, "key", [&] { stage.profiler.AddKey(1); }, "map", {}));
        ServiceLocator::Replace<KeyValueStore>(dying.disk);
        EXPECT_EQ(stage.profiler.CoinCount(), 1000 - 100 * writes);
        EXPECT_EQ(stage.profiler.KeyCount(), 1 + writes);
    }
}

TEST(Popup_LifeTest, ShowsOnlyTheAvailableWaysToGetLives) {
    LifeStage stage;
    stage.Open(4);
    EXPECT_THAT(stage.Seen(), ElementsAre("energyCountText", "addLifeCounterText", "purchaseButtonSceneNode"));
    stage.manager->ClosePopup(true);
    stage.sharing.Initialize({});
    stage.sharing.Unlock();
    stage.Open(4);
    EXPECT_EQ(stage.Seen().back(), "lifeShareSegmentButtonSceneNode");
    stage.manager->ClosePopup(true);
    stage.adverts.placement.isAvailable = true;
    stage.Open(4);
    EXPECT_EQ(stage.Seen().back(), "videoAdButtonSceneNode");

    stage.Tap("videoAdButtonSceneNode");
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>());
    stage.profiler.Update();
    EXPECT_THAT(stage.Seen(), ElementsAre("energyCountText", "fullLifeInfoSceneNode"));
}

TEST(Popup_LifeTest, AdvertRewardIsAnnouncedAfterThePopupHasClosed) {
    LifeStage stage;
    stage.adverts.isLong = true;
    const auto isAnnounced = [&stage] {
        stage.manager->ClosePopup(true);
        stage.Step();
        stage.adverts.end();
        return bool(stage.manager->GetPopup<Popup_ConfirmBox>());
    };
    stage.Open(0);
    stage.manager->GetPopup<Popup_Life>()->GetLifeByWatchingVideoAd();
    EXPECT_TRUE(isAnnounced());
    stage.manager->OpenPopup<Popup_TicketRefill>(Delegate<>())->GetTicketsByWatchingVideoAd();
    EXPECT_TRUE(isAnnounced());
}

TEST(Popup_LifeTest, CountsDownToTheNextLife) {
    LifeStage stage;
    stage.Open(4);
    EXPECT_EQ(stage.TextOf("addLifeCounterText"), "30:00");
    stage.clock.Pass(61s);
    stage.profiler.Update();
    EXPECT_EQ(stage.TextOf("addLifeCounterText"), "28:59");
}

TEST(Popup_LifeTest, SellsAllMissingLivesAtOnce) {
    LifeStage stage;
    stage.profiler.SetCoinCount(899);
    stage.Open(0);
    stage.Tap("purchaseButtonSceneNode");
    stage.Run(0.5f);
    EXPECT_THAT(stage.shops.pages, IsEmpty());
    stage.Tap("confirmButton");
    EXPECT_THAT(stage.shops.pages, ElementsAre("map"));
    EXPECT_EQ(stage.profiler.LifeCount(), 0);

    stage.profiler.SetCoinCount(900);
    stage.Run(0.5f);
    stage.Tap("purchaseButtonSceneNode");
    EXPECT_EQ(stage.profiler.CoinCount(), 0);
    EXPECT_EQ(stage.profiler.LifeCount(), 5);
    EXPECT_EQ(stage.updates, 1);
    EXPECT_THAT(stage.Seen(), ElementsAre("energyCountText", "fullLifeInfoSceneNode"));
}

TEST(Popup_TicketRefillTest, ShowsAndSellsTickets) {
    LifeStage stage(LifeStage::Show::Pictures);
    stage.challenge.Ticket().SetValue(2);
    stage.profiler.SetCoinCount(950);
    const auto open = [&] {
        stage.manager->OpenPopup<Popup_TicketRefill>(Delegate<>(stage.events, [&stage] { ++stage.updates; }));
    };
    stage.SavePictures("popup-ticket-refill", open);
    open();
    stage.Run(0.5f);
    EXPECT_EQ(stage.TextOf("addLifeCounterText"), "۶۲:۰۵")
        << "timer uses Persian digits, as the pictures end in Persian";
    stage.Tap("purchaseButtonSceneNode");
    EXPECT_TRUE(stage.challenge.Ticket().IsFull());
    EXPECT_THAT(stage.Seen(), ElementsAre("energyCountText", "fullLifeInfoSceneNode"));
    EXPECT_EQ(stage.profiler.CoinCount(), 50);
    EXPECT_EQ(stage.updates, 1);
    EXPECT_EQ(stage.recorded.Count<NCTicketBuyEvent>(), 1u);
}

TEST(Popup_LifeTest, SavesPictures) {
    LifeStage stage(LifeStage::Show::Pictures);
    stage.adverts.placement.isAvailable = true;
    stage.SavePictures("popup-life", [&] { stage.Open(2); });
    stage.SavePictures("popup-life-full", [&] { stage.Open(5); });
    stage.player->lifeManager.AddInfiniteLifeSecond(NowTimeUnix(), 3600);
    stage.SavePictures("popup-life-infinite", [&] { stage.Open(5); });
}

}  // namespace
