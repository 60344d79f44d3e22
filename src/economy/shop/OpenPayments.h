#pragma once

#include "economy/shop/HardCurrencyPackage.h"
#include "foundation/base/PersistentTypes.h"

// The stored list of packages that the player is paying for, or was paying for when the game was closed: their SKUs,
// one a line. He may have paid for any of them. The store hands such a package over when he buys it again, so it stays
// in the list, and on sale, until the store has answered for it.
class OpenPayments : public PersistentString {
  public:
    using PersistentString::PersistentString;

    bool Has(const HardCurrencyPackage& package) const;  // never a free one
    void Add(const HardCurrencyPackage& package) const;
    void Remove(const HardCurrencyPackage& package) const;
};
