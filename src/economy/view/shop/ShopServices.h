/*
 * Builds the services in member order, because the shop center needs the market's manager and the
 * catalogue needs the shop center.
 */
#pragma once

#include "economy/shop/BrisquelShopCenter.h"
#include "economy/shop/Market.h"
#include "economy/shop/ShopCatalogue.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "foundation/base/Provided.h"

// All services that sell something for money.
struct ShopServices {
    struct Market {
        // The manager's initializer runs before this body, so there is something to register.
        Market() { ServiceLocator::Register(*manager); }
        std::unique_ptr<IMarketManager> manager = OpenMarket();
    };

    Market market;
    Provided<BrisquelShopCenter> shopCenter{*market.manager};
    ShopCatalogue catalogue{*shopCenter};
    Provided<ShopPopupCreator> popups;
};
