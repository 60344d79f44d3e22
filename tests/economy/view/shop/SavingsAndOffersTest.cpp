/*
 * Tests the piggy bank, the special offers and the recovery of interrupted payments, from the main
 * menu to the handover of the goods. The staged market records what was ordered and gives no
 * answer until the test calls Pay or Refuse, so the menu can be opened, the clock moved or a popup
 * closed while a payment is pending. The features keep their progress in the stage's store, and
 * building a ShopOpenPayment anew stands for another start of the game. MenuTask objects and
 * delegates count who gets a turn and how often.
 */
#include <gmock/gmock.h>

#include "economy/shop/ShopCenteralConfig.h"
#include "economy/view/Purchase.h"
#include "economy/view/piggybank/PiggyBankButton.h"
#include "economy/view/piggybank/Popup_PiggyBank.h"
#include "economy/view/piggybank/Popup_PiggyBankReward.h"
#include "economy/view/shop/ShopOpenPayment.h"
#include "economy/view/specialoffer/DynamicSpecialOfferMenu.h"
#include "economy/view/specialoffer/DynamicSpecialOfferPopUp.h"
#include "economy/view/specialoffer/Popup_DynamicSpecialOffer.h"
#include "tests/economy/view/shop/MenuStage.h"
#include "tests/support/ExpectedErrors.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_WaitBox.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

TEST(SavingsAndOffersTest, WinsFillThePiggyBankWhichPaysItsSavings) {
    MenuStage stage;
    PiggyBankServices bank;
    PiggyBankManager& savings = ServiceLocator::Find<PiggyBankManager>();
    stage.OpenMenu();
    EXPECT_FALSE(Scenes::FindNode("piggyBankButton"));
    EXPECT_FALSE(Popup_PiggyBankReward::IsDue());

    (*stage.player)->profiler.SetLastUnlockedLevel(10);
    stage.OpenMenu();
    int finished = 0;
    // Each win adds 400 coins, so the bank holds 400, 800, 1200 and 1600. The count of finished
    // popups shows that skipping calls the delegate exactly once.
    for (int wins = 1; wins <= 4; ++wins) {
        (*stage.player)->profiler.OnWin(100);
        stage.manager->OpenPopup<Popup_PiggyBankReward>(100, Delegate<>(stage.shops, [&finished] { ++finished; }));
        // Long enough for the counting to end, so the text can be compared with the final sum.
        stage.Run(7);
        EXPECT_EQ(savings.CurrentSavedCoins(), wins * 400);
        EXPECT_EQ(stage.TextOf("SavedCoinsText"), std::to_string(wins * 400));
        EXPECT_EQ(stage.TextOf("additiveCoinsText"), "+400");
        stage.Tap("skipButtonObject");
        stage.Run(0.5f);
        EXPECT_EQ(finished, wins);
    }
    stage.manager->OpenPopup<Popup_PiggyBankReward>(0, Delegate<>(stage.shops, [&finished] { ++finished; }));
    stage.Run(0.6f);
    stage.Drag({20, 600}, {}, 1);
    EXPECT_EQ(finished, 5) << "tap beside the piggy bank's popup skips it";

    const int coins = stage.Coins();
    stage.Tap("piggyBankButton");
    stage.Run(0.5f);
    EXPECT_EQ(stage.TextOf("currentSavedCoinText"), "1600");
    // The second tap comes while the payment is open and must not order the package again.
    for (int taps = 0; taps < 2; ++taps) stage.Tap("buyButton");
    ASSERT_THAT(stage.market.bought, ElementsAre("piggy_bank_1"));
    // A refused payment leaves the savings untouched, so the same 1600 coins can be bought in the
    // next attempt.
    stage.market.Refuse("piggy_bank_1");
    stage.Run(0.5f);
    stage.Tap("confirmButton");
    stage.Run(0.5f);
    EXPECT_EQ(savings.CurrentSavedCoins(), 1600);

    // This listener fails in the middle of the payout. The bank must still be emptied and raised
    // to level 2, or the player could be paid the same savings again. The connection is kept in a
    // variable so that it lasts until the payment.
    const Connection broken = (*stage.player)->profiler.OnCoinCountChange.Connect(stage.shops, [](int, int) {
        throw std::runtime_error("no counter");
    });
    // Has to be announced before the payment, which raises the error.
    ExpectError("no counter");
    stage.Tap("buyButton");
    stage.market.Pay("piggy_bank_1");
    EXPECT_EQ(stage.Coins(), coins + 1600);
    EXPECT_EQ(savings.CurrentSavedCoins(), 0);
    EXPECT_EQ(savings.BankLevel(), 2);
    stage.Run(0.5f);
    stage.Tap("confirmButton");
    stage.Run(1);
    stage.TakeRewards();
    stage.Run(0.5f);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_PiggyBank>());
}

