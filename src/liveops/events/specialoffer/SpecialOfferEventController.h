/*
 * Declares the controller that joins an event's data, its menu button and its shop popup. The
 * button calls Open, and the popup works with the packages and the questions offered here.
 */
#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/PackageOnSale.h"
#include "liveops/events/specialoffer/SpecialOfferEventMetaData.h"

namespace SpecialOffer {

// A market that is open for a while. Most of its packages can be bought only once.
class SpecialOfferEventController : public Living {
    using Event = SpecialOfferEventController;

  public:
    using Package = std::shared_ptr<SpecialOfferEventPackage>;

    // The data is kept by reference and has to outlive the controller.
    explicit SpecialOfferEventController(const SpecialOfferEventMetaData& data);
    static Standing StandingOf(const SpecialOfferEventMetaData& data);

    const SpecialOfferEventMetaData& Data() const { return data; }
    const std::vector<Package>& Packages() const { return packages.Get(); }

    bool CanBePurchased(const SpecialOfferEventPackage& package) const;
    // Narrower than CanBePurchased: whatever is on sale can be purchased, but not the other way
    // round.
    bool IsOnSale(const SpecialOfferEventPackage& package) const;  // now
    void Buy(const Package& package, Delegate<> onGiven, Delegate<> onFailed);

  private:
    void Open();
    PersistentBool IsPurchased(const SpecialOfferEventPackage& package) const;

    // Has to stay the first member, as the look, the packages and the button below are initialised
    // from it in the order of declaration.
    const SpecialOfferEventMetaData& data;
    const std::string shopLook{data.shopPopupAssetReference.Path()};
    const PackagesOnSale<SpecialOfferEventPackage> packages{data.GetId(), data.packages};

    // A tap on it calls Open.
    EventButton button{
        MainMenuButtonsSettings::LiveopsSpecialOffers, data.menuIconAssetReference.Path(), data, {*this, &Event::Open}};
};

}  // namespace SpecialOffer
