#pragma once

#include "economy/shop/IMarketManager.h"

// The store that the setting names. Where this build has none of that name, one in which nothing can be bought.
std::unique_ptr<IMarketManager> OpenMarket();