TEST(SavingsAndOffersTest, UpdateDoesNotReplayTheFullPiggyBanksBubble) {
    MenuStage stage;
    PiggyBankServices bank;
    (*stage.player)->profiler.SetLastUnlockedLevel(10);
    // Far more than the bank can hold, so it is full and its button shows the bubble.
    ServiceLocator::Find<PiggyBankManager>().AddCredit(100000);
    stage.OpenMenu();
    // Placing the column inside a popup gives the button a game state to belong to, which the bare
    // stage does not have.
    stage.column->SetParent(stage.manager->OpenPopup<Popup_WaitBox>()->GetNode());  // stands for the main menu
    stage.Run(2);
    stage.events.Propagate(UpdateGUIEvent());
    // If the update had started the bubble's animation again, its scale would not be exactly 1 at
    // this moment.
    stage.Run(1.1f);
    const Node& bubble = *Scenes::FindNode("bubbleObject");
    EXPECT_TRUE(bubble.IsActive());
    EXPECT_EQ(bubble.Scale().x, 1);
    stage.Tap("bubbleObject");
    EXPECT_TRUE(stage.manager->GetPopup<Popup_PiggyBank>())
        << "bubble lies above its neighbours, so it takes their taps";
}

TEST(SavingsAndOffersTest, PiggyBankThatWasJustSoldIsNotCalledFull) {
    MenuStage stage;
    PiggyBankServices bank;
    (*stage.player)->profiler.SetLastUnlockedLevel(10);
    PiggyBankManager& savings = ServiceLocator::Find<PiggyBankManager>();
    savings.AddCredit(100000);
    stage.OpenMenu();
    stage.column->SetParent(stage.manager->OpenPopup<Popup_WaitBox>()->GetNode());  // stands for the main menu
    // Covers the menu while the bank is sold. Closing it brings the menu back, and that is when
    // the button decides again about its bubble.
    const Ptr<GameState> shop = stage.manager->OpenPopup<Popup_WaitBox>();
    stage.Run(2);
    // The sale is reported directly to the manager, without a popup or a payment.
    savings.OnSold(savings.CurrentSavedCoins());
    shop->Close();
    stage.Run(1);
    EXPECT_FALSE(Scenes::FindNode("bubbleObject")->IsActive());
}

TEST(SavingsAndOffersTest, PiggyBankReopenedDuringPaymentShowsItsSale) {
    MenuStage stage;
    PiggyBankServices bank;
    (*stage.player)->profiler.SetLastUnlockedLevel(10);
    stage.OpenMenu();
    ServiceLocator::Find<PiggyBankManager>().AddCoins(1600);
    // Opens the bank, starts the payment, closes the popup and opens a new one, all before the
    // market has answered.
    for (const char* button : {"piggyBankButton", "buyButton", "closeButton", "piggyBankButton"}) {
        stage.Tap(button);
        stage.Run(0.5f);
    }
    stage.market.Pay("piggy_bank_1");
    // The popup that started the payment is gone, so the new one has to learn of the sale and show
    // the opened bank.
    EXPECT_EQ(stage.TextOf("descriptionText"), Localized("UI/PiggyBank/PiggyBankOpened"));
    stage.Run(0.5f);
    stage.Tap("confirmButton");
    stage.Run(1);
    stage.TakeRewards();
    stage.Run(0.5f);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_PiggyBank>());
}

TEST(SavingsAndOffersTest, FullPiggyBankIsShownOnlyFiveTimes) {
    MenuStage stage;
    PiggyBankServices bank;
    (*stage.player)->profiler.SetLastUnlockedLevel(10);
    stage.OpenMenu();
    ServiceLocator::Find<PiggyBankManager>().AddCoins(100000);
    int shown = 0;
    // Eight rounds limit the loop in case the popup stays due for good; the result is the number
    // of rounds after which it no longer is.
    for (int wins = 0; wins < 8 && Popup_PiggyBankReward::IsDue(); ++wins, ++shown) {
        stage.manager->OpenPopup<Popup_PiggyBankReward>(100, Delegate<>());
        stage.Run(0.1f);
        // Leaving the popup early counts as having shown it.
        stage.manager->CurrentPopup()->Back();
        stage.Step();
    }
    EXPECT_EQ(shown, 5);
}

