/*
 * Fills the shop of wheat packages. The popup gives its packages, the card to copy and the
 * container to ShowPackages, and each card then writes its own amounts.
 */
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerShop.h"

#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/NumberUtility.h"
#include "liveops/events/common/ShowPackages.h"

namespace ChickenClicker {

const Named<Popup_ChickenClickerShop, GameState> named("Popup_ChickenClickerShop");
const Named<ChickenClickerShopPackagePresenter, Base> namedPackage("ChickenClickerShopPackagePresenter");

void ChickenClickerShopPackagePresenter::InternalSetup(const ChickenClickerShopPackage& package) {
    wheats->SetText(GroupedText(std::int64_t(package.wheats)));
    // Only this node depends on the eggs. The text below is written in any case, even for a
    // package without them.
    bonus->SetActive(package.eggs > 0);
    eggs->SetText("+" + NumberUtility::Simplify(package.eggs));
}

void ChickenClickerShopPackagePresenter::Describe(Fields& field) {
    // The base class describes its own fields here; without this call they would be left out.
    ShopPackagePresenter::Describe(field);
    field("wheats", wheats);
    field("bonus", bonus);
    field("eggs", eggs);
}

void Popup_ChickenClickerShop::Setup(const std::vector<Package>& packages, Delegate<const Package&> onClick) {
    // The popup keeps neither the packages nor onClick, so what a click does is up to the caller.
    ShowPackages(*packageMolde, *packageContainer, packages, onClick);
}

void Popup_ChickenClickerShop::Describe(Fields& field) {
    GameState::Describe(field);
    field("packageContainer", packageContainer);
    field("packageMolde", packageMolde);
}

}  // namespace ChickenClicker
