/*
 * Fills in the parts of a shop package's view that are special to the season pass. Describe ties
 * the text and image references to their field names, and InternalSetup then writes the package's
 * data into them. The reference must be set by then, as it is used without a check.
 */
#include "liveops/events/seasonpass/SeasonPassShopPackagePresenters.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/CompositeText.h"

namespace SeasonPass {

const Named<SeasonPassSimpleShopPackagePresenter, Base> namedSimplePresenter("SeasonPassSimpleShopPackagePresenter");
const Named<SeasonPassExtraShopPackagePresenter, Base> namedExtraPresenter("SeasonPassExtraShopPackagePresenter");
const Named<SeasonPassSpecialOfferShopPackagePresenter, Base> namedSpecialOffer(
    "SeasonPassSpecialOfferShopPackagePresenter");

void SeasonPassExtraShopPackagePresenter::InternalSetup(const SeasonPassExtraGoldenTicketShopPackage& package) {
    // The title is the pattern and the number of steps its filling: a package of 10 steps shows
    // the 10 in place of the placeholder.
    stepsText->SetText(Filled(package.title.GetValue(), package.stepsCountAwarded));
}

void SeasonPassExtraShopPackagePresenter::Describe(Fields& field) {
    ShopPackagePresenter::Describe(field);
    field("stepsText", stepsText);
}

void SeasonPassSpecialOfferShopPackagePresenter::InternalSetup(const SeasonPassSpecialOfferShopPackage& package) {
    badgeCountText->SetText(std::to_string(package.badgeCountAwarded));
    // Without an icon path the image keeps the sprite that it already has.
    if (!package.bundleIcon.resourcePath.empty()) bundleIcon->SetSprite(package.bundleIcon.resourcePath);
}

void SeasonPassSpecialOfferShopPackagePresenter::Describe(Fields& field) {
    ShopPackagePresenter::Describe(field);
    field("badgeCountText", badgeCountText);
    field("bundleIcon", bundleIcon);
}

}  // namespace SeasonPass