TEST(SavingsAndOffersTest, PiggyBankPopupCanBeSkippedAfterItsSale) {
    MenuStage stage;
    PiggyBankServices bank;
    PiggyBankManager& savings = ServiceLocator::Find<PiggyBankManager>();
    savings.AddCoins(100000);
    stage.manager->OpenPopup<Popup_PiggyBankReward>(100, Delegate<>());
    // The bank is emptied beneath the open popup, which must still run to its end and accept the
    // skip.
    savings.OnSold(savings.CurrentSavedCoins());
    stage.Run(7);
    stage.Tap("skipButtonObject");
    stage.Run(0.5f);
    EXPECT_FALSE(stage.manager->CurrentPopup());
}

TEST(SavingsAndOffersTest, OfferDisappearsFromTheMenuOnceBought) {
    MenuStage stage;
    DynamicSpecialOfferMenu menu;
    (*stage.player)->profiler.ChangeCoin(-900, "test");
    stage.OpenMenu();
    EXPECT_FALSE(Scenes::FindNode("specialOfferButton"));
    stage.clock.Pass(std::chrono::hours(25));
    stage.OpenMenu();
    ASSERT_TRUE(Scenes::FindNode("specialOfferButton"));
    // The offer's day starts when the menu first shows it and not when it became due, so the timer
    // begins at its full length.
    EXPECT_EQ(stage.TextOf("offerTimerText"), "24:00:00");

    stage.Tap("specialOfferButton");
    stage.Run(0.5f);
    EXPECT_EQ(stage.TextOf("discountPriceText"), "$0.99 ");
    EXPECT_EQ(stage.TextOf("realPriceText"), "$3.99 ");
    // Searched below the reward's own node, because the name rewardCountText is shared by the
    // rewards of an offer.
    EXPECT_EQ(Scenes::FindNode("InfiniteLifeReward")->FindNode("rewardCountText")->Get<Text>()->GetText(), "1 h");
    stage.Tap("purchaseButton");
    // Moves past the offer's 24 hours while the market has not yet answered.
    stage.clock.Pass(std::chrono::hours(25));
    // A new manager is made for each question, so the answer rests on what is stored and not on an
    // object's memory.
    EXPECT_TRUE(DynamicSpecialOfferManager().CheckForSpecialOffer()) << "expired offer stays while its payment is open";
    stage.market.Refuse("offer_welcome");
    stage.Run(0.5f);
    EXPECT_FALSE(DynamicSpecialOfferManager().CheckForSpecialOffer());
    stage.Tap("confirmButton");
    // The popup is still open after the refusal, so the player can start a second payment for the
    // expired offer.
    stage.Tap("purchaseButton");
    EXPECT_TRUE(DynamicSpecialOfferManager().CheckForSpecialOffer())
        << "expired offer comes back while a new payment for it is open";
    stage.market.Pay("offer_welcome");
    EXPECT_EQ(stage.Coins(), 3100);
    stage.Run(1);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_DynamicSpecialOffer>());
    stage.TakeRewards();
    // The button goes as soon as the purchase is done, before the menu is opened again, and the
    // next opening does not bring it back.
    EXPECT_FALSE(Scenes::FindNode("specialOfferButton"));
    stage.OpenMenu();
    EXPECT_FALSE(Scenes::FindNode("specialOfferButton"));
}

