#include "liveops/events/chickenclicker/ChickenClickerShopHandler.h"

#include "economy/view/Purchase.h"

namespace ChickenClicker {

ChickenClickerShopHandler::ChickenClickerShopHandler(const ChickenClickerEventMetaData& data,
                                                     ChickenClickerMainHandler& main)
    : data(data), main(main) {
    for (const auto& package : Packages()) package->purse = KeyOf(data, "main") + "_wheats";
}

void ChickenClickerShopHandler::Buy(const std::shared_ptr<ChickenClickerShopPackage>& package, Delegate<> onGiven) {
    const auto tell = [this, onGiven] {
        main.OnDataChanged.Raise();
        onGiven();
    };
    Purchase::Buy({.package = package, .page = "ChickenClicker"}, {*this, tell});
}

bool ChickenClickerShopHandler::ShouldOpen() const {
    return !openedShop.Get() && main.Run().Get() >= data.shopOpenWinStreak;
}

void ChickenClickerPurchaseHandler::OnPurchased(const HardCurrencyPackagePurchaseSuccessEvent& event) {
    const Money& price = event.Package.price;
    if (price.CurrencyCode() != "IRR") return;
    earnedEggs.Set(earnedEggs.Get() + Whole(price.Amount().ToDouble() * data.eggsPerRial));
}

void ChickenClickerPurchaseHandler::TakeEarnedEggs() {
    if (EarnedEggs() <= 0) return;
    main.GiveReward(static_cast<double>(EarnedEggs()), [this] { earnedEggs.Set(0); });
}

}  // namespace ChickenClicker
