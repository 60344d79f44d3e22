#pragma once

#include "economy/view/shop/ShopPopupCreator.h"

// The main shop is still to come.
class ShopPopupCreatorStandIn : public ShopPopupCreator {
  public:
    void TrySetupMainShop(std::string_view page, Delegate<> updateGUIAction) override {}
};