// Offers open by themselves once the server has said how often. Closing an offer lets the menu's other tasks go on,
// buying it does not.
TEST(SavingsAndOffersTest, OfferOpensByItselfButNotEveryTime) {
    MenuStage stage;
    // The package has a SKU and nothing else, which is the case for the two checks of hidden parts
    // below.
    stage.serverConfig.Take(
        R"({"config": {"dynamicSpecialOfferConfig": {"offerShowTime": 86400, "lowCoinThreshold": 5000},
        "shopCenteralConfig": {"dynamicSpecialOfferPackages": {"firstTimePackage": {"sku": "offer_welcome"}}}}})");
    DynamicSpecialOfferMenu menu;
    int later = 0;
    // Stands for a task that comes after the offer. It is ready at each opening and passes the
    // turn on, so its count tells whether the offer has let the chain continue.
    const MenuTask next(MainMenuTasksPriorities::LevelReachedRewardTask, {stage.shops, [] { return true; }},
                        {stage.shops, [&later](MenuTurn turn) {
                             ++later;
                             turn.GoOn();
                         }});
    stage.OpenMenu();
    ASSERT_TRUE(stage.manager->GetPopup<Popup_DynamicSpecialOffer>());
    EXPECT_FALSE(Scenes::FindNode("seal")->IsActive()) << "offer without a tag has no seal";
    EXPECT_FALSE(Scenes::FindNode("realPrice")->IsActive()) << "offer without a former price shows none";
    // As long as the offer is open, the chain waits.
    EXPECT_EQ(later, 0);
    stage.Tap("closeButton");
    stage.Run(0.5f);
    EXPECT_EQ(later, 1);
    stage.OpenMenu();
    EXPECT_FALSE(stage.manager->GetPopup<Popup_DynamicSpecialOffer>());
    // At the second opening the offer keeps quiet and the later task runs at once.
    EXPECT_EQ(later, 2);
}

TEST(SavingsAndOffersTest, PayingPlayersFirstOfferIsChosenOnceTheStoreHasToldThePrices) {
    MenuStage stage;
    stage.serverConfig.Take(R"({"config": {"dynamicSpecialOfferConfig": {"offerShowTime": 86400}, "shopCenteralConfig":
        {"dynamicSpecialOfferPackages": {"repeatingOffers": [{"sku": "cheap"}, {"sku": "dear"}]}}}})");
    (*stage.player)->profiler.TrackPurchase(Money(Decimal(999, 2), "USD"));
    // The recorded purchase of 9.99 dollars makes him a paying player, for whom an offer from the
    // repeating list is chosen by price. Without prices from the store there is nothing to
    // compare, so no offer may be fixed yet.
    DynamicSpecialOfferMenu menu;
    stage.OpenMenu();
    EXPECT_FALSE(Scenes::FindNode("specialOfferButton"));
    stage.market.prices = {{"cheap", Money(Decimal(99, 2), "USD")}, {"dear", Money(Decimal(999, 2), "USD")}};
    stage.OpenMenu();
    ASSERT_TRUE(stage.manager->GetPopup<Popup_DynamicSpecialOffer>());
    // The offer that matches his earlier purchase is chosen, although the cheap one comes first in
    // the list.
    EXPECT_EQ(stage.TextOf("discountPriceText"), "$9.99 ");
}

TEST(SavingsAndOffersTest, ForcedOfferAppearsInTheMenuAtOnce) {
    MenuStage stage;
    DynamicSpecialOfferMenu menu;
    stage.OpenMenu();
    ASSERT_FALSE(Scenes::FindNode("specialOfferButton"));
    // The second round runs on the same menu, so it also checks that a forced offer replaces the
    // button of the one before instead of adding another.
    for (const int offer : {-1, 2}) {
        menu.ForceShowDynamicSpecialOffer(offer);
        stage.Run(0.1f);
        EXPECT_EQ(stage.column->FindAll<DynamicSpecialOfferMenuUI>().size(), 1u) << offer;
    }
}

// A server may put into an offer whatever a player can own.
TEST(SavingsAndOffersTest, OfferShowsEachKindOfReward) {
    MenuStage stage;
    for (const char* kind :
         {"CoinReward", "KeyReward", "LifeReward", "InfiniteLifeReward", "InfiniteDoubleBombBoosterReward",
          "InfiniteRainbowBoosterReward", "InfiniteTntRainbowBoosterReward", "HammerPowerUpReward"}) {
        RewardList rewards;
        // Made from the type's name, and the popup's node for the reward is then looked up by the
        // same name. A new kind of reward therefore needs a node of that name in the popup.
        rewards.push_back(Types::All().Find(kind)->Make<Reward>());
        DynamicSpecialOfferPackage offer;
        offer.OverrideRewards(rewards);
        const auto popup = stage.manager->OpenPopup<Popup_DynamicSpecialOffer>(offer, 0, Delegate<>(), Delegate<>());
        const Ptr<Node> place = popup->GetNode().FindNode(kind);
        EXPECT_TRUE(place && place->IsActive()) << kind;
        stage.manager->ClosePopup(true);
        // Lets the closed popup go before the next one opens, so that the search does not find the
        // old nodes.
        stage.Step();
    }
}

