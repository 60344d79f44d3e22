/*
 * Turns a wardrobe configuration into available clothes and shop packages, and carries out wearing
 * and buying. AddSkinsToSkinManager attaches an offer to each outfit it makes available, and
 * HandleSkinPurchaseSelected later reads that offer to choose between money and coins.
 */
#include "map/wardrobe/WardrobeSkinsHandler.h"

#include "economy/Events.h"
#include "economy/Rewards.h"
#include "economy/shop/BrisquelShopCenter.h"
#include "economy/shop/PurchasePossibilityChecker.h"
#include "economy/view/Purchase.h"
#include "foundation/base/EventManager.h"
#include "map/skins/CharactersSkinsManager.h"

namespace {

constexpr std::string_view Wardrobe = "Wardrobe";  // the source of its coins, its shop category and its page

}  // namespace

void WardrobeSkinsHandler::AddSkinsToSkinManager(const WardrobeServerConfigData::WardrobeConfig& config) {
    std::vector<std::shared_ptr<WardrobeShopPackage>> packages;
    for (const WardrobeServerConfigData::AvailableSkin& offered : config.availableSkin) {
        // The offer and the shop center share this one object, so the card reads its price from
        // the same package that the shop holds.
        const auto package = std::make_shared<WardrobeShopPackage>(offered.shopPackage);
        // Clothes that the player owns pass even where purchases are impossible.
        if (!package->IsFree() && !PurchasePossibilityChecker::IsPurchasePossible() &&
            !Skins().collected.IsCharacterSkinCollected(offered.skinID))
            break;  // this also leaves out all that follow
        Skins().available.MakeCharacterSkinAvailable(
            offered.skinID, {std::make_shared<WardrobeSkinComponent>(offered.isComingSoon, package, offered.coinCost)});
        if (!package->IsFree()) packages.push_back(package);
    }
    // Runs with an empty list, too, so that packages of an earlier configuration do not remain.
    ServiceLocator::Find<BrisquelShopCenter>().ReplacePackages(Wardrobe, packages);
}

void WardrobeSkinsHandler::HandleSkinSelected(const std::string& skinId) {
    if (Skins().applier.CanApplyCharacterSkin(skinId)) Skins().applier.ApplyCharacterSkin(skinId);
}

void WardrobeSkinsHandler::HandleSkinPurchaseSelected(const CharacterSkinData& skin, Delegate<> onPurchaseSuccess,
                                                      Delegate<> onShopped) {
    const Ptr<WardrobeSkinComponent> offer = skin.GetComponent<WardrobeSkinComponent>();
    if (!offer || offer->IsComingSoon || skin.IsCollected()) return;
    if (offer->IsForMoney()) {
        // The package's own Apply does nothing, so the clothes have to travel with the order as a
        // reward.
        SelectableReward clothes{.reward = "CharacterSkinReward", .count = 1};
        clothes.characterSkinRewardConfig.characterSkinId = skin.Id();
        return Purchase::Buy({.package = offer->ShopPackage, .rewards = {clothes}, .page = std::string(Wardrobe)},
                             onPurchaseSuccess);
    }
    // Handed to Pay instead of being run here, so that the clothes are tied to the payment.
    const auto give = [&skin] { CharacterSkinReward(skin.Id()).Apply(); };
    // If Pay returns false, neither the event nor the success callback follows.
    if (!offer->IsForCoins() || !Purchase::Pay(offer->CoinCost, Wardrobe, give, Wardrobe, onShopped)) return;
    Events().Propagate(UpdateGUIEvent());
    onPurchaseSuccess();
}
