/*
 * Treats one stored string as a set of SKUs, which is split for a lookup and joined again after a
 * removal.
 */
#include "economy/shop/OpenPayments.h"

#include <algorithm>
#include <fmt/ranges.h>

#include "kit/Text.h"

// Whole lines are compared, so "pack_1" is not found in "pack_10".
bool OpenPayments::Has(const HardCurrencyPackage& package) const {
    return !package.IsFree() && std::ranges::count(Split(Get(), "\n"), package.sku) > 0;
}

void OpenPayments::Add(const HardCurrencyPackage& package) const {
    if (!Has(package)) Set(Get().empty() ? package.sku : Get() + "\n" + package.sku);
}

void OpenPayments::Remove(const HardCurrencyPackage& package) const {
    std::vector<std::string> skus = Split(Get(), "\n");
    std::erase(skus, package.sku);
    Set(fmt::format("{}", fmt::join(skus, "\n")));
}
