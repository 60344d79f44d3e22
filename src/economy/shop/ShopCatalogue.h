#pragma once

#include "economy/shop/BrisquelShopCenter.h"
#include "foundation/base/Hears.h"
#include "server/ServerConfigManager.h"

// Keeps on sale what the server's document says, and has it priced.
class ShopCatalogue : public virtual Living {
  public:
    explicit ShopCatalogue(BrisquelShopCenter& shopCenter);

  private:
    void Load();

    BrisquelShopCenter& shop;
    Hears<ServerConfigEvent> documentChanged{*this, &ShopCatalogue::Load};
};
