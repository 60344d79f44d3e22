#include "liveops/events/colororder/MasterMindShopHandler.h"

#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "liveops/events/colororder/Popup_MasterMindShop.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ColorOrder {

namespace {

std::vector<MasterMindShopPackage> PackagesOf(const MasterMindMetaData& data) {
    std::vector<MasterMindShopPackage> packages = data.shopPackages;
    for (MasterMindShopPackage& package : packages) package.soldBy = data.GetId();
    return packages;
}

}  // namespace

MasterMindShopHandler::MasterMindShopHandler(const MasterMindMetaData& data, Delegate<> onSold)
    : onSold(std::move(onSold)), packages("MasterMind_" + data.GetId(), PackagesOf(data)) {}

void MasterMindShopHandler::OpenPopup() {
    if (popup) return;
    const auto setUp = [this](Popup_MasterMindShop& opened) {
        popup = opened;
        opened.Setup(packages.Get(), {*this, &MasterMindShopHandler::Buy});
    };
    const auto open = [this, setUp] {
        OpenPopupAsync<Popup_MasterMindShop>("liveops/colororder/Popup_MasterMindShop", {*this, setUp});
    };
    ServiceLocator::Find<ShopPopupCreator>().OpenWhenReady({*this, open});
}

void MasterMindShopHandler::Buy(const Package& package) {
    Purchase::Buy({.package = package, .page = "MasterMind"}, {*this, &MasterMindShopHandler::OnSold});
}

void MasterMindShopHandler::OnSold() {
    if (popup) popup->Close();
    onSold();
}

}  // namespace ColorOrder
