#pragma once

#include <string_view>

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

// Opens the shops of the game, when anything can be bought.
class ShopPopupCreator : public virtual Service {
  public:
    // The page is where the player comes from; updateGUIAction is called after each purchase.
    virtual void TrySetupMainShop(std::string_view page, Delegate<> updateGUIAction) = 0;
};
