/*
 * Shows the pin packages on sale and passes on taps. Setup leaves the list to ShowPackages, which
 * gets the template, the container and the click handler; the presenter adds the number of pins to
 * a package. Nothing is bought here, as that is up to the receiver of the click.
 */
#include "liveops/events/colororder/Popup_MasterMindShop.h"

#include <fmt/format.h>

#include "kit/ValueType.h"
#include "liveops/events/common/ShowPackages.h"

namespace ColorOrder {

const Named<Popup_MasterMindShop, GameState> named("Popup_MasterMindShop");
const Named<MasterMindShopPackagePresenter, Base> namedPackage("MasterMindShopPackagePresenter");

void MasterMindShopPackagePresenter::InternalSetup(const MasterMindShopPackage& package) {
    // A package with 20 pins shows "+20".
    pinsText->SetText(fmt::format("+{}", package.pins));
}

void MasterMindShopPackagePresenter::Describe(Fields& field) {
    ShopPackagePresenter::Describe(field);
    field("pinsText", pinsText);
}

void Popup_MasterMindShop::Setup(const std::vector<std::shared_ptr<MasterMindShopPackage>>& packages,
                                 Delegate<const std::shared_ptr<MasterMindShopPackage>&> onClick) {
    ShowPackages(*packageMolde, *packageContainer, packages, onClick);
}

void Popup_MasterMindShop::Describe(Fields& field) {
    GameState::Describe(field);
    field("packageContainer", packageContainer);
    field("packageMolde", packageMolde);
}

}  // namespace ColorOrder
