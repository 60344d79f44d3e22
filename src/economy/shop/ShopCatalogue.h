#pragma once

#include "economy/shop/BrisquelShopCenter.h"
#include "foundation/base/Hears.h"
#include "server/ServerConfigManager.h"

// Puts on sale what the server's document lists, and fetches the prices.
class ShopCatalogue : public virtual Living {
  public:
    explicit ShopCatalogue(BrisquelShopCenter& shopCenter);

  private:
    void Load();

    BrisquelShopCenter& shop;
    Hears<ServerConfigEvent> documentChanged{*this, &ShopCatalogue::Load};
};
