/*
 * Declares the views of the three kinds of packages that a season sells: the plain ticket, the
 * ticket with extra steps, and badges. Each one binds the common presenter to its package type and
 * adds just the elements that this type needs.
 */
#pragma once

#include "economy/view/shop/ShopPackagePresenter.h"
#include "liveops/events/seasonpass/SeasonPassEventMetaData.h"
#include "runtime/interface/Image.h"

namespace SeasonPass {

class SeasonPassSimpleShopPackagePresenter : public ShopPackagePresenter<SeasonPassSimpleGoldenTicketShopPackage> {
  protected:
    // The plain ticket has nothing to show beyond what the common presenter handles, so this
    // override is empty.
    void InternalSetup(const SeasonPassSimpleGoldenTicketShopPackage&) override {}
};

// The package's title has a placeholder for the number of steps.
class SeasonPassExtraShopPackagePresenter : public ShopPackagePresenter<SeasonPassExtraGoldenTicketShopPackage> {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup(const SeasonPassExtraGoldenTicketShopPackage& package) override;

  private:
    Ref<TextAdapter> stepsText;
};

class SeasonPassSpecialOfferShopPackagePresenter : public ShopPackagePresenter<SeasonPassSpecialOfferShopPackage> {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup(const SeasonPassSpecialOfferShopPackage& package) override;

  private:
    Ref<TextAdapter> badgeCountText;
    Ref<Image> bundleIcon;
};

}  // namespace SeasonPass
