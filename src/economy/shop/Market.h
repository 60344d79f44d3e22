#pragma once

#include "economy/shop/IMarketManager.h"

// Opens the store that the settings name. If this build has no such store, the result is one in which nothing can be
// bought.
std::unique_ptr<IMarketManager> OpenMarket();
