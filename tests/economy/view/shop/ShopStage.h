#pragma once

#include "economy/Rewards.h"
#include "economy/shop/BrisquelShopCenter.h"
#include "economy/shop/PurchaseEvents.h"
#include "economy/shop/ShopCatalogue.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "runtime/interface/Text.h"
#include "server/ServerConfigManager.h"
#include "server/TimeManager.h"
#include "social/NeighborhoodChallengeManager.h"
#include "social/ReferralCenter.h"
#include "tests/support/economy/TestMarket.h"
#include "tests/support/economy/TestPlayer.h"
#include "tests/ui/UiStage.h"
#include "ui/rewards/Popup_ClaimReward.h"

// A player on the map, and the shops with everything that the game sells. The test's market knows the prices.
struct ShopStage : UiStage {
    explicit ShopStage(Show show = Show::Nothing) : UiStage(show) {
        for (Service* service :
             std::initializer_list<Service*>{&serverConfig, &time, &market, &referral, &challenge, &shops})
            ServiceLocator::Register(*service);
        for (const char* name : {"RewardFactory", "PiggyBank"}) {
            configured.push_back(Load<AuthoredConfiguration>(std::string("configurations/") + name));
            configured.back()->RegisterSelf(configurations);
        }
        player.emplace();
        shop.emplace(market);
        ServiceLocator::Register(*shop);
        catalogue.emplace(*shop);
        UseRealPrices();
    }
    ~ShopStage() override {
        manager->ClosePopup(true);
        Step();
    }

    void UseRealPrices() {
        const auto desktop = Types::All().Find("LocalMarket")->Make<IMarketManager>();
        desktop->QueryPrices(market.askedPrices,
                             {market, [this](const IMarketManager::Prices& prices) { market.prices = prices; }}, {});
        scheduler.AdvanceTime(1);
        shop->QueryPrices({}, {});
    }
    // Taps the button of this card. Other cards have a button of the same name.
    void TapButtonOf(Node& card, std::string_view button) {
        card.FindNode(button)->SetName("tapped");
        Tap("tapped");
        Scenes::FindNode("tapped")->SetName(button);
    }

    int Coins() { return (*player)->profiler.CoinCount(); }
    std::string TextOf(std::string_view name) { return Scenes::FindNode(name)->Get<Text>()->GetText(); }
    bool IsOpen(std::string_view name) { return bool(Scenes::FindNode(name)); }
    // Waits until the reward popup has handed everything out and closed.
    void TakeRewards() {
        for (int seconds = 0; seconds < 10 && manager->GetPopup<Popup_ClaimReward>(); ++seconds) Run(1);
    }

    ServerConfigManager serverConfig{1};
    TimeManager time;
    TestMarket market;
    ReferralCenter referral;
    NeighborhoodChallengeManager challenge{{}, {}};
    ShopPopupCreator shops;
    std::vector<std::unique_ptr<AuthoredConfiguration>> configured;
    std::optional<TestPlayer> player;
    std::optional<BrisquelShopCenter> shop;
    std::optional<ShopCatalogue> catalogue;
};
