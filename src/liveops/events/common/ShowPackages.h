#pragma once

#include "economy/view/shop/ShopPackagePresenter.h"
#include "ui/widgets/ShrinkToWidth.h"

// Shows a card for each package, side by side. If the row has too little room for them, it is scaled down.
template <class Presenter, std::derived_from<HardCurrencyPackage> T>
void ShowPackages(Presenter& molde, Node& row, const std::vector<std::shared_ptr<T>>& packages,
                  const Delegate<const std::shared_ptr<T>&>& onClick) {
    for (const std::shared_ptr<T>& package : packages) {
        Node& card = molde.GetNode().Copy(row);
        card.SetActive(true);
        const Ptr<Presenter> presenter = card.Get<Presenter>();
        presenter->Setup(package, onClick);
        presenter->PlayAppearAnimation();
    }
    ShrinkToWidth(row, row.Size().x);
}
