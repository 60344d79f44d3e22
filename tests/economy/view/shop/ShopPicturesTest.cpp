#include <gmock/gmock.h>

#include "economy/shop/ShopCenteralConfig.h"
#include "economy/view/piggybank/PiggyBankButton.h"
#include "economy/view/piggybank/Popup_PiggyBank.h"
#include "economy/view/piggybank/Popup_PiggyBankReward.h"
#include "economy/view/shop/Popup_KeyShop.h"
#include "economy/view/specialoffer/Popup_DynamicSpecialOffer.h"
#include "tests/economy/view/shop/ShopStage.h"

namespace {

TEST(ShopPicturesTest, SavesPictures) {
    ShopStage stage(ShopStage::Show::Pictures);
    PiggyBankManager bank;
    ServiceLocator::Register(bank);
    const auto offers = stage.shop->PackagesIn<DynamicSpecialOfferPackage>(ShopCategories::RepeatingOffers);
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        const auto save = [&](const std::string& name, float seconds) {
            for (float time = 0; time < seconds; time += 0.1f) stage.GetRuntime().Step(0.1f);
            stage.SavePicture(name + "-" + language);
        };
        const auto close = [&] {
            stage.manager->ClosePopup(true);
            stage.Step();
        };
        stage.shops.TrySetupMainShop("map", {});
        save("popup-shop", 1.5f);
        stage.Tap("moreButton");
        save("popup-shop-all", 2.5f);
        close();
        Popup_KeyShop::TrySetupKeyShop("map", {});
        save("popup-key-shop", 1);
        close();
        for (const int saved : {0, 700, 3000}) {
            bank.AddCoins(saved);
            Popup_PiggyBank::TryPiggyBankShop();
            save("popup-piggy-bank-" + std::to_string(saved), 1);
            close();
        }
        bank.OnSold(3000);
        bank.AddCredit(90);
        stage.manager->OpenPopup<Popup_PiggyBankReward>(90, Delegate<>());
        save("popup-piggy-bank-reward-flying", 2.2f);
        save("popup-piggy-bank-reward", 4);
        close();
        stage.manager->OpenPopup<Popup_DynamicSpecialOffer>(*offers.at(4), 1, Delegate<>(), Delegate<>());
        save("popup-special-offer", 1);
        close();
    }
}

}  // namespace
