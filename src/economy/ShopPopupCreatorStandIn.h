#pragma once

#include "economy/ShopPopupCreator.h"

// There is nothing to buy yet.
class ShopPopupCreatorStandIn : public ShopPopupCreator {
  public:
    void TrySetupMainShop(std::string_view page, Delegate<> updateGUIAction) override {}
};