TEST(SavingsAndOffersTest, OfferSceneReportsThePlayersAnswer) {
    ShopStage stage;
    const auto offer = stage.shop->PackagesIn<DynamicSpecialOfferPackage>(ShopCategories::FirstOffer).at(0);
    std::vector<bool> answers;
    for (const char* button : {"purchaseButton", "closeButton"}) {
        // The scene has no place for this reward and reports it at each spawn, so the error is
        // expected once per round. The offer has to work regardless.
        ExpectError("InfiniteLifeReward is not defined");
        DynamicSpecialOfferPopUp::Spawn(*offer, "SpecialOffer",
                                        {stage.shops, [&answers](bool isWanted) { answers.push_back(isWanted); }});
        stage.Run(0.2f);
        EXPECT_TRUE(DynamicSpecialOfferPopUp::IsOpen);
        EXPECT_EQ(stage.TextOf("coinCountText"), "3,000 coins");
        stage.Tap(button);
        stage.Run(0.2f);
        EXPECT_FALSE(DynamicSpecialOfferPopUp::IsOpen);
        // The answer also removes the scene, without which the second round could not start
        // afresh.
        EXPECT_FALSE(Scenes::Get("SpecialOffer"));
    }
    EXPECT_THAT(answers, ElementsAre(true, false));
}

TEST(SavingsAndOffersTest, MenuHandsOverWhatWasPaidForBeforeTheGameClosed) {
    MenuStage stage;
    PiggyBankServices bank;
    ServiceLocator::Find<PiggyBankManager>().AddCredit(1000);
    const OpenPayments inPayment("PackagesInPayment");
    // SKUs are separated by line breaks. The list is written before ShopOpenPayment is built, as
    // it would be found at the start of the game.
    inPayment.Set("piggy_bank_1\nkeys_3\ncoins_1000\nbundle_harvest");
    ShopOpenPayment openPayment;
    // The menu works through the list from its end and asks about one package at each opening.
    for (const auto& [sku, name] : {std::pair("bundle_harvest", "Harvest sack"),
                                    {"coins_1000", "1,000 coins"},
                                    {"keys_3", "A few keys"},
                                    {"piggy_bank_1", "Piggy bank"}}) {
        stage.OpenMenu();
        ASSERT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>()) << sku;
        EXPECT_THAT(stage.TextOf("messageText"), HasSubstr(name));
        stage.Tap("confirmButton");
        stage.Run(1);
        // Confirming orders the package from the market again. The list is emptied here, so the
        // next round sees just its own order.
        EXPECT_THAT(std::exchange(stage.market.bought, {}), ElementsAre(sku));
        stage.market.Pay(sku);
        stage.TakeRewards();
    }
    stage.OpenMenu();
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ConfirmBox>());
}

TEST(SavingsAndOffersTest, MenuAsksAboutAPaymentOnlyIfItsOutcomeIsUnknown) {
    MenuStage stage;
    ShopOpenPayment openPayment;
    const auto coins = stage.shop->PackagesIn<ShopCoinPackage>(ShopCategories::Coins).front();
    const auto isAsked = [&stage] {
        stage.OpenMenu();
        return bool(stage.manager->GetPopup<Popup_ConfirmBox>());
    };
    const auto buy = [&coins] { Purchase::Buy({.package = coins}, {}); };
    // The payment has no answer yet. The menu keeps quiet until the market reports, and then the
    // kind of failure decides.
    buy();
    EXPECT_FALSE(isAsked()) << "store may still answer";
    // The store may have taken the money although the package was not handed over, so the player
    // is asked.
    stage.market.Refuse(coins->sku, PurchaseFailureState::ConsumeFailed);
    ASSERT_TRUE(isAsked());
    // His answer removes the payment from the list, so the question does not return.
    stage.Tap("cancelButton");
    EXPECT_FALSE(isAsked()) << "player has not paid";
    buy();
    // An ordinary refusal settles the matter without a question.
    stage.market.Refuse(coins->sku);
    EXPECT_FALSE(isAsked());
    stage.device.isOnline = false;
    buy();
    stage.market.Refuse(coins->sku);
    // The network is back before the menu opens. Otherwise the question would stay away for lack
    // of a connection, and the check would prove nothing.
    stage.device.isOnline = true;
    EXPECT_FALSE(isAsked()) << "payment could not even begin";
}

