#include "foundation/base/StoreFunctionalityManager.h"

namespace {

using Action = LinkOpener::Action;

// The links end with a package's name or the developer's id, which is appended.
struct StoreLinks {
    std::string_view appPackage;  // of the store's own app
    std::string_view webPage;
    std::string_view rating;
    Action ratingAction;
    std::string_view page;
    std::string_view developerPage;
    bool isDeveloperPageInApp;
};

const StoreLinks& LinksOf(Store store) {
    static constexpr StoreLinks googlePlay = {
        .appPackage = "com.android.vending",
        .webPage = "https://play.google.com/store/apps/details?id=",
        .rating = "https://play.google.com/store/apps/details?id=",
        .ratingAction = Action::View,
        .page = "https://play.google.com/store/apps/details?id=",
        .developerPage = "https://play.google.com/store/apps/dev?id=",
        .isDeveloperPageInApp = false,
    };
    static constexpr StoreLinks cafeBazaar = {
        .appPackage = "com.farsitel.bazaar",
        .webPage = "https://cafebazaar.ir/app/",
        .rating = "bazaar://details?id=",
        .ratingAction = Action::Edit,
        .page = "bazaar://details?id=",
        .developerPage = "bazaar://collection?slug=by_author&aid=",
        .isDeveloperPageInApp = true,
    };
    static constexpr StoreLinks myket = {
        .appPackage = "ir.mservices.market",
        .webPage = "https://myket.ir/app/",
        .rating = "myket://comment?id=",
        .ratingAction = Action::View,
        .page = "myket://details?id=",
        .developerPage = "myket://developer/",
        .isDeveloperPageInApp = true,
    };
    switch (store) {
        case Store::CafeBazaar:
            return cafeBazaar;
        case Store::Myket:
            return myket;
        case Store::GooglePlay:
            break;
    }
    return googlePlay;
}

std::string Joined(std::string_view link, std::string_view end) { return std::string(link).append(end); }

}  // namespace

StoreFunctionalityManager::StoreFunctionalityManager(Store store, std::string_view gamePackage,
                                                     std::string_view developerId, LinkOpener& links)
    : store(store), gamePackage(gamePackage), developerId(developerId), links(links) {}

std::string StoreFunctionalityManager::GamePageURL() const { return Joined(LinksOf(store).webPage, gamePackage); }

void StoreFunctionalityManager::RequestRatingFor(std::string_view package) {
    const StoreLinks& storeLinks = LinksOf(store);
    links.Open(Joined(storeLinks.rating, package), storeLinks.ratingAction, storeLinks.appPackage);
}

void StoreFunctionalityManager::RequestVisitPageFor(std::string_view package) {
    const StoreLinks& storeLinks = LinksOf(store);
    links.Open(Joined(storeLinks.page, package), Action::View, storeLinks.appPackage);
}

void StoreFunctionalityManager::RequestVisitDeveloperPage() {
    const StoreLinks& storeLinks = LinksOf(store);
    links.Open(Joined(storeLinks.developerPage, developerId), Action::View,
               storeLinks.isDeveloperPageInApp ? storeLinks.appPackage : "");
}