TEST(SavingsAndOffersTest, MenuAsksAboutAPaymentOnceInARunAndOnlyWithANetwork) {
    MenuStage stage;
    OpenPayments("PackagesInPayment").Set("coins_1000");
    const auto isAsked = [&stage] {
        stage.OpenMenu();
        return bool(stage.manager->GetPopup<Popup_ConfirmBox>());
    };
    // A new ShopOpenPayment for each run makes the question possible again, while the stored list
    // stays the same.
    for (int run = 0; run < 2; ++run) {
        ShopOpenPayment openPayment;
        stage.device.isOnline = false;
        // An opening without a network does not use up the run's one question, which comes as soon
        // as the device is online.
        EXPECT_FALSE(isAsked()) << "store could not hand anything over";
        stage.device.isOnline = true;
        ASSERT_TRUE(isAsked());
        stage.Tap("confirmButton");
        stage.Run(1);
        // The outcome is unknown once more, so the payment stays in the list, but it has to wait
        // for the next run.
        stage.market.Refuse("coins_1000", PurchaseFailureState::ConsumeFailed);
        EXPECT_FALSE(isAsked()) << "other things of the menu would never have their turn";
    }
}

TEST(SavingsAndOffersTest, WhoHasPaidIsAskedAtEachStartUntilHeHasThePackage) {
    MenuStage stage;
    OpenPayments("PackagesInPayment").Set("coins_1000");
    const int coins = stage.Coins();
    for (const bool isHandedOver : {false, false, true}) {
        ShopOpenPayment openPayment;
        stage.OpenMenu();
        ASSERT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>());
        stage.Tap("confirmButton");
        stage.Run(1);
        if (isHandedOver) {
            stage.market.Pay("coins_1000");
            stage.TakeRewards();
            continue;
        }
        // The same refusal would end a fresh purchase. Here the player has said that he paid, so
        // the payment stays in the list and the next start asks again.
        stage.market.Refuse("coins_1000");
        stage.Run(0.5f);
        EXPECT_EQ(stage.TextOf("messageText"), Localized("Message/Shop/IncompletePurchase"))
            << "message does not deny that he has paid";
    }
    // Two failed attempts and one success pay the 1000 coins once.
    EXPECT_EQ(stage.Coins(), coins + 1000);
    const ShopOpenPayment openPayment;
    stage.OpenMenu();
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ConfirmBox>());
}

// The offer has the SKU of a package in the shop, which must not be handed over in its place.
TEST(SavingsAndOffersTest, MenuTellsOnceAboutAnInterruptedPaymentForAnOffer) {
    MenuStage stage;
    const auto offer = std::make_shared<DynamicSpecialOfferPackage>();
    // Offers and shop packages are kept in separate lists, so an equal SKU cannot turn the offer
    // into the shop's coins.
    offer->sku = "coins_1000";
    const auto buy = [&offer] { Purchase::Buy({.package = offer}, {}); };
    {
        ShopOpenPayment firstRun;
        buy();
        stage.market.Refuse(offer->sku, PurchaseFailureState::ConsumeFailed);
    }
    {
        // He sees the message but does not confirm it before the run ends, so the next run has to
        // show it again.
        ShopOpenPayment killedBeforeHeHasReadIt;
        stage.OpenMenu();
    }
    ShopOpenPayment openPayment;
    stage.OpenMenu();
    EXPECT_EQ(stage.TextOf("messageText"), Localized("Message/Shop/OtherOpenPayment"));
    stage.Tap("confirmButton");
    // Confirming is what clears the list; an offer can only be told about and not ordered again.
    EXPECT_EQ(OpenPayments("OffersInPayment").Get(), "");
    buy();
    stage.OpenMenu();
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "store may still answer";
}

TEST(SavingsAndOffersTest, OfferArtFollowsItsPositionInTheList) {
    const auto art = DynamicSpecialOfferMenu::GetOfferPopupFeatureArtIndex;
    // Twelve offers fall into three groups of four: positions up to 3 give art 0, 4 to 7 give 1,
    // and 8 gives 2. Position -1 also gives 0. Two offers are too few for three groups, and even
    // position 0 gives 2.
    EXPECT_THAT((std::vector{art(-1, 12), art(3, 12), art(4, 12), art(7, 12), art(8, 12), art(0, 2)}),
                ElementsAre(0, 0, 1, 1, 2, 2));
}

}  // namespace
